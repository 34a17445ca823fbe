namespace VxMatch3;

public sealed partial class Match3Settings
{
    public GameScreen.MultiLevelAanimationSettings multiLevelAnimationSettings { get; set; } = new();
}
