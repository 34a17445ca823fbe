using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

public sealed partial class DecoratingScene3DSetup
{
    /// <summary>
    /// One item of the model, with its shapes as the camera sees them: x and y in pixels, z the depth.
    /// </summary>
    public sealed class VisualObject(SceneObject root)
    {
        public string name => root.Name;

        public SceneObject rootTransform => root;

        public SceneObject? collisionRoot { get; set; }

        public SceneObject? dashboxRoot { get; set; }

        public CollisionConfig collisionConfig { get; } = new();

        /// <summary>The triangles grouped by the children of the collision object.</summary>
        public List<NamedCollisionConfig> namedCollisionConfigs { get; } = [];

        public DashboxConfig dashboxConfig { get; } = new([]);

        public PivotConfig pivotConfig { get; } = new([]);
    }

    /// <summary>Triangles that face the camera.</summary>
    public sealed class CollisionConfig
    {
        public List<Triangle> triangles { get; } = [];

        /// <summary>Three corners, and their average distance from the camera.</summary>
        public sealed record Triangle(float distanceFromCamera, Vector3 p1, Vector3 p2, Vector3 p3);
    }

    public sealed record NamedCollisionConfig(string name, CollisionConfig collisionConfig);

    public sealed record DashboxConfig(List<ShapeGraphShape> shapes);

    public sealed record PivotConfig(List<Pivot> pivots);

    public sealed record Pivot(string name, Vector3 screenPosition);
}
