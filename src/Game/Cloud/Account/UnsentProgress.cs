namespace Pelloria.Game;

/// <summary>
/// Notes which of the player's results have not arrived in the cloud since the start; the first synchronisation finds
/// those of before. <see cref="CatchUp"/> has them sent again.
/// </summary>
internal sealed class UnsentProgress(CatchUp catchUp)
{
    private readonly HashSet<int> levels = [];

    /// <summary>Numbers of levels whose latest result the player's account lacks.</summary>
    internal IReadOnlyCollection<int> Levels => levels;

    /// <summary>The player's row has not heard what this device last had to say.</summary>
    internal bool IsProfileUnsent { get; private set; }

    internal bool HasAny => IsProfileUnsent || levels.Count > 0;

    internal void AddLevels(params IEnumerable<int> numbers)
    {
        var before = levels.Count;
        levels.UnionWith(numbers);
        if (levels.Count > before)
            catchUp.LookSoon();
    }

    internal void NoteLevelArrived(int number)
    {
        // What else has failed may arrive now, too.
        if (levels.Remove(number))
            catchUp.LookSoon();
    }

    /// <summary>This device has no result of the level any more, so there is nothing to send.</summary>
    internal void DropLevel(int number) => levels.Remove(number);

    /// <summary>A synchronisation compares all levels, and finds what is missing by itself.</summary>
    internal void ForgetLevels() => levels.Clear();

    internal void NoteProfile(bool hasArrived)
    {
        // If it fails now, it is soon sent again; if it arrives at last, what else has failed may arrive, too.
        var isNews = hasArrived == IsProfileUnsent;
        if (isNews)
            catchUp.LookSoon();
        IsProfileUnsent = !hasArrived;
    }

    /// <summary>Another player has taken over this device.</summary>
    internal void Clear()
    {
        levels.Clear();
        IsProfileUnsent = false;
    }
}
