using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Game.Tests.Framework;

/// <summary>How the answers of plug-ins reach their callers.</summary>
public sealed class PluginCallbackTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void Each_answer_of_a_plug_in_reaches_its_own_caller_once()
    {
        PluginCallbackManager plugins = PluginCallbackManager.instance!;
        List<string> heard = [];
        string failing = plugins.RegisterCallback(_ => throw new InvalidOperationException("broken"));
        string id = plugins.RegisterCallback(response => heard.Add(response.jsonResponse));
        string answer = $$"""{"callback_id":"{{id}}","receipt":5}""";

        plugins.OnCallCallback($$"""{"callback_id":"{{failing}}"}""");
        plugins.OnCallCallback("no JSON");
        plugins.OnCallCallback("null");
        plugins.OnCallCallback("{}");
        plugins.OnCallCallback(answer);
        plugins.OnCallCallback(answer);

        Assert.Equal([answer], heard);
    }
}
