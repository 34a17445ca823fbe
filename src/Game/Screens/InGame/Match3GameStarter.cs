using Corvella.Engine;

namespace VxMatch3;

/// <summary>Creates and destroys the boards of a stage, in a scene of their own.</summary>
public sealed class Match3GameStarter : Component
{
    private readonly List<SceneObject> createdObjects = [];

    public required Func<SceneObject> gameTemplate { get; init; }

    public required SceneObject parent { get; init; }

    public static void CreateScene(Scene scene)
    {
        SceneObject root = new("Boards");
        root.Add(new Match3GameStarter { gameTemplate = BoardTemplate.Create, parent = root });
        scene.Add(root);
    }

    /// <summary>Unused: the main scene stays loaded during play.</summary>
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
