using Corvella.Engine;

namespace VxMatch3;

/// <summary>Stands in the board scene: makes a board for each level of a stage and clears them away.</summary>
public sealed class Match3GameStarter : Component
{
    private readonly List<SceneObject> createdObjects = [];

    /// <summary>Makes one board.</summary>
    public required Func<SceneObject> gameTemplate { get; init; }

    public required SceneObject parent { get; init; }

    /// <summary>The recipe of the board scene.</summary>
    public static void CreateScene(Scene scene)
    {
        SceneObject root = new("Boards");
        root.Add(new Match3GameStarter { gameTemplate = BoardTemplate.Create, parent = root });
        scene.Add(root);
    }

    /// <summary>The game doesn't use it: its boards are shown within the main scene.</summary>
    public static void GoToMainScene() => Host.Current.Scenes.LoadFirst();

    public Match3Game CreateGame()
    {
        SceneObject board = gameTemplate();
        createdObjects.Add(board);
        board.SetParent(parent);
        board.SetActive(true);
        return board.Get<Match3Game>()!;
    }

    public void DestroyCreatedObjects()
    {
        foreach (SceneObject board in createdObjects)
        {
            board.Destroy();
        }

        createdObjects.Clear();
    }
}
