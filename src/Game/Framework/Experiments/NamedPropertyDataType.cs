namespace VxOptimize;

/// <summary>The type of a named value.</summary>
public enum NamedPropertyDataType
{
    Int = 0,
    String = 1,
    Bool = 2,
    Float = 3,
}
