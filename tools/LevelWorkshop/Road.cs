using System.Globalization;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Deals boards out to levels, so that none looks like those around it.</summary>
public sealed class Road
{
    /// <summary>Levels in which a kind of place does not return, and for how many each look is kept in mind.</summary>
    private const int Rest = 6,
        Near = 10,
        Episode = 40,
        Far = 400;

    private const double FromNeighbour = 0.55,
        InEpisode = 0.3,
        OfKindNear = 0.25,
        OfKind = 0.2;

    /// <summary>
    /// Levels in which the same place does not return with the same wall, nor one that hardly varies at all.
    /// </summary>
    private const int RestOfWall = 20,
        RestOfSingle = 14;

    private static readonly string[] Singles = ["shelves", "giant", "crossing", "stairs", "fence", "islands", "spout"];

    /// <summary>Of the places that are made for one thing, in forty levels.</summary>
    private const int MostOfOwn = 2;

    /// <summary>Here skill counts most: few win, and good players still often.</summary>
    private static readonly string[] ForHard = ["onion", "cell", "cells", "cave", "caves", "nook", "hedge", "well"];

    /// <summary>
    /// A wall from side to side with empty rooms below it: one after the other they seem to be one board.
    /// </summary>
    private static readonly string[] Floors = ["floor", "slope", "hourglass", "well", "storeys"];

    /// <summary>Places that are remembered because they do not come often.</summary>
    private const int Rare = 2;

    private const int MostMercy = 2;

    private const int Draws = 100,
        EnoughBoards = 14;

    /// <summary>What three of four simple players should need. Hard levels are lost by most.</summary>
    private const double UsualMoves = 21,
        MovesOfEasy = 16,
        MovesOfHard = 30,
        MostMiss = 0.3;

    private const int FirstPlanned = 41;

    /// <summary>
    /// From which level on a kind of place comes, and how often in forty levels. Tournaments show the later ones only
    /// to players who know them.
    /// </summary>
    private static readonly Dictionary<string, (int From, int Most)> Kinds = new()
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

    /// <summary>What the first forty levels have shown.</summary>
    private static readonly string[] Shown =
    [
        "biscuits",
        "thickbiscuits",
        "clouds",
        "boxes",
        "fruit",
        "wafers",
        "jelly",
        "sweets",
    ];

    private readonly Dictionary<int, BoardLook> looks = [];
    private readonly Dictionary<string, int> firstLevels = Shown.ToDictionary(name => name, _ => 1);
    private readonly int seed;

    /// <param name="plan">The levels of the map in their order: they tell when each thing is shown.</param>
    public Road(IEnumerable<PlannedLevel> plan, int seed)
    {
        this.seed = seed;
        foreach (var level in plan)
            foreach (var thing in level.Things)
                firstLevels.TryAdd(thing, level.Number);
    }

    /// <summary>Notes the board that a level has by now.</summary>
    public void Note(int level, string document)
    {
        var look = new BoardLook(document);
        lock (looks)
            looks[level] = look;
    }

    /// <summary>The board that differs most from those around, out of some that would do.</summary>
    /// <param name="attempt">Another number gives another board.</param>
    /// <param name="effort">Above 1 there is more to do.</param>
    public string? Deal(PlannedLevel level, int attempt, double effort = 1)
    {
        const double leastShare = 0.3,
            shares = 1;
        var moves =
            (
                level.Difficulty switch
                {
                    Difficulty.Hard => MovesOfHard,
                    Difficulty.Easy => MovesOfEasy,
                    _ => UsualMoves,
                }
            ) * effort;
        var random = level.RandomOf(seed, attempt);
        List<(int Away, BoardLook Look)> around;
        lock (looks)
            around =
            [
                .. looks
                    .Where(one => one.Key != level.Number)
                    .Select(one => (Math.Abs(one.Key - level.Number), one.Value)),
            ];
        // Where nothing fits, the rules give way one by one.
        for (var mercy = 0; mercy <= MostMercy; mercy++)
        {
            List<(double Worth, string Document)> found = [];
            for (var draw = 0; draw < Draws * (mercy + 1) && found.Count < EnoughBoards; draw++)
            {
                if (
                    ChooseKind(level, around, mercy, random) is not { } kind
                    || Places.Draw(kind, random, level.HasCellar) is not { } place
                )
                    continue;
                if (
                    Composer
                        .Compose(
                            level,
                            place,
                            name => firstLevels.GetValueOrDefault(name, int.MaxValue) <= level.Reached,
                            leastShare + shares * random.NextDouble(),
                            random
                        )
                        ?.Write()
                    is not { } document
                )
                    continue;
                var look = new BoardLook(document);
                var miss = Math.Abs(Math.Log(look.Moves / moves));
                if (miss < MostMiss + mercy && WorthOf(look, around, mercy) is { } worth)
                    found.Add((worth - miss / 2, document));
            }

            if (found.Count > 0)
                return found.MaxBy(one => one.Worth).Document;
        }

        return null;
    }

    /// <summary>Which rules a level's board breaks, and with whom; empty when it keeps all.</summary>
    public string Objections(int level)
    {
        lock (looks)
        {
            var look = looks[level];
            return string.Join(
                ", ",
                looks
                    .Where(one => one.Key != level)
                    .Select(one => (one.Key, What: ObjectionTo(look, one.Value, Math.Abs(one.Key - level), mercy: 0)))
                    .Where(one => one.What is not null)
                    .Select(one => string.Create(CultureInfo.InvariantCulture, $"{one.What} as {one.Key}"))
            );
        }
    }

    private static string? ChooseKind(
        PlannedLevel level,
        List<(int Away, BoardLook Look)> around,
        int mercy,
        Random random
    )
    {
        if (level.Place is { } planned)
            return planned;
        var recent = around
            .Where(one => one.Away <= (Singles.Contains(one.Look.Kind) ? RestOfSingle - 4 * mercy : Rest - 2 * mercy))
            .Select(one => one.Look.Kind)
            .ToHashSet();
        if (mercy == 0 && around.Exists(one => one.Away == 1 && Floors.Contains(one.Look.Kind)))
            recent.UnionWith(Floors);
        // Some things have places made for them.
        var own = level.Things.SelectMany(name => Thing.All[name].Places).ToList();
        if (
            own.Count > 0
            && (random.Next(2) == 0 || level.Things.Exists(name => name is "sticks" or "teleports"))
            && own[random.Next(own.Count)] is var made
            && !recent.Contains(made)
            && around.Count(one => one.Away <= Episode / 2 && one.Look.Kind == made) < MostOfOwn + mercy
        )
            return made;
        var kinds = Kinds
            .Where(kind =>
                kind.Value.From <= Math.Max(kind.Value.Most > Rare ? level.Number : level.Reached, FirstPlanned)
                && !recent.Contains(kind.Key)
                && around.Count(one => one.Away <= Episode / 2 && one.Look.Kind == kind.Key) < kind.Value.Most + mercy
            )
            .Select(kind => kind.Key)
            .ToList();
        if (level.Difficulty == Difficulty.Hard && mercy == 0 && kinds.Exists(ForHard.Contains))
            kinds = kinds.FindAll(ForHard.Contains);
        return kinds.Count == 0 ? null : kinds[random.Next(kinds.Count)];
    }

    private static double? WorthOf(BoardLook look, List<(int Away, BoardLook Look)> around, int mercy)
    {
        var worth = 1.0;
        foreach (var (away, other) in around)
        {
            if (ObjectionTo(look, other, away, mercy) is not null)
                return null;
            if (away <= Near || look.Kind == other.Kind)
                worth = Math.Min(worth, look.DistanceTo(other) + (away > Episode ? 0.2 : 0));
        }

        return worth;
    }

    /// <summary>
    /// What two boards have in common that they should not have so near to each other; null if nothing.
    /// </summary>
    private static string? ObjectionTo(BoardLook look, BoardLook other, int away, int mercy)
    {
        var isKind = look.Kind.Length > 0 && look.Kind == other.Kind;
        if (away > Episode && !isKind)
            return null;
        if (isKind && away <= RestOfWall && mercy < MostMercy && look.Wall != 0 && look.Wall == other.Wall)
            return "the same place and wall";
        var least =
            away == 1 ? FromNeighbour
            : away <= Episode ? InEpisode
            : away <= Far ? OfKindNear
            : OfKind;
        if (look.DistanceTo(other) < least * (1 - 0.25 * mercy))
            return "nearly the same board";
        if (away > 1 || mercy > 0)
            return null;
        return look.Goals == other.Goals ? "the same goals"
            : look.Wall != 0 && look.Wall == other.Wall ? "the same wall"
            : null;
    }
}
