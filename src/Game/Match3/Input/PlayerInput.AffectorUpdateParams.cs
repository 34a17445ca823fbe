using System.Numerics;

namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>What a preview learns each frame.</summary>
    /// <param name="currentPosition">The pointer in the board's space.</param>
    /// <param name="mouseParams">The gesture.</param>
    /// <param name="input">Who tracks it.</param>
    public readonly record struct AffectorUpdateParams(
        Vector3 currentPosition,
        MouseParams mouseParams,
        PlayerInput input
    );
}
