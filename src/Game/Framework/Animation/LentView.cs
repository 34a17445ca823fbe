using System.Numerics;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Marks an object that a pool has lent out. It knows how the object looked when it was made, so that whoever borrows it
/// may move, tint and lift its parts without tidying up.
/// </summary>
public sealed class LentView : Component
{
    private readonly ComponentPool pool;
    private readonly List<Pose> poses = [];
    private readonly List<Look> looks = [];
    private readonly List<IReusable> reusables = [];
    private bool isOut = true;

    internal LentView(ComponentPool pool, SceneObject made)
    {
        this.pool = pool;
        Remember(made);
        made.GetAllInChildren(reusables, includeInactive: true);
    }

    /// <summary>Game time at which it came back.</summary>
    internal double BackSince { get; set; }

    /// <summary>Ends a view: it goes back to its pool, or is destroyed when it has none. A second call does nothing.</summary>
    public static void GiveBack(SceneObject view)
    {
        if (view.Get<LentView>() is not { } lent)
        {
            view.Destroy();
        }
        else if (lent.isOut && view.IsAlive())
        {
            lent.isOut = false;
            view.SetActive(false);
            lent.pool.TakeBack(lent);
        }
    }

    internal void MakeAsNew()
    {
        isOut = true;
        reusables.ForEach(static part => part.Forget());
        poses.ForEach(static pose => pose.Restore());
        looks.ForEach(static look => look.Restore());
    }

    private void Remember(SceneObject part)
    {
        poses.Add(new Pose(part, part.LocalPosition, part.LocalRotation, part.LocalScale, part.ActiveSelf));
        for (int i = 0; i < part.Components.Count; i++)
        {
            if (part.Components[i] is Renderer renderer)
            {
                looks.Add(Look.Of(renderer));
            }
        }

        for (int i = 0; i < part.Children.Count; i++)
        {
            Remember(part.Children[i]);
        }
    }

    /// <summary>How a part stood when the view was made.</summary>
    private readonly record struct Pose(SceneObject Part, Vector3 Position, Quaternion Turn, Vector3 Scale, bool IsOn)
    {
        public void Restore()
        {
            (Part.LocalPosition, Part.LocalRotation, Part.LocalScale) = (Position, Turn, Scale);
            Part.SetActive(IsOn);
        }
    }

    /// <summary>How a renderer drew when the view was made.</summary>
    private readonly record struct Look(
        Renderer Renderer,
        int Layer,
        int Order,
        Color Color,
        ColorAdjustment Adjustment
    )
    {
        public static Look Of(Renderer renderer)
        {
            (Color color, ColorAdjustment adjustment) = renderer switch
            {
                SpriteRenderer sprite => (sprite.Color, sprite.Adjustment),
                MeshRenderer mesh => (mesh.Material.Color, mesh.Material.Adjustment),
                TextRenderer text => (text.Color, ColorAdjustment.Neutral),
                _ => default,
            };
            return new Look(renderer, renderer.SortingLayer, renderer.SortingOrder, color, adjustment);
        }

        public void Restore()
        {
            (Renderer.SortingLayer, Renderer.SortingOrder) = (Layer, Order);
            switch (Renderer)
            {
                case SpriteRenderer sprite:
                    (sprite.Color, sprite.Adjustment) = (Color, Adjustment);
                    break;
                case MeshRenderer mesh:
                    (mesh.Material.Color, mesh.Material.Adjustment) = (Color, Adjustment);
                    break;
                case TextRenderer text:
                    text.Color = Color;
                    break;
                case ParticleSystem particles:
                    particles.ClearStartColor();
                    break;
            }
        }
    }
}
