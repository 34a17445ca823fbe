using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>The lacquered look of cars and figures: three shades of one colour that the light runs through.</summary>
public sealed record ToyLook
{
    public string name { get; init; } = "";

    public Color colour { get; init; } = Color.White;

    /// <summary>The colour where the light falls.</summary>
    public Color light { get; init; } = Color.White;

    /// <summary>The colour in the shade and on the inside.</summary>
    public Color deep { get; init; } = Color.Black;

    /// <summary>From 0, matt, to 1, wet.</summary>
    public float gloss { get; init; } = 0.5f;

    public float metal { get; init; }

    /// <summary>How much it shines by itself, as lamps do.</summary>
    public float glow { get; init; }

    /// <summary>Below 1 it is glass.</summary>
    public float alpha { get; init; } = 1;

    /// <summary>For panels, which show their inside.</summary>
    public bool twoSided { get; init; }

    /// <summary>The width of a line round it in metres; 0 for none.</summary>
    public float outline { get; init; }

    /// <summary>The colour of that line.</summary>
    public Color ink { get; init; } = Color.Black;

    /// <summary>Only the whole shader knows primer.</summary>
    internal bool CanBeSprayed => ShaderName == "toy";

    /// <summary>Walls and floors fill most of a picture, so what is matt gets a shorter shader; it can't be sprayed.</summary>
    private string ShaderName =>
        alpha < 1 ? "toy+GLASS"
        : gloss <= 0.1f && metal == 0 ? "toy+MATT"
        : "toy";

    public ModelMaterial ToMaterial() =>
        new ModelMaterial(Shader.Find(ShaderName))
        {
            Name = name,
            Blending = alpha < 1 ? Blending.Sheer : Blending.Solid,
            Sides = twoSided && alpha >= 1 ? Sides.Both : Sides.Front,
            NextPass = outline > 0 ? CreateOutline() : null,
        }
            .Set("colour", colour.WithAlpha(alpha))
            .Set("light", light)
            .Set("deep", deep)
            .Set("gloss", gloss)
            .Set("metal", metal)
            .Set("glow", glow);

    private ModelMaterial CreateOutline() =>
        new ModelMaterial(Shader.Find("outline")) { Sides = Sides.Back, Order = 1 }
            .Set("ink", ink)
            .Set("outline", outline);
}
