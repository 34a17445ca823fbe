namespace Corvella.Framework;

public sealed partial class PluginCallbackManager
{
    /// <summary>A plug-in's answer. The callback reads everything but the id from the text.</summary>
    public sealed record Response(string jsonResponse, Response.BaseParameters baseParameters)
    {
        /// <summary>The members of every answer.</summary>
        public sealed class BaseParameters
        {
            public string? callback_id { get; set; }
        }
    }
}
