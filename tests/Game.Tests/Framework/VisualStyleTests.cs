using Corvella.Engine;
using Corvella.Framework;
using Action = Corvella.Framework.VisualStyleSet.ObjectStyle.Action;

namespace Corvella.Game.Tests.Framework;

/// <summary>Visual styles that show and hide the same objects.</summary>
public sealed class VisualStyleTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void Of_several_visual_styles_the_last_one_decides_about_each_object()
    {
        SceneObject price = new("Price");
        SceneObject free = new("Free");
        VisualStyleSet sold = new() { objects = [new(Action.Show, price), new(Action.Hide, free)] };
        VisualStyleSet gift = new() { objects = [new(Action.Hide, price)] };

        VisibilityHelper looks = new();
        sold.Apply(looks);
        gift.Apply(looks);
        Assert.True(free.ActiveSelf);

        looks.Complete();
        Assert.Equal((false, false), (price.ActiveSelf, free.ActiveSelf));
        sold.Apply();
        Assert.True(price.ActiveSelf);
    }
}
