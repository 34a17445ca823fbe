using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// The view of a slate that chooses one of its pictures by name. The game doesn't use it: its slates have a
/// <see cref="MultiLayerItemBehaviour"/>.
/// </summary>
public sealed class SlotColorSlateBehaviour : SlotComponentBehavoiour
{
    public IReadOnlyList<SpriteDescriptor> sprites { get; init; } = [];

    public void Init(string spriteName)
    {
        foreach (SpriteDescriptor descriptor in sprites)
        {
            descriptor.sprite.SetActive(descriptor.spriteName == spriteName);
        }
    }

    /// <summary>A slate's picture, by its name.</summary>
    public readonly record struct SpriteDescriptor(string spriteName, SceneObject sprite);
}
