using Pelloria.Platform;

namespace Pelloria.Game.Tests;

/// <summary>
/// Stands in for the service that reports events and crashes to the makers, and notes what the game tells it.
/// </summary>
internal sealed class NotedReports : ITelemetry
{
    /// <summary>What the player has done, step by step, for the report of a crash.</summary>
    public List<string> Breadcrumbs { get; } = [];

    /// <summary>Further facts for the report of a crash.</summary>
    public Dictionary<string, string> Keys { get; } = [];

    /// <summary>Measured events with their values; of several with the same name only the last one.</summary>
    public Dictionary<string, Dictionary<string, object>> Events { get; } = [];

    public bool? IsAllowed { get; set; }

    public void AddBreadcrumb(string text) => Breadcrumbs.Add(text);

    public void LogEvent(string name, params (string Name, object Value)[] values) =>
        Events[name] = values.ToDictionary(value => value.Name, value => value.Value);

    public void SetKey(string name, string value) => Keys[name] = value;

    // No test asks for these.
    public void LogFault(string text) { }
}
