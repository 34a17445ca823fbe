namespace VxMatch3;

/// <summary>How soon a level's hint shows.</summary>
public enum ShowPotentialMatchSetting
{
    ShowFast = 0,
    AllowToThink = 1,
    AllowToThinkIncrease = 2,
    MediumSpeed = 3,
    FastMedium = 4,
}
