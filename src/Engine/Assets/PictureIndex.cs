using System.Numerics;
using System.Text;

namespace Corvella.Engine;

/// <summary>The list of all pictures and their pages that the build writes and the game reads at its start.</summary>
public sealed class PictureIndex
{
    public const string FileName = "pictures.index";

    private const int Mark = 0x32584350;

    private readonly Dictionary<string, int> places = new(StringComparer.Ordinal);

    public PictureIndex(IReadOnlyList<PageEntry> pages, IReadOnlyList<PictureEntry> pictures)
    {
        Pages = pages;
        Pictures = pictures;
        for (int i = 0; i < pictures.Count; i++)
        {
            places.Add(pictures[i].Name, i);
        }
    }

    public IReadOnlyList<PageEntry> Pages { get; }

    public IReadOnlyList<PictureEntry> Pictures { get; }

    public bool TryFind(string name, out PictureEntry picture)
    {
        bool found = places.TryGetValue(name, out int place);
        picture = found ? Pictures[place] : default;
        return found;
    }

    public static PictureIndex Read(byte[] content)
    {
        using BinaryReader reader = new(new MemoryStream(content), Encoding.UTF8);
        if (reader.ReadInt32() != Mark)
        {
            throw new InvalidDataException("This is no picture index of this version; build the game again.");
        }

        PageEntry[] pages = new PageEntry[reader.ReadInt32()];
        for (int i = 0; i < pages.Length; i++)
        {
            pages[i] = ReadPage(reader);
        }

        PictureEntry[] pictures = new PictureEntry[reader.ReadInt32()];
        for (int i = 0; i < pictures.Length; i++)
        {
            pictures[i] = ReadPicture(reader);
        }

        return new PictureIndex(pages, pictures);
    }

    public byte[] Write()
    {
        MemoryStream content = new();
        using BinaryWriter writer = new(content, Encoding.UTF8);
        writer.Write(Mark);
        writer.Write(Pages.Count);
        foreach (PageEntry page in Pages)
        {
            WritePage(writer, page);
        }

        writer.Write(Pictures.Count);
        foreach (PictureEntry picture in Pictures)
        {
            WritePicture(writer, picture);
        }

        return content.ToArray();
    }

    private static PageEntry ReadPage(BinaryReader reader) =>
        new(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadBoolean());

    private static void WritePage(BinaryWriter writer, in PageEntry page)
    {
        writer.Write(page.File);
        writer.Write(page.Width);
        writer.Write(page.Height);
        writer.Write(page.Repeats);
    }

    private static PictureEntry ReadPicture(BinaryReader reader) =>
        new(
            reader.ReadString(),
            reader.ReadInt32(),
            reader.ReadInt32(),
            reader.ReadInt32(),
            reader.ReadInt32(),
            reader.ReadInt32(),
            new Vector2(reader.ReadSingle(), reader.ReadSingle()),
            ReadEdges(reader),
            new Vector2(reader.ReadSingle(), reader.ReadSingle()),
            ReadEdges(reader)
        );

    private static void WritePicture(BinaryWriter writer, in PictureEntry picture)
    {
        writer.Write(picture.Name);
        writer.Write(picture.Page);
        writer.Write(picture.X);
        writer.Write(picture.Y);
        writer.Write(picture.Width);
        writer.Write(picture.Height);
        writer.Write(picture.Size.X);
        writer.Write(picture.Size.Y);
        WriteEdges(writer, picture.Outset);
        writer.Write(picture.Pivot.X);
        writer.Write(picture.Pivot.Y);
        WriteEdges(writer, picture.Border);
    }

    private static Edges ReadEdges(BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    private static void WriteEdges(BinaryWriter writer, Edges edges)
    {
        writer.Write(edges.Left);
        writer.Write(edges.Bottom);
        writer.Write(edges.Right);
        writer.Write(edges.Top);
    }
}
