// The smallest configuration, until its owner pushes it.
namespace Corvella.Framework;

public sealed class ConfigBase
{
    /// <summary>
    /// One shared object, created on first use. Its fields are writable, so a changed cap or
    /// initial value is seen by all later readers of this instance.
    /// </summary>
    public static ConfigBase instance { get; } = new();
    public int coinsCap = 100000000;
    public int vxDollarsCap = 100000000;
    public int tokensCap = 100000;
    public int initialCoins = 100;
    public int initialStars = 3;
    public int initialVolumeLevel = 50;
    public int initialPlayerVersion = 3;
    public bool isFakePlayerIdOn => false;

    public void SetAudioMixerValues(Corvella.Persistence.VxPlayerSettings playerSettings) { }
}
