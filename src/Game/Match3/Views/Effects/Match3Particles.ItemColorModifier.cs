using Corvella.Engine;

namespace VxMatch3;

public sealed partial class Match3Particles
{
    /// <summary>Gives an effect the colour of its piece.</summary>
    public sealed class ItemColorModifier
    {
        private const string ColorMark = "_itemcolor_";

        public ItemColor ItemColor { get; init; }
        public bool modifyColor { get; init; }
        public Color colorMin { get; init; } = Color.White;
        public Color colorMax { get; init; } = Color.White;

        /// <summary>
        /// Tints the effect's particles. Parts with a colour in their name are shown only if it is this one.
        /// </summary>
        public void Apply(SceneObject? effect)
        {
            if (!modifyColor || effect?.Get<Match3ParticleSystem>() is not { } systems)
            {
                return;
            }

            foreach (ParticleSystem system in systems.GetAllParticleSystems())
            {
                string name = system.Object.Name;
                if (name.Contains(ColorMark, StringComparison.OrdinalIgnoreCase))
                {
                    system.Object.SetActive(name.Contains(ColorMark + ItemColor, StringComparison.OrdinalIgnoreCase));
                }

                if (!name.EndsWith("ignore", StringComparison.OrdinalIgnoreCase))
                {
                    system.SetStartColor(colorMin, colorMax);
                }
            }
        }
    }
}
