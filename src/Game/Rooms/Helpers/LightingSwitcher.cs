using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>
/// Shows a 3-D scene in several lights, one at a time, to compare them. The game doesn't use it: its rooms are painted
/// (<see cref="RoomFolder"/>).
/// </summary>
public sealed class LightingSwitcher : Component
{
    public required List<SkyboxLightingPair> treatments { get; init; }

    public required SceneObject sunTransform { get; init; }

    /// <summary>The shape around the scene that shows the sky, if there is one.</summary>
    public ModelRenderer? skybox { get; init; }

    public int startingIndex { get; init; }

    public int currentIndex { get; private set; }

    public void CycleTreatments()
    {
        Switch(treatments[currentIndex], isOn: false);
        currentIndex = (currentIndex + 1) % treatments.Count;
        Switch(treatments[currentIndex], isOn: true);
    }

    protected override void Start()
    {
        treatments.ForEach(treatment => Switch(treatment, isOn: false));
        currentIndex = startingIndex;
        Switch(treatments[currentIndex], isOn: true);
    }

    private void Switch(SkyboxLightingPair treatment, bool isOn)
    {
        VxUtil.SetActive(treatment.lightingObject, isOn);
        VxUtil.SetActive(treatment.camera, isOn);
        sunTransform.LocalRotation = LeftHanded.Euler(treatment.sunEulerAngles);
        if (isOn && treatment.skyBoxMaterial is { } sky)
        {
            skybox?.Materials[0] = sky;
        }
    }

    /// <summary>One light, with its sky and the camera that suits it; the sun's angles are degrees.</summary>
    public sealed record SkyboxLightingPair(
        ModelMaterial? skyBoxMaterial,
        SceneObject? lightingObject,
        SceneObject? camera,
        Vector3 sunEulerAngles
    );
}
