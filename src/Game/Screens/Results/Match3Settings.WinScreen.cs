namespace VxMatch3;

public sealed partial class Match3Settings
{
    public WinScreen.Settings winScreenSettings { get; set; } = new();
}
