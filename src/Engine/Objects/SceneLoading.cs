namespace Corvella.Engine;

/// <summary>A scene on its way: how far it is, and whether it may come in yet.</summary>
public sealed class SceneLoading
{
    private readonly IEnumerator<float> work;
    private readonly bool beside;

    internal SceneLoading(Scene scene, IEnumerator<float> work, bool beside)
    {
        Scene = scene;
        this.work = work;
        this.beside = beside;
    }

    public Scene Scene { get; }

    /// <summary>From 0 to 1; waits at 0.9 for <see cref="AllowActivation"/>.</summary>
    public float Progress { get; private set; }

    /// <summary>The gate: while false, a scene that is ready waits.</summary>
    public bool AllowActivation { get; set; } = true;

    public bool IsDone { get; private set; }

    internal void Step(SceneList scenes)
    {
        if (Progress < 0.9f)
        {
            Progress = work.MoveNext() ? Math.Clamp(work.Current, 0, 1) * 0.89f : 0.9f;
        }

        if (Progress >= 0.9f && AllowActivation)
        {
            scenes.Enter(Scene, beside);
            Progress = 1;
            IsDone = true;
        }
    }
}
