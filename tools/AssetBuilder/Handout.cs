using System.Formats.Tar;
using System.IO.Compression;

namespace Corvella.AssetBuilder;

/// <summary>
/// Adds icons, menu entries and advice for players to the published game, as its system expects them.
/// </summary>
internal static class Handout
{
    private const string AdviceFile = "Read me first.txt";

    /// <summary>
    /// The entry for the desktop's menu. It starts the game in the folder of this file, even through a link.
    /// </summary>
    private const string LinuxEntry = """
        [Desktop Entry]
        Type=Application
        Name=Corvella
        Comment=A match-3 game with rooms to furnish and cars to build
        Exec=sh -c "cd \\"\\$(dirname \\"\\$(readlink -f \\"\\$0\\")\\")\\" && exec ./Corvella" %k
        Icon=corvella
        Categories=Game;LogicGame;
        StartupWMClass=Corvella

        """;

    private const string LinuxAdvice = """
        How to start Corvella

        Unpack the whole folder on your computer's own disk. The game may not start from a USB stick.

        Then open "Corvella" in it. If nothing happens, right-click "Corvella", choose "Properties", and switch on "Executable as
        Program". Some desktops have that under "Permissions".

        To have Corvella in the menu, open a terminal in this folder and type

            mkdir -p ~/.local/share/applications ~/.local/share/icons
            ln -sf "$PWD/Corvella.desktop" ~/.local/share/applications
            cp corvella.png ~/.local/share/icons

        Do this again after you have moved the folder.

        Close the game before you unpack a new version. Your progress is kept.

        """;

    private const string WindowsAdvice = """
        How to start Corvella

        Unpack everything first: right-click the ZIP file and choose "Extract All". The game doesn't start from within it.

        Then open "Corvella" in the unpacked folder, and leave it there: it needs the folder "game" beside it. For an icon on
        your desktop, right-click it and choose "Send to", "Desktop (create shortcut)". Windows 11 hides that under "Show more
        options".

        Windows may say that it protected your PC, since it doesn't know who made the game. Press "More info", then "Run anyway".

        """;

    private const string MacAdvice = """
        If macOS doesn't start Corvella

        It may say that Apple hasn't checked it. Then open System Settings, Privacy & Security, and press "Open Anyway".

        It may say that Corvella is damaged. Then it most likely only lacks the seal that macOS wants on a download.
        Open Terminal, type

            xattr -cr

        and a space, drag Corvella into that window, and press Return. Then start it again.

        """;

    /// <summary>Returns the app's properties. LSMinimumSystemVersion is the macOS for which raylib was built.</summary>
    private static string MacProperties(string version) =>
        $"""
            <?xml version="1.0" encoding="UTF-8"?>
            <!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
            <plist version="1.0">
            <dict>
                <key>CFBundleInfoDictionaryVersion</key><string>6.0</string>
                <key>CFBundlePackageType</key><string>APPL</string>
                <key>CFBundleIdentifier</key><string>corvella.game</string>
                <key>CFBundleName</key><string>Corvella</string>
                <key>CFBundleExecutable</key><string>Corvella</string>
                <key>CFBundleIconFile</key><string>icon</string>
                <key>CFBundleShortVersionString</key><string>{version}</string>
                <key>CFBundleVersion</key><string>{version}</string>
                <key>LSApplicationCategoryType</key><string>public.app-category.puzzle-games</string>
                <key>LSMinimumSystemVersion</key><string>15.0</string>
                <key>NSHighResolutionCapable</key><true/>
            </dict>
            </plist>

            """;

    /// <param name="folder">The folder to hand out. It has the name of the system.</param>
    /// <param name="icons">The folder with the icons.</param>
    /// <param name="version">The game's version.</param>
    public static void Complete(string folder, string icons, string version)
    {
        string system = Path.GetFileName(folder);
        if (system.StartsWith("linux", StringComparison.Ordinal))
        {
            File.WriteAllText(Path.Combine(folder, AdviceFile), LinuxAdvice);
            File.WriteAllText(Path.Combine(folder, "Corvella.desktop"), LinuxEntry);
            File.Copy(Path.Combine(icons, "icon.png"), Path.Combine(folder, "corvella.png"), overwrite: true);
        }
        else if (system.StartsWith("win", StringComparison.Ordinal))
        {
            File.WriteAllText(Path.Combine(folder, AdviceFile), WindowsAdvice.ReplaceLineEndings("\r\n"));
        }
        else if (system.StartsWith("osx", StringComparison.Ordinal))
        {
            string contents = Path.Combine(folder, "Corvella.app", "Contents");
            File.WriteAllText(Path.Combine(contents, "Info.plist"), MacProperties(version));
            File.WriteAllText(Path.Combine(folder, AdviceFile), MacAdvice);
            string resources = Directory.CreateDirectory(Path.Combine(contents, "Resources")).FullName;
            File.Copy(Path.Combine(icons, "icon.icns"), Path.Combine(resources, "icon.icns"), overwrite: true);
            Pack(folder);
        }
    }

    /// <summary>
    /// Packs the folder into a tar file, which keeps the permission to run the program. A copy or a ZIP may lose it.
    /// The entries don't contain the names of users on this computer.
    /// </summary>
    private static void Pack(string folder)
    {
        const UnixFileMode Readable = (UnixFileMode)0b110_100_100;
        const UnixFileMode Startable = (UnixFileMode)0b111_101_101;
        using FileStream file = File.Create($"{folder}.tar.gz");
        using GZipStream packed = new(file, CompressionLevel.Optimal);
        using TarWriter archive = new(packed);
        foreach (string path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            using FileStream content = File.OpenRead(path);
            string name = Path.GetRelativePath(folder, path).Replace('\\', '/');
            archive.WriteEntry(
                new PaxTarEntry(TarEntryType.RegularFile, name)
                {
                    DataStream = content,
                    Mode = Path.GetFileName(path) == "Corvella" ? Startable : Readable,
                }
            );
        }
    }
}
