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
        [PlaceKind.Slide] = (150, 2),
        [PlaceKind.Gate] = (356, 2),
        [PlaceKind.Tubes] = (468, 2),
        [PlaceKind.Paddock] = (546, 2),
        [PlaceKind.Lifts] = (808, 2),
        [PlaceKind.Bakery] = (852, 2),
        [PlaceKind.Organ] = (984, 2),
        [PlaceKind.Chimneys] = (1042, 2),
        [PlaceKind.Carousel] = (1126, 2),
        [PlaceKind.Ferry] = (1232, 2),
        [PlaceKind.Factory] = (1418, 2),
        [PlaceKind.Clockwork] = (1524, 2),
        [PlaceKind.Sorting] = (1868, 2),
        [PlaceKind.Fountain] = (1976, 2),
        [PlaceKind.Mill] = (2047, 2),
        [PlaceKind.Canal] = (1771, 2),
        [PlaceKind.Floor] = (41, 5),
        [PlaceKind.Cave] = (41, 5),
        [PlaceKind.Comb] = (41, 4),
        [PlaceKind.Hedge] = (41, 4),
        [PlaceKind.Cell] = (41, 4),
        [PlaceKind.Nook] = (61, 3),
        [PlaceKind.Islands] = (81, 3),
        [PlaceKind.Slope] = (121, 3),
        [PlaceKind.Cells] = (161, 4),
        [PlaceKind.Crossing] = (201, 3),
        [PlaceKind.Stairs] = (241, 2),
        [PlaceKind.Caves] = (281, 4),
        [PlaceKind.Onion] = (321, 4),
        [PlaceKind.Storeys] = (401, 3),
        [PlaceKind.Hourglass] = (481, 4),
        [PlaceKind.Neck] = (561, 2),
        [PlaceKind.Well] = (641, 2),
    };

    /// <summary>Kinds that come at most twice in forty levels are rare: players remember each such board.</summary>
    private const int MostOfRare = 2;

    /// <summary>These hardly vary, so they rest for longer.</summary>
    private static readonly string[] AlwaysAlike =
    [
        PlaceKind.Shelves,
        PlaceKind.Giant,
        PlaceKind.Crossing,
        PlaceKind.Stairs,
        PlaceKind.Fence,
        PlaceKind.Islands,
        PlaceKind.Spout,
    ];

    /// <summary>Here skill counts most: few win, and good players still often.</summary>
    private static readonly string[] ForHardLevels =
    [
        PlaceKind.Onion,
        PlaceKind.Cell,
        PlaceKind.Cells,
        PlaceKind.Cave,
        PlaceKind.Caves,
        PlaceKind.Nook,
        PlaceKind.Hedge,
        PlaceKind.Well,
    ];

    /// <summary>
    /// A wall from side to side with empty rooms below it: one after the other they seem to be one board.
    /// </summary>
    private static readonly string[] WithFloors =
    [
        PlaceKind.Floor,
        PlaceKind.Slope,
        PlaceKind.Hourglass,
        PlaceKind.Well,
        PlaceKind.Storeys,
    ];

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
        var shouldBeHard = level.Difficulty == Difficulty.Hard && rules.Leniency == 0;
        if (shouldBeHard && kinds.Exists(ForHardLevels.Contains))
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
        // Few other places have sticks or teleports. All other things get a place of their own half of the time.
        var isWanted = random.Next(2) == 0 || level.Things.Exists(name => name is "sticks" or "teleports");
        if (!isWanted)
            return null;
        var kind = kinds[random.Next(kinds.Count)];
        return !IsResting(kind, rules) && rules.CountAround(kind) < most + rules.Leniency ? kind : null;
    }

    private static bool IsShownTo(PlannedLevel level, int firstLevel, int most)
    {
        const int firstPlannedLevel = 41;
        // Levels of tournaments and feasts have numbers beyond the road, so they get any kind that is not rare.
        var isRare = most <= MostOfRare;
        var reached = isRare ? level.Reached : level.Number;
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
