namespace Corvella.Economy;

/// <summary>An ad network. A desktop has none.</summary>
public interface IAdNetwork
{
    void Initialize();

    /// <summary>Creates a banner of the standard size at the bottom of the screen.</summary>
    IAd CreateBanner(string adUnitId);
}
