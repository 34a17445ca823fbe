using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>A loaded room: its items, their groups, and how far the player has come with them.</summary>
public sealed partial class DecoratingScene : Component
{
    /// <summary>Under the whole interface.</summary>
    private const int SortingLayer = -100;

    public GraphicsSceneConfig config { get; private set; } = new();

    public List<GroupDefinition> groupDefinitions { get; init; } = [];

    /// <summary>The items that can be bought, from the back to the front.</summary>
    public List<VisualObjectBehaviour> visualObjectBehaviours { get; } = [];

    public DecorateRoomScreen? roomScreen { get; private set; }

    /// <summary>What the window shows where nothing else is.</summary>
    public Color backgroundColor { get; init; } = Color.FromHex("#79CBEC");

    /// <summary>The key of its progress in the save file.</summary>
    public string roomName => Object.Name;

    public RoomsBackend.RoomAccessor roomBackend => RoomsBackend.instance.GetRoom(roomName);

    public int ownedItemsCount => visualObjectBehaviours.Count(static item => item.visualObject.isOwned);

    /// <summary>A room in its meadow, switched off.</summary>
    public static DecoratingScene Create(string name, RoomFolder folder)
    {
        DecoratingScene room = new() { groupDefinitions = folder.Groups };
        _ = new SceneObject(name) { ActiveSelf = false, Components = [room, new Overlay { Layers = SortingLayer }] };
        room.CreateSceneBehaviours(folder.Config);
        room.landscape = Landscape.Create(folder.Config.width, room.offsetTransform);
        room.BindItems();
        return room;
    }

    /// <param name="mainCamera">The room is fitted into what it sees.</param>
    /// <param name="additionalMargin">Pixels of the drawing that are kept out of view on each side, for the room to sway.</param>
    /// <param name="screen">The screen that shows it.</param>
    public void Init(Camera mainCamera, float additionalMargin, DecorateRoomScreen? screen)
    {
        roomScreen = screen;
        animationPlayer?.Init(this);
        ResetZoomIn();
        ScaleToFitInCamera(mainCamera, additionalMargin);
        mainCamera.Background = backgroundColor.WithAlpha(1);
        BindItems();
        InitRuntimeData();
    }

    public void InitRuntimeData()
    {
        DecoratingSceneConfig.RoomConfig? roomConfig = DecoratingSceneConfig.instance.GetRoomConfig(roomName);
        visualObjectBehaviours.ForEach(item => item.InitRuntimeData(roomConfig));
    }

    public RoomProgressState GetRoomProgressState() => new(ownedItemsCount, visualObjectBehaviours.Count);

    /// <param name="name">In small letters.</param>
    public VisualObjectBehaviour? GetBehaviour(string name) =>
        visualObjectBehaviours.Find(item => item.Object.Name.ToLowerInvariant() == name);

    /// <summary>Unlocked, and not owned yet.</summary>
    public bool IsBuyable(VisualObjectBehaviour item) =>
        !item.visualObject.isOwned && item.visualObject.IsUnlocked(this);

    public GroupDefinition? GetGroupForIndex(int index) => groupDefinitions.Find(group => group.groupIndex == index);

    public bool IsAllElementsPickedUpInGroup(int index) =>
        visualObjectBehaviours.TrueForAll(item =>
            item.visualObject.sceneObjectInfo.groupIndex != index || item.visualObject.isOwned
        );

    /// <summary>The first of the list that isn't complete.</summary>
    public GroupDefinition? CurrentGroup() =>
        groupDefinitions.Find(group => !IsAllElementsPickedUpInGroup(group.groupIndex));

    /// <summary>What has to be in memory for the room to be shown as the player has it.</summary>
    public List<Sprite> PicturesInUse() =>
        [
            .. offsetTransform.Children.SelectMany(static item =>
                item.Get<VisualObjectBehaviour>()?.dueVariation?.Pictures ?? []
            ),
            .. landscape?.Pictures ?? [],
        ];

    /// <summary>Gives back the memory of the looks that aren't shown.</summary>
    public void ReleaseUnseenLooks() => visualObjectBehaviours.ForEach(static item => item.ReleaseUnseenLooks());

    private void BindItems() => visualObjectBehaviours.ForEach(item => item.Init(roomBackend));

    /// <summary>Items that open together; the next group opens when all of them are owned.</summary>
    public sealed record GroupDefinition(int groupIndex, string title, List<SpokenLine> toSayAfterGroupCompletes);

    /// <summary>How many of a room's items are owned.</summary>
    public readonly record struct RoomProgressState(int completed, int total)
    {
        public bool isPassed => completed >= total;

        public float progress => Progress(0);

        /// <summary>The progress as it was so many purchases ago.</summary>
        public float Progress(int removeCompleted) =>
            total == 0 ? 0 : Math.Clamp((float)(completed - removeCompleted) / total, 0, 1);
    }
}
