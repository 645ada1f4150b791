using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Chooses where rockets strike. Every cell of the board belongs to at most one of four kinds of targets, and the level
/// says how likely each kind is. Which cells belong to a kind is in Rockets.Wanted.cs.
/// </summary>
public sealed partial class Rockets
{
    /// <summary>The kinds of targets, in the order in which levels write their chances.</summary>
    private enum TargetKind
    {
        ForObjectives,
        Special,
        Obstacle,
        Sweet,
    }

    /// <summary>One of the things that may happen to a rocket.</summary>
    private sealed class TargetGroup(float chance, List<Cell>? cells)
    {
        /// <summary>How likely this group is, compared with the others.</summary>
        internal float Chance => chance;

        /// <summary>Cells that no rocket has been sent to yet; null for rockets that strike nothing.</summary>
        internal List<Cell>? Cells => cells;

        internal bool HasTargets => cells is { Count: > 0 };

        internal bool IsOpen => chance > 0 && (cells is null || HasTargets);
    }

    private const string LevelElement = "SquareMatchUpdate";

    private const float EqualChance = 25;

    /// <summary>
    /// How likely each kind of target is. A level may write further numbers: chances of rockets that strike nothing.
    /// </summary>
    private List<float> targetChances = [];

    /// <summary>
    /// A level may say how many rockets a square fires, and how likely each kind of target is: "3-40/30/20/10".
    /// </summary>
    internal void Read(LevelDocument level)
    {
        if (level.Has(LevelElement))
        {
            var parts = level.Text(LevelElement).Split('-', 2);
            if (parts.Length < 2)
                throw new LevelException(LevelElement, "is written like 3-25/25/25/25");
            rocketsPerSquare = parts[0].ToIntOrDefault(0);
            targetChances = [.. parts[1].Split('/').Select(text => LevelDocument.Number(LevelElement, text))];
        }

        var missing = targetChances.Count == 0 ? EqualChance : 0;
        while (targetChances.Count < TargetKinds.Length)
            targetChances.Add(missing);
    }

    private static readonly TargetKind[] TargetKinds = Enum.GetValues<TargetKind>();

    /// <summary>At most so many targets, in the order in which they were drawn.</summary>
    /// <param name="excluded">Cells that are no targets.</param>
    internal List<Cell> PickTargets(int count, IEnumerable<Cell> excluded)
    {
        var groups = GatherTargets(excluded);
        List<Cell> chosen = [];
        for (var i = 0; i < count; i++)
        {
            var group = PickGroup(groups);
            if (group is null)
                break;
            if (group.Cells is not { } cells)
                continue;
            chosen.Add(cells[0]);
            cells.RemoveAt(0);
        }

        return chosen;
    }

    private List<TargetGroup> GatherTargets(IEnumerable<Cell> excluded)
    {
        // A board without a level has no chances: all kinds are alike.
        List<float> chances =
            targetChances.Count >= TargetKinds.Length
                ? targetChances
                : [.. Enumerable.Repeat(EqualChance, TargetKinds.Length)];
        var cells = CellsByKind(chances, excluded);
        foreach (var kind in TargetKinds)
            ShuffleList(cells[kind]);
        LeaveOutNeedless(cells[TargetKind.ForObjectives]);
        LeaveOutNeedless(cells[TargetKind.Obstacle]);
        return
        [
            .. TargetKinds.Select(kind => new TargetGroup(chances[(int)kind], cells[kind])),
            .. chances.Skip(TargetKinds.Length).Select(chance => new TargetGroup(chance, cells: null)),
        ];
    }

    /// <summary>
    /// Finds the cells of each kind. The likeliest kind looks first, and gets the cells that belong to several. Of two
    /// equals, the later one.
    /// </summary>
    private Dictionary<TargetKind, List<Cell>> CellsByKind(List<float> chances, IEnumerable<Cell> excluded)
    {
        Dictionary<TargetKind, List<Cell>> found = [];
        var isTarget = TargetRules();
        HashSet<Cell> known = [.. excluded];
        var likeliestFirst = TargetKinds.OrderByDescending(kind => chances[(int)kind]).ThenByDescending(kind => kind);
        foreach (var kind in likeliestFirst)
        {
            found[kind] = [.. Grid.UsableAtStart.Where(cell => !known.Contains(cell) && isTarget(kind, cell))];
            known.UnionWith(found[kind]);
        }

        return found;
    }

    /// <summary>Draws what the next rocket does; null when nothing is left to strike.</summary>
    private static TargetGroup? PickGroup(List<TargetGroup> groups)
    {
        var open = groups.FindAll(group => group.IsOpen);
        if (!open.Exists(group => group.HasTargets))
        {
            // Sweets are always good for a rocket that finds nothing else, even if the level gives them no chance.
            var sweets = groups[(int)TargetKind.Sweet];
            if (!sweets.HasTargets)
                return null;
            open.Add(sweets);
        }

        // The chances lie one after the other on a line, and a point of it is drawn. If it hits a group without
        // targets, the next open one has it.
        var drawn = Chance.Range(0f, open.Sum(group => group.Chance));
        var sum = 0f;
        foreach (var group in groups)
        {
            sum += group.Chance;
            if (drawn < sum && open.Contains(group))
                return group;
        }

        return Chance.Pick(open.FindAll(group => group.HasTargets));
    }
}
