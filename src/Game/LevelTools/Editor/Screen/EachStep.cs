using Corvella.Engine;

namespace VxMatch3;

/// <summary>Keeps a part of the editor true to the level, whoever changed that.</summary>
internal sealed class EachStep(Action update) : Component
{
    protected override void Update() => update();
}
