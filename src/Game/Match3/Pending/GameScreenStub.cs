namespace VxMatch3;

public sealed partial class GameScreen
{
    public void Show(Match3GameParams gameParams) { }

    public void DestroyCreatedSceneObjects() { }
}
