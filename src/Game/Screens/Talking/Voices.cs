using Corvella.Framework;
using SFXType = Corvella.Framework.VxSoundSystem.SFXType;

namespace Corvella.Screens;

/// <summary>What is heard as somebody begins a line: Tack chirps, Posy hums. They never talk over each other.</summary>
public static class Voices
{
    private const int Agrees = 0;
    private const int Wonders = 1;
    private const int IsDelighted = 2;

    /// <param name="speaker">As on a <see cref="TalkPanel"/>; anybody else is silent.</param>
    /// <param name="line">How it ends decides how it sounds.</param>
    public static void Open(string speaker, string line)
    {
        if (VxSoundSystem.IsPlaying(SFXType.TackChirp) || VxSoundSystem.IsPlaying(SFXType.PosyHum))
        {
            return;
        }

        if (speaker == TalkPanel.Tack)
        {
            VxSoundSystem.Play(SFXType.TackChirp);
        }
        else if (speaker == TalkPanel.Posy)
        {
            int mood =
                line.EndsWith('?') ? Wonders
                : line.EndsWith('!') ? IsDelighted
                : Agrees;
            VxSoundSystem.Play(new VxSoundSystem.PlayParameters { soundType = SFXType.PosyHum, variationIndex = mood });
        }
    }
}
