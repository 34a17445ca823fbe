namespace Corvella.Framework;

public sealed partial class PluginCallbackManager
{
    /// <summary>A plug-in's answer; what else it holds the callback reads from the text.</summary>
    public sealed record Response(string jsonResponse, Response.BaseParameters baseParameters)
    {
        /// <summary>What every answer holds.</summary>
        public sealed class BaseParameters
        {
            public string? callback_id { get; set; }
        }
    }
}
