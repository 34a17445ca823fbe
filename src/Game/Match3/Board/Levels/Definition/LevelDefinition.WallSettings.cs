namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>The walls on the sides of a cell.</summary>
    public sealed class WallSettings
    {
        public bool up;
        public bool down;
        public bool left;
        public bool right;

        public bool isWallActive => up || down || left || right;
        public bool noWall => !isWallActive;

        public WallSettings Clone() => (WallSettings)MemberwiseClone();
    }
}
