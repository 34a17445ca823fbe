using System.Globalization;
using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The view of a monster, with the number of pieces that the monster still wants.</summary>
public sealed class MonsterElementBehaviour : SlotComponentBehavoiour
{
    /// <summary>
    /// The distance of the number from the lower edge, and of the food from the upper edge, on a monster of two by two
    /// cells.
    /// </summary>
    private const float Margin = 0.37f;

    public SceneObject? scalerTransform { get; init; }
    public SpriteRenderer? monsterSprite { get; init; }
    public SpriteRenderer? eatingSprite { get; init; }

    /// <summary>Shows the piece that the monster eats, if the monster has no colour of its own.</summary>
    public SpriteRenderer? foodSprite { get; init; }

    public TextRenderer? label { get; init; }
    public Animator? monsterAnimator { get; init; }

    public void Init(LevelDefinition.MonsterElement element)
    {
        int width = element.size.x;
        int height = element.size.y;
        string picture = PictureOf(element);
        monsterSprite?.Sprite = BoardPictures.Get(picture);
        eatingSprite?.Sprite = BoardPictures.Get($"{picture}-open");
        string food = BoardPictures.PieceOf(element.itemColor);
        foodSprite?.Sprite = HasOwnColor(element) ? null : BoardPictures.Get($"board/{food}");
        scalerTransform?.LocalScale = new Vector3(width, height, 1);

        // The number and the food have their normal size on a monster that is two cells wide or high.
        float scale = Math.Min(width, height) / 2f;
        float foodHeight = (height / 2f) - (Margin * scale);
        float labelHeight = -foodHeight;
        foodSprite?.Object.At(0, foodHeight).LocalScale = new Vector3(scale);
        label?.Object.At(0, labelHeight).LocalScale = new Vector3(scale);
    }

    /// <summary>The name of the picture for the monster's shape and colour.</summary>
    public static string PictureOf(LevelDefinition.MonsterElement element)
    {
        string shape =
            element.size.x == element.size.y ? "square"
            : element.size.x > element.size.y ? "wide"
            : "tall";
        string color = HasOwnColor(element) ? "-" + BoardPictures.NameOf(element.itemColor) : "";
        return $"board/monster-{shape}{color}";
    }

    public void SetCount(int remaining)
    {
        label?.Object.SetActive(remaining > 0);
        label?.Text = remaining.ToString(CultureInfo.InvariantCulture);
    }

    public void DoEatAnimation() => monsterAnimator?.Play("eat");

    private static bool HasOwnColor(LevelDefinition.MonsterElement element) =>
        Match3Settings.instance.GeMonsterColorSettings(element.itemColor) is not null;
}
