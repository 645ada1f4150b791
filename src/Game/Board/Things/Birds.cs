using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Birds sit behind glass, each over several cells. Hits break the glass, cell by cell; a bird without any glass flies
/// to its goal. Levels call them "princesses". The few levels that don't ask for birds have them only for show.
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
    /// Sweets fall into cells that have lost their glass. Otherwise a bird's cells stay empty until the whole bird is
    /// free.
    /// </summary>
    private bool areFreedCellsFilled;

    /// <summary>All cells of each bird. The list of a bird that has left is empty.</summary>
    public readonly List<List<Cell>> BirdCells = [];

    /// <summary>Those cells of each bird that still have glass, in the same order.</summary>
    public readonly List<List<Cell>> BirdCellsToHit = [];

    /// <summary>
    /// Birds that are flying off or have left, by their place in these lists. None of them is collected twice.
    /// </summary>
    private readonly List<int> freedBirds = [];

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    /// <summary>
    /// False if the birds of this level are only for show: without glass they vanish, and no goal counts them.
    /// </summary>
    public bool HasBirdGoal { get; private set; } = true;

    /// <summary>
    /// The glass over the birds has two layers. The reader of the level gives their cells the code for it.
    /// </summary>
    internal bool IsGlassDouble { get; private set; }

    /// <summary>
    /// Lays a bird behind the glass that its cells already have. Each cell gets its part of the bird's picture.
    /// </summary>
    /// <param name="corner">The upper left of the drawing; the bird itself may leave this cell free.</param>
    /// <param name="shape">One of <see cref="BirdShapes"/>, or for a rectangle the number of its rows.</param>
    /// <param name="isMirrored">Without effect on a bird whose shape would change.</param>
    public void Place(List<Cell> cells, (int Row, int Column) corner, int shape, bool isMirrored)
    {
        BirdCells.Add([.. cells]);
        BirdCellsToHit.Add([.. cells]);
        LoadSoundSet("BirdSounds");

        (int Row, int Column)[] places =
        [
            .. cells.Select(cell => (cell.Row - corner.Row, cell.Column - corner.Column)),
        ];
        var drawing = new BirdDrawing(places, shape);
        isMirrored &= drawing.IsSymmetrical;
        for (var i = 0; i < cells.Count; i++)
        {
            var piece = Templates.Load("Prefabs/GamePlay/princess" + Digits(drawing.Shape))?.Spawn(cells[i].Tile);
            if (piece == null)
                continue;
            piece.Name = PartOfBird;
            piece.Tag = Digits(shape);
            piece.LocalPosition = new Vector3(0, 0, -0.1f);
            ShowPart(piece, drawing.PartOf(places[i].Row, places[i].Column, isMirrored), isMirrored);
            var hasDoubleGlass = cells[i].Code == TwoVacantStones;
            if (!hasDoubleGlass)
                BirdGlass.HideOuterPane(piece);
        }
    }

    /// <summary>The bird and the glass over it show the same part of their pictures.</summary>
    private static void ShowPart(SceneObject piece, PicturePart part, bool isMirrored)
    {
        foreach (var picture in piece.GetAllBelow<SpriteView>(withInactive: true))
        {
            picture.Part = part;
            picture.Size = new Vector2(Board.CellSize);
            picture.FlipX = isMirrored;
        }
    }

    // ---- Which cells they have ----

    /// <summary>Whether a bird sits on a cell, behind glass or already free.</summary>
    internal bool HaveCell(Cell cell) => Holds(BirdCells, cell);

    internal bool HaveGlassOn(Cell cell) => Holds(BirdCellsToHit, cell);

    internal bool HaveGlassOrSnowOn(Cell cell) => cell.Code == CellCode.Snow || HaveGlassOn(cell);

    /// <summary>Whether a bird keeps a cell from what falls.</summary>
    internal bool AreOn(Cell cell) => areFreedCellsFilled ? HaveGlassOn(cell) : HaveCell(cell);

    /// <summary>Whether the refill leaves a cell empty until the whole bird is free.</summary>
    internal bool KeepSweetsOut(Cell cell) => !areFreedCellsFilled && HaveCell(cell);

    /// <summary>Birds that are still behind glass, at least in part.</summary>
    public int BirdsLeft => BirdCellsToHit.Count(cells => cells.Count > 0);

    // ---- Glass ----

    /// <summary>Breaks the outer of two layers.</summary>
    internal void CrackGlass(Cell cell)
    {
        cell.Code = LastVacantStone;
        Board.BirdGlass.Splinter(cell);
    }

    /// <summary>Breaks glass that has had one layer from the start, and frees its cell.</summary>
    internal void BreakSingleGlass(Cell cell)
    {
        BreakGlass(cell);
        HideCover(cell);
        ShowJelly(cell, null);
        RestoreFormerCode(cell);
    }

    /// <summary>Breaks the last layer over a cell.</summary>
    /// <returns>False if there was no bird behind it.</returns>
    internal bool BreakGlass(Cell cell)
    {
        if (BirdCellsToHit.Find(bird => bird.Contains(cell)) is not { } cells)
            return false;
        cells.Remove(cell);
        Board.BirdGlass.Splinter(cell);
        Destroy(cell.Tile.Find(PartOfBird + "/glass/glassObject"));
        // Sweets will fall in front of it.
        if (areFreedCellsFilled && cell.Tile.Find(PartOfBird) is { } piece)
            piece.Require<SpriteView>().SortingOrder = OrderBehindSweets;
        return true;
    }

    // ---- Free birds ----

    /// <summary>
    /// Birds without glass leave the board, one after the other. What has fallen onto their cells is hit.
    /// </summary>
    internal IEnumerator<Wait> Collect()
    {
        if (BirdCells.Count == 0 || (HasBirdGoal && !IsOpen(Objective.Birds)))
            yield break;
        for (var bird = 0; bird < BirdCellsToHit.Count; bird++)
        {
            var hasGlass = BirdCellsToHit[bird].Count > 0;
            var hasLeft = BirdCells[bird].Count == 0;
            if (hasGlass || hasLeft || freedBirds.Contains(bird))
                continue;

            freedBirds.Add(bird);
            List<Cell> cells = [.. BirdCells[bird]];
            if (HasBirdGoal)
                yield return StartRoutine(Board.BirdFlight.FlyToGoal(cells));
            else
                RemovePicture(cells);

            BirdCells[bird].Clear();
            OpenCells(cells);
        }

        UpdateGoal();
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
        NoteCleared();
    }

    private static void RemovePicture(List<Cell> cells)
    {
        foreach (var cell in cells)
            Destroy(cell.Tile.Find(PartOfBird));
    }

    private void UpdateGoal()
    {
        if (BirdsLeft > 0)
        {
            Goals.ShowNumber(CountText, BirdsLeft);
            return;
        }

        if (!IsOpen(Objective.Birds))
            return;
        Board.Goals.Meet(Objective.Birds);
        Board.Goals.TickRow(CountText, tick: -20);
    }

    /// <summary>The middle of a bird or worm, in front of everything on the board.</summary>
    internal Vector3 CentreOf(List<Cell> cells)
    {
        var (first, last) = (cells[0].Tile.Position, cells[0].Tile.Position);
        foreach (var cell in cells)
            (first, last) = (Vector3.Min(first, cell.Tile.Position), Vector3.Max(last, cell.Tile.Position));
        return ((first + last) / 2) with { Z = -7.5f };
    }

    public void ShowBirdsLeft() => Goals.ShowRemaining(CountText, BirdsLeft, IsOpen(Objective.Birds));

    // ---- From the level ----

    /// <summary>What the level says of a bird besides its cells.</summary>
    /// <param name="Corner">The upper left of its drawing.</param>
    /// <param name="Shape">One of <see cref="BirdShapes"/>, or for a rectangle the number of its rows.</param>
    private sealed record BirdOfLevel((int Row, int Column) Corner, int Shape, bool IsMirrored);

    /// <summary>In the order of their footprints.</summary>
    private List<BirdOfLevel> birdsOfLevel = [];

    /// <summary>The cells that birds will cover, for the reader of the level, which puts them under glass.</summary>
    internal Footprints BirdFootprints { get; private set; } = new();

    internal void ReadPlaces(LevelDocument document)
    {
        if (!IsOpen(Objective.Birds))
            return;
        areFreedCellsFilled = document.Bool("FillPrincess");
        IsGlassDouble = document.Bool("DoubleLayer");
        if (document.Has("IsPrincessObj"))
            HasBirdGoal = document.Bool("IsPrincessObj");

        var rows = document.Ints("PrincessBlockX");
        var columns = document.Ints("PrincessBlockY");
        List<bool> flips = document.Has("PrincessFlip") ? document.Bools("PrincessFlip") : [];
        BirdFootprints = Footprints.Read(document, "Princess", BirdShapes.CellsOf, out var shapes);
        birdsOfLevel =
        [
            .. rows.Select((row, i) => new BirdOfLevel((row, columns[i]), shapes[i], flips.ElementAtOrDefault(i))),
        ];
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < BirdFootprints.Count; i++)
        {
            var bird = birdsOfLevel[i];
            Place(Footprints.CellsOf(BirdFootprints, i), bird.Corner, bird.Shape, bird.IsMirrored);
        }
    }
}
