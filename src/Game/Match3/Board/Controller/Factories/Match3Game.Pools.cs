using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <content>Where the factories take their views from. Each view may be absent: the rules never need one.</content>
public sealed partial class Match3Game
{
    public ComponentPool? GetPool(PieceType type)
    {
        for (int i = 0; i < pieceCreatorPools.Count; i++)
        {
            if (pieceCreatorPools[i].type == type)
            {
                return pieceCreatorPools[i].pool;
            }
        }

        return null;
    }

    public ComponentPool? GetPool(PieceType type, ChipType chipType)
    {
        for (int i = 0; i < pieceCreatorPools.Count; i++)
        {
            if (pieceCreatorPools[i].type == type && pieceCreatorPools[i].chipTypeList.Contains(chipType))
            {
                return pieceCreatorPools[i].pool;
            }
        }

        return null;
    }

    public ComponentPool? GetPool(PieceType type, ChipType chipType, ItemColor itemColor)
    {
        for (int i = 0; i < pieceCreatorPools.Count; i++)
        {
            PieceCreatorPool entry = pieceCreatorPools[i];
            if (entry.type == type && entry.chipTypeList.Contains(chipType) && entry.itemColorList.Contains(itemColor))
            {
                return entry.pool;
            }
        }

        return null;
    }

    private T? NextView<T>(PieceType type, bool activate = false)
        where T : Component => Lend<T>(GetPool(type), activate);

    private T? NextView<T>(PieceType type, ChipType chipType, bool activate = false)
        where T : Component => Lend<T>(GetPool(type, chipType), activate);

    private T? Lend<T>(ComponentPool? pool, bool activate)
        where T : Component
    {
        SceneObject? view = isHudEnabled ? pool?.Lend() : null;
        view?.SetActive(activate);
        return view?.Get<T>();
    }

    /// <summary>Puts a view at the centre of its cell and ties it, with the transform beside it, to its component.</summary>
    private static void Attach(SlotComponent component, Slot slot, SlotComponentBehavoiour? view, bool activate = false)
    {
        if (view == null)
        {
            return;
        }

        TransformBehaviour? transform = view as TransformBehaviour ?? view.Object.Get<TransformBehaviour>();
        view.Object.LocalPosition = slot.localPositionOfCenter;
        component.Add(view);
        if (transform != view)
        {
            component.Add(transform);
        }

        if (activate)
        {
            view.Object.SetActive(true);
        }
    }
}
