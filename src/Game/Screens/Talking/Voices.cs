using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>What is heard as somebody begins a line: Tack chirps, Posy hums. They never talk over each other.</summary>
public static class Voices
{
    private static readonly OwnSound[] Tack = [OwnSound.TackAgrees, OwnSound.TackWonders, OwnSound.TackIsDelighted];
    private static readonly OwnSound[] Posy = [OwnSound.PosyAgrees, OwnSound.PosyWonders, OwnSound.PosyIsDelighted];

    /// <param name="speaker">As on a <see cref="TalkPanel"/>; anybody else is silent.</param>
    /// <param name="line">How it ends decides how it sounds.</param>
    public static void Open(string speaker, string line)
    {
        OwnSound[] voice = speaker switch
        {
            TalkPanel.Tack => Tack,
            TalkPanel.Posy => Posy,
            _ => [],
        };
        int mood =
            line.EndsWith('?') ? 1
            : line.EndsWith('!') ? 2
            : 0;
        if (voice.Length > 0 && !Tack.Concat(Posy).Any(VxSoundSystem.IsPlaying))
        {
            VxSoundSystem.Play(voice[mood]);
        }
    }
}
