using System.Collections;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Screens;

/// <summary>Loads the main scene while its own is seen, and shows how far that has come.</summary>
public sealed class SplashScreen : Component
{
    /// <summary>Where a scene that is ready waits for its gate.</summary>
    private const float Ready = 0.9f;

    private readonly FrameRoutine animationEnumerator = new();

    public string sceneName { get; init; } = "MainUI";

    /// <summary>Holds the scene back until it is ready, for a player who hasn't accepted the terms; nothing is asked.</summary>
    public bool showTermsOfServiceDialog { get; init; }

    public Image? progressBarSprite { get; init; }

    protected override void OnEnable() => animationEnumerator.StartNow(DoLoadFirstScene());

    protected override void Update() => animationEnumerator.Step();

    private IEnumerator DoLoadFirstScene()
    {
        VxUtil.SetFill(progressBarSprite, 0);
        yield return null;
        SceneLoading? loading = Host.Current.Scenes.Load(sceneName);
        loading?.AllowActivation = !showTermsOfServiceDialog || VxPlayerSettings.instance.Model.acceptedTermsOfService;
        while (loading is { IsDone: false })
        {
            VxUtil.SetFill(progressBarSprite, loading.Progress);
            loading.AllowActivation |= loading.Progress >= Ready;
            yield return null;
        }
    }
}
