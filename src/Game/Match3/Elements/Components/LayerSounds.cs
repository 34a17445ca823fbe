using Corvella.Framework;

namespace VxMatch3;

/// <summary>Sounds that change with the number of layers left.</summary>
internal static class LayerSounds
{
    public static void PlayVariation(this Match3Game game, VxSoundSystem.SFXType soundType, int variationIndex) =>
        game.Play(new VxSoundSystem.PlayParameters { soundType = soundType, variationIndex = variationIndex });
}
