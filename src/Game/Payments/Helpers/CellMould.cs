using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// The size and the distance of a list's cells. The child "CellTemp" is the model for the cells. The game doesn't use
/// this class.
/// </summary>
public sealed class CellMould(SceneObject list, float spacing)
{
    public SceneObject content { get; } = list;

    public SceneObject cellTemp { get; } = list.Children.First(static child => child.Name == "CellTemp");

    public List<BaseCell> cells { get; } = [];

    public float cellSpace => spacing;

    public float cellWidth => cellTemp.Get<UiBox>()!.Size.X;

    public float cellHeight => cellTemp.Get<UiBox>()!.Size.Y;
}
