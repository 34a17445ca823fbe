using System.Numerics;

namespace Corvella.Framework;

public sealed partial class TutorialHandController
{
    /// <summary>The hand's way, in its parent's coordinates. If start and end are equal, the hand taps.</summary>
    public readonly record struct InitArguments(
        Vector3 startLocalPosition,
        Vector3 endLocalPosition,
        bool repeat,
        Settings settings
    );
}
