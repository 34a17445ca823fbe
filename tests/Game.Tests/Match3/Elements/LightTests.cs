using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Elements;

/// <summary>The lights on a cell.</summary>
public class LightTests
{
    [Theory]
    [InlineData(1, 1, 0, 0.5f)]
    [InlineData(1, 3, 0, 1)]
    [InlineData(1, 1, 0.25f, 0.25f)]
    [InlineData(1, 1, 0.5f, 0)]
    public void Short_lights_on_a_cell_add_up_and_fade(float intensity, int flares, float time, float alpha)
    {
        using HeadlessHost host = new();
        Match3Settings settings = new();
        settings.lightSlotSettings.fadeOut = new IntensityChange { easeCurve = VxMath.Ease.Linear, duration = 0.5f };
        host.Assets.Put("VxMatch3.Match3Settings", settings);
        SpriteRenderer glow = new();
        LightSlotComponent light = LightOn(glow);

        for (int i = 0; i < flares; i++)
        {
            light.AddLight(intensity);
        }

        light.OnUpdate(time);

        Assert.Equal(alpha, glow.Color.A, 3); // An intensity of 2 is opaque.
        Assert.Equal(alpha > 0, glow.Object.ActiveSelf);
    }

    [Fact]
    public void A_lasting_light_that_is_added_twice_shines_once_until_it_is_removed()
    {
        using HeadlessHost host = new();
        SpriteRenderer glow = new();
        LightSlotComponent light = LightOn(glow);
        SteadyLight steady = new();

        light.AddLight(steady);
        light.AddLight(steady);
        light.OnUpdate(60);
        Assert.Equal(0.5f, glow.Color.A);

        light.RemoveLight(steady);
        Assert.Equal(0, glow.Color.A);
    }

    private static LightSlotComponent LightOn(SpriteRenderer glow)
    {
        SlotLightBehaviour view = new() { lightSprite = glow };
        _ = new SceneObject("Light")
        {
            Components = [view],
            Children = [new SceneObject("Glow") { Components = [glow] }],
        };
        LightSlotComponent light = new(Match3Settings.instance.lightSlotSettings);
        view.InitWithSlotComponent(light);
        return light;
    }

    /// <summary>A light that stays as it is.</summary>
    private sealed class SteadyLight : LightSlotComponent.PermanentLight
    {
        public override float currentIntensity => 1;
    }
}
