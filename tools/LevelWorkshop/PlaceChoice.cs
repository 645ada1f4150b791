namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Chooses what kind of place a level gets if its plan doesn't name one, so that none returns too soon.
/// </summary>
internal static class PlaceChoice
{
    /// <summary>
    /// From which level on a kind of place comes, and how often at most in forty levels. Tournaments show rare ones
    /// only to players who know them.
    /// </summary>
    private static readonly Dictionary<string, (int FirstLevel, int Most)> Kinds = new()
    {
        ["slide"] = (150, 2),
        ["gate"] = (356, 2),
        ["tubes"] = (468, 2),
        ["paddock"] = (546, 2),
        ["lifts"] = (808, 2),
        ["bakery"] = (852, 2),
        ["organ"] = (984, 2),
        ["chimneys"] = (1042, 2),
        ["carousel"] = (1126, 2),
        ["ferry"] = (1232, 2),
        ["factory"] = (1418, 2),
        ["clockwork"] = (1524, 2),
        ["sorting"] = (1868, 2),
        ["fountain"] = (1976, 2),
        ["mill"] = (2047, 2),
        ["canal"] = (1771, 2),
        ["floor"] = (41, 5),
        ["cave"] = (41, 5),
        ["comb"] = (41, 4),
        ["hedge"] = (41, 4),
        ["cell"] = (41, 4),
        ["nook"] = (61, 3),
        ["islands"] = (81, 3),
        ["slope"] = (121, 3),
        ["cells"] = (161, 4),
        ["crossing"] = (201, 3),
        ["stairs"] = (241, 2),
        ["caves"] = (281, 4),
        ["onion"] = (321, 4),
        ["storeys"] = (401, 3),
        ["hourglass"] = (481, 4),
        ["neck"] = (561, 2),
        ["well"] = (641, 2),
    };

    /// <summary>Of the kinds that come so seldom, each is remembered.</summary>
    private const int Rare = 2;

    /// <summary>These hardly vary, so they rest for longer.</summary>
    private static readonly string[] AlwaysAlike =
    [
        "shelves",
        "giant",
        "crossing",
        "stairs",
        "fence",
        "islands",
        "spout",
    ];

    /// <summary>Here skill counts most: few win, and good players still often.</summary>
    private static readonly string[] ForHardLevels =
    [
        "onion",
        "cell",
        "cells",
        "cave",
        "caves",
        "nook",
        "hedge",
        "well",
    ];

    /// <summary>
    /// A wall from side to side with empty rooms below it: one after the other they seem to be one board.
    /// </summary>
    private static readonly string[] WithFloors = ["floor", "slope", "hourglass", "well", "storeys"];

    /// <returns>null if all kinds have to rest.</returns>
    internal static string? ChooseKind(PlannedLevel level, LookRules rules, Random random)
    {
        if (ChooseForThings(level, rules, random) is { } ownKind)
            return ownKind;
        var kinds = Kinds
            .Where(kind =>
                IsShownTo(level, kind.Value.FirstLevel, kind.Value.Most)
                && !IsResting(kind.Key, rules)
                && rules.CountAround(kind.Key) < kind.Value.Most + rules.Leniency
            )
            .Select(kind => kind.Key)
            .ToList();
        if (level.Difficulty == Difficulty.Hard && rules.Leniency == 0 && kinds.Exists(ForHardLevels.Contains))
            kinds = kinds.FindAll(ForHardLevels.Contains);
        return kinds.Count == 0 ? null : kinds[random.Next(kinds.Count)];
    }

    /// <summary>Some things have places that are made for them.</summary>
    /// <returns>null for any other place.</returns>
    private static string? ChooseForThings(PlannedLevel level, LookRules rules, Random random)
    {
        const int most = 2;
        var kinds = level.Things.SelectMany(name => Thing.All[name].Places).ToList();
        if (kinds.Count == 0)
            return null;
        var isWanted = random.Next(2) == 0 || level.Things.Exists(name => name is "sticks" or "teleports");
        if (!isWanted)
            return null;
        var kind = kinds[random.Next(kinds.Count)];
        return !IsResting(kind, rules) && rules.CountAround(kind) < most + rules.Leniency ? kind : null;
    }

    private static bool IsShownTo(PlannedLevel level, int firstLevel, int most)
    {
        const int firstPlannedLevel = 41;
        var reached = most > Rare ? level.Number : level.Reached;
        return firstLevel <= Math.Max(reached, firstPlannedLevel);
    }

    private static bool IsResting(string kind, LookRules rules)
    {
        const int usualRest = 6,
            longRest = 14;
        var rest = AlwaysAlike.Contains(kind) ? longRest - 4 * rules.Leniency : usualRest - 2 * rules.Leniency;
        if (rules.AnyWithin(rest, other => other.Kind == kind))
            return true;
        return rules.Leniency == 0
            && WithFloors.Contains(kind)
            && rules.AnyWithin(1, other => WithFloors.Contains(other.Kind));
    }
}
