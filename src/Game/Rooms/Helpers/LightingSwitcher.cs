using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>Unused: switches a 3-D scene from one lighting to the next.</summary>
public sealed class LightingSwitcher : Component
{
    public required List<SkyboxLightingPair> treatments { get; init; }

    public required SceneObject sunTransform { get; init; }

    /// <summary>The model around the scene that shows the sky.</summary>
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

        // The next lighting turns the sun again.
        sunTransform.LocalRotation = LeftHanded.Euler(treatment.sunEulerAngles);
        if (isOn && treatment.skyBoxMaterial is { } sky)
        {
            skybox?.Materials[0] = sky;
        }
    }

    /// <summary>A lighting, with its sky and camera. The sun's angles are in degrees.</summary>
    public sealed record SkyboxLightingPair(
        ModelMaterial? skyBoxMaterial,
        SceneObject? lightingObject,
        SceneObject? camera,
        Vector3 sunEulerAngles
    );
}
