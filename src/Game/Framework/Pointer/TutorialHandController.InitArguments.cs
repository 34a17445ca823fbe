using System.Numerics;

namespace Corvella.Framework;

public sealed partial class TutorialHandController
{
    /// <summary>The hand's path, in the coordinates of its parent. If start and end are equal, the hand taps.</summary>
    public readonly record struct InitArguments(
        Vector3 startLocalPosition,
        Vector3 endLocalPosition,
        bool repeat,
        Settings settings
    );
}
