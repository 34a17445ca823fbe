using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Game.Tests.Framework;

/// <summary>A view that is lent again is as it was made.</summary>
public class LentViewTests
{
    [Fact]
    public void A_view_is_lent_again_once_after_its_rest_and_as_it_was_made()
    {
        using HeadlessHost host = new();
        ComponentPool pool = new()
        {
            restSeconds = 1,
            template = static () =>
                new SceneObject("View")
                {
                    ActiveSelf = false,
                    Components = [new SpriteRenderer()],
                    Children = [new SceneObject("Glow") { ActiveSelf = false }],
                },
        };
        SceneObject view = pool.Lend()!;
        SpriteRenderer picture = view.Get<SpriteRenderer>()!;
        (view.LocalScale, picture.Color, picture.SortingLayer) = (Vector3.Zero, Color.White.WithAlpha(0), 2);
        view.Children[0].SetActive(true);
        LentView.GiveBack(view);
        LentView.GiveBack(view);

        Assert.NotSame(view, pool.Lend());
        host.Run(1.1f);
        Assert.Same(view, pool.Lend());
        Assert.NotSame(view, pool.Lend());
        Assert.Equal((Vector3.One, Color.White, 0), (view.LocalScale, picture.Color, picture.SortingLayer));
        Assert.False(view.Children[0].ActiveSelf);
    }
}
