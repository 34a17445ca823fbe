namespace VxOptimize;

/// <summary>What a named value is.</summary>
public enum NamedPropertyDataType
{
    Int = 0,
    String = 1,
    Bool = 2,
    Float = 3,
}
