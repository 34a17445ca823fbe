namespace VxMatch3;

/// <summary>A part of the game screen that is told whenever the window has another shape.</summary>
public interface IFollowsShape
{
    void Follow(ScreenShape shape);
}
