using System.Globalization;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Knows the boards of all levels in their order, and deals out new ones that look like none of those around them.
/// </summary>
public sealed class Road
{
    /// <summary>Things that the first forty levels show. The plan begins after these levels.</summary>
    private static readonly string[] ShownFirst =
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

    /// <summary>The boards by their levels. Several levels may be made at once, so each use locks it.</summary>
    private readonly Dictionary<int, BoardLook> looks = [];

    /// <summary>For each thing the level that shows it first.</summary>
    private readonly Dictionary<string, int> firstLevels = ShownFirst.ToDictionary(name => name, _ => 1);

    private readonly int seed;

    /// <param name="plan">The levels of the road in their order: they tell when each thing is shown.</param>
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

    // ---- Dealing ----

    /// <summary>
    /// Draws some boards that would do, and chooses the best: unlike those around, and of about the wanted length.
    /// </summary>
    /// <param name="attempt">Another number gives another board.</param>
    /// <param name="effort">Above 1 there is more to do than usual.</param>
    /// <returns>null if nothing fits here.</returns>
    public string? Deal(PlannedLevel level, int attempt, double effort = 1)
    {
        var random = level.RandomOf(seed, attempt);
        var neighbours = NeighboursOf(level.Number);
        // Where nothing fits, the rules give way one by one.
        for (var leniency = 0; leniency <= LookRules.MostLeniency; leniency++)
        {
            var rules = new LookRules(neighbours, leniency);
            var found = DrawBoards(level, rules, MovesWanted(level.Difficulty) * effort, random);
            if (found.Count > 0)
                return found.MaxBy(board => board.Worth).Document;
        }

        return null;
    }

    private List<Neighbour> NeighboursOf(int level)
    {
        lock (looks)
        {
            var others = looks.Where(one => one.Key != level);
            return [.. others.Select(one => new Neighbour(Math.Abs(one.Key - level), one.Value))];
        }
    }

    /// <summary>What three of four simple players should need. Hard levels are lost by most.</summary>
    private static double MovesWanted(Difficulty difficulty) =>
        difficulty switch
        {
            Difficulty.Hard => 30,
            Difficulty.Easy => 16,
            _ => 21,
        };

    /// <returns>The boards that keep the rules, and how good each is.</returns>
    private List<(double Worth, string Document)> DrawBoards(
        PlannedLevel level,
        LookRules rules,
        double movesWanted,
        Random random
    )
    {
        const int enough = 14;
        // Twice as many moves as wanted are as bad as a third of all cells that look like those of a neighbour.
        const double weightOfMiss = 0.5;
        var draws = 100 * (rules.Leniency + 1);
        List<(double, string)> found = [];
        for (var i = 0; i < draws && found.Count < enough; i++)
        {
            if (DrawBoard(level, rules, random) is not { } document)
                continue;
            var look = new BoardLook(document);
            var miss = MissOf(look.Moves, movesWanted);
            if (miss < MostMiss[rules.Leniency] && rules.DifferenceOf(look) is { } difference)
                found.Add((difference - weightOfMiss * miss, document));
        }

        return found;
    }

    /// <summary>
    /// For each leniency, in the measure of <see cref="MissOf"/>: a third more moves than wanted, nearly four times as
    /// many, and ten times.
    /// </summary>
    private static readonly double[] MostMiss = [0.3, 1.3, 2.3];

    /// <returns>0 for as many moves as wanted, 0.7 for twice or half as many, 1.4 for four times as many.</returns>
    private static double MissOf(double moves, double wanted) => Math.Abs(Math.Log(moves / wanted));

    /// <returns>null if the drawing came out useless.</returns>
    private string? DrawBoard(PlannedLevel level, LookRules rules, Random random)
    {
        const double leastEffort = 0.3;
        var kind = level.Place ?? PlaceChoice.ChooseKind(level, rules, random);
        if (kind is null || Places.Draw(kind, random, level.HasCellar) is not { } place)
            return null;
        // The estimate of moves tells afterwards which of the boards have enough to do.
        var effort = leastEffort + random.NextDouble();
        return new Composer(level, place, IsKnown, effort, random).Compose()?.Write();

        bool IsKnown(string thing) => firstLevels.GetValueOrDefault(thing, int.MaxValue) <= level.Reached;
    }

    // ---- Looking at what is there ----

    /// <returns>Which rules a level's board breaks, and with whom: "the same wall as 68"; empty if none.</returns>
    public string FindObjections(int level)
    {
        lock (looks)
        {
            var objections =
                from other in looks
                where other.Key != level
                let neighbour = new Neighbour(Math.Abs(other.Key - level), other.Value)
                let objection = LookRules.FindObjection(looks[level], neighbour, leniency: 0)
                where objection is not null
                select string.Create(CultureInfo.InvariantCulture, $"{objection} as {other.Key}");
            return string.Join(", ", objections);
        }
    }
}
