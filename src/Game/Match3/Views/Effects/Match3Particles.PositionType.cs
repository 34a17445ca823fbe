namespace VxMatch3;

public sealed partial class Match3Particles
{
    /// <summary>The moments of the game that an effect can mark.</summary>
    public enum PositionType
    {
        OnDestroyChip = 0,
        OnExplosion = 1,
        OnSeekingMissleExplosion = 2,
        BoxDestroy = 3,
        OnRocketStart = 4,
        MagicHatCreate = 5,
        PipeExitParticle = 6,
        PipeEnterParticle = 7,
        OnHammerHit = 8,
        OnHammerPowerHit = 9,
        BombCombine = 10,
        ChipSwipeHorizontal = 11,
        ChipSwipeVertical = 12,
        MissleHitTarget = 13,
        OnDestroyChipDiscoBomb = 14,
        OnDestroyChipLightStart = 15,
        OnDestroyChipPowerupCreate = 16,
        BombCreate = 17,
        BubblesDestroy = 18,
        BubblesCreate = 19,
        OnUIGoalCollected = 20,
        BurriedElementBreak = 21,
        PlacePowerupParticles = 22,
        OnDestroyChipCollect = 23,
        OnDestroyChipExplosion = 24,
        OnDestroyChipRocket = 25,
        BurriedElementTravelParticle = 26,
        ChipTap = 27,
        GoalComplete = 28,
        OnTwoBombs = 29,
        OnTwoDiscoBalls = 30,
        MonsterEats = 31,
    }
}
