namespace Corvella.Framework;

/// <summary>A component that remembers something of its last use, and must forget it before a pool lends it again.</summary>
public interface IReusable
{
    void Forget();
}
