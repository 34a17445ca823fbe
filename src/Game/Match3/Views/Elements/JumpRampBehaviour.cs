using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>
/// Shows where pieces go from a cell: a jump ramp, an exit for pickups, or an arrow in the direction of the fall.
/// </summary>
public sealed class JumpRampBehaviour : Component
{
    private float time;
    private float scrollSpeed;

    public SceneObject? rotator { get; init; }
    public MeshRenderer? spriteMesh { get; init; }

    /// <summary>Keeps the picture bright while a lesson darkens the board.</summary>
    public SceneObject? lessonMask { get; init; }

    /// <param name="scrollSpeed">In lengths of the picture per second.</param>
    public void Init(Vector3 localPosition, IntVector2 direction, float scrollSpeed)
    {
        this.scrollSpeed = scrollSpeed;
        Object.LocalPosition = localPosition;

        // Without a rotation, the picture points to the right.
        float angleFromUp = VxUtil.SignedAngle(Vector2.UnitY, direction.ToVector3().AsVector2());
        rotator?.LocalAngle = angleFromUp + 90;
        Object.SetActive(true);
    }

    protected override void Update()
    {
        if (spriteMesh is not null)
        {
            float secondsPerPicture = 1 / MathF.Abs(scrollSpeed);
            time = Host.Current.NextLoopTime(time, secondsPerPicture);
            spriteMesh.Material.TextureOffset = new Vector2(0, time * scrollSpeed);
        }
    }
}
