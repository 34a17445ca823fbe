using System.Numerics;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>The soft shadows that set the car on the floor: one under each piece whose description asks for it.</summary>
public sealed class CarShadows : Component
{
    /// <summary>So many the shader takes.</summary>
    private const int MostBlobs = 8;

    /// <summary>How high over the floor the things are thought that throw a shadow sideways.</summary>
    private const float ThrowingHeight = 0.7f;

    private readonly Vector4[] blobs = new Vector4[MostBlobs];
    private readonly float[] weights = new float[MostBlobs];
    private readonly ModelMaterial material = new(Shader.Find("floor")) { Blending = Blending.Sheer, Order = -1 };
    private readonly CarModelSubpart[] casters;
    private readonly Camera camera;
    private Bounds shaded;
    private int count;

    private CarShadows(CarModel car, Camera camera)
    {
        this.camera = camera;
        casters =
        [
            .. car
                .parts.SelectMany(static part => part.subparts)
                .Where(static piece => piece.subpartInfo.shadow is not null),
        ];
    }

    public static SceneObject Create(CarModel car, Camera camera)
    {
        CarShadows shadows = new(car, camera);
        return new SceneObject("Shadows")
        {
            Components = [shadows, new ModelRenderer(ModelMesh.Square, shadows.material)],
        };
    }

    protected override void LateUpdate()
    {
        (count, shaded) = (0, Bounds.Empty.With(Vector3.Zero));
        Array.Clear(weights);
        foreach (CarModelSubpart piece in casters)
        {
            // A piece that is being sprayed is hidden, but its stand-in isn't.
            if (
                piece.Object.ActiveInTree
                || piece.part is { Object.ActiveInTree: true, paintTransformations.Count: > 0 }
            )
            {
                Add(piece, piece.subpartInfo.shadow!);
            }
        }

        material.Set("blobs", blobs).Set("weight", weights);

        // No larger than need be: without a graphics card each of its pixels costs.
        Object.LocalPosition = ((shaded.Min + shaded.Max) / 2) with
        {
            Y = 0.005f,
        };
        Object.LocalScale = (shaded.Max - shaded.Min) with { Y = 1 };
    }

    private void Add(CarModelSubpart piece, Blob blob)
    {
        float nearness = Math.Clamp(1 - (piece.Object.LocalPosition.Y - piece.localPositionAtStart.Y), 0, 1);
        Vector3 place = piece.Object.WorldPosition;
        Add(place, blob.reach, blob.strength * nearness);
        Add(place - (camera.Sun * (ThrowingHeight / camera.Sun.Y)), blob.reach, blob.thrown * nearness);
    }

    private void Add(Vector3 place, Vector2 reach, float weight)
    {
        if (weight > 0 && count < MostBlobs)
        {
            (blobs[count], weights[count]) = (new Vector4(place.X, place.Z, reach.X, reach.Y), weight);
            count++;
            Vector3 rim = new Vector3(reach.X, 0, reach.Y) + new Vector3(0.05f + (0.55f * Math.Min(reach.X, reach.Y)));
            shaded = shaded.With(place - rim).With(place + rim);
        }
    }

    /// <summary>The shadow of one piece.</summary>
    public sealed class Blob
    {
        /// <summary>Half its width and half its length.</summary>
        public Vector2 reach { get; init; }

        /// <summary>How dark it is right under the piece, from 0 to 1.</summary>
        public float strength { get; init; }

        /// <summary>How dark a second one is, which falls away from the light.</summary>
        public float thrown { get; init; }
    }
}
