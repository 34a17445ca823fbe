using System.Globalization;
using System.Numerics;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Small helpers for screens. They do nothing if the object is null or destroyed.</summary>
public static partial class VxUtil
{
    public static void SetActive(SceneObject? target, bool active)
    {
        if (target.IsAlive())
        {
            target.SetActive(active);
        }
    }

    public static void SetActive(Component? target, bool active)
    {
        if (target.IsAlive())
        {
            target.Object.SetActive(active);
        }
    }

    public static void SetActive(IReadOnlyList<SceneObject> targets, bool active)
    {
        for (int i = 0; i < targets.Count; i++)
        {
            SetActive(targets[i], active);
        }
    }

    public static void Show(SceneObject? target) => SetActive(target, active: true);

    public static void Show(Component? target) => SetActive(target, active: true);

    public static void Hide(SceneObject? target) => SetActive(target, active: false);

    public static void Hide(Component? target) => SetActive(target, active: false);

    public static void Hide(IReadOnlyList<SceneObject> targets) => SetActive(targets, active: false);

    public static void ChangeText(Label? label, string text)
    {
        if (label.IsAlive())
        {
            label.Text = text;
        }
    }

    public static void ChangeText(Label? label, long number) =>
        ChangeText(label, number.ToString(CultureInfo.InvariantCulture));

    public static void SetSprite(Image? image, Sprite? sprite)
    {
        if (image.IsAlive())
        {
            image.Sprite = sprite;
        }
    }

    public static void SetFill(Image? image, float amount)
    {
        if (image.IsAlive())
        {
            image.Fill = amount;
        }
    }

    public static void SetColor(Image? image, Color color)
    {
        if (image.IsAlive())
        {
            image.Color = color;
        }
    }

    public static void SetAlpha(Image? image, float alpha)
    {
        if (image.IsAlive())
        {
            image.Color = image.Color.WithAlpha(alpha);
        }
    }

    public static void SetAlpha(CanvasGroup? group, float alpha)
    {
        if (group.IsAlive())
        {
            group.Alpha = alpha;
        }
    }

    public static void SetScale(SceneObject? target, Vector3 scale)
    {
        if (target.IsAlive())
        {
            target.LocalScale = scale;
        }
    }

    /// <summary>Whether the object has a parent.</summary>
    public static bool isPartOfHierarchy(SceneObject? target) => target is { IsDestroyed: false, Parent: not null };

    public static void CopyWorldTransform(SceneObject from, SceneObject to)
    {
        to.WorldPosition = from.WorldPosition;
        to.LocalScale = from.LocalScale;
        to.WorldRotation = from.WorldRotation;
    }

    /// <summary>Returns the highest layer in a mask, or the last layer for an empty mask.</summary>
    public static int ToLayer(int layerMask)
    {
        const int LastLayer = 31;
        return layerMask == 0 ? LastLayer : BitOperations.Log2((uint)layerMask);
    }

    public static void SetLayerRecursively(SceneObject? target, int layer)
    {
        if (!target.IsAlive())
        {
            return;
        }

        target.Layer = layer;
        foreach (SceneObject child in target.Children)
        {
            SetLayerRecursively(child, layer);
        }
    }

    public static void Call(Action? action) => action?.Invoke();

    public static bool HasText(string? text) => !string.IsNullOrWhiteSpace(text);

    public static string FirstCharToUpper(string? text) =>
        string.IsNullOrEmpty(text) ? "" : char.ToUpperInvariant(text[0]) + text[1..];

    /// <summary>
    /// Returns the area of a polygon. It is negative if the corners are counter-clockwise (with y up).
    /// </summary>
    public static float SignedArea(IReadOnlyList<Vector2> vertices)
    {
        float doubleArea = 0;
        for (int i = 0; i < vertices.Count; i++)
        {
            Vector2 from = vertices[i];
            Vector2 to = vertices[(i + 1) % vertices.Count];

            // Twice the area below this side.
            doubleArea += (to.X - from.X) * (from.Y + to.Y);
        }

        return doubleArea / 2;
    }
}
