using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Plays a sound when a line is shown: Tack chirps, Posy hums. The sounds never overlap.</summary>
public static class Voices
{
    private static readonly OwnSound[] Tack = [OwnSound.TackAgrees, OwnSound.TackWonders, OwnSound.TackIsDelighted];
    private static readonly OwnSound[] Posy = [OwnSound.PosyAgrees, OwnSound.PosyWonders, OwnSound.PosyIsDelighted];

    /// <param name="speaker">Tack or Posy, as named in <see cref="TalkPanel"/>; other speakers are silent.</param>
    /// <param name="line">The spoken line. Its last character decides the sound.</param>
    public static void Open(string speaker, string line)
    {
        OwnSound[] voice = speaker switch
        {
            TalkPanel.Tack => Tack,
            TalkPanel.Posy => Posy,
            _ => [],
        };

        // The index of the speaker's sound.
        int mood =
            line.EndsWith('?') ? 1
            : line.EndsWith('!') ? 2
            : 0;
        if (voice.Length > 0 && !IsAnyPlaying())
        {
            VxSoundSystem.Play(voice[mood]);
        }
    }

    private static bool IsAnyPlaying() => Tack.Concat(Posy).Any(VxSoundSystem.IsPlaying);
}
