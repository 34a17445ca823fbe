using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <content>
/// Reads and writes the model's file. It contains the numbers as they lie in memory, so that reading is little more
/// than copying.
/// </content>
public sealed partial class Model
{
    public const string Extension = ".model";

    private static ReadOnlySpan<byte> Signature => "Corvella model 2"u8;

    /// <summary>Reads a file, on any thread. It may have been downloaded, so every number in it is checked.</summary>
    /// <exception cref="InvalidDataException">The file can't be read or is no model.</exception>
    public static Model Read(string path)
    {
        try
        {
            using BinaryReader file = new(new MemoryStream(File.ReadAllBytes(path)));
            Require(file.ReadBytes(Signature.Length).AsSpan().SequenceEqual(Signature));
            Model model = new(ReadList(file, ReadNode), ReadList(file, ReadSurface), ReadList(file, ReadClip));
            Require(model.IsSound());
            return model;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or FormatException)
        {
            throw new InvalidDataException($"{path}(1): this model can't be read: {problem.Message}", problem);
        }
    }

    public void Write(string path)
    {
        using BinaryWriter file = new(File.Create(path));
        file.Write(Signature);
        WriteList(file, nodes, Write);
        WriteList(file, surfaces, Write);
        WriteList(file, clips, Write);
    }

    private static void Write(BinaryWriter file, ModelNode node)
    {
        file.Write(node.Name);
        file.Write(node.Parent);
        WriteValue(file, node.Rest);
        file.Write(node.Mesh is not null);
        if (node.Mesh is { } mesh)
        {
            WriteValues(file, mesh.Vertices);
            WriteValues(file, mesh.Indices);
            WriteValues(file, mesh.Submeshes);
            WriteValues(file, mesh.SecondUv);
        }
    }

    private static ModelNode ReadNode(BinaryReader file) =>
        new(
            file.ReadString(),
            file.ReadInt32(),
            ReadValue<Pose>(file),
            file.ReadBoolean()
                ? new ModelMesh(
                    ReadValues<ModelVertex>(file),
                    ReadValues<int>(file),
                    ReadValues<Submesh>(file),
                    ReadValues<Vector2>(file)
                )
                : null
        );

    private static void Write(BinaryWriter file, ModelSurface surface)
    {
        file.Write(surface.Name);
        WriteValue(file, surface.Color);
        file.Write(surface.IsTwoSided);
        file.Write(surface.Extras);
    }

    private static ModelSurface ReadSurface(BinaryReader file) =>
        new(file.ReadString(), ReadValue<Vector4>(file), file.ReadBoolean(), file.ReadString());

    private static void Write(BinaryWriter file, ModelClip clip)
    {
        file.Write(clip.Name);
        file.Write(clip.Duration);
        WriteList(file, clip.Tracks, Write);
    }

    private static ModelClip ReadClip(BinaryReader file) =>
        new(file.ReadString(), file.ReadSingle(), ReadList(file, ReadTrack));

    private static void Write(BinaryWriter file, ClipTrack track)
    {
        file.Write(track.Node);
        file.Write((int)track.Value);
        WriteValues<float>(file, track.Times);
        WriteValues<Vector4>(file, track.Keys);
    }

    private static ClipTrack ReadTrack(BinaryReader file) =>
        new(file.ReadInt32(), (PoseValue)file.ReadInt32(), ReadValues<float>(file), ReadValues<Vector4>(file));

    private static void WriteList<T>(BinaryWriter file, T[] list, Action<BinaryWriter, T> write)
    {
        file.Write(list.Length);
        Array.ForEach(list, entry => write(file, entry));
    }

    private static T[] ReadList<T>(BinaryReader file, Func<BinaryReader, T> read)
    {
        T[] list = new T[ReadCount(file, sizeof(int))];
        for (int i = 0; i < list.Length; i++)
        {
            list[i] = read(file);
        }

        return list;
    }

    private static void WriteValue<T>(BinaryWriter file, T value)
        where T : unmanaged => file.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));

    private static T ReadValue<T>(BinaryReader file)
        where T : unmanaged
    {
        T value = default;
        file.ReadExactly(MemoryMarshal.AsBytes(new Span<T>(ref value)));
        return value;
    }

    private static void WriteValues<T>(BinaryWriter file, ReadOnlySpan<T> values)
        where T : unmanaged
    {
        file.Write(values.Length);
        file.Write(MemoryMarshal.AsBytes(values));
    }

    private static T[] ReadValues<T>(BinaryReader file)
        where T : unmanaged
    {
        T[] values = new T[ReadCount(file, Unsafe.SizeOf<T>())];
        file.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }

    /// <summary>Reads how many entries follow. Refuses a number for which the rest of the file is too short.</summary>
    private static int ReadCount(BinaryReader file, int leastSize)
    {
        int count = file.ReadInt32();
        Require(count >= 0 && count <= (file.BaseStream.Length - file.BaseStream.Position) / leastSize);
        return count;
    }

    private static void Require(bool holds)
    {
        if (!holds)
        {
            throw new FormatException("It is damaged, or made for another version of the game.");
        }
    }

    private bool IsSound() =>
        nodes is [{ Parent: -1 }, ..]
        && nodes.Index().Skip(1).All(entry => entry.Item.Parent >= 0 && entry.Item.Parent < entry.Index)
        && nodes.All(node => node.Mesh is null || IsSound(node.Mesh))
        && clips.All(clip => clip.Tracks.All(IsSound));

    private bool IsSound(ClipTrack track) =>
        (uint)track.Node < nodes.Length && track.Times.Length > 0 && track.Times.Length == track.Keys.Length;

    private bool IsSound(ModelMesh mesh) =>
        !mesh.Vertices.IsEmpty
        && (mesh.SecondUv.IsEmpty || mesh.SecondUv.Length == mesh.Vertices.Length)
        && mesh.Indices.Length % 3 == 0
        && !mesh.Indices.ContainsAnyExceptInRange(0, mesh.Vertices.Length - 1)
        && mesh.Submeshes.ToArray()
            .All(part =>
                (uint)part.Surface < surfaces.Length
                && part is { FirstIndex: >= 0, IndexCount: >= 0 }
                && part.IndexCount % 3 == 0
                && part.IndexCount <= mesh.Indices.Length - part.FirstIndex
            );
}
