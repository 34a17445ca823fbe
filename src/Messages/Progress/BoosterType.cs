namespace ProtoModels;

/// <summary>The boosters as progress files number them; the game numbers its own differently.</summary>
public enum BoosterType
{
    BombBooster = 0,
    VericalRocketBooster = 1,
    DiscoBooster = 2,
}
