using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Chooses where rockets strike. Every cell of the board belongs to at most one of four kinds of targets, and the level
/// says how likely each kind is. Which cells belong to a kind is in Rockets.Wanted.cs.
/// </summary>
public sealed partial class Rockets
{
    /// <summary>
    /// The four kinds of targets: places in <see cref="targetChances"/> and in the lists of cells below.
    /// </summary>
    internal const int ForObjectives = 0,
        ForSpecials = 1,
        ForObstacles = 2,
        ForSweets = 3,
        TargetKinds = 4;

    private const float EqualChance = 25;

    /// <summary>
    /// How likely each kind of target is, in the order above. Any number more is the chance of a rocket that strikes
    /// nothing.
    /// </summary>
    private List<float> targetChances = [];

    /// <summary>A level may say how many rockets a square fires, and how likely each kind of target is.</summary>
    internal void Read(LevelDocument level)
    {
        if (level.Has("SquareMatchUpdate"))
        {
            var parts = level.Text("SquareMatchUpdate").Split('-', 2);
            if (parts.Length < 2)
                throw new LevelException("SquareMatchUpdate", "is written like 3-25/25/25/25");
            rocketsPerSquare = parts[0].ToIntOrDefault(0);
            targetChances = [.. parts[1].Split('/').Select(text => LevelDocument.Number("SquareMatchUpdate", text))];
        }

        var missing = targetChances.Count == 0 ? EqualChance : 0;
        while (targetChances.Count < TargetKinds)
            targetChances.Add(missing);
    }

    /// <summary>At most so many targets, in the order in which they were drawn.</summary>
    /// <param name="excluded">Cells that are no targets.</param>
    internal List<Cell> PickTargets(int count, IEnumerable<Cell> excluded)
    {
        // A board without a level has no chances: all kinds are alike.
        var weights =
            targetChances.Count >= TargetKinds ? targetChances : [.. Enumerable.Repeat(EqualChance, TargetKinds)];
        var targets = GatherTargets(weights, excluded);
        foreach (var kind in targets)
            ShuffleList(kind);
        LeaveOutNeedless(targets[ForObjectives]);
        LeaveOutNeedless(targets[ForObstacles]);

        List<Cell> chosen = [];
        for (var i = 0; i < count && PickTargetKind(weights, targets) is { } kind; i++)
        {
            if (!StrikesSomething(kind))
                continue;
            chosen.Add(targets[kind][0]);
            targets[kind].RemoveAt(0);
        }

        return chosen;
    }

    /// <summary>
    /// Finds the cells of each kind. The likeliest kind looks first, and gets the cells that belong to several. Of two
    /// equals, the later one.
    /// </summary>
    private List<Cell>[] GatherTargets(List<float> weights, IEnumerable<Cell> excluded)
    {
        var targets = new List<Cell>[TargetKinds];
        var rules = TargetRules();
        HashSet<Cell> known = [.. excluded];
        var likeliestFirst = Enumerable
            .Range(0, TargetKinds)
            .OrderByDescending(kind => weights[kind])
            .ThenByDescending(kind => kind);
        foreach (var kind in likeliestFirst)
        {
            targets[kind] = [.. Grid.UsableAtStart.Where(cell => !known.Contains(cell) && rules[kind](cell))];
            known.UnionWith(targets[kind]);
        }

        return targets;
    }

    /// <summary>
    /// False for the chances behind those of the four kinds: they are for rockets that strike nothing.
    /// </summary>
    private static bool StrikesSomething(int kind) => kind < TargetKinds;

    /// <summary>Draws the kind of the next target; null when nothing is left to strike.</summary>
    private static int? PickTargetKind(List<float> weights, List<Cell>[] targets)
    {
        List<int> open = [.. Enumerable.Range(0, weights.Count).Where(IsOpen)];
        var hasTargets = open.Exists(StrikesSomething);
        // Sweets are always good for a rocket that finds nothing else, even if the level gives them no chance.
        if (!hasTargets && targets[ForSweets].Count > 0)
            open.Add(ForSweets);
        else if (!hasTargets)
            return null;

        // The weights lie one after the other on a line, and a point of it is drawn. If it hits a kind without targets,
        // the next open one has it.
        var drawn = Chance.Range(0f, open.Sum(kind => weights[kind]));
        var sum = 0f;
        for (var kind = 0; kind < weights.Count; kind++)
        {
            sum += weights[kind];
            if (drawn < sum && open.Contains(kind))
                return kind;
        }

        return Chance.Pick(open.FindAll(StrikesSomething));

        bool IsOpen(int kind) => weights[kind] > 0 && (!StrikesSomething(kind) || targets[kind].Count > 0);
    }
}
