using System.Globalization;

namespace Pelloria.Engine;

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
    /// <param name="line">Where it stands, for messages.</param>
    internal static Condition Read(TemplateWord word, TemplateLine line, TemplateFaults faults)
    {
        // Words with "=" have been divided there.
        if (word.Key is not null)
            return new Condition(word.Key, ConditionKind.IsEqual, ReadValue(word.Value, line, faults));

        var text = word.Value;
        if (text.StartsWith('!'))
            return new Condition(text[1..], ConditionKind.IsNotSet);
        var at = text.IndexOfAny(['<', '>']);
        if (at <= 0)
            return new Condition(text, ConditionKind.IsSet);
        var kind = text[at] == '<' ? ConditionKind.IsBelow : ConditionKind.IsAbove;
        return new Condition(text[..at], kind, ReadNumber(text[(at + 1)..], line, faults));
    }

    /// <summary>Switches are numbers, too: "true" is 1, and "false" is 0.</summary>
    private static int ReadValue(string text, TemplateLine line, TemplateFaults faults)
    {
        if (bool.TryParse(text, out var isOn))
            return isOn ? 1 : 0;
        return ReadNumber(text, line, faults);
    }

    private static int ReadNumber(string text, TemplateLine line, TemplateFaults faults)
    {
        if (!int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
            faults.Add(line, $"\"{text}\" is no whole number");
        return number;
    }
}
