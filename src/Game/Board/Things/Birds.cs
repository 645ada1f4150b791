using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Birds behind glass ("princesses").</summary>
public sealed class Birds : ThingOnBoard
{
    /// <summary>The text beside their goal that says how many are left.</summary>
    internal static BoardText Text => board => ref board.Birds.princessTxt;

    private const string Piece = "princess";

    /// <summary>Behind the sweets that fall into a bird's freed cells, but in front of the tiles.</summary>
    private const int OrderBehindSweets = -4;

    /// <summary>Sweets fall into the cells that have lost their glass.</summary>
    private bool fillPrincess;

    /// <summary>All cells of each bird, and those of them that still have glass.</summary>
    public readonly List<List<BlockManager>> princessBlocks = [], princessBlocksList = [];

    /// <summary>By their place in these lists: those that are free.</summary>
    private readonly List<int> completedPrincess = [];

    /// <summary>Still behind glass.</summary>
    public int princessCounter;

    private int totalPrincess;
    private TextView? princessTxt;

    private List<int> princessX = [], princessY = [];

    public bool isPrincessObjective = true;

    internal Footprints birdCells = new(0);

    /// <summary>Rows of a rectangle or, once the cells have been found, the number of the shape; and columns.</summary>
    private List<int> birdSizes = [], birdWidths = [];

    private List<bool> birdFlips = [];

    /// <summary>The glass over the birds has two layers.</summary>
    internal bool isGlassDouble;

    /// <summary>Birds by shape, drawn: each text is a row, "#" a cell.</summary>
    private static readonly Dictionary<int, (int Row, int Column)[]> Drawn = new()
    {
        [1] = CellShapes.ParseShape("##", "##"),
        [2] = CellShapes.ParseShape(".#.", "###", ".#."),
        [3] = CellShapes.ParseShape("..#..", ".###.", "#####"),
        [4] = CellShapes.ParseShape("###"),
        [5] = CellShapes.ParseShape("#", "#", "#"),
        [6] = CellShapes.ParseShape("###", "###"),
        [7] = CellShapes.ParseShape("##", "##", "##"),
        [8] = CellShapes.ParseShape(".#", "##", "##", ".#"),
        [9] = CellShapes.ParseShape("####.", "#####", "#####", ".###."),
        [10] = CellShapes.ParseShape(".#", "##"),
        [11] = CellShapes.ParseShape("#####", "#####", "#####", ".###."),
        [12] = CellShapes.ParseShape(".#.", ".#.", "###", ".#."),
        [13] = CellShapes.ParseShape(".##.", "####", ".##.", "####", ".##."),
        [16] = [(0, 1), (1, 1), (1, 0)],
        [17] = CellShapes.ParseShape("#.", "##"),
        [18] = CellShapes.ParseShape("#.", "##", "##", "#."),
        [19] = CellShapes.ParseShape("#", "#"),
    };

    internal void Read(LevelDocument level) => fillPrincess = level.Bool("FillPrincess");

    /// <summary>Each cell gets its part of the drawing.</summary>
    /// <param name="corner">The cell at the upper left of the drawing; the bird itself may leave it free.</param>
    /// <param name="isMirrored">Only where the shape stays the same.</param>
    public void Place(List<BlockManager> cells, (int Row, int Column) corner, int shape, bool isMirrored)
    {
        princessBlocks.Add([.. cells]);
        princessBlocksList.Add([.. cells]);
        totalPrincess = princessCounter = princessBlocks.Count;
        LoadSoundPrefeb("BirdSounds");

        var drawing = new BirdDrawing([.. cells.Select(cell => (cell._RowID - corner.Row, cell._ColumnID - corner.Column))], shape);
        isMirrored &= drawing.IsSymmetrical;
        foreach (var cell in cells)
        {
            var piece = Templates.Load("Prefabs/GamePlay/princess" + Digits(drawing.Shape))?.Spawn(cell._Block);
            if (piece == null) continue;
            piece.Name = Piece;
            piece.Tag = Digits(shape);
            piece.LocalPosition = new Vector3(0, 0, -0.1f);
            var part = drawing.PartOf(cell._RowID - corner.Row, cell._ColumnID - corner.Column, isMirrored);
            foreach (var picture in piece.GetAllBelow<SpriteView>(withInactive: true))
                (picture.Part, picture.Size, picture.FlipX) = (part, new Vector2(Board.ObjectBaseScale), isMirrored);
            if (cell._BlockType != TwoVacantStones) HideOuterPane(piece);
        }
    }

    /// <summary>Things fall past the birds' cells.</summary>
    internal bool AreOn(BlockManager cell) => Holds(fillPrincess ? princessBlocksList : princessBlocks, cell);

    /// <summary>Nothing new is put there.</summary>
    internal bool KeepSweetsOut(BlockManager cell) => !fillPrincess && Holds(princessBlocks, cell);

    /// <param name="countDestroyed">Also birds that lost cells already.</param>
    internal bool isPrincessBlock(BlockManager b, bool countDestroyed) =>
        GroupOf(countDestroyed ? princessBlocks : princessBlocksList, b) >= 0;

    internal bool isPrincessOrSnowBlock(BlockManager b) => b._BlockType == CellCode.Snow || isPrincessBlock(b, false);

    internal void CrackGlass(BlockManager cell)
    {
        cell._BlockType = LastVacantStone;
        SplinterGlass(cell);
    }

    /// <returns>Whether there was a bird behind it.</returns>
    internal bool BreakGlass(BlockManager cell)
    {
        if (princessBlocksList.Find(bird => bird.Contains(cell)) is not { } cells) return false;
        cells.Remove(cell);
        SplinterGlass(cell);
        Destroy(cell._Block.Find(Piece + "/glass/glassObject"));
        if (fillPrincess && cell._Block.Find(Piece) is { } piece) piece.Require<SpriteView>().SortingOrder = OrderBehindSweets;
        return true;
    }

    private void SplinterGlass(BlockManager cell)
    {
        AddPoints(750, cell);
        StartClip(getSound("BirdSounds", "Layer_Break_Sound"));
        var bird = cell._Block.Find(Piece);
        if (bird == null) return;
        HideOuterPane(bird);
        var splinters = bird.Find("glassBreakParticle");
        if (splinters == null) return;
        splinters.Position = bird.Position with { Z = -5.25f };
        // Shown anew, they start again.
        splinters.SetActive(false);
        splinters.SetActive(true);
    }

    private static void HideOuterPane(SceneObject bird)
    {
        var picture = bird.Require("glass").Require<SpriteView>();
        picture.Color = picture.Color.WithAlpha(0);
    }

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        // On a level that does not ask for them they are there to be looked at.
        var isGoal = isPrincessObjective;
        if (princessBlocks.Count == 0 || (isGoal && !IsOpen(Objective.Princess))) yield break;
        for (var bird = 0; bird < princessBlocksList.Count; bird++)
        {
            if (princessBlocksList[bird].Count > 0 || !completedPrincess.AddOnce(bird) || princessBlocks[bird].Count == 0) continue;
            List<BlockManager> cells = [.. princessBlocks[bird]];
            if (isGoal) yield return StartRoutine(Free(cells));
            else
                foreach (var cell in cells) Destroy(cell._Block.Find(Piece));
            princessBlocks[bird].Clear();
            foreach (var cell in cells)
            {
                AddPoints(isGoal ? 500 : 1000, cell);
                NoteChanged(cell);
            }

            addToMatchedBlock(cells);
            NoteCleared();
        }

        Count();
    }

    private void Count()
    {
        princessCounter = princessBlocksList.Count(cells => cells.Count > 0);
        if (princessCounter > 0)
        {
            Goals.ShowNumber(princessTxt, princessCounter);
            return;
        }

        if (!IsOpen(Objective.Princess)) return;
        Board.Goals.Meet(Objective.Princess);
        Board.Goals.TickRow(princessTxt, tick: -20);
    }

    /// <summary>Its pieces come together, and it flies to its goal.</summary>
    private IEnumerator<Wait> Free(List<BlockManager> cells)
    {
        var bird = new SceneObject("bird", Object) { Layer = FlightLayer, Position = birdCenter(cells) };
        var smoke = ParticleSpawner.ParticlePool.Spawn(GoalFlights.SmokeTrail, bird);
        if (smoke != null) smoke.LocalPosition = new Vector3(0, 0, 0.001f);
        foreach (var cell in cells)
        {
            var piece = cell._Block.Find(Piece);
            if (piece == null) continue;
            piece.SetParent(bird);
            piece.LocalPosition = piece.LocalPosition with { Z = 0 };
            piece.Require<SpriteView>().SortingOrder = 0;
        }

        bird.SetLayer(FlightLayer, withChildren: true);
        bird.DoScale(1.3f, 0.1f).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.1f);
        StartClip(getSound("BirdSounds", "Bird_Collect_Sound"));
        yield return Wait.Seconds(0.6f);
        bird.DoScale(0.3f, 0.5f).SetEase(Ease.Linear);
        var icon = IconOf(ObjectiveRow.Princess);
        if (icon == null) Destroy(bird, 0.5f);
        else SendToGoal(bird, icon, [bird.Position, icon.Position with { Z = bird.Position.Z }], 0.5f, Ease.Linear, destroyCollectBird);
    }

    /// <summary>The middle of a bird, in front of everything on the board.</summary>
    internal Vector3 birdCenter(List<BlockManager> cells)
    {
        var (first, last) = (cells[0]._Block.Position, cells[0]._Block.Position);
        foreach (var cell in cells) (first, last) = (Vector3.Min(first, cell._Block.Position), Vector3.Max(last, cell._Block.Position));
        return ((first + last) / 2) with { Z = -7.5f };
    }

    /// <summary>A freed bird reaches the boss, or its row on a level without one.</summary>
    private void destroyCollectBird(collectCandyComplete ccc)
    {
        var isAtBoss = Board.Boss.IsHere && !Board.Boss.IsHealed;
        if (!isAtBoss) Board.GoalFlights.ShowArrival(ccc);
        else Board.Boss.ShowBossHit("mole_hit", GamePlayUI.instance!.TopPanel);
        Destroy(ccc.candySmall);
    }

    public void updatePrincessTxt() => Goals.ShowRemaining(princessTxt, princessCounter, IsOpen(Objective.Princess));

    internal void ReadPlaces(LevelDocument document)
    {
        princessX = document.Ints("PrincessBlockX", princessX);
        princessY = document.Ints("PrincessBlockY", princessY);
        birdSizes = document.Ints("PrincessSizeRow", birdSizes);
        birdWidths = document.Ints("PrincessSizeCol", birdWidths);
        if (Board.Goals.IsOpen(Objective.Princess))
        {
            foreach (var name in (string[])["PrincessBlockX", "PrincessBlockY", "PrincessSizeRow", "PrincessSizeCol"])
                if (!document.Has(name)) throw new LevelException(name, "is missing");
            if (document.Has("PrincessFlip")) birdFlips = document.Bools("PrincessFlip");
            Read(document);
            isGlassDouble = document.Bool("DoubleLayer");
            if (document.Has("IsPrincessObj")) isPrincessObjective = document.Bool("IsPrincessObj");
        }

        while (birdFlips.Count < princessX.Count) birdFlips.Add(false);
    }

    internal void FindCells()
    {
        if (Board.Goals.IsOpen(Objective.Princess))
            birdCells = Footprints.SizedPlaces("PrincessBlockX", princessX, princessY, birdSizes, birdWidths, CustomPrincess);
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < birdCells.Count; i++) Place(Footprints.CellsOf(birdCells, i), (princessX[i], princessY[i]), birdSizes[i], birdFlips[i]);
    }

    private void CustomPrincess(int shapeId, int i, List<List<int>> rows, List<List<int>> cols) =>
        CellShapes.Cover(BirdShape(shapeId), princessX[i], princessY[i], i, rows, cols);

    public static IReadOnlyCollection<int> BirdShapes => Drawn.Keys;

    public static (int Row, int Column)[] BirdShape(int shape) => Drawn.GetValueOrDefault(shape, []);

    /// <summary>The shape with exactly these cells.</summary>
    public static int? ShapeOfBird((int Row, int Column)[] cells)
    {
        foreach (var (shape, all) in Drawn)
            if (all.Length == cells.Length && Array.TrueForAll(cells, all.Contains)) return shape;
        return null;
    }

    /// <summary>The first bird, as it sits on the board.</summary>
    public static string BirdIcon(LevelDocument document)
    {
        var (size, width) = (document.Ints("PrincessSizeRow", []).FirstOrDefault(), document.Ints("PrincessSizeCol", []).FirstOrDefault());
        var shape = size < Footprints.FirstShape ? ShapeOfBird(CellShapes.Block(size, width)) : Footprints.ShapeNumber("PrincessSizeRow", size);
        return shape is { } drawn && BirdShapes.Contains(drawn) ? $"princess{drawn}" : "bird-1";
    }

    /// <summary>Gives each cell of a bird the splinters of its glass: more at the edge than inside.</summary>
    public void AddBlastParticlesInPrincess()
    {
        foreach (var cell in princessBlocks.SelectMany(group => group))
        {
            var bird = cell._Block.Find("princess");
            if (bird == null) continue;
            var isInner = cell._AdjacentBlocks.Count == 4
                && cell._AdjacentBlocks.TrueForAll(other => other._Block.Find("princess") != null);
            var pane = isInner ? "Prefabs/GamePlay/gingerman_glass-mid" : "Prefabs/GamePlay/gingerman_glass";
            var glass = Templates.Load(pane)?.Spawn(bird, keepWorldTransform: true, active: false);
            if (glass != null) glass.Name = "glassBreakParticle";
        }
    }
}

/// <summary>Which drawing a bird has, and what of it each cell shows.</summary>
/// <param name="cells">Its cells, seen from the corner of the drawing.</param>
/// <param name="shape">What the level says: a shape, or for a rectangle only the number of its rows.</param>
internal sealed class BirdDrawing((int Row, int Column)[] cells, int shape)
{
    private const int Square = 1;

    /// <summary>The edge of the board may cut a shape; a rectangle without a drawing of its own gets the square bird, stretched.</summary>
    public int Shape { get; } = Birds.ShapeOfBird(cells) ?? (Array.TrueForAll(cells, Birds.BirdShape(shape).Contains) ? shape : Square);

    private (int Row, int Column)[] Drawn => Array.TrueForAll(cells, Birds.BirdShape(Shape).Contains) ? Birds.BirdShape(Shape) : cells;

    public bool IsSymmetrical => Array.TrueForAll(Drawn, cell => Drawn.Contains((cell.Row, Columns - 1 - cell.Column)));

    private int Rows => Drawn.Max(cell => cell.Row) + 1;

    private int Columns => Drawn.Max(cell => cell.Column) + 1;

    public PicturePart PartOf(int row, int column, bool isMirrored)
    {
        var size = new Vector2(Columns, Rows);
        var from = new Vector2(isMirrored ? Columns - 1 - column : column, row);
        return new PicturePart(from / size, (from + Vector2.One) / size);
    }
}
