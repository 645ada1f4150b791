namespace Pelloria.Game;

/// <summary>
/// Notes which of the player's results have not arrived in the cloud since the start; the first synchronisation finds
/// those of before. <see cref="CatchUp"/> has them sent again.
/// </summary>
internal static class UnsentProgress
{
    /// <summary>Numbers of levels whose latest result the player's account lacks.</summary>
    [PerPlayer]
    private static readonly HashSet<int> UnsentLevels = [];

    internal static IReadOnlyCollection<int> Levels => UnsentLevels;

    /// <summary>The latest report of this device has not arrived in the player's row.</summary>
    [field: PerPlayer]
    internal static bool IsProfileUnsent { get; private set; }

    /// <summary>Once a player's data is to be erased, nothing more is sent.</summary>
    internal static bool MustBeSent => (IsProfileUnsent || UnsentLevels.Count > 0) && !ErasureRequest.IsDue;

    internal static void AddLevels(params IEnumerable<int> numbers)
    {
        var countBefore = UnsentLevels.Count;
        UnsentLevels.UnionWith(numbers);
        if (UnsentLevels.Count > countBefore)
            CatchUpSoon();
    }

    internal static void MarkLevelSent(int number)
    {
        var wasUnsent = UnsentLevels.Remove(number);
        // The cloud answers again: what else has failed may arrive now, too.
        if (wasUnsent)
            CatchUpSoon();
    }

    /// <summary>This device has no result of the level any more, so there is nothing to send.</summary>
    internal static void RemoveLevel(int number) => UnsentLevels.Remove(number);

    /// <summary>A synchronisation compares all levels, and finds what is missing by itself.</summary>
    internal static void ClearLevels() => UnsentLevels.Clear();

    internal static void MarkProfileUnsent()
    {
        if (!IsProfileUnsent)
            CatchUpSoon();
        IsProfileUnsent = true;
    }

    internal static void MarkProfileSent()
    {
        // What else has failed may arrive now, too.
        if (IsProfileUnsent)
            CatchUpSoon();
        IsProfileUnsent = false;
    }

    private static void CatchUpSoon() => CloudGateway.Instance.CatchUp.RetrySoon();
}
