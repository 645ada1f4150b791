using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers which sets of levels the player has had in tournaments, so that others come first. There is such a list
/// for each tier.
/// </summary>
/// <param name="key">The setting that holds the list, such as "2_1:2_3" for the sets 1 and 3 of tier 2.</param>
/// <param name="tier">The tier's number.</param>
internal sealed class UsedLevelSets(string key, int tier)
{
    private const char Divider = ':';

    /// <summary>The numbers of the sets, without their tier.</summary>
    public List<int> Numbers
    {
        get
        {
            var ids = Settings.GetText(key).Split(Divider, StringSplitOptions.RemoveEmptyEntries);
            return [.. ids.Select(TournamentLevelTable.NumberAfterDash)];
        }
    }

    /// <summary>
    /// Takes the first set that has not been used. Once all have been, it begins again with the first.
    /// </summary>
    public TournamentLevelSet TakeNext(List<TournamentLevelSet> sets)
    {
        var used = Numbers;
        var unused = sets.Find(set => !used.Contains(set.Number));
        var next = unused ?? sets[0];

        var startsOver = unused is null || used.Count == 0;
        var before = startsOver ? "" : Settings.GetText(key) + Divider;
        Settings.SetText(key, before + TournamentLevelTable.IdOf(tier, next.Number));
        return next;
    }
}
