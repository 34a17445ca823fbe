using System.Globalization;
using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The view of a monster, with the number of pieces that it still wants.</summary>
public sealed class MonsterElementBehaviour : SlotComponentBehavoiour
{
    /// <summary>
    /// How far the number is from the monster's lower edge, and its food from the upper edge, in cells. This is for a
    /// monster that is two cells wide.
    /// </summary>
    private const float BibHeight = 0.37f;

    public SceneObject? scalerTransform { get; init; }
    public SpriteRenderer? monsterSprite { get; init; }
    public SpriteRenderer? eatingSprite { get; init; }

    /// <summary>Shows what the monster eats, if there is no picture of the monster in that colour.</summary>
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
        foodSprite?.Sprite = HasOwnColor(element)
            ? null
            : BoardPictures.Get($"board/{BoardPictures.PieceOf(element.itemColor)}");
        scalerTransform?.LocalScale = new Vector3(width, height, 1);

        // The pictures are drawn for two cells on their short side.
        float size = Math.Min(width, height) / 2f;
        label?.Object.At(0, (BibHeight * size) - (height / 2f)).LocalScale = new Vector3(size);
        foodSprite?.Object.At(0, (height / 2f) - (BibHeight * size)).LocalScale = new Vector3(size);
    }

    /// <summary>The name of the picture for the monster's shape and colour.</summary>
    public static string PictureOf(LevelDefinition.MonsterElement element)
    {
        string form =
            element.size.x == element.size.y ? "square"
            : element.size.x > element.size.y ? "wide"
            : "tall";
        return $"board/monster-{form}{(HasOwnColor(element) ? "-" + BoardPictures.NameOf(element.itemColor) : "")}";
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
