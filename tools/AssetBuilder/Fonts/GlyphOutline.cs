using System.Numerics;
using SkiaSharp;

namespace Corvella.AssetBuilder;

/// <summary>A letter's outline, made of straight segments. It calculates its distance from any point.</summary>
internal sealed class GlyphOutline
{
    private const int StepsPerCurve = 8;

    private readonly List<(Vector2 From, Vector2 To)> segments = [];

    public GlyphOutline(SKPath path)
    {
        // Joins overlapping parts, which would leave edges inside the letter.
        using SKPath outline = path.Simplify() ?? path;
        using SKPath.Iterator verbs = outline.CreateIterator(forceClose: true);
        SKPoint[] points = new SKPoint[4];
        for (SKPathVerb verb = verbs.Next(points); verb != SKPathVerb.Done; verb = verbs.Next(points))
        {
            Add(verb, points, verbs.ConicWeight());
        }
    }

    /// <summary>Returns the distance to the outline: positive inside the letter, negative outside.</summary>
    public float DistanceFrom(Vector2 point)
    {
        float nearest = float.MaxValue;
        bool isInside = false;
        foreach ((Vector2 from, Vector2 to) in segments)
        {
            Vector2 along = to - from;
            float t = Math.Clamp(Vector2.Dot(point - from, along) / along.LengthSquared(), 0, 1);
            nearest = Math.Min(nearest, Vector2.DistanceSquared(point, from + (along * t)));
            if (from.Y > point.Y != to.Y > point.Y && point.X < from.X + (along.X * (point.Y - from.Y) / along.Y))
            {
                isInside = !isInside;
            }
        }

        return isInside ? MathF.Sqrt(nearest) : -MathF.Sqrt(nearest);
    }

    private void Add(SKPathVerb verb, SKPoint[] points, float weight)
    {
        switch (verb)
        {
            case SKPathVerb.Line:
                AddLine(At(points[0]), At(points[1]));
                break;
            case SKPathVerb.Quad:
                AddCurve(At(points[0]), At(points[1]), At(points[2]), 1);
                break;
            case SKPathVerb.Conic:
                AddCurve(At(points[0]), At(points[1]), At(points[2]), weight);
                break;
            case SKPathVerb.Cubic:
                AddCubic(At(points[0]), At(points[1]), At(points[2]), At(points[3]));
                break;
        }
    }

    private void AddCurve(Vector2 from, Vector2 pull, Vector2 to, float weight)
    {
        Vector2 last = from;
        for (int i = 1; i <= StepsPerCurve; i++)
        {
            float t = i / (float)StepsPerCurve;
            float a = (1 - t) * (1 - t);
            float b = 2 * t * (1 - t) * weight;
            float c = t * t;
            Vector2 next = ((from * a) + (pull * b) + (to * c)) / (a + b + c);
            AddLine(last, next);
            last = next;
        }
    }

    private void AddCubic(Vector2 from, Vector2 pull, Vector2 push, Vector2 to)
    {
        Vector2 last = from;
        for (int i = 1; i <= StepsPerCurve; i++)
        {
            float t = i / (float)StepsPerCurve;
            Vector2 left = Vector2.Lerp(Vector2.Lerp(from, pull, t), Vector2.Lerp(pull, push, t), t);
            Vector2 right = Vector2.Lerp(Vector2.Lerp(pull, push, t), Vector2.Lerp(push, to, t), t);
            Vector2 next = Vector2.Lerp(left, right, t);
            AddLine(last, next);
            last = next;
        }
    }

    private void AddLine(Vector2 from, Vector2 to)
    {
        if (from != to)
        {
            segments.Add((from, to));
        }
    }

    private static Vector2 At(SKPoint point) => new(point.X, point.Y);
}
