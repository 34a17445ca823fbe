using System.Collections;
using Corvella.Framework;

namespace Corvella.Cars;

/// <content>Shows what the character Tack says in the workshop.</content>
public sealed partial class AssembleCarScreen
{
    /// <summary>Shows the first line, if there is one, while the player works.</summary>
    internal void SayFirstOf(List<string> lines)
    {
        if (lines is [var first, ..])
        {
            talkingDialog.ShowSingleLine(first);
        }
    }

    internal void StopTalking() => talkingDialog.Hide();

    /// <summary>Shows all lines, each until the player clicks.</summary>
    private IEnumerator Say(List<string> lines)
    {
        if (lines.Count > 0)
        {
            yield return talkingDialog.DoShow(new() { thingsToSay = lines, inputHandler = inputHandler });
        }
    }
}
