using System.Numerics;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Checks whether a car's two files fit together, and whether the player can finish the car.</summary>
public sealed class CarCheck(CarFiles files, float clearRadius)
{
    private const string Car = "The car";

    private readonly CarDefinition car = files.Definition;
    private readonly List<CarFault> faults = [];

    public List<CarFault> Faults()
    {
        // Only the names in the tree are needed, so the materials can be empty.
        SceneObject root = files.Model.Instantiate(static surface => new ModelMaterial(null) { Name = surface.Name });
        Require(car.cameras.Count > 0, Car, "has no view");
        Require(car.parts.Exists(static part => !part.isDefault), Car, "has no part to buy, so it is never finished");
        foreach (ModelSurface surface in files.Model.Surfaces)
        {
            RequireMaterial(Car, surface.Name);
        }

        RequireDistinct(car.cameras.Select(static view => view.name));
        RequireDistinct(car.variantGroups.Select(static group => group.name));
        car.cameras.ForEach(Check);
        car.variantGroups.ForEach(Check);
        foreach ((CarPartInfo part, SceneObject node) in Pair(car.parts, static part => part.name, root))
        {
            Check(part, node);
        }

        return faults;
    }

    private static bool IsPiece(SceneObject node) =>
        !node.IsMarked(NameMarks.Ignore) && !node.IsMarked(NameMarks.Collider) && !node.IsMarked(NameMarks.Handle);

    private static IEnumerable<ModelMesh> MeshesWith(SceneObject node, string material) =>
        node.GetAllInChildren<ModelRenderer>(includeInactive: true)
            .Where(renderer => renderer.Materials.Any(own => own.Name == material))
            .Select(static renderer => renderer.Mesh);

    private void Check(CarDefinition.View view)
    {
        Vector3 back = view.from - view.lookAt;
        float height = float.RadiansToDegrees(MathF.Asin(back.Y / back.Length()));
        Require(height is >= 0 and <= CameraSettings.HighestAngle, view.name, "must look down by 0 to 45 degrees");
        Require(view.fov is > 0 and < 120, view.name, "needs a fov between 0 and 120");
        Require(
            float.Hypot(view.lookAt.X, view.lookAt.Z) + back.Length() < clearRadius,
            view.name,
            $"must circle within {clearRadius} of the garage's middle"
        );
    }

    private void Check(CarModelInfo.VariantGroup group)
    {
        Require(group.name != "" && group.variations.Count > 0, group.name, "needs a name and something to choose");
        RequireView(group.name, group.cameraName);
        if (group.material != "")
        {
            RequireMaterial(group.name, group.material);
            group.variations.ForEach(variation => RequireMaterial(group.name, variation.material));
        }
    }

    private void Check(CarPartInfo part, SceneObject node)
    {
        RequireView(part.name, part.cameraName);
        RequireGroup(part.name, part.variantGroupToShowAfterPurchase);
        part.animateChangeWithVariations.ForEach(group => RequireGroup(part.name, group));
        foreach (string other in part.hideWhenAnyActive)
        {
            Require(car.parts.Exists(known => known.name == other), part.name, $"names no part by \"{other}\"");
        }

        Require(part.subparts.Exists(static piece => !piece.removing), part.name, "has no piece that stays");
        foreach ((CarSubPartInfo piece, SceneObject child) in Pair(part.subparts, static piece => piece.name, node))
        {
            Check(part, piece, child);
        }

        part.paintTargets.ForEach(target => Check(target, node));
    }

    private void Check(PaintTargetInfo target, SceneObject part)
    {
        SceneObject[] shown = [.. part.Children.Where(child => target.subparts.Contains(child.Name))];
        List<ModelMesh> painted = [.. shown.SelectMany(piece => MeshesWith(piece, target.material))];
        Require(
            car.materials.GetValueOrDefault(target.material) is not { CanBeSprayed: false },
            target.name,
            "is of glass or too matt to show primer"
        );
        Require(shown.Length == target.subparts.Count, target.name, "names a piece that its part doesn't have");
        Require(painted.Count > 0, target.name, $"has no \"{target.material}\" to spray");
        Require(
            target.uvIndex == VxPaintableMesh.UVIndex.UV0 || painted.TrueForAll(static mesh => !mesh.SecondUv.IsEmpty),
            target.name,
            "has no second set of texture coordinates"
        );
    }

    private void Check(CarPartInfo part, CarSubPartInfo piece, SceneObject node)
    {
        RequireView(piece.name, piece.cameraName);
        RequireGroup(piece.name, piece.variantGroup);
        bool hasDirection = piece.offset.Length() > 1e-5f;
        bool hasNuts = node.Children.Any(static child => child.IsMarked(NameMarks.Nut));
        Require(hasDirection || !hasNuts, piece.name, "has a nut without a direction: give it an offset");
        Require(hasDirection || !part.confirmEachSubpart, piece.name, "is dragged from nowhere: give it an offset");
        Require(part.confirmEachSubpart || !piece.removing, piece.name, "is never removed without confirmEachSubpart");
        Require(
            !piece.rotateSettings.enabled || piece.rotateSettings.axis != Vector3.Zero,
            piece.name,
            "has a hinge without an axis"
        );
        int looks = node.Children.Count(static child =>
            child.IsMarked(NameMarks.Variant) && !child.IsMarked(NameMarks.VariantHandle)
        );
        int variations = car.variantGroups.Find(group => group.name == piece.variantGroup)?.variations.Count ?? 0;
        Require(
            looks == variations,
            piece.name,
            $"has {looks} looks for the {variations} variations of its variantGroup"
        );
    }

    /// <summary>
    /// Pairs each entry of a list with the child of the same name. Entries and children without a partner are faults.
    /// </summary>
    private List<(T Entry, SceneObject Node)> Pair<T>(List<T> entries, Func<T, string> nameOf, SceneObject parent)
    {
        List<SceneObject> nodes = [.. parent.Children.Where(IsPiece)];
        RequireDistinct(entries.Select(nameOf));
        RequireDistinct(nodes.Select(static node => node.Name));
        foreach (string name in entries.Select(nameOf).Except(nodes.Select(static node => node.Name)))
        {
            faults.Add(new CarFault(name, $"isn't in the model below {parent.Name}"));
        }

        foreach (string name in nodes.Select(static node => node.Name).Except(entries.Select(nameOf)))
        {
            faults.Add(new CarFault(parent.Name, $"has \"{name}\" in the model, but not in this file"));
        }

        return [.. entries.Join(nodes, nameOf, static node => node.Name, static (entry, node) => (entry, node))];
    }

    private void RequireDistinct(IEnumerable<string> names)
    {
        foreach ((string name, int count) in names.CountBy(static name => name))
        {
            Require(count == 1, name, "is there twice");
        }
    }

    private void RequireView(string subject, string name) =>
        Require(name == "" || car.cameras.Exists(view => view.name == name), subject, $"names no view by \"{name}\"");

    private void RequireGroup(string subject, string name) =>
        Require(
            name == "" || car.variantGroups.Exists(group => group.name == name),
            subject,
            $"names no variant group by \"{name}\""
        );

    private void RequireMaterial(string subject, string name) =>
        Require(car.materials.GetValueOrDefault(name) is not null, subject, $"names no material by \"{name}\"");

    private void Require(bool isSo, string subject, string reason)
    {
        if (!isSo)
        {
            faults.Add(new CarFault(subject, reason));
        }
    }
}
