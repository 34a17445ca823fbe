namespace Corvella.Framework;

public sealed partial class PluginCallbackManager
{
    /// <summary>A plug-in's answer.</summary>
    public sealed record Response(string jsonResponse, Response.BaseParameters baseParameters)
    {
        /// <summary>The parameters of every answer.</summary>
        public sealed class BaseParameters
        {
            public string? callback_id { get; set; }
        }
    }
}
