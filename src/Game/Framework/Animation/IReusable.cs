namespace Corvella.Framework;

/// <summary>A component whose state must be cleared before a pool uses its view again.</summary>
public interface IReusable
{
    void ResetState();
}
