using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>Adds a variant group to the car that contains this object, while the car is built.</summary>
public sealed class VariantGroupSetup : Component
{
    public CarModelInfo.VariantGroup settings { get; init; } = new();

    /// <summary>Returns the given name or, if it is empty, the name of the object's nearest group.</summary>
    public static string NameFor(SceneObject node, string ownName)
    {
        if (VxUtil.HasText(ownName))
        {
            return ownName;
        }

        VariantGroupSetup? nearest = node.GetInParents<VariantGroupSetup>();
        return nearest?.settings.name ?? ownName;
    }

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
