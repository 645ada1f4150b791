namespace Pelloria.Engine;

/// <summary>
/// What the game has told a <see cref="StateAnimator"/>: triggers, switches and numbers by their names.
/// </summary>
internal sealed class AnimatorInputs
{
    /// <summary>Set and not yet used up by a change of state.</summary>
    private readonly HashSet<string> triggers = [];

    /// <summary>Switches are 0 or 1.</summary>
    private readonly Dictionary<string, int> numbers = [];

    internal void SetTrigger(string name) => triggers.Add(name);

    internal void ResetTrigger(string name) => triggers.Remove(name);

    internal void ClearTriggers() => triggers.Clear();

    internal void SetNumber(string name, int value) => numbers[name] = value;

    internal int GetNumber(string name) => numbers.GetValueOrDefault(name);

    internal bool IsMet(Condition condition) =>
        condition.Kind switch
        {
            ConditionKind.IsSet => triggers.Contains(condition.Name) || GetNumber(condition.Name) != 0,
            // Looks at switches only: no state waits for a trigger to be missing.
            ConditionKind.IsNotSet => GetNumber(condition.Name) == 0,
            ConditionKind.IsBelow => GetNumber(condition.Name) < condition.Number,
            ConditionKind.IsAbove => GetNumber(condition.Name) > condition.Number,
            _ => GetNumber(condition.Name) == condition.Number,
        };

    /// <summary>A trigger causes only one change of state.</summary>
    internal void ConsumeTriggers(Condition[] conditions)
    {
        foreach (var condition in conditions)
            if (condition.Kind == ConditionKind.IsSet)
                triggers.Remove(condition.Name);
    }

    /// <summary>Takes out the triggers that no change of state waits for.</summary>
    /// <param name="known">Those that some change waits for.</param>
    internal string[] TakeUnknownTriggers(HashSet<string>? known)
    {
        if (triggers.Count == 0)
            return [];
        string[] unknown = [.. triggers.Where(trigger => known?.Contains(trigger) != true)];
        triggers.ExceptWith(unknown);
        return unknown;
    }
}
