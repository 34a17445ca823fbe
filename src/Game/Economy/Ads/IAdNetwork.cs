namespace Corvella.Economy;

/// <summary>What the game needs of an ad network's client. A desktop has none.</summary>
public interface IAdNetwork
{
    void Initialize();

    /// <summary>A banner of the standard size at the bottom of the screen.</summary>
    IAd CreateBanner(string adUnitId);
}
