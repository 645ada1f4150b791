using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the levels of a new tournament: a set from the tier for players who have come as far as this one. Each set
/// of a tier is played once with its levels in their own order. After that the sets return, with their levels mixed.
/// </summary>
/// <param name="table">All tiers and their sets.</param>
/// <param name="order">Is told whether the levels are mixed.</param>
internal sealed class TournamentLevelChoice(TournamentLevelTable table, TournamentLevelOrder order)
{
    /// <summary>What every player gets first, and later each player for whom the table has nothing.</summary>
    private const string FirstSetId = "1_1";

    /// <summary>Settings key: the set that was chosen last. It is chosen again until the player has won it.</summary>
    private static string UnfinishedKey(TimedEventKind type) => $"lastplayed_{type}";

    /// <summary>The tournament has been won: the next one of its kind brings other levels.</summary>
    public static void MarkWon(TimedEventKind type) => Settings.Delete(UnfinishedKey(type));

    /// <param name="type">With five or with ten levels.</param>
    /// <returns>The set as "tier_set", such as "2_1".</returns>
    public string Choose(TimedEventKind type)
    {
        if (table.Tiers.MaxBy(tier => tier.Number) is not { } lastTier)
            return FirstSetId;
        OldUsedLevelSets.MigrateOnce(lastTier.Number);
        // Also a set that the player had with mixed levels, and did not finish, comes back in its own order.
        order.Reset();

        var unfinished = Settings.GetText(UnfinishedKey(type));
        if (table.Find(unfinished, type) is not null)
            return unfinished;

        var isFirstTournament = !Settings.Has(HasPlayedKey(type));
        var setId = isFirstTournament ? UseFirstSet(type) : ChooseFrom(FindTier() ?? lastTier, type);
        Settings.SetText(UnfinishedKey(type), setId);
        return setId;
    }

    /// <summary>Settings key: there once the player has had a tournament of this kind.</summary>
    private static string HasPlayedKey(TimedEventKind type) => $"firstTimeUser_{type}";

    private static string UseFirstSet(TimedEventKind type)
    {
        Settings.SetInt(HasPlayedKey(type), 1);
        UsedLevelSets.Played(type, tier: 1).StartWith(FirstSetId);
        return FirstSetId;
    }

    /// <returns>Null if the player has come further than the last tier.</returns>
    private TournamentLevelTier? FindTier()
    {
        var newest = UserProfile.LastUnlockedLevel;
        return table.Tiers.Find(tier => tier.FirstLevel <= newest && newest <= tier.LastLevel);
    }

    /// <summary>Chooses a set of this tier, and remembers it.</summary>
    private string ChooseFrom(TournamentLevelTier tier, TimedEventKind type)
    {
        var sets = tier.SetsOf(type);
        if (sets.Count == 0)
            return FirstSetId;

        var played = UsedLevelSets.Played(type, tier.Number);
        var isAnyNew = played.Numbers.Count < sets.Count;
        if (isAnyNew)
            return TournamentLevelTable.IdOf(tier.Number, played.TakeNext(sets).Number);

        var returning = UsedLevelSets.Mixed(type, tier.Number).TakeNext(sets);
        order.Shuffle(returning);
        return TournamentLevelTable.IdOf(tier.Number, returning.Number);
    }
}
