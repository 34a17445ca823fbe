using System.Collections;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Screens;

/// <summary>Loads the main scene, and shows the progress.</summary>
public sealed class SplashScreen : Component
{
    /// <summary>The progress of a loaded scene that waits for `AllowActivation`.</summary>
    private const float Ready = 0.9f;

    private readonly FrameRoutine animationEnumerator = new();

    public string sceneName { get; init; } = "MainUI";

    /// <summary>
    /// Delays the scene by a step if the player hasn't accepted the terms. Shows no dialog, despite the name.
    /// </summary>
    public bool showTermsOfServiceDialog { get; init; }

    public Image? progressBarSprite { get; init; }

    protected override void OnEnable() => animationEnumerator.StartNow(DoLoadFirstScene());

    protected override void Update() => animationEnumerator.Step();

    private IEnumerator DoLoadFirstScene()
    {
        VxUtil.SetFill(progressBarSprite, 0);
        yield return null;
        SceneLoading? loading = Host.Current.Scenes.Load(sceneName);
        bool isDelayed = showTermsOfServiceDialog && !VxPlayerSettings.instance.Model.acceptedTermsOfService;
        loading?.AllowActivation = !isDelayed;
        while (loading is { IsDone: false })
        {
            VxUtil.SetFill(progressBarSprite, loading.Progress);
            bool isLoaded = loading.Progress >= Ready;
            loading.AllowActivation |= isLoaded;
            yield return null;
        }
    }
}
