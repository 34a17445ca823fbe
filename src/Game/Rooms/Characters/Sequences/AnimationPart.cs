using System.Numerics;

namespace Corvella.Rooms;

/// <summary>A gesture, made where the character stands or at a new position.</summary>
public sealed class AnimationPart : TimedPart
{
    public bool setTransform { get; set; }

    public Vector3 position { get; set; }

    public Vector3 rotationEuler { get; set; }

    /// <summary>The gesture. If empty, the character idles.</summary>
    public string property { get; set; } = "";

    protected override void Begin(CharacterAvatar avatar)
    {
        if (setTransform)
        {
            avatar.SetPosition(position);
            avatar.SetRotation(rotationEuler);
        }

        avatar.SetProperty(property, value: true);
    }

    protected override void End(CharacterAvatar avatar) => avatar.SetProperty(property, value: false);
}
