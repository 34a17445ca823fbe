namespace VxMatch3;

/// <summary>The sorting orders of a board's parts, from the lowest to the highest.</summary>
internal static class BoardOrder
{
    public const int Backdrop = -1000;
    public const int Tiles = -100;
    public const int TilePattern = -99;
    public const int BeltFloor = -96;
    public const int Carpet = -94;
    public const int Holes = -92;
    public const int Belts = -91;
    public const int SlateGround = -91;
    public const int Buried = -90;
    public const int Slates = -88;
    public const int SlatePattern = -87;
    public const int Blanket = -86;
    public const int BlanketHem = -85;
    public const int Foam = -84;
    public const int BackLight = -80;
    public const int Plates = -60;
    public const int GoalGlow = -30;
    public const int Shadows = -20;
    public const int Pieces = 0;
    public const int Ice = 10;
    public const int Baskets = 12;
    public const int Nets = 14;
    public const int Boxes = 16;
    public const int Snow = 18;
    public const int Bubbles = 20;
    public const int Monsters = 24;
    public const int Walls = 26;
    public const int Frame = 30;
    public const int Pipes = 32;
    public const int Hints = 36;
    public const int Light = 40;
    public const int Bolts = 44;
    public const int Effects = 50;

    /// <summary>The numbers of won points. They are below the blasts that win them.</summary>
    public const int Points = 51;
    public const int Blasts = 52;
    public const int Texts = 60;

    /// <summary>The sorting layer above the board, for lifted pieces.</summary>
    public const int LiftedLayer = 1;

    /// <summary>The sorting layer above the panels, for things that fly over the whole screen.</summary>
    public const int FlyingLayer = 2;
}
