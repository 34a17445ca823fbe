using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>Gives the car above it a variant group, while the car is put together.</summary>
public sealed class VariantGroupSetup : Component
{
    public CarModelInfo.VariantGroup settings { get; init; } = new();

    /// <summary>The group that a node names, or else the nearest one above it.</summary>
    public static string NameFor(SceneObject node, string ownName) =>
        VxUtil.HasText(ownName) ? ownName : node.GetInParents<VariantGroupSetup>()?.settings.name ?? ownName;

    public void Apply()
    {
        if (!VxUtil.HasText(settings.name))
        {
            Host.Current.Log.Info($"VARIANT GROUP NAME EMPTY {Object.Name}");
            return;
        }

        CarModelInfo? info = Object.GetInParents<CarModel>()?.modelInfo;
        info?.RemoveVariantGroup(settings.name);
        info?.AddGroup(settings);
    }
}
