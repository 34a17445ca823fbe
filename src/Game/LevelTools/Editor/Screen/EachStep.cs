using Corvella.Engine;

namespace VxMatch3;

/// <summary>Updates a part of the editor in each step, so that it shows the current state of the level.</summary>
internal sealed class EachStep(Action update) : Component
{
    protected override void Update() => update();
}
