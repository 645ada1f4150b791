using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Birds sit behind glass, each over several cells. Hits break the glass, cell by cell; a bird without any glass flies
/// to its goal. Levels call them "princesses". The few levels that don't ask for birds have them only for show.
/// <see cref="BirdPlaces"/> lays them on the board.
/// </summary>
public sealed class Birds : ThingOnBoard
{
    /// <summary>
    /// What each cell of a bird has below its tile: its part of the picture, and the glass over that.
    /// </summary>
    internal const string PartOfBird = "princess";

    /// <summary>
    /// The sorting order of a bird behind the sweets that fall into its freed cells, but in front of the tiles.
    /// </summary>
    private const int OrderBehindSweets = -4;

    /// <summary>For each cell of a bird that leaves: one that a goal counts, or one that is only for show.</summary>
    private const int PointsForCell = 500,
        PointsForCellOfShow = 1000;

    /// <summary>
    /// In a few levels sweets fall into each cell as soon as its glass is gone. In all others a bird's cells stay empty
    /// until the whole bird is free.
    /// </summary>
    private bool areFreedCellsFilled;

    /// <summary>
    /// Whether free birds fly to a goal that counts them. Few levels say no: there birds are only for show, and vanish
    /// once they have no glass.
    /// </summary>
    public bool HasBirdGoal { get; private set; } = true;

    private readonly List<Bird> birdsOnBoard = [];

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    internal void Read(LevelDocument document)
    {
        if (!IsOpen(Objective.Birds))
            return;
        areFreedCellsFilled = document.Bool("FillPrincess");
        if (document.Has("IsPrincessObj"))
            HasBirdGoal = document.Bool("IsPrincessObj");
        Board.BirdPlaces.Read(document);
    }

    public void Add(Bird bird) => birdsOnBoard.Add(bird);

    // ---- Which cells they have ----

    internal IEnumerable<Cell> AllCells => birdsOnBoard.SelectMany(bird => bird.Cells);

    /// <summary>For each bird, its cells that still have glass.</summary>
    internal IEnumerable<List<Cell>> CellsWithGlass => birdsOnBoard.Select(bird => bird.CellsWithGlass);

    /// <summary>Birds that are still behind glass, at least in part.</summary>
    public int BirdsLeft => birdsOnBoard.Count(bird => bird.HasGlass);

    /// <summary>Whether a bird sits on a cell, behind glass or already free.</summary>
    internal bool AreOn(Cell cell) => BirdOn(cell) is not null;

    internal bool HaveGlassOn(Cell cell) => BirdOn(cell) is { } bird && bird.CellsWithGlass.Contains(cell);

    /// <summary>
    /// Whether a cell belongs to a bird alone, so that nothing else may be laid there: as long as it has glass, and in
    /// most levels until the whole bird is free.
    /// </summary>
    internal bool OwnCell(Cell cell) => areFreedCellsFilled ? HaveGlassOn(cell) : AreOn(cell);

    /// <summary>
    /// Whether no sweet may fall into a cell although its glass may be gone: it waits for the whole bird. (Glass by
    /// itself keeps sweets out by the code of its cell.)
    /// </summary>
    internal bool KeepFreedCellEmpty(Cell cell) => !areFreedCellsFilled && AreOn(cell);

    private Bird? BirdOn(Cell cell)
    {
        foreach (var bird in birdsOnBoard)
            if (bird.Cells.Contains(cell))
                return bird;
        return null;
    }

    // ---- Glass ----

    /// <summary>Breaks the outer of two layers. The inner one counts as a single stone from now on.</summary>
    internal void CrackGlass(Cell cell)
    {
        cell.Code = CellCode.LastVacantStone;
        Board.BirdGlass.Splinter(cell);
    }

    /// <summary>Breaks glass that has had one layer from the start, and frees its cell.</summary>
    internal void BreakSingleGlass(Cell cell)
    {
        BreakGlass(cell);
        HideCover(cell);
        ShowJelly(cell, null);
        Board.RestoreFormerCode(cell);
    }

    /// <summary>Breaks the last layer over a cell.</summary>
    /// <returns>False if there was no bird behind it.</returns>
    internal bool BreakGlass(Cell cell)
    {
        if (BirdOn(cell) is not { } bird || !bird.CellsWithGlass.Remove(cell))
            return false;
        Board.BirdGlass.Splinter(cell);
        Destroy(cell.Tile.Find(PartOfBird + "/glass/glassObject"));
        // Sweets will fall in front of it.
        if (areFreedCellsFilled && cell.Tile.Find(PartOfBird) is { } part)
            part.Require<SpriteView>().SortingOrder = OrderBehindSweets;
        return true;
    }

    // ---- Free birds ----

    /// <summary>
    /// Birds without glass leave the board, one after the other. What has fallen onto their cells is hit.
    /// </summary>
    internal IEnumerator<Wait> Collect()
    {
        var isGoalMet = HasBirdGoal && !IsOpen(Objective.Birds);
        if (birdsOnBoard.Count == 0 || isGoalMet)
            yield break;
        foreach (var bird in birdsOnBoard.ToList())
        {
            if (bird.HasGlass || bird.IsLeaving)
                continue;
            bird.IsLeaving = true;
            if (HasBirdGoal)
                yield return StartRoutine(Board.BirdFlight.FlyToGoal(bird.Cells));
            else
                RemovePicture(bird);
            birdsOnBoard.Remove(bird);
            OpenCells(bird.Cells);
        }

        UpdateGoal();
    }

    private static void RemovePicture(Bird bird)
    {
        foreach (var cell in bird.Cells)
            Destroy(cell.Tile.Find(PartOfBird));
    }

    /// <summary>The cells of a bird that has left are open to sweets again.</summary>
    private void OpenCells(List<Cell> cells)
    {
        foreach (var cell in cells)
        {
            AddPoints(HasBirdGoal ? PointsForCell : PointsForCellOfShow);
            NoteChanged(cell);
        }

        HitAndQueue(cells);
        Board.FreedThings.NoteLeft();
    }

    private void UpdateGoal()
    {
        if (BirdsLeft > 0)
        {
            GoalPanel.ShowNumber(CountText, BirdsLeft);
            return;
        }

        if (!IsOpen(Objective.Birds))
            return;
        Board.Goals.Meet(Objective.Birds);
        Board.GoalTicks.TickObjective(CountText, tickHeight: -20);
    }
}
