namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Chooses what kind of place a level gets if its plan doesn't name one, so that none returns too soon.
/// </summary>
internal static class PlaceChoice
{
    /// <summary>Where a kind of place may come.</summary>
    /// <param name="FirstLevel">The first level of the road that may have it.</param>
    /// <param name="Most">How many of forty levels may have it.</param>
    /// <param name="HasToBeKnown">
    /// In tournaments and feasts it only comes to players who have reached that level. Other kinds come to all.
    /// </param>
    private sealed record Terms(int FirstLevel, int Most, bool HasToBeKnown = false);

    private static readonly Dictionary<string, Terms> Kinds = new()
    {
        [PlaceKind.Slide] = Rare(150),
        [PlaceKind.Gate] = Rare(356),
        [PlaceKind.Tubes] = Rare(468),
        [PlaceKind.Paddock] = Rare(546),
        [PlaceKind.Lifts] = Rare(808),
        [PlaceKind.Bakery] = Rare(852),
        [PlaceKind.Organ] = Rare(984),
        [PlaceKind.Chimneys] = Rare(1042),
        [PlaceKind.Carousel] = Rare(1126),
        [PlaceKind.Ferry] = Rare(1232),
        [PlaceKind.Factory] = Rare(1418),
        [PlaceKind.Clockwork] = Rare(1524),
        [PlaceKind.Sorting] = Rare(1868),
        [PlaceKind.Fountain] = Rare(1976),
        [PlaceKind.Mill] = Rare(2047),
        [PlaceKind.Canal] = Rare(1771),
        [PlaceKind.Floor] = new(41, Most: 5),
        [PlaceKind.Cave] = new(41, Most: 5),
        [PlaceKind.Comb] = new(41, Most: 4),
        [PlaceKind.Hedge] = new(41, Most: 4),
        [PlaceKind.Cell] = new(41, Most: 4),
        [PlaceKind.Nook] = new(61, Most: 3),
        [PlaceKind.Islands] = new(81, Most: 3),
        [PlaceKind.Slope] = new(121, Most: 3),
        [PlaceKind.Cells] = new(161, Most: 4),
        [PlaceKind.Crossing] = new(201, Most: 3),
        [PlaceKind.Stairs] = Rare(241),
        [PlaceKind.Caves] = new(281, Most: 4),
        [PlaceKind.Onion] = new(321, Most: 4),
        [PlaceKind.Storeys] = new(401, Most: 3),
        [PlaceKind.Hourglass] = new(481, Most: 4),
        [PlaceKind.Neck] = Rare(561),
        [PlaceKind.Well] = Rare(641),
    };

    /// <summary>A kind of which players remember each board.</summary>
    private static Terms Rare(int firstLevel) => new(firstLevel, Most: 2, HasToBeKnown: true);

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
            .Where(kind => MayCome(level, kind.Value) && IsFree(kind.Key, kind.Value.Most, rules))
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
        // Few other places have sticks or teleports. For all other things, a place of their own is tried half of the
        // time.
        var isWanted = random.Next(2) == 0 || level.Things.Exists(name => name is "sticks" or "teleports");
        if (!isWanted)
            return null;
        var kind = kinds[random.Next(kinds.Count)];
        return IsFree(kind, most, rules) ? kind : null;
    }

    private static bool MayCome(PlannedLevel level, Terms terms)
    {
        // Levels of tournaments and feasts have numbers beyond the road, and thus beyond any first level.
        var reached = terms.HasToBeKnown ? level.Reached : level.Number;
        return terms.FirstLevel <= reached;
    }

    /// <summary>The levels around have it neither too often nor too near.</summary>
    /// <param name="most">How many of forty levels may have it.</param>
    private static bool IsFree(string kind, int most, LookRules rules) =>
        !IsResting(kind, rules) && rules.CountAround(kind) < most + rules.Leniency;

    private static bool IsResting(string kind, LookRules rules)
    {
        // Levels until a place returns. The page of content/levels says six.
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
