using System.Numerics;
using Corvella.Engine;
using SharpGLTF.Schema2;

namespace Corvella.AssetBuilder;

/// <summary>Converts a binary glTF file to the engine's own format, which loads in a few milliseconds.</summary>
internal static class ModelConverter
{
    public const string Extension = ".glb";

    public static void Convert(string from, string to)
    {
        try
        {
            Convert(ModelRoot.Load(from)).Write(to);
        }
        catch (Exception problem) when (problem is SharpGLTF.Validation.ModelException or NotSupportedException)
        {
            throw new AssetException(from, problem.Message.ReplaceLineEndings(" "));
        }
    }

    private static Model Convert(ModelRoot file)
    {
        if (file.DefaultScene?.VisualChildren.ToArray() is not [Node root])
        {
            throw new NotSupportedException("a model must have one scene with one root node.");
        }

        List<Node> nodes = [.. WithDescendants(root)];
        return new Model(
            [.. nodes.Select(node => ToNode(node, nodes))],
            [.. file.LogicalMaterials.Select(ToSurface)],
            [.. file.LogicalAnimations.Select(animation => ToClip(animation, nodes))]
        );
    }

    private static IEnumerable<Node> WithDescendants(Node node) =>
        node.VisualChildren.SelectMany(WithDescendants).Prepend(node);

    private static ModelNode ToNode(Node node, List<Node> nodes)
    {
        if (node.Skin is not null)
        {
            throw new NotSupportedException($"\"{node.Name}\" has a skin; only rigid pieces can move.");
        }

        SharpGLTF.Transforms.AffineTransform rest = node.LocalTransform.GetDecomposed();
        return new ModelNode(
            node.Name ?? "",
            nodes.IndexOf(node.VisualParent),
            new Pose(rest.Translation, rest.Rotation, rest.Scale),
            node.Mesh is null ? null : ToMesh(node.Mesh)
        );
    }

    private static ModelMesh ToMesh(Mesh mesh)
    {
        List<ModelVertex> vertices = [];
        List<int> indices = [];
        List<Submesh> submeshes = [];
        foreach (MeshPrimitive primitive in mesh.Primitives)
        {
            if (primitive.Material is null || primitive.GetVertexAccessor("NORMAL") is null)
            {
                throw new NotSupportedException($"a part of the mesh \"{mesh.Name}\" lacks its material or normals.");
            }

            (int firstVertex, int firstIndex) = (vertices.Count, indices.Count);
            vertices.AddRange(VerticesOf(primitive));
            foreach ((int a, int b, int c) in primitive.GetTriangleIndices())
            {
                indices.AddRange([firstVertex + a, firstVertex + b, firstVertex + c]);
            }

            submeshes.Add(new Submesh(firstIndex, indices.Count - firstIndex, primitive.Material.LogicalIndex));
        }

        bool hasSecondUv = mesh.Primitives.Any(static part => part.GetVertexAccessor("TEXCOORD_1") is not null);
        Vector2[]? secondUv = hasSecondUv ? [.. mesh.Primitives.SelectMany(SecondUvOf)] : null;
        return new ModelMesh([.. vertices], [.. indices], [.. submeshes], secondUv);
    }

    private static IEnumerable<Vector2> SecondUvOf(MeshPrimitive primitive) =>
        primitive.GetVertexAccessor("TEXCOORD_1")?.AsVector2Array()
        ?? Enumerable.Repeat(Vector2.Zero, primitive.GetVertexAccessor("POSITION").Count);

    private static IEnumerable<ModelVertex> VerticesOf(MeshPrimitive primitive)
    {
        IList<Vector3> positions = primitive.GetVertexAccessor("POSITION").AsVector3Array();
        IList<Vector3> normals = primitive.GetVertexAccessor("NORMAL").AsVector3Array();
        IList<Vector2>? uv = primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        IList<Vector4>? colors = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
        return positions.Select(
            (position, i) =>
                new ModelVertex(position, normals[i], uv?[i] ?? Vector2.Zero, Pack(colors?[i] ?? Vector4.One))
        );
    }

    private static uint Pack(Vector4 color)
    {
        Vector4 bytes = Vector4.Round(color * 255);
        return (uint)bytes.X | ((uint)bytes.Y << 8) | ((uint)bytes.Z << 16) | ((uint)bytes.W << 24);
    }

    private static ModelSurface ToSurface(Material material) =>
        new(
            material.Name ?? "",
            material.FindChannel("BaseColor")?.Color ?? Vector4.One,
            material.DoubleSided,
            material.Extras?.ToJsonString() ?? ""
        );

    private static ModelClip ToClip(Animation animation, List<Node> nodes) =>
        new(
            animation.Name ?? "",
            animation.Duration,
            [.. animation.Channels.Select(channel => ToTrack(channel, nodes.IndexOf(channel.TargetNode)))]
        );

    private static ClipTrack ToTrack(AnimationChannel channel, int node) =>
        channel.TargetNodePath switch
        {
            PropertyPath.translation => ToTrack(
                node,
                PoseValue.Position,
                channel.GetTranslationSampler(),
                Vector.AsVector4
            ),
            PropertyPath.rotation => ToTrack(node, PoseValue.Rotation, channel.GetRotationSampler(), Vector.AsVector4),
            PropertyPath.scale => ToTrack(node, PoseValue.Scale, channel.GetScaleSampler(), Vector.AsVector4),
            _ => throw new NotSupportedException($"a clip may move, turn and scale, not set {channel.TargetNodePath}."),
        };

    private static ClipTrack ToTrack<T>(int node, PoseValue value, IAnimationSampler<T> sampler, Func<T, Vector4> widen)
    {
        if (sampler.InterpolationMode != AnimationInterpolationMode.LINEAR)
        {
            throw new NotSupportedException("the keys of a clip must be linear.");
        }

        (float Time, T Value)[] keys = [.. sampler.GetLinearKeys()];
        return new ClipTrack(node, value, [.. keys.Select(key => key.Time)], [.. keys.Select(key => widen(key.Value))]);
    }
}
