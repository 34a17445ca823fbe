namespace VxMatch3;

public partial class DiscoChipCombineWithPowerupAffector
{
    /// <summary>
    /// Sets off the ball, the powerup that it was mixed with and all the new powerups, one after another. This also
    /// happens when the move is refused, because the pieces have already been replaced.
    /// </summary>
    public sealed class ExecuteAction(Match3Game game, Slot originSlot, Slot powerupSlot, List<Slot> replacedSlots)
        : Match3Game.IAffectorExportAction
    {
        public void Execute()
        {
            Chip? discoBall = originSlot.chip;
            discoBall?.RemoveFromSlot();
            bool isHavingCarpet = originSlot.canCarpetSpreadFromHere || powerupSlot.canCarpetSpreadFromHere;
            SlotDestroyParams destroyParams = DiscoBlast.CreateDestroyParams(isHavingCarpet);
            powerupSlot.OnDestroySlot(destroyParams);
            float activationDelay = game.settings.discoBallAffectorSettings.activationDelay;
            for (int i = 0; i < replacedSlots.Count; i++)
            {
                destroyParams.activationDelay = activationDelay * i;
                replacedSlots[i].OnDestroySlot(destroyParams);
            }

            if (discoBall is not null)
            {
                DiscoBlast.EndBall(game, discoBall);
            }
        }

        public void OnCancel() => Execute();
    }
}
