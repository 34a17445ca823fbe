using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <content>Moves the room a little with the tilt of the device, if the settings say so.</content>
public sealed partial class DecorateRoomScreen
{
    private readonly Accelerometer accelerometer = new();

    private static float MarginForSway =>
        SceneObjectsDB.instance is { useAccelerometer: true } settings ? settings.marginsPsdSize : 0;

    private void Sway()
    {
        if (MarginForSway > 0 && scene is { } room)
        {
            accelerometer.Update(Host.Current.Clock.Delta);

            // The room moves with a tilt to the side, but against a tilt up or down.
            Vector3 direction = accelerometer.currentPosition * new Vector3(1, -1, 0);
            room.rootTransformOffsetAcceleration = direction * MarginForSway * room.psdTransformationScale;
        }
    }

    /// <summary>The smoothed position of the pointer, in place of a device's tilt.</summary>
    public sealed class Accelerometer
    {
        /// <summary>From -1 to 1 on each axis.</summary>
        public Vector3 currentPosition { get; private set; }

        /// <summary>
        /// How quickly the smoothed tilt follows a new tilt, as a part of their difference per second.
        /// </summary>
        public float lowPassFilter { get; set; } = 0.5f;

        private static Vector3 Reading
        {
            get
            {
                Host host = Host.Current;
                Vector2 tilt = host.Input.Pointers is [var pointer, ..]
                    ? (2 * pointer.Position / host.ScreenSize) - Vector2.One
                    : default;
                return new Vector3(Vector2.Clamp(tilt, -Vector2.One, Vector2.One), 0);
            }
        }

        public void Init() => currentPosition = Reading;

        public void Update(float delta) =>
            currentPosition = Vector3.Lerp(currentPosition, Reading, Math.Clamp(lowPassFilter * delta, 0, 1));
    }
}
