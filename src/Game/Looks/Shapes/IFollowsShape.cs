namespace Corvella.Framework;

/// <summary>A part of a screen that is laid out anew whenever the window has another shape.</summary>
public interface IFollowsShape
{
    void Follow(ScreenShape shape);
}
