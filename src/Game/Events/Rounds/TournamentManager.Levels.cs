using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the levels of a new tournament: a set from the tier for players who have come as far as this one. Each set
/// of a tier is played once with its levels in their own order. After that the sets return, with their levels mixed.
/// </summary>
public sealed partial class TournamentManager
{
    /// <summary>What every player gets first, and whoever the table has nothing for.</summary>
    private const string FirstSetId = "1_1";

    private const char ListDivider = ':';

    public TournamentLevelTable LevelTable { get; private set; } = new();

    /// <summary>Settings key: the sets that have been played in their own order, such as "2_1:2_3".</summary>
    private static string PlayedKey(TournamentType type, int tier) =>
        string.Create(CultureInfo.InvariantCulture, $"Slot_{type}_{tier}");

    /// <summary>Settings key: the sets that have returned with their levels mixed, written in the same way.</summary>
    private static string MixedKey(TournamentType type, int tier) =>
        string.Create(CultureInfo.InvariantCulture, $"usedSlots_{type}_{tier}");

    /// <summary>Settings key: the set that was chosen last. It is chosen again until the player has won it.</summary>
    private static string UnfinishedKey(TournamentType type) => $"lastplayed_{type}";

    /// <summary>The tournament has been won: the next one of its kind brings other levels.</summary>
    public static void ForgetLastPlayed(TournamentType type) => Settings.Delete(UnfinishedKey(type));

    /// <returns>The set as "tier_set", such as "2_1".</returns>
    public string ChooseLevels(TournamentType currentType)
    {
        var tiers = LevelTable.Tiers;
        if (!IsLevelKind(currentType) || tiers.MaxBy(one => one.Number) is not { } lastTier)
            return FirstSetId;
        DivideOldHistory(lastTier.Number);
        LevelOrder = [];

        var unfinished = Settings.GetText(UnfinishedKey(currentType));
        if (LevelTable.Find(unfinished, currentType) is not null)
            return unfinished;

        var newest = UserProfile.LastUnlockedLevel;
        var tier = tiers.Find(one => one.FirstLevel <= newest && newest <= one.LastLevel) ?? lastTier;
        var setId = TryTakeFirstSet(currentType) ? FirstSetId : ChooseSet(currentType, tier);
        Settings.SetText(UnfinishedKey(currentType), setId);
        return setId;
    }

    /// <summary>The first tournament of each kind has the same levels for every player.</summary>
    /// <returns>False if the player has had it.</returns>
    private static bool TryTakeFirstSet(TournamentType type)
    {
        var firstTimeKey = $"firstTimeUser_{type}";
        if (Settings.Has(firstTimeKey))
            return false;
        Settings.SetInt(firstTimeKey, 1);
        Settings.SetText(PlayedKey(type, 1), FirstSetId);
        return true;
    }

    /// <summary>Chooses a set of this tier, and notes it as played.</summary>
    private string ChooseSet(TournamentType type, TournamentLevelTier tier)
    {
        var sets = tier.SetsOf(type);
        if (sets.Count == 0)
            return FirstSetId;
        var playedKey = PlayedKey(type, tier.Number);
        var isAnyNew = ReadSets(playedKey).Count < sets.Count;
        if (isAnyNew)
            return IdOf(tier, TakeNextSet(tier, sets, playedKey));

        var returning = TakeNextSet(tier, sets, MixedKey(type, tier.Number));
        MixLevels(returning);
        return IdOf(tier, returning);
    }

    /// <summary>
    /// Takes the first set that a stored list doesn't have yet, and adds it there. Once the list has them all, it
    /// begins anew.
    /// </summary>
    private static TournamentLevelSet TakeNextSet(
        TournamentLevelTier tier,
        List<TournamentLevelSet> sets,
        string listKey
    )
    {
        var used = ReadSets(listKey);
        var unused = sets.Find(set => !used.Contains(set.Number));
        if (unused is null || used.Count == 0)
        {
            var first = unused ?? sets[0];
            Settings.SetText(listKey, IdOf(tier, first));
            return first;
        }

        Settings.SetText(listKey, Settings.GetText(listKey) + ListDivider + IdOf(tier, unused));
        return unused;
    }

    private static string IdOf(TournamentLevelTier tier, TournamentLevelSet set) =>
        string.Create(CultureInfo.InvariantCulture, $"{tier.Number}_{set.Number}");

    /// <returns>The numbers of the sets, without their tier.</returns>
    private static List<int> ReadSets(string listKey)
    {
        var ids = Settings.GetText(listKey).Split(ListDivider, StringSplitOptions.RemoveEmptyEntries);
        return [.. ids.Select(NumberAfterDash)];
    }

    /// <summary>Reads 3 from "2_3".</summary>
    private static int NumberAfterDash(string pair) => pair[(pair.IndexOf('_') + 1)..].ToIntOrDefault(0);

    /// <summary>
    /// Earlier versions kept one list of played sets for both kinds of tournament. Each kind goes on with a copy of it.
    /// </summary>
    private static void DivideOldHistory(int tiers)
    {
        const string doneKey = "Slot_set";
        if (Settings.Has(doneKey))
            return;
        Settings.SetInt(doneKey, 1);
        for (var tier = 1; tier <= tiers; tier++)
        {
            var oldKey = $"Slot_{tier}";
            if (!Settings.Has(oldKey))
                continue;
            foreach (var type in (TournamentType[])[TournamentType.Level_5, TournamentType.Level_10])
                Settings.SetText(PlayedKey(type, tier), Settings.GetText(oldKey));
            Settings.Delete(oldKey);
        }
    }
}
