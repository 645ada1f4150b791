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

    public TournamentLevelTable LevelTable { get; private set; } = new();

    /// <summary>Settings key of <see cref="UsedLevelSets"/> that have been played in their own order.</summary>
    private static string PlayedKey(TournamentType type, int tier) =>
        string.Create(CultureInfo.InvariantCulture, $"Slot_{type}_{tier}");

    /// <summary>Settings key of <see cref="UsedLevelSets"/> that have returned with their levels mixed.</summary>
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

    /// <summary>Chooses a set of this tier, and remembers it.</summary>
    private string ChooseSet(TournamentType type, TournamentLevelTier tier)
    {
        var sets = tier.SetsOf(type);
        if (sets.Count == 0)
            return FirstSetId;

        var played = new UsedLevelSets(PlayedKey(type, tier.Number), tier.Number);
        var isAnyNew = played.Numbers.Count < sets.Count;
        if (isAnyNew)
            return TournamentLevelTable.IdOf(tier.Number, TakeNextSet(sets, played).Number);

        var mixed = new UsedLevelSets(MixedKey(type, tier.Number), tier.Number);
        var returning = TakeNextSet(sets, mixed);
        MixLevels(returning);
        return TournamentLevelTable.IdOf(tier.Number, returning.Number);
    }

    /// <summary>
    /// Takes the first set that has not been used. Once all have been, it begins again with the first.
    /// </summary>
    private static TournamentLevelSet TakeNextSet(List<TournamentLevelSet> sets, UsedLevelSets used)
    {
        var numbers = used.Numbers;
        if (sets.Find(set => !numbers.Contains(set.Number)) is { } unused)
        {
            used.Add(unused.Number);
            return unused;
        }

        used.StartOverWith(sets[0].Number);
        return sets[0];
    }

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
