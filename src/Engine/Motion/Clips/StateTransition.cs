namespace Pelloria.Engine;

/// <summary>"on open ready=true -> Open": the way to another state. "on end" is the end of what plays.</summary>
internal sealed class StateTransition
{
    internal string To { get; init; } = "";

    internal bool AtEnd { get; init; }

    internal Condition[] Conditions { get; init; } = [];

    /// <summary>Where it stands in the file, for messages; none if the file has no states.</summary>
    internal TemplateLine? Line { get; private init; }

    internal static StateTransition? Read(TemplateLine line, Placeholders scope, TemplateFaults faults)
    {
        var arrow = line.Words.FindIndex(w => w.Value == "->");
        // "on", at least one condition, the arrow, and the name of one state.
        if (line.FirstWord != "on" || arrow < 2 || arrow != line.Words.Count - 2)
        {
            faults.Add(line, "expected such as \"on open -> Open\"");
            return null;
        }

        var conditions = line.Words[1..arrow];
        return new StateTransition
        {
            To = scope.Fill(line.Words[^1].Value),
            AtEnd = conditions.Exists(IsEnd),
            Conditions = [.. conditions.Where(w => !IsEnd(w)).Select(w => Condition.Read(w, line, faults))],
            Line = line,
        };
    }

    private static bool IsEnd(TemplateWord word) => word is { Key: null, Value: "end" };
}
