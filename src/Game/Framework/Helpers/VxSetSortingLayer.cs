using Corvella.Engine;
using VxMatch3;

namespace Corvella.Framework;

/// <summary>
/// Puts the mesh of its object on a sorting layer. The game doesn't use it: its renderers are made with their layer.
/// </summary>
public sealed class VxSetSortingLayer : Component
{
    public SpriteSortingSettings sortingLayer { get; init; } = new();

    protected override void OnEnable() => sortingLayer.Set(Object.Get<MeshRenderer>());
}
