namespace ProtoModels;

/// <summary>Whether a training improves an attribute or a skill.</summary>
public enum TrainingType
{
    Attribute = 0,
    Skill = 1,
}
