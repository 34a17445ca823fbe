namespace ProtoModels;

/// <summary>The skills of a player.</summary>
public enum SkillType
{
    Serve = 0,
    Defence = 1,
    Setup = 2,
    Attack = 3,
}
