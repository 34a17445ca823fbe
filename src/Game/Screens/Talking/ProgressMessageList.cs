namespace Corvella.Screens;

/// <summary>What is said after a purchase, and how far it has brought the room or the car.</summary>
public sealed class ProgressMessageList
{
    /// <summary>Shown with the last line.</summary>
    public ProgressChange? progressChange { get; set; }

    public List<TextDialog.MessageArguments>? messageList { get; set; }

    /// <summary>From 0 to 1, before and after.</summary>
    public sealed record ProgressChange(float fromProgress, float toProgress);
}
