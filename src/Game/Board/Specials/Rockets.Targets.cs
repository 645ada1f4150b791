using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Chooses where rockets strike. Every cell of the board belongs to at most one of four kinds of targets; the level
/// says how often each kind is chosen.
/// </summary>
public sealed partial class Rockets
{
    /// <summary>The four kinds of targets: places in <see cref="targetChances"/> and in the lists of cells below.</summary>
    internal const int ForObjectives = 0, ForSpecials = 1, ForObstacles = 2, ForSweets = 3, TargetKinds = 4;

    /// <summary>How likely each kind of target is, in the order above.</summary>
    private List<float> targetChances = [];

    /// <summary>A level may say how many rockets a square fires, and how likely each kind of target is.</summary>
    internal void Read(LevelDocument level)
    {
        const float equalShare = 25;
        if (level.Has("SquareMatchUpdate"))
        {
            var parts = level.Text("SquareMatchUpdate").Split('-', 2);
            if (parts.Length < 2) throw new LevelException("SquareMatchUpdate", "is written like 3-25/25/25/25");
            rocketsPerSquare = parts[0].ToIntOrDefault(0);
            targetChances = [.. parts[1].Split('/').Select(text => LevelDocument.Number("SquareMatchUpdate", text))];
        }

        var missing = targetChances.Count == 0 ? equalShare : 0;
        while (targetChances.Count < TargetKinds) targetChances.Add(missing);
    }

    /// <summary>At most so many targets, in the order in which they were drawn.</summary>
    /// <param name="excluded">Cells that are no targets. Every cell that could have been one joins them.</param>
    internal List<Cell> PickTargets(int count, List<Cell> excluded)
    {
        var weights = targetChances.Count >= TargetKinds ? targetChances : [25, 25, 25, 25];
        var targets = GatherTargets(weights, excluded);
        foreach (var kind in targets) ShuffleList(kind);
        foreach (var kind in (int[])[ForObjectives, ForObstacles])
        {
            HashSet<Cell> dropped = [.. GetCellsToLeaveOut(targets[kind])];
            targets[kind].RemoveAll(dropped.Contains);
        }

        List<Cell> chosen = [];
        for (var i = 0; i < count && PickTargetKind(weights, targets) is { } kind; i++)
        {
            // A weight beyond the four kinds stands for a rocket that does not strike.
            if (kind >= TargetKinds) continue;
            chosen.Add(targets[kind][0]);
            targets[kind].RemoveAt(0);
        }

        return chosen;
    }

    /// <summary>
    /// Finds the cells of each kind. The likeliest kind looks first, and gets the cells that belong to several. Of two equals, the later one.
    /// </summary>
    /// <param name="looked">Cells that are no targets. Every target joins them.</param>
    private List<Cell>[] GatherTargets(List<float> weights, List<Cell> looked)
    {
        List<Cell>[] targets = [[], [], [], []];
        var rules = TargetRules();
        HashSet<Cell> known = [.. looked];
        foreach (var kind in Enumerable.Range(0, TargetKinds).OrderByDescending(kind => weights[kind]).ThenByDescending(kind => kind))
            foreach (var cell in Grid.UsableAtStart)
            {
                if (known.Contains(cell) || !rules[kind](cell)) continue;
                known.Add(cell);
                looked.Add(cell);
                targets[kind].Add(cell);
            }

        return targets;
    }

    /// <summary>For each kind of target, whether a cell is one.</summary>
    private Func<Cell, bool>[] TargetRules()
    {
        var hasBoss = Board.Goals.IsOpen(Objective.BossHealth);
        HashSet<int> codes = [.. GetWantedCodes()], kinds = [.. GetWantedKinds()];
        HashSet<Cell> shapes = [.. GetWantedShapeCells()];
        HashSet<Cell?> spiders = [.. Board.Creatures.CreaturesOnBoard.Where(Board.Spiders.SpidersOnBoard.Contains).Select(Grid.FindCell)];
        return [IsForObjective, cell => cell.IsPlayable && Trait.RocketSpecial.Has(KindOn(cell)), IsObstacle,
            cell => cell.Code == CellCode.Plain && KindOn(cell) == PieceKind.Sweet];

        bool IsForObjective(Cell cell)
        {
            if (Board.Birds.HaveCell(cell) && !Board.Goals.IsOpen(Objective.Birds)) return false;
            return (HiddenObjects.IsCovered(cell) && !hasBoss)
                || (codes.Contains(cell.Code) && !Trait.Shields.Has(KindOn(cell)))
                || shapes.Contains(cell) || kinds.Contains(KindOn(cell));
        }

        bool IsObstacle(Cell cell)
        {
            if (Trait.RocketObstacle.Has(KindOn(cell)) || spiders.Contains(cell) || Board.HiddenObjects.HaveBearCellToHit(cell)) return true;
            if (HiddenObjects.IsCovered(cell)) return hasBoss;
            // These are struck for an objective, or not at all.
            if (Board.Cones.IsBare(cell) || Board.Popsicles.AreOn(cell) || Board.BigWorms.AreOn(cell) || Board.FrozenFruits.AreOn(cell)) return false;
            if (Board.Goals.IsOpen(Objective.Birds) && Board.Birds.HaveCell(cell)) return false;
            if (Board.Trays.TraysToFill.Contains(cell.Tile)) return false;
            return cell.Code is (>= CellCode.FirstStone and <= CellCode.LastWired) or CellCode.Tray
                or (>= CellCode.FirstThreeLayer and <= CellCode.StarExit);
        }
    }

    /// <summary>Draws the kind of the next target; null when nothing is left to strike.</summary>
    private static int? PickTargetKind(List<float> weights, List<Cell>[] targets)
    {
        List<int> open = [.. Enumerable.Range(0, weights.Count).Where(kind => weights[kind] > 0 && (kind >= TargetKinds || targets[kind].Count > 0))];
        // Sweets are always good for a rocket that finds nothing else.
        if (targets[ForSweets].Count > 0 && !open.Exists(kind => kind < ForSweets) && !open.Contains(ForSweets)) open.Add(ForSweets);
        if (!open.Exists(kind => kind < TargetKinds)) return null;

        // The weights lie one after the other on a line, and a point of it is drawn. If it hits a kind without targets, the next open one has it.
        var drawn = Chance.Range(0f, open.Sum(kind => weights[kind]));
        var sum = 0f;
        for (var kind = 0; kind < weights.Count; kind++)
        {
            sum += weights[kind];
            if (drawn < sum && open.Contains(kind)) return kind;
        }

        return Chance.Pick(open.FindAll(kind => kind < TargetKinds));
    }

    // ---- What the objectives ask for ----

    private IEnumerable<Order> OpenOrders => Board.Goals.IsOpen(Objective.Orders) ? Board.Goals.Orders.Select(Order.Find).OfType<Order>() : [];

    /// <summary>Cell codes that an open objective wants hit.</summary>
    private List<int> GetWantedCodes()
    {
        List<int> codes = [];
        if (Board.Goals.IsOpen(Objective.Jelly)) codes.AddRange(CellCode.All(code => CellLook.Of(code).JellyCount > 0));
        foreach (var order in OpenOrders)
            if (order.RocketsSeekCells is { } wanted) codes.AddRange(CellCode.All(wanted));
        if (Board.Goals.IsOpen(Objective.Stone)) codes.AddRange(CellCode.All(CellCode.IsStone));
        return codes;
    }

    /// <summary>Cells of objects that cover several.</summary>
    private List<Cell> GetWantedShapeCells()
    {
        List<List<Cell>> shapes = [.. OpenOrders.SelectMany(order => order.RocketsSeekShapes?.Invoke(Board) ?? [])];
        if (Board.Goals.IsOpen(Objective.Birds)) shapes.AddRange(Board.Birds.BirdCellsToHit);
        if (Board.Goals.IsOpen(Objective.Bears) || Board.Goals.IsOpen(Objective.BossHealth)) shapes.AddRange(Board.HiddenObjects.BearCellsToHit);
        return [.. shapes.SelectMany(shape => shape)];
    }

    /// <summary>Kinds of objects that an open objective wants hit.</summary>
    internal List<int> GetWantedKinds()
    {
        List<int> kinds = [.. OpenOrders.Select(order => order.RocketsSeek).OfType<int>()];
        if (Board.Goals.IsOpen(Objective.Tray) || Board.Goals.IsOpen(Objective.Flowers)) kinds.AddRange([PieceKind.Flower, PieceKind.CookieDoll]);
        return kinds;
    }

    /// <summary>
    /// Cells to leave out: one rocket is enough for an object of several cells, and rings take none.
    /// </summary>
    private List<Cell> GetCellsToLeaveOut(List<Cell> wanted)
    {
        (IEnumerable<List<Cell>> Shapes, bool KeepsOne)[] all =
        [
            (Board.JamSlices.JamPlatesOnBoard.Select(plate => plate.Cells), true), (Board.BigWorms.BigWormCells, true),
            (Board.Popsicles.PopsicleCells, true), (Board.Cones.ConeCellsToHit, true), (Board.Rings.RingCells, false), (Board.BigBombRings.BigBombRingCells, false),
            (Board.BigBombs.BigBombCells, true),
        ];
        List<Cell> removed = [];
        foreach (var cell in wanted)
        {
            if (removed.Contains(cell)) continue;
            foreach (var (shapes, keepsOne) in all)
                foreach (var other in shapes.Where(shape => shape.Contains(cell)).SelectMany(shape => shape))
                    if (other != cell || !keepsOne) removed.AddOnce(other);
        }

        return removed;
    }
}
