using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// The measures of a list whose cells look like its child "CellTemp". The game doesn't use it: its screens arrange
/// lists with `Stack`.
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
