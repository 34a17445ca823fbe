using System.Numerics;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Shows a piece of the car in one of its looks, small and by itself.</summary>
internal sealed class LookPicture : Component
{
    private const float OpeningAngle = 24;

    /// <summary>How much of the sphere round a piece must be seen: no piece fills it.</summary>
    private const float SeenShare = 0.8f;

    private readonly CameraPicture picture;
    private SceneObject? stage;

    public LookPicture(CameraPicture picture) => this.picture = picture;

    /// <param name="piece">Stays where it is: a copy is shown.</param>
    /// <param name="look">Its number among the piece's looks.</param>
    /// <param name="side">From which the piece is seen.</param>
    public void Show(CarModelSubpart piece, int look, CarCamera.State side)
    {
        Clear();
        SceneObject copy = CarSceneBuilder.CopyLook(piece.Object, look);
        stage = new SceneObject("Look") { Children = [copy] };
        piece.Object.Scene!.Add(stage);
        Bounds bounds = copy.GetAllInChildren<ModelRenderer>()
            .Aggregate(Bounds.Empty, static (all, shape) => all.With(shape.Bounds));
        Camera camera = new SceneObject("Eye", stage).Add(
            new Camera
            {
                Models = stage,
                IsPerspective = true,
                FieldOfView = OpeningAngle,
            }
        );
        float distance = SeenShare * bounds.Size.Length() / 2 / MathF.Sin(float.DegreesToRadians(OpeningAngle) / 2);
        CarCamera.Aim(camera, bounds.Center, -distance, side);
        picture.Camera = camera;
    }

    protected override void OnDisable() => Clear();

    private void Clear()
    {
        picture.Camera = null;
        stage?.Destroy();
        stage = null;
    }
}
