namespace Corvella.Rooms;

/// <summary>A line in the character's speech bubble. If the text is empty, the character is silent.</summary>
public sealed class TextAnimationPart : TimedPart
{
    public string text { get; set; } = "";

    protected override void Begin(CharacterAvatar avatar)
    {
        if (text == "")
        {
            avatar.HideSpeachBubble();
        }
        else
        {
            avatar.ShowSpeachBubble(text);
        }
    }

    protected override void End(CharacterAvatar avatar) => avatar.HideSpeachBubble();
}
