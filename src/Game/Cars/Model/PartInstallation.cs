using System.Collections;
using System.Numerics;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>
/// Fits a part that was just bought. The player may have to take off old pieces, drag new ones into place, drive in
/// nuts and choose a variant. If the game is closed meanwhile, the player keeps the part.
/// </summary>
internal sealed class PartInstallation(CarModelPart part, AssembleCarScreen screen)
{
    /// <summary>When this fraction of a drag is left, the piece goes on by itself.</summary>
    private const float CloseEnough = 0.1f;

    public IEnumerator Run()
    {
        part.HideSubparts();
        yield return part.partInfo.confirmEachSubpart ? FitOneByOne() : FitAllTogether();
        part.model.RefreshVisibilityOnParts();
        if (part.model.modelInfo.GetVariantGroup(part.partInfo.variantGroupToShowAfterPurchase) is { } group)
        {
            yield return Choose(group);
        }
    }

    public IEnumerator Remove(CarModelSubpart subpart)
    {
        yield return subpart.ShowRemoveNutAnimations(screen);
        screen.SayFirstOf(subpart.subpartInfo.toSayBeforeWork);
        yield return Drag(subpart, from: subpart.buttonHandlePosition, to: OffsetPointOf(subpart), Follow);
        screen.StopTalking();
        screen.sounds.Play(WorkshopSound.PartOff);

        void Follow(float distanceLeft) => subpart.SetOffsetPosition(1 - distanceLeft);
    }

    /// <summary>Returns where the handle will be when a piece on the car has moved to its offset.</summary>
    private static Vector3 OffsetPointOf(CarModelSubpart subpart) =>
        subpart.handleTransform.ToWorld(subpart.subpartInfo.offset);

    private IEnumerator FitAllTogether()
    {
        List<CarModelSubpart> newPieces = part.subparts.FindAll(static subpart => !subpart.subpartInfo.removing);
        EnumeratorsList animations = new();
        for (int i = 0; i < newPieces.Count; i++)
        {
            IEnumerator animation = newPieces[i].InAnimation(part.partInfo.delaySubpartAnimation * i);
            animations.Add(PlayWithSound(animation));
        }

        while (animations.Update())
        {
            yield return null;
        }

        foreach (CarModelSubpart subpart in newPieces.Where(static subpart => subpart.HasNutAnimations))
        {
            screen.LookFrom(subpart.subpartInfo.cameraName);
            yield return screen.AwaitCamera();
            yield return subpart.ShowNutAnimations(screen);
        }
    }

    private IEnumerator FitOneByOne()
    {
        part.ShowSubpartsIfRemoving();
        foreach (CarModelSubpart subpart in part.subparts)
        {
            screen.LookFrom(subpart.subpartInfo.cameraName);
            if (subpart.subpartInfo.removing)
            {
                yield return part.RemoveSubpart(subpart, screen);
                subpart.Hide();
            }
            else
            {
                yield return Fit(subpart);
            }
        }
    }

    private IEnumerator Fit(CarModelSubpart subpart)
    {
        CarSubPartInfo info = subpart.subpartInfo;
        screen.SayFirstOf(info.toSayBefore);

        // Both points are measured while the piece is on the car.
        subpart.SetOffsetPosition(0);
        Vector3 from = OffsetPointOf(subpart);
        Vector3 to = subpart.buttonHandlePosition;
        if (info.showAtStart)
        {
            subpart.Show();
            subpart.SetOffsetPosition(1);
        }

        float lastDistanceLeft = 0;
        yield return Drag(subpart, from, to, Follow);
        screen.StopTalking();

        // A piece that has moved during the drag only moves the rest of the distance.
        subpart.Show();
        yield return PlayWithSound(
            info.directControl ? subpart.InAnimationOffset(lastDistanceLeft) : subpart.InAnimation()
        );
        if (info.showChangeAnimAfterIn)
        {
            yield return subpart.DoShowChange(scaleMult: 1);
        }

        if (subpart.HasNutAnimations)
        {
            yield return subpart.ShowNutAnimations(screen);
        }

        void Follow(float distanceLeft)
        {
            lastDistanceLeft = distanceLeft;
            subpart.SetOffsetPosition(distanceLeft);
            if (info.hideToSayWhenWorking)
            {
                screen.StopTalking();
            }
        }
    }

    private IEnumerator PlayWithSound(IEnumerator animation)
    {
        yield return animation;
        screen.sounds.Play(WorkshopSound.PartInPlace);
    }

    /// <summary>Lets the player drag a piece or its token into a ring.</summary>
    /// <param name="from">Where the piece's handle starts.</param>
    /// <param name="to">Where the handle has to go, under the ring.</param>
    /// <param name="follow">Moves the piece during the drag. Gets the distance that is left, from 1 to 0.</param>
    private IEnumerator Drag(CarModelSubpart subpart, Vector3 from, Vector3 to, Action<float> follow)
    {
        bool isDone = false;
        bool movesWithDrag = subpart.subpartInfo.directControl;
        CarConfirmPurchase panel = screen.confirmPurchase;
        panel.Show(
            new CarConfirmPurchase.InitArguments
            {
                screen = screen,
                displayName = subpart.displayName,
                piece = subpart,
                buttonHandlePosition = to,
                directionHandlePosition = from,
                updateDirection = true,
                useDistanceToFindIfInside = true,
                useMinDistanceToConfirm = movesWithDrag,
                minDistance = CloseEnough,
                onDrag = movesWithDrag ? OnDrag : null,
                onSuccess = _ => isDone = true,

                // The part is paid already, so the work goes on.
                onCancel = () => isDone = true,
            }
        );
        return Tween.Until(() => isDone);

        void OnDrag() => follow(Math.Max(panel.DistancePercent(), CloseEnough));
    }

    private IEnumerator Choose(CarModelInfo.VariantGroup group)
    {
        bool isChosen = false;
        screen.LookFrom(group.cameraName);
        screen.variationPanel.Show(
            new CarVariationPanel.InitParams
            {
                screen = screen,
                variantGroup = group,
                inputHandler = screen.inputHandler,
                onChange = _ => screen.ShowChange(group, scale: 1),
                onClosed = _ =>
                {
                    screen.ShowChange(group, scale: 1);
                    isChosen = true;
                },
            }
        );
        return Tween.Until(() => isChosen);
    }
}
