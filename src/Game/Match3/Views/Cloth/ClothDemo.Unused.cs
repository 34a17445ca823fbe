using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <content>Methods that the game doesn't use.</content>
public sealed partial class ClothDemo
{
    /// <summary>Pushes the whole cloth. The points gain speed, since only their current position changes.</summary>
    public void MoveAllBy(Vector3 offset) => cloth.pointWorld.Points.ForEach(point => point.currentPosition += offset);

    public void ScaleOutBy(float scaleOut) =>
        cloth.pointWorld.Points.ForEach(point => point.currentPosition *= scaleOut);

    public void MoveBy(Vector3 offset)
    {
        int pushedColumn = (int)(Math.Clamp(column, 0, 1) * columnCount);
        int pushedRow = (int)(Math.Clamp(row, 0, 1) * rowCount);
        int index = cloth.GetPointIndex(pushedColumn, pushedRow);
        cloth.pointWorld.GetPoint(index).currentPosition += offset;
    }

    /// <summary>Applies the set of colours that a developer has just chosen.</summary>
    public void UpdateMaterialSettings()
    {
        if (Host.Current.IsForDeveloper)
        {
            clothRenderer.UpdateMaterialSettings();
        }
    }
}
