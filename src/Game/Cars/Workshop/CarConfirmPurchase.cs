using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Rooms;

namespace Corvella.Cars;

/// <summary>Lays a ring on a point of the car and a token beside it: by dragging one to the other a piece is fitted or taken off.</summary>
public sealed class CarConfirmPurchase : DragPanel
{
    /// <summary>What the token's middle keeps clear of at the window's edges, for itself, its name and the hint.</summary>
    private static readonly Vector2 TokenMargin = new(240, 400);

    private PieceGrip grip = null!;
    private InitArguments initArguments;

    public static CarConfirmPurchase Create()
    {
        CarConfirmPurchase panel = new();
        _ = panel.Compose("ui/drag-token-part", [], new WorkHint("Drag it onto the ring").Object);
        panel.dragTarget.image.Sprite = Host.Current.Assets.Load<Sprite>("ui/drag-target-part");
        panel.grip = PieceGrip.Create(panel);
        return panel;
    }

    public void Show(InitArguments arguments)
    {
        StopListening();
        initArguments = arguments;
        arguments.inputHandler?.onClick += OnInputHandlerClick;
        backgroundClickArea.SetActive(arguments.showBackground);
        Open(arguments.displayName);
        UpdatePositionAndDirection();
        grip.Follow(
            arguments.screen,
            arguments.piece,
            from: arguments.directionHandlePosition,
            to: arguments.buttonHandlePosition
        );
    }

    public override bool IsTargetIn(Vector3 point) =>
        (initArguments.useDistanceToFindIfInside && DistancePercent(point) <= 0) || base.IsTargetIn(point);

    public override void OnDragStart()
    {
        base.OnDragStart();
        initArguments.CallOnDrag();
    }

    public override void OnDrag()
    {
        base.OnDrag();
        initArguments.CallOnDrag();
        if (initArguments.useMinDistanceToConfirm && DistancePercent() <= initArguments.minDistance && !IsOpening)
        {
            OnPurchaseConfirmed();
        }
    }

    public override void OnPurchaseConfirmed()
    {
        Object.SetActive(false);
        initArguments.CallOnSuccess();
    }

    public override void OnBackgroundClicked()
    {
        Object.SetActive(false);
        initArguments.CallOnCancel();
        VxSoundSystem.Play(VxSoundSystem.SFXType.CancelPress);
    }

    /// <summary>After the camera has moved, so that the ring doesn't lag behind the car.</summary>
    protected override void LateUpdate()
    {
        if (!dragButton.dragging)
        {
            UpdatePositionAndDirection();
            TurnNameOutwards();
        }
    }

    protected override void OnDisable() => StopListening();

    private void StopListening() => initArguments.inputHandler?.onClick -= OnInputHandlerClick;

    private void OnInputHandlerClick(Vector2 position) => OnBackgroundClicked();

    private void UpdatePositionAndDirection()
    {
        AssembleCarScreen screen = initArguments.screen;
        TargetPlace = screen.TransformWorldCarPointToLocalUIPosition(initArguments.buttonHandlePosition);
        Vector2 side =
            screen.TransformWorldCarPointToLocalUIPosition(initArguments.directionHandlePosition) - TargetPlace;
        if (initArguments.exactPosition)
        {
            SourceOffset = side;
            return;
        }

        Vector2 corner = initArguments.updateDirection ? new(side.X >= 0 ? 1 : -1, side.Y >= 0 ? 1 : -1) : Vector2.One;
        Vector2 token = TargetPlace + (Vector2.Normalize(corner) * distanceOfSourceFromTarget);
        Vector2 farthest = (Object.Get<UiBox>()!.Size / 2) - TokenMargin;
        SourceOffset = Vector2.Clamp(token, -farthest, farthest) - TargetPlace;
    }

    /// <summary>Where the drag goes, and who is told of it.</summary>
    public readonly record struct InitArguments
    {
        public required AssembleCarScreen screen { get; init; }

        /// <summary>Stands under the token.</summary>
        public required string displayName { get; init; }

        /// <summary>The point of the car on which the ring lies.</summary>
        public Vector3 buttonHandlePosition { get; init; }

        /// <summary>The point of the car on whose side the token rests.</summary>
        public Vector3 directionHandlePosition { get; init; }

        /// <summary>Without it the token rests above the ring, to the right.</summary>
        public bool updateDirection { get; init; }

        /// <summary>The token rests on that very point.</summary>
        public bool exactPosition { get; init; }

        /// <summary>A drop beyond the ring counts too.</summary>
        public bool useDistanceToFindIfInside { get; init; }

        /// <summary>No drop is needed once only <see cref="minDistance"/> of the way is left.</summary>
        public bool useMinDistanceToConfirm { get; init; }

        public float minDistance { get; init; }

        /// <summary>Covers the screen; a click on it cancels.</summary>
        public bool showBackground { get; init; }

        /// <summary>Its clicks cancel.</summary>
        public InputHandler? inputHandler { get; init; }

        /// <summary>Can be dragged itself, as the token can.</summary>
        public CarModelSubpart? piece { get; init; }

        /// <summary>Only handed back.</summary>
        public CarModelPart? carPart { get; init; }

        public Action? onDrag { get; init; }

        public Action<InitArguments>? onSuccess { get; init; }

        public Action? onCancel { get; init; }

        public void CallOnDrag() => onDrag?.Invoke();

        public void CallOnSuccess() => onSuccess?.Invoke(this);

        public void CallOnCancel() => onCancel?.Invoke();
    }
}
