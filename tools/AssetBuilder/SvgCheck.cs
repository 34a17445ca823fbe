using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Corvella.AssetBuilder;

/// <summary>
/// Finds mistakes that the renderer would ignore: damaged files, references to missing ids, elements that it can't
/// draw.
/// </summary>
internal static partial class SvgCheck
{
    private static readonly string[] Forbidden = ["text", "image", "script", "foreignObject"];

    public static void Check(string file)
    {
        XElement root = Load(file);
        if (root.Attribute("viewBox") is null)
        {
            throw Problem(file, root, "the drawing has no viewBox.");
        }

        HashSet<string> ids = new(StringComparer.Ordinal);
        foreach (XElement element in root.DescendantsAndSelf())
        {
            if (Forbidden.Contains(element.Name.LocalName))
            {
                throw Problem(file, element, $"<{element.Name.LocalName}> can't be drawn; use paths.");
            }

            if (element.Attribute("id") is { } id && !ids.Add(id.Value))
            {
                throw Problem(file, element, $"the id \"{id.Value}\" is used twice.");
            }
        }

        foreach (XElement element in root.DescendantsAndSelf())
        {
            foreach (XAttribute attribute in element.Attributes())
            {
                CheckReference(file, element, attribute, ids);
            }
        }
    }

    public static SKRect ViewBoxOf(string file)
    {
        XElement root = Load(file);
        float[] numbers =
        [
            .. (root.Attribute("viewBox")?.Value ?? "")
                .Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
                .Select(static text =>
                    float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : 0
                ),
        ];
        return numbers is [var left, var top, > 0 and var width, > 0 and var height]
            ? SKRect.Create(left, top, width, height)
            : throw Problem(file, root, "the drawing has no viewBox of four numbers.");
    }

    private static XElement Load(string file)
    {
        try
        {
            return XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException problem)
        {
            throw new AssetException(file, problem.LineNumber, problem.Message);
        }
    }

    private static void CheckReference(string file, XElement element, XAttribute attribute, HashSet<string> ids)
    {
        if (attribute.Name.LocalName == "href" && !attribute.Value.StartsWith('#'))
        {
            throw Problem(file, element, $"\"{attribute.Value}\" lies outside the file.");
        }

        string name =
            attribute.Name.LocalName == "href"
                ? attribute.Value[1..]
                : Reference().Match(attribute.Value).Groups[1].Value;
        if (name != "" && !ids.Contains(name))
        {
            throw Problem(file, element, $"nothing in this file has the id \"{name}\".");
        }
    }

    private static AssetException Problem(string file, IXmlLineInfo place, string reason) =>
        new(file, place.LineNumber, reason);

    [GeneratedRegex(@"url\(#([^)]+)\)")]
    private static partial Regex Reference();
}
