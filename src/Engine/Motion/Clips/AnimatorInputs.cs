namespace Pelloria.Engine;

/// <summary>What the game has told a <see cref="StateAnimator"/>: triggers and switches by their names.</summary>
internal sealed class AnimatorInputs
{
    /// <summary>Set and not yet used up by a change of state.</summary>
    private readonly HashSet<string> triggers = [];

    /// <summary>Those that are on. A change of state leaves them so.</summary>
    private readonly HashSet<string> switches = [];

    internal void SetTrigger(string name) => triggers.Add(name);

    internal void ResetTrigger(string name) => triggers.Remove(name);

    internal void ClearTriggers() => triggers.Clear();

    internal void SetSwitch(string name, bool isOn)
    {
        if (isOn)
            switches.Add(name);
        else
            switches.Remove(name);
    }

    internal bool IsSet(string name) => triggers.Contains(name) || switches.Contains(name);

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
