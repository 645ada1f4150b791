using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Says which cells are worth a rocket: those that an open goal of the level needs, specials, obstacles, and plain
/// sweets. The answers hold for the board as it is when this is made.
/// </summary>
internal sealed class RocketTargetRules(Board board)
{
    private readonly bool hasBoss = board.Goals.IsOpen(Objective.BossHealth);

    private readonly HashSet<int> wantedCodes = [.. board.GoalTargets.CellCodes()],
        wantedKinds = [.. board.GoalTargets.Kinds()];

    private readonly HashSet<Cell> wantedCells = [.. board.GoalTargets.CellsOfLargeThings()];

    private readonly HashSet<Cell?> spiderCells =
    [
        .. board
            .Creatures.CreaturesOnBoard.Where(board.Spiders.SpidersOnBoard.Contains)
            .Select(board.Grid.FindCell),
    ];

    internal bool IsTarget(RocketTargets.TargetKind kind, Cell cell) =>
        kind switch
        {
            RocketTargets.TargetKind.ForObjectives => IsForObjective(cell),
            RocketTargets.TargetKind.Special => cell.IsPlayable && Trait.RocketSpecial.Has(KindOn(cell)),
            RocketTargets.TargetKind.Obstacle => IsObstacle(cell),
            _ => cell.Code == CellCode.Plain && KindOn(cell) == PieceKind.Sweet,
        };

    private bool IsForObjective(Cell cell)
    {
        if (board.Birds.AreOn(cell) && !board.Goals.IsOpen(Objective.Birds))
            return false;
        // In a level with a boss, these covers are obstacles.
        if (HiddenObjects.IsCovered(cell) && !hasBoss)
            return true;
        var isWantedCode = wantedCodes.Contains(cell.Code) && !Trait.Shields.Has(KindOn(cell));
        return isWantedCode || wantedCells.Contains(cell) || wantedKinds.Contains(KindOn(cell));
    }

    private bool IsObstacle(Cell cell)
    {
        var isCreature = spiderCells.Contains(cell) || board.JellyBears.HaveJellyOn(cell);
        if (isCreature || Trait.RocketObstacle.Has(KindOn(cell)))
            return true;
        if (HiddenObjects.IsCovered(cell))
            return hasBoss;
        return !IsStruckForObjectiveOnly(cell) && IsCoverOrStone(cell.Code);
    }

    /// <summary>Cells that are never struck as obstacles, only if an objective asks for them.</summary>
    private bool IsStruckForObjectiveOnly(Cell cell) =>
        board.Cones.IsBare(cell)
        || board.Popsicles.AreOn(cell)
        || board.BigWorms.AreOn(cell)
        || board.FrozenFruits.AreOn(cell)
        || board.Trays.TraysToFill.Contains(cell.Tile)
        || (board.Goals.IsOpen(Objective.Birds) && board.Birds.AreOn(cell));

    /// <summary>Clouds and chocolate factories are none: rockets spare them unless a goal asks for them.</summary>
    private static bool IsCoverOrStone(int code)
    {
        if (CellCode.IsCloud(code) || code == CellCode.ChocolateFactory)
            return false;
        var hasCover = CellCode.HasSolidCover(code) || CellCode.IsWired(code);
        return hasCover || code is CellCode.TrayOrWeb or CellCode.StarExit;
    }
}
