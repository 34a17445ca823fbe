namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>The directions in which pieces fall out of a cell.</summary>
    public sealed class GravitySettings
    {
        public bool up;
        public bool down = true;
        public bool left;
        public bool right;
        public bool canJumpWithGravity;

        public bool noGravity => !(up || down || left || right);

        public bool IsSameFall(GravitySettings other) =>
            (up, down, left, right) == (other.up, other.down, other.left, other.right);

        public GravitySettings Clone() => (GravitySettings)MemberwiseClone();
    }
}
