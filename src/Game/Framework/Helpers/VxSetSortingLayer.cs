using Corvella.Engine;
using VxMatch3;

namespace Corvella.Framework;

/// <summary>Sets the sorting layer of the mesh of its object. The game doesn't use this class.</summary>
public sealed class VxSetSortingLayer : Component
{
    public SpriteSortingSettings sortingLayer { get; init; } = new();

    protected override void OnEnable() => sortingLayer.Set(Object.Get<MeshRenderer>());
}
