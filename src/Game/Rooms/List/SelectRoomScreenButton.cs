using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Rooms;

/// <summary>One room in the developers' plain list.</summary>
public sealed class SelectRoomScreenButton : Component
{
    private readonly Label roomNameLabel = new("", TextStyles.Raised(64, Palette.DeepBlue));
    private RoomsDB.Room room = null!;
    private SelectRoomScreen roomScreen = null!;

    public static SceneObject Create()
    {
        SelectRoomScreenButton button = new();
        return Widgets
            .TextButton("ui/button-blue", button.roomNameLabel, UiBox.Middle(700, 150), button.ButtonCallback_OnClick)
            .Add(button)
            .Object;
    }

    public void Init(RoomsDB.Room shown, SelectRoomScreen owner)
    {
        room = shown;
        roomScreen = owner;
        roomNameLabel.Text = shown.name;
    }

    public void ButtonCallback_OnClick()
    {
        int index = RoomsDB.instance.IndexOf(room);
        Host.Current.Log.Info($"ROOM INDEX {index}");
        RoomsBackend.instance.selectedRoomIndex = index;
        NavigationManager.instance!.Remove(roomScreen);
    }
}
