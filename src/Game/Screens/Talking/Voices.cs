using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Plays a sound when somebody begins a line: Tack chirps, Posy hums. Their sounds never overlap.</summary>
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
