namespace Corvella.Engine;

/// <summary>What the game shows, plays and is tuned by, found by name.</summary>
public sealed class AssetStore
{
    /// <summary>Files longer than this are music, which is decoded while it plays.</summary>
    private const int LongSound = 200_000;

    private readonly Log log;
    private readonly Dictionary<string, object> given = new(StringComparer.Ordinal);
    private readonly Dictionary<(Type, string), object> made = [];
    private readonly Dictionary<string, Func<object?>> recipes = new(StringComparer.Ordinal);
    private readonly Dictionary<Type, Func<string, object?>> readers = [];
    private readonly HashSet<(Type, string)> missing = [];
    private PictureBook? pictures;
    private Task<List<Font>>? fonts;

    /// <param name="log">Where missing and broken assets are told.</param>
    /// <param name="folder">What the build made; the folder beside the program if null.</param>
    public AssetStore(Log log, string? folder = null)
    {
        this.log = log;
        Folder = folder ?? Path.Combine(AppContext.BaseDirectory, "assets");
        Data = new DataReader(this);
        readers[typeof(Sprite)] = name => Pictures.Find(name) ?? FindInOwnBook(name);
        readers[typeof(Font)] = FindFont;
        readers[typeof(SoundClip)] = FindSound;
        readers[typeof(Shader)] = name => Shader.Read(PathOf("shaders"), name);
        readers[typeof(Model)] = FindModel;
    }

    public string Folder { get; }

    /// <summary>For data that is not kept by name. Files that name no picture can be read on any thread.</summary>
    public DataReader Data { get; }

    private PictureBook Pictures => pictures ??= new PictureBook(Folder);

    /// <summary>Puts a ready asset under a name, for tests and for assets made in code.</summary>
    public void Put(string name, object asset) => given[name] = asset;

    /// <summary>Names an asset that is put together from several files, and says how, once it is first wanted.</summary>
    public void Define(string name, Func<object?> recipe) => recipes[name] = recipe;

    /// <summary>The asset of that name and type; null, with one line in the log, when there is none or it is broken.</summary>
    public T? Load<T>(string name)
        where T : class
    {
        if (given.GetValueOrDefault(name) is T ready)
        {
            return ready;
        }

        if (made.TryGetValue((typeof(T), name), out object? known))
        {
            return (T)known;
        }

        if (missing.Contains((typeof(T), name)) || Make<T>(name) is not { } asset)
        {
            return Miss<T>(name);
        }

        made[(typeof(T), name)] = asset;
        return asset;
    }

    /// <summary>Reads the fonts ahead, on another thread.</summary>
    public void PrepareFonts() => fonts ??= Task.Run(ReadFonts);

    /// <summary>Reads the page of a picture ahead, on another thread, before its first drawing would wait for it.</summary>
    public void Prepare(string picture) => Pictures.Prepare(picture);

    /// <summary>The full path of an asset's file, by its path in the assets folder.</summary>
    public string PathOf(string file) => Path.Combine(Folder, file);

    /// <summary>A picture like "rooms/kitchen/pictures/card", whose folder has an index of its own.</summary>
    private Sprite? FindInOwnBook(string name) =>
        name.LastIndexOf('/') is > 0 and var slash
            ? new PictureBook(PathOf(name[..slash])).Find(name[(slash + 1)..])
            : null;

    private List<Font> ReadFonts() => File.Exists(PathOf("fonts.sheet")) ? FontSheet.Read(PathOf("fonts.sheet")) : [];

    private Font? FindFont(string name)
    {
        PrepareFonts();
        return fonts!.GetAwaiter().GetResult().Find(font => font.Name == name);
    }

    private SoundClip? FindSound(string name)
    {
        string file = PathOf($"sounds/{name}.ogg");
        if (!File.Exists(file))
        {
            return null;
        }

        return new SoundClip(file) { IsStreamed = new FileInfo(file).Length > LongSound };
    }

    private Model? FindModel(string name)
    {
        try
        {
            return File.Exists(PathOf(name + Model.Extension)) ? Model.Read(PathOf(name + Model.Extension)) : null;
        }
        catch (InvalidDataException problem)
        {
            missing.Add((typeof(Model), name));
            log.Error(problem.Message);
            return null;
        }
    }

    private T? Make<T>(string name)
        where T : class
    {
        if (readers.TryGetValue(typeof(T), out Func<string, object?>? reader))
        {
            return reader(name) as T;
        }

        if (recipes.TryGetValue(name, out Func<object?>? recipe))
        {
            return recipe() as T;
        }

        string file = PathOf(name.Contains('/') ? $"{name}.json" : $"settings/{name}.json");
        if (!File.Exists(file))
        {
            return null;
        }

        try
        {
            return Data.Read<T>(file);
        }
        catch (InvalidDataException problem)
        {
            missing.Add((typeof(T), name));
            log.Error(problem.Message);
            return null;
        }
    }

    private T? Miss<T>(string name)
        where T : class
    {
        if (missing.Add((typeof(T), name)))
        {
            log.Warning($"There is no {typeof(T).Name} named '{name}'.");
        }

        return null;
    }
}
