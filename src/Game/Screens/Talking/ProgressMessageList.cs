using System.Collections;

namespace Corvella.Screens;

/// <summary>The spoken lines after a purchase, and the progress that the purchase made.</summary>
public sealed class ProgressMessageList
{
    /// <summary>The progress to show with the last line.</summary>
    public ProgressChange? progressChange { get; set; }

    public List<TextDialog.MessageArguments>? messageList { get; set; }

    /// <summary>Shows the lines one after another, each until the player clicks.</summary>
    public IEnumerator DoShow()
    {
        for (int i = 0; i < messageList?.Count; i++)
        {
            TextDialog.MessageArguments line = messageList[i];
            line = line with { message = line.message.Replace("\\n", "\n") };
            bool isLast = i == messageList.Count - 1;
            if (isLast && progressChange is { } change)
            {
                line = line with
                {
                    showProgress = true,
                    fromProgress = change.fromProgress,
                    toProgress = change.toProgress,
                };
            }

            bool isRead = false;
            TextDialog.instance!.ShowOk(line, () => isRead = true);
            while (!isRead)
            {
                yield return null;
            }
        }
    }

    /// <summary>Progress from 0 to 1.</summary>
    public sealed record ProgressChange(float fromProgress, float toProgress);
}
