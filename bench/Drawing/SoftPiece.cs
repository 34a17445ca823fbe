using System.Numerics;
using Corvella.Engine;

namespace Corvella.Bench;

/// <summary>Stands in for a cloth piece: a 5 x 5 grid of points that is written anew every step.</summary>
public sealed class SoftPiece : Component
{
    private readonly Mesh mesh = new();
    private readonly MeshRenderer renderer;
    private readonly Vector3 place;
    private readonly int index;

    public SoftPiece(Sprite sprite, Vector3 place, int index)
    {
        (this.place, this.index) = (place, index);
        renderer = new MeshRenderer
        {
            Mesh = mesh,
            Material = new Material { Sprite = sprite, Adjustment = new ColorAdjustment(0, 1, 1.1f) },
            SortingOrder = 3,
        };
    }

    protected override void Wake() => Object.Add(renderer);

    protected override void LateUpdate()
    {
        float time = (float)Host.Current.Clock.Time;
        mesh.Clear();
        for (int i = 0; i < 25; i++)
        {
            Vector2 uv = new(i % 5 / 4f, i / 5 / 4f);
            float sway = 0.06f * uv.Y * MathF.Sin((time * 5) + index);
            mesh.Vertices.Add(place + new Vector3(uv.X - 0.5f + sway, uv.Y - 0.5f, 0));
            mesh.Uv.Add(uv);
        }

        for (int i = 0; i < 16; i++)
        {
            int corner = (i / 4 * 5) + (i % 4);
            AddTriangle(corner, corner + 5, corner + 1);
            AddTriangle(corner + 1, corner + 5, corner + 6);
        }
    }

    private void AddTriangle(int a, int b, int c)
    {
        mesh.Triangles.Add(a);
        mesh.Triangles.Add(b);
        mesh.Triangles.Add(c);
    }
}
