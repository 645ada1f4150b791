using Pelloria.Platform;

namespace Pelloria.Game.Tests;

/// <summary>Keeps what is told of the play and for the report of a fault.</summary>
internal sealed class NotedReports : ITelemetry
{
    public List<string> Breadcrumbs { get; } = [];

    public Dictionary<string, string> Keys { get; } = [];

    public Dictionary<string, Dictionary<string, object>> Events { get; } = [];

    public bool? IsAllowed { get; set; }

    public void Breadcrumb(string text) => Breadcrumbs.Add(text);

    public void Event(string name, params (string Name, object Value)[] values) =>
        Events[name] = values.ToDictionary(value => value.Name, value => value.Value);

    public void Key(string name, string value) => Keys[name] = value;

    public void Fault(string text) { }
}
