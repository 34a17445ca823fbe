using Corvella.Engine;
using Corvella.Rooms;

namespace Corvella.Game.Tests.Rooms;

/// <summary>Checks a copy of the living room's file with one mistake at a time.</summary>
public sealed class RoomFolderTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly TempFolder folder = new();

    public void Dispose()
    {
        host.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData("\"name\": \"floor\"", "\"name\": \"floor\", \"needs\": [\"sofa\"]", "\"floor\"", "can't be finished")]
    [InlineData(
        "\"needs\": [\"rug\"]",
        "\"needs\": [\"carpet\"]",
        "\"name\": \"table\"",
        "\"carpet\", which is no item"
    )]
    [InlineData("\"name\": \"lamp\"", "\"name\": \"Lamp\"", "\"name\": \"Lamp\"", "small letters")]
    [InlineData("\"group\": 1", "\"group\": 3", "\"name\": \"rug\"", "no group 3")]
    [InlineData("\"hit\": [[[426,", "\"hit\": [[], [[426,", "\"name\": \"window\"", "empty shape")]
    [InlineData("[950, 1140], [950, 1352]", "[950, 1352], [950, 1140]", "\"name\": \"sofa\"", "crosses itself")]
    [InlineData("[[[418, 585], ", "[[", "\"name\": \"window\"", "four corners")]
    [InlineData("\"sofa-3\"", "\"sofa-4\"", "sofa-4", "no picture sofa-4.svg")]
    [InlineData("\"speaker\": \"tack\"", "\"speaker\": \"jack\"", "jack", "nobody is called")]
    [InlineData("\"old\": \"rug-old\"", "\"olde\": \"rug-old\"", "olde", "olde")]
    public void A_broken_room_is_refused_with_file_line_and_reason(
        string right,
        string broken,
        string onLine,
        string reason
    )
    {
        string built = host.Assets.PathOf("rooms/living-room");
        string file = folder.PathOf(RoomFile.Name);
        Directory.CreateDirectory(folder.PathOf("pictures"));
        File.Copy($"{built}/pictures/{PictureIndex.FileName}", $"{folder.Path}/pictures/{PictureIndex.FileName}");
        File.WriteAllText(file, File.ReadAllText($"{built}/{RoomFile.Name}").Replace(right, broken));

        string message = Assert
            .Throws<InvalidDataException>(() => new RoomFolder(folder.Path, host.Assets.Data))
            .Message;

        Assert.StartsWith(
            $"{file}({Array.FindIndex(File.ReadAllLines(file), line => line.Contains(onLine)) + 1}): ",
            message
        );
        Assert.Contains(reason, message);
    }
}
