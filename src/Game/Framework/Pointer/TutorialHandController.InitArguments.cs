using System.Numerics;

namespace Corvella.Framework;

public sealed partial class TutorialHandController
{
    /// <summary>Where the hand goes, in the space of its parent; equal ends make it tap.</summary>
    public readonly record struct InitArguments(
        Vector3 startLocalPosition,
        Vector3 endLocalPosition,
        bool repeat,
        Settings settings
    );
}
