using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using Corvella.Screens;

namespace Corvella.Game.Tests.Screens;

/// <summary>Small parts of screens, each tested by itself.</summary>
public sealed class WidgetTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly SceneObject root = new("Root");

    public WidgetTests() => root.KeepAcrossScenes();

    public void Dispose() => host.Dispose();

    [Fact]
    public void Only_the_first_tap_counts_when_the_game_waits_for_one()
    {
        int taps = 0;
        UIWaitForTap wait = UIWaitForTap.Create(new SceneObject("Hint"));
        wait.OnTap(() => taps++);
        wait.Hide();
        wait.ButtonCallback_OnTap();
        wait.OnTap(() => taps += 10);
        wait.ButtonCallback_OnTap();
        wait.ButtonCallback_OnTap();
        Assert.Equal((10, false), (taps, wait.Object.ActiveSelf));
    }

    [Fact]
    public void The_parts_of_a_loading_panel_run_only_while_it_is_shown()
    {
        LoadingPanel panel = new SceneObject("Loading", root).Add<LoadingPanel>();
        Image spinner = new SceneObject("Spinner", panel.Object).Add<Image>();

        panel.Show(false);
        Assert.Equal((false, true), (spinner.IsRunning, root.ActiveSelf));
        panel.Show(true);
        Assert.True(spinner.IsRunning);
    }

    [Fact]
    public void Particle_effects_appear_at_their_origin_and_dont_pile_up()
    {
        SceneObject origin = new("Origin", root) { LocalPosition = new Vector3(2, 3, 0) };
        UIVxParticleCreator creator = new()
        {
            settings = [new("Paper", () => Confetti.Create(UiBox.Middle(0, 0)), root)],
        };
        creator.CreateAndRunParticles("Unknown", origin);
        creator.CreateAndRunParticles("Paper", origin);
        Assert.Equal(origin.WorldPosition, Assert.Single(creator.createdObjects).WorldPosition);

        host.Run(6);
        creator.CreateAndRunParticles("Paper", null);
        Assert.Single(creator.createdObjects);
        creator.DestroyCreatedObjects();
        Assert.Equal([origin], root.Children);
    }

    [Fact]
    public void An_animation_that_is_triggered_at_intervals_plays_after_each_pause()
    {
        int plays = 0;
        Animator animator = new() { States = [new("Rest", 0), new("Wink", 0, _ => plays++)] };
        root.Add(animator);
        root.Add(
            new TriggerAnimationEvery
            {
                fromTime = 2,
                toTime = 2,
                animationWait = 1,
                animator = animator,
                stateToPlay = "Wink",
            }
        );
        host.Run(9);
        Assert.Equal(3, plays);
    }

    [Theory]
    [InlineData(WellDoneContainer.AnimationType.InAndOout, 3.5f)]
    [InlineData(WellDoneContainer.AnimationType.SingleAnimation, 1)]
    [InlineData(WellDoneContainer.AnimationType.Director, 5)]
    public void A_celebration_banner_reports_its_end_once_and_hides(WellDoneContainer.AnimationType kind, float seconds)
    {
        int ends = 0;
        WellDoneContainer banner = new()
        {
            animationType = kind,
            inStateName = "In",
            centerDuration = 2,
            outStateName = "Out",
            animator = root.Add(new Animator { States = [new("In", 1), new("Out", 0.5f)] }),
            director = root.Add(new Animator { States = [new("Show", 5)] }),
        };
        new SceneObject("Banner", root).Add(banner).Show(new(() => ends++));
        host.Run(seconds - 0.2f);
        Assert.Equal(0, ends);
        host.Run(0.4f);
        Assert.Equal((1, false), (ends, banner.Object.ActiveSelf));
    }

    [Theory]
    [InlineData(false, 0, 0)]
    [InlineData(true, 10, 20)]
    public void Free_coins_are_for_developers_only(bool isDeveloper, long least, long most)
    {
        WalletManager wallet = VxPlayerSettings.instance.walletManager;
        long before = wallet.CurrencyCount(CurrencyType.coins);
        host.IsForDeveloper = isDeveloper;
        new PlayButton { coins = new(10, 20) }.OnClick();
        Assert.InRange(wallet.CurrencyCount(CurrencyType.coins) - before, least, most);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_splash_screen_fills_its_bar_and_opens_the_scene_without_asking_about_the_terms(bool holdsForTerms)
    {
        Image bar = new();
        host.Scenes.Define("MainUI", _ => [0.3f, 0.6f]);
        root.Add(bar);
        root.Add(new SplashScreen { progressBarSprite = bar, showTermsOfServiceDialog = holdsForTerms });
        Assert.Equal(0, bar.Fill);
        host.Run(3f / 60);
        Assert.InRange(bar.Fill, 0.2f, 0.6f);
        host.Run(3f / 60);
        Assert.Equal("MainUI", host.Scenes.Main?.Name);
    }
}
