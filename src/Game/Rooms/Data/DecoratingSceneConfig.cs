using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>The settings of all animations in the rooms.</summary>
public sealed partial class DecoratingSceneConfig
{
    public static DecoratingSceneConfig instance =>
        Host.Current.Assets.Load<DecoratingSceneConfig>(nameof(DecoratingSceneConfig)) ?? new();

    /// <summary>The default animation of an item that appears.</summary>
    public ScaleAnimationSettings scaleAnimationSettings { get; set; } = new();

    /// <summary>Other animations, which items choose by name.</summary>
    public List<ScaleAnimationSettings> scaleAnimationSettingsList { get; set; } = [];

    /// <summary>Changes to buy buttons that a developer is trying out.</summary>
    public List<RoomConfig> roomConfigs { get; set; } = [];

    public ScaleAnimationSettings GetScaleAnimationSettingsOrDefault(string name) =>
        scaleAnimationSettingsList.Find(settings => settings.name == name) ?? scaleAnimationSettings;

    public RoomConfig? GetRoomConfig(string roomName) => roomConfigs.Find(room => room.roomName == roomName);

    /// <summary>A named animation by which an item grows and moves into place.</summary>
    public sealed class ScaleAnimationSettings
    {
        public string name { get; set; } = "";
        public Vector3 scaleFrom { get; set; }
        public Curve? scaleCurve { get; set; }
        public float duration { get; set; }

        /// <summary>The offset at the start of the move, in pixels of the drawing with y up.</summary>
        public Vector3 localPositionFrom { get; set; }
        public Curve? localPositionCurve { get; set; }
    }

    /// <summary>The changes to the buy buttons of one room.</summary>
    public sealed class RoomConfig
    {
        public string roomName { get; set; } = "";
        public List<VisualObjectOverride> objectOverrides { get; set; } = [];

        public VisualObjectOverride? GetObjectOverride(string objectName) =>
            objectOverrides.Find(change => change.visualObjectName == objectName);
    }

    /// <summary>Moves, turns or scales the buy button of one item.</summary>
    public sealed class VisualObjectOverride
    {
        /// <summary>Whether the item's own data contains the change already. This entry is then ignored.</summary>
        public bool isSettingSaved { get; set; }
        public string visualObjectName { get; set; } = "";
        public Vector3 iconHandlePositionOffset { get; set; }
        public Vector3 iconHandlePositionScale { get; set; } = Vector3.One;

        /// <summary>The rotation in degrees.</summary>
        public Vector3 iconHandleRotation { get; set; }
    }
}
