using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Says which cells are worth a rocket: those that an open goal of the level needs, specials, obstacles, and plain
/// sweets.
/// </summary>
public sealed partial class Rockets
{
    /// <summary>Gives the question whether a cell is a target of a kind, for the board as it is now.</summary>
    private Func<TargetKind, Cell, bool> TargetRules()
    {
        // Looked up once for all cells.
        var hasBoss = Board.Goals.IsOpen(Objective.BossHealth);
        HashSet<int> wantedCodes = [.. GetWantedCodes()],
            wantedKinds = [.. GetWantedKinds()];
        HashSet<Cell> wantedCells = [.. GetWantedShapeCells()];
        HashSet<Cell?> spiderCells =
        [
            .. Board.Creatures.CreaturesOnBoard.Where(Board.Spiders.SpidersOnBoard.Contains).Select(Grid.FindCell),
        ];
        return (kind, cell) =>
            kind switch
            {
                TargetKind.ForObjectives => IsForObjective(cell),
                TargetKind.Special => cell.IsPlayable && Trait.RocketSpecial.Has(KindOn(cell)),
                TargetKind.Obstacle => IsObstacle(cell),
                _ => cell.Code == CellCode.Plain && KindOn(cell) == PieceKind.Sweet,
            };

        bool IsForObjective(Cell cell)
        {
            if (Board.Birds.HaveCell(cell) && !Board.Goals.IsOpen(Objective.Birds))
                return false;
            // In a level with a boss, these covers are obstacles.
            if (HiddenObjects.IsCovered(cell) && !hasBoss)
                return true;
            var isWantedCode = wantedCodes.Contains(cell.Code) && !Trait.Shields.Has(KindOn(cell));
            return isWantedCode || wantedCells.Contains(cell) || wantedKinds.Contains(KindOn(cell));
        }

        bool IsObstacle(Cell cell)
        {
            var isCreature = spiderCells.Contains(cell) || Board.JellyBears.HaveJellyOn(cell);
            if (isCreature || Trait.RocketObstacle.Has(KindOn(cell)))
                return true;
            if (HiddenObjects.IsCovered(cell))
                return hasBoss;
            return !IsStruckForObjectiveOnly(cell) && IsCoverOrStone(cell.Code);
        }
    }

    /// <summary>Cells that are never struck as obstacles, only if an objective asks for them.</summary>
    private bool IsStruckForObjectiveOnly(Cell cell) =>
        Board.Cones.IsBare(cell)
        || Board.Popsicles.AreOn(cell)
        || Board.BigWorms.AreOn(cell)
        || Board.FrozenFruits.AreOn(cell)
        || Board.Trays.TraysToFill.Contains(cell.Tile)
        || (Board.Goals.IsOpen(Objective.Birds) && Board.Birds.HaveCell(cell));

    private static bool IsCoverOrStone(int code) =>
        code
            is (>= CellCode.FirstStone and <= CellCode.LastWired)
                or CellCode.TrayOrWeb
                or (>= CellCode.FirstThreeLayer and <= CellCode.StarExit);

    // ---- What the objectives ask for ----

    private IEnumerable<Order> OpenOrders =>
        Board.Goals.IsOpen(Objective.Orders) ? Board.Goals.Orders.Select(Order.Find).OfType<Order>() : [];

    /// <summary>Cell codes that an open objective wants hit.</summary>
    private List<int> GetWantedCodes()
    {
        List<int> codes = [];
        if (Board.Goals.IsOpen(Objective.Jelly))
            codes.AddRange(CellCode.All(code => CellLook.Of(code).JellyCount > 0));
        foreach (var order in OpenOrders)
            if (order.RocketsSeekCells is { } wanted)
                codes.AddRange(CellCode.All(wanted));
        if (Board.Goals.IsOpen(Objective.Stone))
            codes.AddRange(CellCode.All(CellCode.IsStone));
        return codes;
    }

    /// <summary>Cells of large objects, such as birds, that an open objective wants hit.</summary>
    private List<Cell> GetWantedShapeCells()
    {
        List<List<Cell>> shapes = [.. OpenOrders.SelectMany(order => order.RocketsSeekShapes?.Invoke(Board) ?? [])];
        if (Board.Goals.IsOpen(Objective.Birds))
            shapes.AddRange(Board.Birds.BirdCellsToHit);
        if (Board.Goals.IsOpen(Objective.Bears) || Board.Goals.IsOpen(Objective.BossHealth))
            shapes.AddRange(Board.JellyBears.BearCellsToHit);
        return [.. shapes.SelectMany(shape => shape)];
    }

    /// <summary>Kinds of objects that an open objective wants hit.</summary>
    internal List<int> GetWantedKinds()
    {
        List<int> kinds = [.. OpenOrders.Select(order => order.RocketsSeek).OfType<int>()];
        if (Board.Goals.IsOpen(Objective.Tray) || Board.Goals.IsOpen(Objective.Flowers))
            kinds.AddRange([PieceKind.Flower, PieceKind.CookieDoll]);
        return kinds;
    }

    /// <summary>One rocket is enough for an object of several cells, and rings take none.</summary>
    private void LeaveOutNeedless(List<Cell> targets)
    {
        List<List<Cell>> struckOnce =
        [
            .. Board.JamSlices.JamPlatesOnBoard.Select(plate => plate.Cells),
            .. Board.BigWorms.BigWormCells,
            .. Board.Popsicles.PopsicleCells,
            .. Board.Cones.ConeCellsToHit,
            .. Board.BigBombs.BigBombCells,
        ];
        List<List<Cell>> neverStruck = [.. Board.Rings.RingCells, .. Board.BigBombRings.BigBombRingCells];
        HashSet<Cell> needless = [];
        foreach (var target in targets)
        {
            if (needless.Contains(target))
                continue;
            foreach (var cells in struckOnce.Where(cells => cells.Contains(target)))
                needless.UnionWith(cells.Where(cell => cell != target));
            foreach (var cells in neverStruck.Where(cells => cells.Contains(target)))
                needless.UnionWith(cells);
        }

        targets.RemoveAll(needless.Contains);
    }
}
