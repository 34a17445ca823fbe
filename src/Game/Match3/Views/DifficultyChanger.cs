using Corvella.Engine;
using Difficulty = VxMatch3.Match3StagesDB.Stage.Difficulty;

namespace VxMatch3;

/// <summary>Gives the board's frame the colour of the stage's difficulty.</summary>
public sealed class DifficultyChanger
{
    public readonly List<MaterialChange> changes = [];

    public void Apply(Difficulty difficulty)
    {
        foreach (MaterialChange change in changes)
        {
            if (change.difficulty == difficulty && change.renderer.IsAlive())
            {
                change.renderer.Material = change.material;
            }
        }
    }

    /// <summary>The material of a renderer at one difficulty.</summary>
    public sealed record MaterialChange(Difficulty difficulty, Material material, MeshRenderer? renderer);
}
