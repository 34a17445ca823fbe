using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Destroys an effect's object when its last particle has gone, or when the object is disabled.</summary>
public sealed class DestroyParticleSystemAfterFinish : Component
{
    /// <summary>The particles to wait for. If null, those of the same object.</summary>
    public ParticleSystem? ps { get; set; }

    protected override void Start() => ps ??= Object.Get<ParticleSystem>();

    protected override void Update()
    {
        if (ps is { IsFinished: true })
        {
            Object.Destroy();
        }
    }

    /// <summary>Destroys the object later, because Destroy itself calls this method.</summary>
    protected override void OnDisable() => Host.Current.Post(Object.Destroy);
}
