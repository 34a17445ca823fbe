namespace Corvella.Framework;

/// <summary>A component with a state that must be cleared before a pool lends its view again.</summary>
public interface IReusable
{
    void ResetState();
}
