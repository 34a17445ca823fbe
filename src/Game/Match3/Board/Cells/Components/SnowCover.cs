namespace VxMatch3;

/// <summary>Snow that freezes a cell until one hit, on it or next to it, melts it.</summary>
public sealed class SnowCover : SlotComponent
{
    public InitProperties initProperties;

    public void Init(InitProperties initProperties) => this.initProperties = initProperties;

    public record struct InitProperties(WobbleAnimation.Settings? wobbleSettings, int sortingOrder);
}
