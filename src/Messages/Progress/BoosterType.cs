namespace ProtoModels;

/// <summary>The numbers of the boosters in the save files. The game itself uses other numbers.</summary>
public enum BoosterType
{
    BombBooster = 0,
    VericalRocketBooster = 1,
    DiscoBooster = 2,
}
