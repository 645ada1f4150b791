using System.Globalization;

namespace Pelloria.Engine;

/// <summary>A state of a <see cref="StateAnimator"/>: what plays in it and where it leads.</summary>
internal sealed class AnimatorState
{
    internal string Name { get; set; } = "";

    internal TemplateLine? Line { get; private set; }

    public string Clip { get; set; } = "";

    /// <summary>Id of prepared tweens on the object and below it that run when the state begins.</summary>
    public string Tween { get; set; } = "";

    /// <summary>Clip heard when the state begins.</summary>
    public string Sound { get; set; } = "";

    /// <summary>Method called on the object when the state begins.</summary>
    public string Call { get; set; } = "";

    public string Tag { get; set; } = "";

    public float Speed { get; set; } = 1;

    /// <summary>How long a state without a clip lasts.</summary>
    public float Time { get; set; }

    internal List<StateTransition> Transitions { get; } = [];

    internal static AnimatorState? Read(TemplateLine line, Placeholders scope, TemplateFaults faults)
    {
        if (line.Words.Count < 2 || line.Words[1].Key is not null)
        {
            faults.Add(line, "a state needs a name");
            return null;
        }

        var state = new AnimatorState { Name = scope.Fill(line.Words[1].Value), Line = line };
        DataSettings.Apply(state, line, 2, scope, faults);
        foreach (var below in line.Below)
            if (StateTransition.Read(below, scope, faults) is { } change)
                state.Transitions.Add(change);
        return state;
    }
}

/// <summary>What a <see cref="Condition"/> asks for.</summary>
internal enum ConditionKind
{
    /// <summary>A trigger or switch is set.</summary>
    IsSet,
    IsNotSet,
    IsEqual,
    IsBelow,
    IsAbove,
}

/// <summary>
/// What must hold before a state changes: of a trigger, a switch, or a number that is compared with another one.
/// </summary>
internal readonly record struct Condition(string Name, ConditionKind Kind, int Number = 0)
{
    /// <summary>Reads "open", "!open", "count=3", "ready=true", "count&lt;3" or "count&gt;3".</summary>
    internal static Condition Parse(TemplateWord word)
    {
        if (word.Key is not null)
            return new Condition(
                word.Key,
                ConditionKind.IsEqual,
                bool.TryParse(word.Value, out var flag) ? (flag ? 1 : 0) : Whole(word.Value)
            );
        var text = word.Value;
        if (text.StartsWith('!'))
            return new Condition(text[1..], ConditionKind.IsNotSet);
        var at = text.IndexOfAny(['<', '>']);
        if (at <= 0)
            return new Condition(text, ConditionKind.IsSet);
        return new Condition(
            text[..at],
            text[at] == '<' ? ConditionKind.IsBelow : ConditionKind.IsAbove,
            Whole(text[(at + 1)..])
        );
    }

    private static int Whole(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}

/// <summary>"on open ready=true -> Open": the way to another state. "on end" is the end of what plays.</summary>
internal sealed class StateTransition
{
    internal string To { get; init; } = "";

    internal bool AtEnd { get; init; }

    internal Condition[] Conditions { get; init; } = [];

    internal TemplateLine? Line { get; private init; }

    internal static StateTransition? Read(TemplateLine line, Placeholders scope, TemplateFaults faults)
    {
        var arrow = line.Words.FindIndex(w => w.Value == "->");
        if (line.Head != "on" || arrow < 2 || arrow != line.Words.Count - 2)
        {
            faults.Add(line, "expected such as \"on open -> Open\"");
            return null;
        }

        var conditions = line.Words[1..arrow];
        return new StateTransition
        {
            To = scope.Fill(line.Words[^1].Value),
            AtEnd = conditions.Exists(IsEnd),
            Conditions = [.. conditions.Where(w => !IsEnd(w)).Select(Condition.Parse)],
            Line = line,
        };
    }

    private static bool IsEnd(TemplateWord word) => word is { Key: null, Value: "end" };
}
