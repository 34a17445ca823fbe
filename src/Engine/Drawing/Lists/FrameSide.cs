namespace Corvella.Engine;

/// <summary>One side of a frame, and what the picture knows about it.</summary>
internal readonly record struct FrameSide(
    float Start,
    float Length,
    float PictureLength,
    float LowOutset,
    float HighOutset,
    float LowBorder,
    float HighBorder,
    float Uv,
    float UvLength
);
