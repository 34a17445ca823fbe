using Corvella.Engine;
using VxMatch3;

namespace Corvella.Framework;

/// <summary>
/// Sets the sorting layer of its object's mesh. The game doesn't use it: its renderers are created with their layer.
/// </summary>
public sealed class VxSetSortingLayer : Component
{
    public SpriteSortingSettings sortingLayer { get; init; } = new();

    protected override void OnEnable() => sortingLayer.Set(Object.Get<MeshRenderer>());
}
