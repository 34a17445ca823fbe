using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <content>The game doesn't use these: a cloth is moved by its anchor alone (<see cref="centralTarget"/>).</content>
public sealed partial class ClothDemo
{
    /// <summary>Like all pushes of a cloth, it leaves the points' last places alone, and so gives them speed.</summary>
    public void MoveAllBy(Vector3 offset) => cloth.pointWorld.Points.ForEach(point => point.currentPosition += offset);

    public void ScaleOutBy(float scaleOut) =>
        cloth.pointWorld.Points.ForEach(point => point.currentPosition *= scaleOut);

    public void MoveBy(Vector3 offset)
    {
        int index = cloth.GetPointIndex(
            (int)(Math.Clamp(column, 0, 1) * columnCount),
            (int)(Math.Clamp(row, 0, 1) * rowCount)
        );
        cloth.pointWorld.GetPoint(index).currentPosition += offset;
    }

    /// <summary>Shows a developer's change of the colour set at once.</summary>
    public void UpdateMaterialSettings()
    {
        if (Host.Current.IsForDeveloper)
        {
            clothRenderer.UpdateMaterialSettings();
        }
    }
}
