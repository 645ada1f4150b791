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
    /// <summary>The text beside their goal that says how many are left.</summary>
    internal static BoardText Text => board => ref board.Birds.birdText;

    /// <summary>
    /// What each cell of a bird has below its tile: its part of the picture, and the glass over that.
    /// </summary>
    private const string PartOfBird = "princess";

    private const string Splinters = "glassBreakParticle";

    /// <summary>
    /// The sorting order of a bird behind the sweets that fall into its freed cells, but in front of the tiles.
    /// </summary>
    private const int OrderBehindSweets = -4;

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

    private TextView? birdText;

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
    /// <param name="shape">As in <see cref="birdSizes"/>, once the cells are found.</param>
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
                HideOuterPane(piece);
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
        SplinterGlass(cell);
    }

    /// <summary>Breaks the last layer over a cell.</summary>
    /// <returns>False if there was no bird behind it.</returns>
    internal bool BreakGlass(Cell cell)
    {
        if (BirdCellsToHit.Find(bird => bird.Contains(cell)) is not { } cells)
            return false;
        cells.Remove(cell);
        SplinterGlass(cell);
        Destroy(cell.Tile.Find(PartOfBird + "/glass/glassObject"));
        // Sweets will fall in front of it.
        if (areFreedCellsFilled && cell.Tile.Find(PartOfBird) is { } piece)
            piece.Require<SpriteView>().SortingOrder = OrderBehindSweets;
        return true;
    }

    private void SplinterGlass(Cell cell)
    {
        AddPoints(750);
        StartClip(GetSound("BirdSounds", "Layer_Break_Sound"));
        var bird = cell.Tile.Find(PartOfBird);
        if (bird == null)
            return;
        HideOuterPane(bird);
        var splinters = bird.Find(Splinters);
        if (splinters == null)
            return;
        splinters.Position = bird.Position with { Z = -5.25f };
        // Shown anew, they start again.
        splinters.SetActive(false);
        splinters.SetActive(true);
    }

    /// <summary>
    /// Prepares the splinters that fly when the glass over a cell breaks. Cells at the edge of a bird have others than
    /// those inside.
    /// </summary>
    public void AddGlassSplinters()
    {
        foreach (var cell in BirdCells.SelectMany(group => group))
        {
            var bird = cell.Tile.Find(PartOfBird);
            if (bird == null)
                continue;
            var isInner =
                cell.Neighbours.Count == 4 && cell.Neighbours.TrueForAll(other => other.Tile.Find(PartOfBird) != null);
            var pane = isInner ? "Prefabs/GamePlay/gingerman_glass-mid" : "Prefabs/GamePlay/gingerman_glass";
            var glass = Templates.Load(pane)?.Spawn(bird, keepWorldTransform: true, active: false);
            if (glass != null)
                glass.Name = Splinters;
        }
    }

    private static void HideOuterPane(SceneObject bird)
    {
        var picture = bird.Require("glass").Require<SpriteView>();
        picture.Color = picture.Color.WithAlpha(0);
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
                yield return StartRoutine(FlyToGoal(cells));
            else
                RemovePicture(cells);
            BirdCells[bird].Clear();
            foreach (var cell in cells)
            {
                AddPoints(HasBirdGoal ? 500 : 1000);
                NoteChanged(cell);
            }

            HitAndQueue(cells);
            NoteCleared();
        }

        UpdateGoal();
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
            Goals.ShowNumber(birdText, BirdsLeft);
            return;
        }

        if (!IsOpen(Objective.Birds))
            return;
        Board.Goals.Meet(Objective.Birds);
        Board.Goals.TickRow(birdText, tick: -20);
    }

    /// <summary>The parts of a bird leave their cells together, as one picture.</summary>
    private IEnumerator<Wait> FlyToGoal(List<Cell> cells)
    {
        var bird = new SceneObject("bird", Object) { Layer = FlightLayer, Position = CentreOf(cells) };
        var smoke = ParticleSpawner.ParticlePool.Spawn(GoalFlights.SmokeTrail, bird);
        if (smoke != null)
            smoke.LocalPosition = new Vector3(0, 0, 0.001f);
        foreach (var cell in cells)
        {
            var piece = cell.Tile.Find(PartOfBird);
            if (piece == null)
                continue;
            piece.SetParent(bird);
            piece.LocalPosition = piece.LocalPosition with { Z = 0 };
            piece.Require<SpriteView>().SortingOrder = 0;
        }

        bird.SetLayer(FlightLayer, withChildren: true);
        bird.DoScale(1.3f, 0.1f).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.1f);
        StartClip(GetSound("BirdSounds", "Bird_Collect_Sound"));
        yield return Wait.Seconds(0.6f);
        bird.DoScale(0.3f, 0.5f).SetEase(Ease.Linear);
        var icon = IconOf(ObjectiveRow.Birds);
        if (icon == null)
        {
            Destroy(bird, 0.5f);
            yield break;
        }

        var end = icon.Position with { Z = bird.Position.Z };
        SendToGoal(bird, icon, [bird.Position, end], 0.5f, Ease.Linear, CollectBird);
    }

    /// <summary>The middle of a bird or worm, in front of everything on the board.</summary>
    internal Vector3 CentreOf(List<Cell> cells)
    {
        var (first, last) = (cells[0].Tile.Position, cells[0].Tile.Position);
        foreach (var cell in cells)
            (first, last) = (Vector3.Min(first, cell.Tile.Position), Vector3.Max(last, cell.Tile.Position));
        return ((first + last) / 2) with { Z = -7.5f };
    }

    /// <summary>A freed bird reaches the boss, or its row on a level without one.</summary>
    private void CollectBird(FlightArrival arrival)
    {
        var isAtBoss = Board.Boss.IsHere && !Board.Boss.IsHealedInMove;
        if (isAtBoss)
            Board.Boss.ShowBossHit("mole_hit", LevelScreen.Instance!.TopPanel);
        else
            Board.GoalFlights.ShowArrival(arrival);
        Destroy(arrival.FlyingCopy);
    }

    public void ShowBirdsLeft() => Goals.ShowRemaining(birdText, BirdsLeft, IsOpen(Objective.Birds));

    // ---- From the level ----

    /// <summary>What the level says of each bird: the upper left cell of its drawing.</summary>
    private List<int> birdRows = [],
        birdColumns = [];

    /// <summary>
    /// Its rows and columns, or from 101 on a shape: 103 is shape 3 of <see cref="BirdShapes"/>, and the width says
    /// nothing. Once <see cref="FindCells"/> has run, the number of the shape itself stands here.
    /// </summary>
    private List<int> birdSizes = [],
        birdWidths = [];

    /// <summary>Whether its picture is mirrored.</summary>
    private List<bool> birdFlips = [];

    /// <summary>The cells that birds will cover, for the reader of the level, which puts them under glass.</summary>
    internal Footprints BirdFootprints { get; private set; } = new();

    internal void ReadPlaces(LevelDocument document)
    {
        birdRows = document.Ints("PrincessBlockX", birdRows);
        birdColumns = document.Ints("PrincessBlockY", birdColumns);
        birdSizes = document.Ints("PrincessSizeRow", birdSizes);
        birdWidths = document.Ints("PrincessSizeCol", birdWidths);
        if (IsOpen(Objective.Birds))
            ReadRules(document);
        while (birdFlips.Count < birdRows.Count)
            birdFlips.Add(false);
    }

    private void ReadRules(LevelDocument document)
    {
        foreach (var name in (string[])["PrincessBlockX", "PrincessBlockY", "PrincessSizeRow", "PrincessSizeCol"])
            if (!document.Has(name))
                throw new LevelException(name, "is missing");
        if (document.Has("PrincessFlip"))
            birdFlips = document.Bools("PrincessFlip");
        areFreedCellsFilled = document.Bool("FillPrincess");
        IsGlassDouble = document.Bool("DoubleLayer");
        if (document.Has("IsPrincessObj"))
            HasBirdGoal = document.Bool("IsPrincessObj");
    }

    internal void FindCells()
    {
        if (IsOpen(Objective.Birds))
            BirdFootprints = Footprints.FindSized(
                "PrincessBlockX",
                birdRows,
                birdColumns,
                ref birdSizes,
                birdWidths,
                BirdShapes.CellsOf
            );
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < BirdFootprints.Count; i++)
            Place(Footprints.CellsOf(BirdFootprints, i), (birdRows[i], birdColumns[i]), birdSizes[i], birdFlips[i]);
    }
}
