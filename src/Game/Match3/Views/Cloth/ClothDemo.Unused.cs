using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <content>The game doesn't use these: only its anchor moves a cloth (<see cref="centralTarget"/>).</content>
public sealed partial class ClothDemo
{
    /// <summary>
    /// Pushes the whole cloth. The points gain speed, since <see cref="PointMass.previosPosition"/> stays as it is.
    /// </summary>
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

    /// <summary>Applies the set of colours that a developer has just chosen.</summary>
    public void UpdateMaterialSettings()
    {
        if (Host.Current.IsForDeveloper)
        {
            clothRenderer.UpdateMaterialSettings();
        }
    }
}
