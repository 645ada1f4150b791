using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Birds sit behind glass, each over several cells. Hits break the glass, cell by cell (<see cref="BirdGlass"/>). A
/// bird without any glass flies to its goal, or vanishes in levels where birds are only for show (the road has none).
/// Levels call them "princesses". <see cref="BirdPlaces"/> lays them on the board.
/// </summary>
public sealed class Birds : BoardThing
{
    private BirdFlight BirdFlight => field ??= Create<BirdFlight>();

    /// <summary>
    /// What each cell of a bird has below its tile: its part of the picture, and the glass over that.
    /// </summary>
    internal const string PartOfBird = "princess";

    /// <summary>
    /// The sorting order of a bird behind the sweets that fall into its freed cells, but in front of the tiles.
    /// </summary>
    private const int OrderBehindSweets = -4;

    /// <summary>For each cell of a bird that leaves: one that a goal counts, or one that is only for show.</summary>
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForCell = 500,
        PointsForCellOfShow = 1000;

    /// <summary>
    /// In nearly all levels sweets fall into each cell as soon as its glass is gone. In the few others a bird's cells
    /// stay empty until the whole bird is free.
    /// </summary>
    private bool areFreedCellsFilled;

    /// <summary>Whether free birds fly to a goal that counts them. If not, they are only for show.</summary>
    public bool HasBirdGoal { get; private set; } = true;

    private readonly List<Bird> birdsOnBoard = [];

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    internal void Read(LevelDocument document)
    {
        // Levels name this objective also if their birds are only for show.
        if (!IsOpen(Objective.Birds))
            return;
        areFreedCellsFilled = document.GetBool("FillPrincess");
        if (document.Has("IsPrincessObj"))
            HasBirdGoal = document.GetBool("IsPrincessObj");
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
    internal bool AnyOn(Cell cell) => BirdOn(cell) is not null;

    internal bool HasGlassOn(Cell cell) => BirdOn(cell) is { } bird && bird.CellsWithGlass.Contains(cell);

    /// <summary>
    /// Whether nothing else may come onto a cell: as long as it has glass, and in a few levels until the whole bird is
    /// free.
    /// </summary>
    internal bool AreBlocking(Cell cell) => areFreedCellsFilled ? HasGlassOn(cell) : AnyOn(cell);

    private Bird? BirdOn(Cell cell)
    {
        foreach (var bird in birdsOnBoard)
            if (bird.Cells.Contains(cell))
                return bird;
        return null;
    }

    /// <summary>The glass over a cell has broken.</summary>
    internal void RemoveGlass(Cell cell)
    {
        BirdOn(cell)?.CellsWithGlass.Remove(cell);
        // Sweets will fall in front of the bird.
        if (areFreedCellsFilled && cell.Tile.Find(PartOfBird) is { } part)
            part.Require<SpriteView>().SortingOrder = OrderBehindSweets;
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
                yield return StartRoutine(BirdFlight.FlyToGoal(bird.Cells));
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
            MarkChanged(cell);
        }

        HitAndQueue(cells);
        Board.FreedThings.MarkThingLeft();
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
        Board.Goals.MarkMet(Objective.Birds);
        Board.GoalTicks.TickObjective(CountText, tickDrop: 20);
    }
}
