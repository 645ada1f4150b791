using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers which sets of levels the player has had in tournaments, so that others come first. Each list is for one
/// tier and one kind of tournament, stored as "2_1:2_3" for the sets 1 and 3 of tier 2.
/// </summary>
internal sealed class UsedLevelSets
{
    private const char Divider = ':';

    private readonly string key;

    private readonly int tier;

    private UsedLevelSets(string key, int tier) => (this.key, this.tier) = (key, tier);

    /// <summary>The sets that the player has had with the levels in their own order.</summary>
    public static UsedLevelSets Played(TimedEventKind type, int tier) => new(PlayedKey(type, tier), tier);

    /// <summary>The sets that have returned after that, with their levels mixed.</summary>
    public static UsedLevelSets Mixed(TimedEventKind type, int tier) =>
        new(string.Create(CultureInfo.InvariantCulture, $"usedSlots_{type}_{tier}"), tier);

    internal static string PlayedKey(TimedEventKind type, int tier) =>
        string.Create(CultureInfo.InvariantCulture, $"Slot_{type}_{tier}");

    /// <summary>The numbers of the sets, without their tier.</summary>
    public List<int> Numbers
    {
        get
        {
            var ids = Settings.GetText(key).Split(Divider, StringSplitOptions.RemoveEmptyEntries);
            return [.. ids.Select(SetOf)];
        }
    }

    /// <param name="id">Tier and set: "2_1" gives 1.</param>
    private static int SetOf(string id) => id[(id.IndexOf('_') + 1)..].ToIntOrDefault(0);

    /// <param name="setId">The first set that the player has, as <see cref="TournamentLevelTable.IdOf"/> writes
    /// it.</param>
    public void StartWith(string setId) => Settings.SetText(key, setId);

    /// <summary>
    /// Takes the first set that has not been used. Once all have been, the list is emptied, and begins again with the
    /// first.
    /// </summary>
    /// <param name="sets">All of the tier, at least one.</param>
    public TournamentLevelSet TakeNext(List<TournamentLevelSet> sets)
    {
        var used = Numbers;
        var areAllUsed = sets.TrueForAll(set => used.Contains(set.Number));
        if (areAllUsed)
            used = [];
        var next = sets.First(set => !used.Contains(set.Number));
        Store([.. used, next.Number]);
        return next;
    }

    private void Store(IEnumerable<int> numbers)
    {
        var ids = numbers.Select(number => TournamentLevelTable.IdOf(tier, number));
        Settings.SetText(key, string.Join(Divider, ids));
    }
}
