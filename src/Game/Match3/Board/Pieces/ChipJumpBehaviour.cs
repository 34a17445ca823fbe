using System.Collections;
using System.Numerics;

namespace VxMatch3;

/// <summary>Lets a pickup or powerup hop in its cell now and then, so that the player notices it.</summary>
public sealed partial class ChipJumpBehaviour(ChipJumpBehaviour.Settings settings)
{
    public bool isActive = true;
    public Settings settings = settings;
    public float deltaTime;

    private IEnumerator? animation;

    public void Init(Settings settings) => this.settings = settings;

    public void Update(Chip chip, float deltaTime)
    {
        if (!isActive)
        {
            return;
        }
        this.deltaTime = deltaTime;
        animation ??= Jump(chip);
        animation.MoveNext();
    }

    private IEnumerator Jump(Chip chip)
    {
        yield break;
    }
}
