using System.Collections;
using Corvella.Framework;

namespace Corvella.Cars;

/// <content>What is said in the workshop.</content>
public sealed partial class AssembleCarScreen
{
    /// <summary>Tack says it for as long as the player works; nothing if there is no line.</summary>
    internal void SayFirstOf(List<string> lines)
    {
        if (lines is [var first, ..])
        {
            talkingDialog.ShowSingleLine(first);
        }
    }

    internal void StopTalking() => talkingDialog.Hide();

    private IEnumerator Say(List<string> lines)
    {
        if (lines.Count > 0)
        {
            yield return talkingDialog.DoShow(new() { thingsToSay = lines, inputHandler = inputHandler });
        }
    }

    /// <summary>A player may go from level to level here and never see the home, where Tack would tell it.</summary>
    private IEnumerator Tell(List<string> news)
    {
        // What was just won is on its way to them. Any click is Tack's, so that they can't open the shop under him.
        VxUtil.Show(counters);
        yield return talkingDialog.DoShow(new() { thingsToSay = news });
        InitScene();
    }
}
