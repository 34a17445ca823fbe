namespace Corvella.Framework;

/// <summary>A part of a screen whose layout depends on the shape of the window.</summary>
public interface IFollowsShape
{
    void Follow(ScreenShape shape);
}
