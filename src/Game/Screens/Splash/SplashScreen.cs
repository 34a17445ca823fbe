using Corvella.Engine;

namespace Corvella.Screens;

/// <summary>Loads the main scene while its own is seen.</summary>
public sealed class SplashScreen : Component
{
    protected override void Start() => Host.Current.Scenes.Load(MainScene.Name);
}
