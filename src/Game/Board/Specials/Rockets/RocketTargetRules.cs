using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Says which cells are worth a rocket: those that an open goal of the level needs, specials, obstacles, and plain
/// sweets. The answers hold for the board as it is when this is made.
/// </summary>
internal sealed class RocketTargetRules(Board board)
{
    /// <summary>While there is a boss to beat, paper over hidden objects is not wanted, but a mere obstacle.</summary>
    private readonly bool isPaperWanted = !board.Goals.IsOpen(Objective.BossHealth);

    private readonly bool areBirdsWanted = board.Goals.IsOpen(Objective.Birds);

    private readonly HashSet<int> wantedCodes = [.. board.GoalTargets.WantedCodes()],
        wantedKinds = [.. board.GoalTargets.WantedKinds()];

    private readonly HashSet<Cell> wantedCells = [.. board.GoalTargets.WantedCells()];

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
            RocketTargets.TargetKind.Sweet => cell.Code == CellCode.Plain && KindOn(cell) == PieceKind.Sweet,
            _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, "has no rule"),
        };

    private bool IsForObjective(Cell cell)
    {
        var kind = KindOn(cell);
        var isWantedThing = wantedKinds.Contains(kind) || wantedCells.Contains(cell);
        var isWantedCover = wantedCodes.Contains(cell.Code) && !Trait.Shields.Has(kind);
        var isWantedPaper = isPaperWanted && HiddenObjects.IsCovered(cell);
        // The glass over a bird has the code of another cover, which may be wanted when the bird is not.
        var isUnwantedBird = !areBirdsWanted && board.Birds.AnyOn(cell);
        return (isWantedThing || isWantedCover || isWantedPaper) && !isUnwantedBird;
    }

    // ---- Obstacles ----

    private bool IsObstacle(Cell cell)
    {
        var isObstacleThing =
            Trait.RocketObstacle.Has(KindOn(cell)) || spiderCells.Contains(cell) || board.JellyBears.HasJellyOn(cell);
        var isUnderPaper = HiddenObjects.IsCovered(cell);
        var isUnwantedPaper = isUnderPaper && !isPaperWanted;
        var isOtherCover = !isUnderPaper && IsCoverOrStone(cell.Code) && !IsPartOfGoalThing(cell);
        return isObstacleThing || isUnwantedPaper || isOtherCover;
    }

    /// <summary>
    /// These have covers, but are no obstacles: they are worth a rocket only if an objective asks for them. Birds for
    /// which none asks are obstacles.
    /// </summary>
    private bool IsPartOfGoalThing(Cell cell) =>
        board.Cones.IsBare(cell)
        || board.Popsicles.AnyOn(cell)
        || board.BigWorms.AnyOn(cell)
        || board.FrozenFruits.AnyOn(cell)
        || board.Trays.TraysToFill.Contains(cell.Tile)
        || (areBirdsWanted && board.Birds.AnyOn(cell));

    /// <summary>Clouds and chocolate factories are none: rockets spare them unless a goal asks for them.</summary>
    private static bool IsCoverOrStone(int code)
    {
        if (CellCode.IsCloud(code) || code == CellCode.ChocolateFactory)
            return false;
        var hasCover = CellCode.HasSolidCover(code) || CellCode.IsWired(code);
        return hasCover || code is CellCode.TrayOrWeb or CellCode.StarExit;
    }
}
