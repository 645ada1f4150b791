namespace Pelloria.Engine;

/// <summary>"on open -> Open": the way to another state. "on end" is the end of what plays.</summary>
internal sealed class StateTransition
{
    internal string To { get; init; } = "";

    /// <summary>The trigger or switch that leads on; none if the end of what plays does.</summary>
    internal string? Trigger { get; init; }

    internal bool AtEnd => Trigger is null;

    /// <summary>Where it stands in the file, for messages; none if the file has no states.</summary>
    internal TemplateLine? Line { get; private init; }

    internal static StateTransition? Read(TemplateLine line, Placeholders scope, TemplateFaults faults)
    {
        if (line.Words is not [{ Value: "on" }, { Key: null } word, { Value: "->" }, var state])
        {
            faults.Add(line, "expected such as \"on open -> Open\"");
            return null;
        }

        return new StateTransition
        {
            To = scope.Fill(state.Value),
            Trigger = word.Value == "end" ? null : word.Value,
            Line = line,
        };
    }
}
