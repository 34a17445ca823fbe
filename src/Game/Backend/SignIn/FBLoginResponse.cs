namespace Corvella.Backend;

/// <summary>The result of a sign-in. A plug-in sends it as JSON with these names.</summary>
public class FBLoginResponse
{
    public string? error { get; set; }

    public string? user_id { get; set; }

    public bool isError => !string.IsNullOrWhiteSpace(error);
}
