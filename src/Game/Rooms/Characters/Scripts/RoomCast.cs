using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>The characters of a room, with their stage and scenes, read from the room's folder.</summary>
public sealed partial class RoomCast
{
    private readonly string folder;
    private readonly RoomStage stage;
    private readonly RoomScript script;
    private readonly List<Figure> figures;

    private RoomCast(string folder, DataReader reader, FigureCache figureCache)
    {
        this.folder = folder;
        stage = reader.Read<RoomStage>(Path.Combine(folder, RoomStage.FileName));
        script = reader.Read<RoomScript>(Path.Combine(folder, RoomScript.FileName));
        figures = [.. script.CharacterNames().Select(figureCache.Find).OfType<Figure>()];
    }

    /// <summary>Reads a room's folder, on any thread. Returns null for a room without scenes.</summary>
    /// <exception cref="InvalidDataException">A file is broken. The message names file, line and reason.</exception>
    public static RoomCast? Read(string folder, DataReader reader, FigureCache figureCache) =>
        File.Exists(Path.Combine(folder, RoomScript.FileName)) ? new RoomCast(folder, reader, figureCache) : null;

    /// <summary>Adds the characters and their scenes to a room. Call <see cref="Check"/> before.</summary>
    public void MoveInto(DecoratingScene room)
    {
        DecoratingSceneConfig config = DecoratingSceneConfig.instance;
        script.AddTo(config, room.roomName, stage);

        RoomCharacterScene space = new SceneObject("Characters", room.Object).Add<RoomCharacterScene>();
        space.Init(stage.CreateSetup(room.config.width, room.config.height), room);

        CharacterAnimationPlayer player = new()
        {
            avatars = figures.ConvertAll(figure =>
                CharacterAvatar.Create(figure, config.avatarSettings, room.roomName, stage.figureScale)
            ),
            markers = stage.markers.ConvertAll(CreateMarker),
        };
        player.avatars.ForEach(avatar => avatar.Object.SetParent(space.spaceRoot));
        player.markers.ForEach(marker => marker.SetParent(space.spaceRoot));

        room.characterScene = space;
        room.animationPlayer = space.Object.Add(player);
        room.roomSceneRender = RoomSceneRenderObject.Create(room);
    }

    private static SceneObject CreateMarker(RoomStage.Marker marker) =>
        new(marker.name)
        {
            LocalPosition = marker.position,
            LocalRotation = LeftHanded.AngleAxis(marker.facing, Vector3.UnitY),
            Components = [new CharacterSceneMarker()],
        };
}
