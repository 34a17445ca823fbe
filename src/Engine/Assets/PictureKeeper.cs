namespace Corvella.Engine;

/// <summary>Gives back the memory of a scene's own pictures when the scene goes; its object has to be active.</summary>
public sealed class PictureKeeper(PictureBook pictures) : Component
{
    protected internal override void OnDestroy() => pictures.Release();
}
