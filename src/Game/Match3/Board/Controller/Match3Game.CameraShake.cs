using CameraShakeSettings = VxMatch3.GeneralSettings.CameraShakeSettings;

namespace VxMatch3;

public sealed partial class Match3Game
{
    public void ShakeCamera() => ShakeCamera(settings.generalSettings.shakeSettings);

    /// <summary>Shakes the view, as strongly as the settings allow.</summary>
    public void ShakeCamera(CameraShakeSettings? shake)
    {
        if (cameraShaker == null || shake == null)
        {
            return;
        }

        cameraShaker.Enabled = true;
        float scale = settings.generalSettings.shakeScale;
        if (scale > 0f)
        {
            cameraShaker.ShakeOnce(
                scale * shake.magnitude,
                shake.roughness,
                shake.fadeInTime,
                shake.fadeOutTime,
                shake.posInfluence,
                shake.rotInfluence
            );
        }
    }
}
