using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Which levels a tournament has. Each set of a tier is played once, in its own order; after that they return with their levels
/// mixed. Who has not finished a tournament gets the same set again.
/// </summary>
public sealed partial class TournamentManager
{
    internal const string OrderKey = "levelTournament_randomlevels";
    private const string FirstSetId = "1_1", OrderDivider = " : ";

    public TournamentLevelTable LevelTable = new();

    /// <summary>The hard levels of the running tournament, by their place.</summary>
    public List<int> HardLevels = [];

    /// <summary>The level of the set that is played at each place; empty if they keep their order.</summary>
    public Dictionary<int, int> LevelOrder = [];

    /// <summary>The sets that have been played.</summary>
    private static string HistoryKey(TournamentType type, int tier) => string.Create(CultureInfo.InvariantCulture, $"Slot_{type}_{tier}");

    private static string LastPlayedKey(TournamentType type) => $"lastplayed_{type}";

    /// <summary>The tournament has been won: the next one of its kind brings other levels.</summary>
    public static void ForgetLastPlayed(TournamentType type) => Settings.Delete(LastPlayedKey(type));

    /// <summary>Chooses the levels of a new tournament.</summary>
    /// <returns>"tier_set".</returns>
    public string ChooseLevels(TournamentType currentType)
    {
        var catalogue = LevelTable;
        if (!IsLevelKind(currentType) || catalogue.lstAllSlots.MaxBy(one => one.seqId) is not { } lastTier) return FirstSetId;
        DivideOldHistory(lastTier.seqId);
        LevelOrder = [];

        var (newest, lastPlayedKey) = (UserProfile.LastUnlockedLevel, LastPlayedKey(currentType));
        var tier = catalogue.lstAllSlots.Find(one => one.userProgress_Min <= newest && newest <= one.userProgress_Max) ?? lastTier;
        if (Settings.GetText(lastPlayedKey) is var unfinished && catalogue.Find(unfinished, currentType) is not null) return unfinished;
        var slot = ChooseSet(currentType, tier);
        Settings.SetText(lastPlayedKey, slot);
        return slot;
    }

    private string ChooseSet(TournamentType type, TournamentLevelTier tier)
    {
        string historyKey = HistoryKey(type, tier.seqId), mixedKey = $"usedSlots_{type}_{tier.seqId}", firstTimeKey = $"firstTimeUser_{type}";
        if (!Settings.Has(firstTimeKey))
        {
            Settings.SetInt(firstTimeKey, 1);
            Settings.SetText(HistoryKey(type, 1), FirstSetId);
            return FirstSetId;
        }

        var sets = tier.SetsOf(type);
        if (sets.Count == 0) return FirstSetId;
        var played = UsedSets(historyKey);
        if (played.Count == 0) return Take(sets[0], historyKey, played);
        if (sets.Count >= 2 && played.Count < sets.Count) return Take(sets.Find(set => !played.Contains(set.slotId)), historyKey, played);

        var mixed = UsedSets(mixedKey);
        var again = sets.Find(set => !mixed.Contains(set.slotId));
        MixLevels(again ?? sets[0]);
        return Take(again, mixedKey, mixed);

        // Without a set that is new, the history begins anew.
        string Take(TournamentLevelSet? set, string key, List<int> used)
        {
            var slot = string.Create(CultureInfo.InvariantCulture, $"{tier.seqId}_{(set ?? sets[0]).slotId}");
            Settings.SetText(key, set is not null && used.Count > 0 ? $"{Settings.GetText(key)}:{slot}" : slot);
            return slot;
        }
    }

    private static List<int> UsedSets(string key) => [.. Settings.GetText(key).Split(':', StringSplitOptions.RemoveEmptyEntries)
        .Select(slot => slot[(slot.IndexOf('_') + 1)..].ToIntOrDefault(0))];

    /// <summary>The first one is always an easy one.</summary>
    private void MixLevels(TournamentLevelSet set)
    {
        List<int> order = ShuffleList(Enumerable.Range(1, set.totalLevels).ToList());
        List<int> easy = [.. set.LevelsOf(LevelDifficulty.EasyMedium)];
        if (easy.Count > 0 && !easy.Contains(order[0]))
        {
            var place = order.IndexOf(Chance.Pick(easy));
            (order[0], order[place]) = (order[place], order[0]);
        }

        LevelOrder = order.Select((level, i) => (Place: i + 1, level)).ToDictionary(one => one.Place, one => one.level);
        Settings.SetText(OrderKey, string.Join(OrderDivider, LevelOrder.Select(one => string.Create(CultureInfo.InvariantCulture, $"{one.Key}_{one.Value}"))));
    }

    public void ReadOrder()
    {
        LevelOrder = [];
        foreach (var pair in Settings.GetText(OrderKey).Split(':', StringSplitOptions.RemoveEmptyEntries))
            LevelOrder[LevelOrder.Count + 1] = pair[(pair.IndexOf('_') + 1)..].Trim().ToIntOrDefault(0);
    }

    /// <summary>Finds the hard levels of the running tournament. Five levels have at most one.</summary>
    public void FindHardLevels(string setId, TournamentType type)
    {
        HardLevels = [];
        if (LevelTable.Find(setId, type) is not { } set) return;
        HardLevels = [.. set.LevelsOf(LevelDifficulty.MediumPlus, LevelDifficulty.Hard)];
        if (type == TournamentType.Level_5 && HardLevels.Count > 1) HardLevels = [Chance.Pick(HardLevels)];
        if (LevelOrder.Count > 0) HardLevels = [.. LevelOrder.Where(one => HardLevels.Contains(one.Value)).Select(one => one.Key)];
    }

    public List<T> ShuffleList<T>(List<T> list)
    {
        Chance.Shuffle(list);
        return list;
    }

    /// <summary>Both kinds once had one history for each tier.</summary>
    private static void DivideOldHistory(int tiers)
    {
        const string doneKey = "Slot_set";
        if (Settings.Has(doneKey)) return;
        Settings.SetInt(doneKey, 1);
        for (var tier = 1; tier <= tiers; tier++)
        {
            var old = $"Slot_{tier}";
            if (!Settings.Has(old)) continue;
            foreach (var type in (TournamentType[])[TournamentType.Level_5, TournamentType.Level_10]) Settings.SetText(HistoryKey(type, tier), Settings.GetText(old));
            Settings.Delete(old);
        }
    }
}
