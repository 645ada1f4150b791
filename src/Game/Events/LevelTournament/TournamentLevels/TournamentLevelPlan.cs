namespace Pelloria.Game;

/// <summary>
/// The levels of the tournament over five or ten levels: which set is played, in which order, and from which files.
/// </summary>
public sealed class TournamentLevelPlan
{
    /// <summary>All sets that there are.</summary>
    public TournamentLevelTable Table { get; } =
        GameData.Load<TournamentLevelTable>("TournamentLevels") ?? new TournamentLevelTable();

    public TournamentLevelOrder Order { get; } = new();

    public TournamentLevelFiles Files { get; } = new();

    /// <summary>
    /// Chooses the levels of a new tournament, and their order. They are played from the next <see cref="UseSet"/> on.
    /// </summary>
    /// <returns>The set as "tier_set", such as "2_1".</returns>
    internal string Choose(TimedEventKind type) => new TournamentLevelChoice(Table, Order).Choose(type);

    /// <summary>From now on the levels of this set are played.</summary>
    internal void UseSet(string setId, TimedEventKind type)
    {
        if (TournamentLevelTable.ReadId(setId) is { } id)
            Files.Choose(id.Tier, id.Set);
        Order.FindHardPlaces(Table.Find(setId, type));
    }
}
