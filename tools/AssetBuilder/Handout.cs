using System.Formats.Tar;
using System.IO.Compression;

namespace Corvella.AssetBuilder;

/// <summary>Gives the published game what its system expects beside a program, so that players find and know it.</summary>
internal static class Handout
{
    private const string AdviceFile = "Read me first.txt";

    /// <summary>It finds the game beside itself, also through a link from the desktop's menu.</summary>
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

    /// <summary>The oldest macOS is the one that raylib was built for.</summary>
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

    /// <param name="folder">All that is handed out for one system, and named after it.</param>
    /// <param name="icons">Where the icon lies in its several forms.</param>
    /// <param name="version">The game's.</param>
    public static void Complete(string folder, string icons, string version)
    {
        string system = Path.GetFileName(folder);
        if (system.StartsWith("linux", StringComparison.Ordinal))
        {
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
    /// A plain copy or a ZIP loses on its way which file is the program. Whose files they were here is nobody's business.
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
