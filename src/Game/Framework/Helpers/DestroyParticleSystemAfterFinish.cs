using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Ends an effect's object once its last particle is gone, or when it is switched off.</summary>
public sealed class DestroyParticleSystemAfterFinish : Component
{
    /// <summary>The one on the same object if none is given.</summary>
    public ParticleSystem? ps { get; set; }

    protected override void Start() => ps ??= Object.Get<ParticleSystem>();

    protected override void Update()
    {
        if (ps is { IsFinished: true })
        {
            Object.Destroy();
        }
    }

    /// <summary>In the next step, since the object may be on its way out already.</summary>
    protected override void OnDisable() => Host.Current.Post(Object.Destroy);
}
