using Corvella.Engine;

namespace Corvella.AssetBuilder;

/// <summary>Turns the assets folder into what the game loads: atlas pages with their index, and checked copies of all else.</summary>
public sealed class AssetBuild(string source, string target, string memory)
{
    private static readonly string[] CopiedFolders =
    [
        "fonts",
        "sounds",
        "settings",
        "levels",
        "rooms",
        "characters",
        "cars",
        "shaders",
        "VxServerAssets",
    ];

    /// <summary>Makes what changed since the last build and gives the number of things made.</summary>
    public int Run()
    {
        Directory.CreateDirectory(target);
        Directory.CreateDirectory(memory);
        using FileStream onlyOne = WaitForTurn(Path.Combine(memory, "lock"));
        return BuildPictures() + BuildFonts() + BuildIcon() + CopyFolders() + BuildRooms();
    }

    /// <summary>Two builds may run at once (an editor and a terminal): the second waits, then finds everything done.</summary>
    private static FileStream WaitForTurn(string path)
    {
        for (int tries = 0; ; tries++)
        {
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (tries < 1200)
            {
                Thread.Sleep(100);
            }
        }
    }

    private int BuildPictures()
    {
        string art = Path.Combine(source, "art");
        string cars = Path.Combine(source, "cars");

        // A car's card lies with the car, and is named by its whole path: "cars/pipkin/card".
        (string Root, string Path)[] folders = [.. PictureFolders(art, art), .. PictureFolders(source, cars)];
        AtlasFolder[] atlases = new AtlasFolder[folders.Length];
        InParallel(folders.Length, i => atlases[i] = new AtlasFolder(folders[i].Root, folders[i].Path, target, memory));

        int made = atlases.Count(atlas => atlas.WasMade);
        string index = Path.Combine(target, PictureIndex.FileName);
        if (RemoveOldPages(atlases) || made > 0 || !File.Exists(index))
        {
            File.WriteAllBytes(index, PictureIndex.Join(atlases.Select(atlas => atlas.Index)).Write());
        }

        return made;
    }

    private static IEnumerable<(string Root, string Path)> PictureFolders(string root, string below) =>
        (Directory.Exists(below) ? Directory.GetDirectories(below, "*", SearchOption.AllDirectories) : [])
            .Where(static folder => Directory.EnumerateFiles(folder).Any(PictureRenderer.CanDraw))
            .Order(StringComparer.Ordinal)
            .Select(folder => (root, folder));

    private bool RemoveOldPages(AtlasFolder[] atlases)
    {
        HashSet<string> used = atlases
            .SelectMany(atlas => atlas.Index.Pages)
            .Select(page => page.File)
            .ToHashSet(StringComparer.Ordinal);
        string[] old = Directory
            .GetFiles(target, "*.page")
            .Where(file => !used.Contains(Path.GetFileName(file)))
            .ToArray();
        foreach (string file in old)
        {
            File.Delete(file);
        }

        return old.Length > 0;
    }

    private int BuildIcon() => IconBuilder.Build(Path.Combine(source, "icon.svg"), Path.Combine(target, "icon.png"));

    private int BuildRooms()
    {
        string rooms = Path.Combine(source, "rooms");
        return (Directory.Exists(rooms) ? Directory.GetDirectories(rooms) : []).Count(room =>
            RoomPictures.Build(room, Path.Combine(target, "rooms", Path.GetFileName(room)), memory)
        );
    }

    private int BuildFonts()
    {
        string folder = Path.Combine(source, "fonts");
        FileInfo sheet = new(Path.Combine(target, "fonts.sheet"));
        if (
            !Directory.Exists(folder)
            || (
                sheet.Exists
                && Directory.GetFiles(folder).All(file => File.GetLastWriteTimeUtc(file) < sheet.LastWriteTimeUtc)
            )
        )
        {
            return 0;
        }

        FontSheetBuilder.Build(folder, sheet.FullName);
        return 1;
    }

    private int CopyFolders()
    {
        int made = 0;
        foreach (string folder in CopiedFolders)
        {
            made += CopyFolder(Path.Combine(source, folder), Path.Combine(target, folder));
        }

        return made;
    }

    private static int CopyFolder(string from, string to)
    {
        string[] files = Directory.Exists(from) ? Directory.GetFiles(from, "*", SearchOption.AllDirectories) : [];
        files = Array.FindAll(files, static file => Path.GetExtension(file) != ".svg");
        foreach (string file in files)
        {
            AssetCheck.Check(file);
        }

        Dictionary<string, string> wanted = files.ToDictionary(
            file => BuiltName(Path.GetRelativePath(from, file)),
            StringComparer.Ordinal
        );
        if (Directory.Exists(to))
        {
            foreach (
                string old in Directory
                    .GetFiles(to, "*", SearchOption.AllDirectories)
                    .Where(file => !wanted.ContainsKey(Path.GetRelativePath(to, file)) && !IsPictureOfRoom(file, from))
            )
            {
                File.Delete(old);
            }
        }

        return wanted.Count(file =>
            IsModel(file.Value)
                ? ConvertIfNewer(file.Value, Path.Combine(to, file.Key))
                : CopyIfNewer(file.Value, Path.Combine(to, file.Key))
        );
    }

    /// <summary>What was drawn for a room stays for as long as the room does.</summary>
    private static bool IsPictureOfRoom(string file, string rooms) =>
        new FileInfo(file).Directory is { Name: RoomPictures.Folder, Parent.Name: var room }
        && Directory.Exists(Path.Combine(rooms, room));

    private static bool IsModel(string file) => Path.GetExtension(file) == ModelConverter.Extension;

    private static string BuiltName(string file) => IsModel(file) ? Path.ChangeExtension(file, Model.Extension) : file;

    /// <summary>A model is made anew when its source is newer, or this program is.</summary>
    private static bool ConvertIfNewer(string from, string to)
    {
        DateTime made = File.GetLastWriteTimeUtc(to);
        if (made > File.GetLastWriteTimeUtc(from) && made > File.GetLastWriteTimeUtc(typeof(Model).Assembly.Location))
        {
            return false;
        }

        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        ModelConverter.Convert(from, to);
        return true;
    }

    private static bool CopyIfNewer(string from, string to)
    {
        (FileInfo? old, FileInfo? now) = (new FileInfo(to), new FileInfo(from));
        if (old.Exists && old.Length == now.Length && old.LastWriteTimeUtc == now.LastWriteTimeUtc)
        {
            return false;
        }

        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        File.Copy(from, to, overwrite: true);
        File.SetAttributes(to, FileAttributes.Normal);
        File.SetLastWriteTimeUtc(to, now.LastWriteTimeUtc);
        return true;
    }

    internal static void InParallel(int count, Action<int> work)
    {
        try
        {
            Parallel.For(0, count, work);
        }
        catch (AggregateException problems)
        {
            throw problems.Flatten().InnerExceptions.OfType<AssetException>().MinBy(problem => problem.Message)
                ?? (Exception)problems;
        }
    }
}
