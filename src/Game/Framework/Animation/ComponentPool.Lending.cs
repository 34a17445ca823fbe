using Corvella.Engine;

namespace Corvella.Framework;

/// <content>Views that come and go one by one: each is given back by <see cref="LentView.GiveBack"/> when it ends.</content>
public sealed partial class ComponentPool
{
    private readonly Queue<LentView> givenBack = [];

    /// <summary>A view isn't lent again before this: animations may hold on to it for a moment after its end.</summary>
    public float restSeconds { get; init; }

    /// <summary>A view as the template makes it, still switched off.</summary>
    public SceneObject? Lend()
    {
        while (givenBack.TryPeek(out LentView? oldest) && Host.Current.Clock.Time - oldest.BackSince >= restSeconds)
        {
            if (givenBack.Dequeue().IsAlive())
            {
                oldest.MakeAsNew();
                return oldest.Object;
            }
        }

        return MakeToLend()?.Object;
    }

    /// <summary>Makes views ahead, so that none has to be made while things move.</summary>
    public void Stock(int count)
    {
        for (int i = 0; i < count && MakeToLend() is { } made; i++)
        {
            LentView.GiveBack(made.Object);
            made.BackSince = double.MinValue;
        }
    }

    internal void TakeBack(LentView view)
    {
        view.Object.SetParent(parent);
        view.BackSince = Host.Current.Clock.Time;
        givenBack.Enqueue(view);
    }

    private LentView? MakeToLend() => Make() is { } made ? made.Add(new LentView(this, made)) : null;
}
