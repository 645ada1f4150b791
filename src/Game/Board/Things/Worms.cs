using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Worms in their glass tubes.</summary>
public sealed class Worms : ThingOnBoard
{
    private const string Piece = "worms";
    private const int StandingWorm = 1, SmallStandingWorm = 2, LyingWorm = 3, SmallLyingWorm = 4;

    /// <summary>All cells of each worm, and those of them that still have glass or paper.</summary>
    public readonly List<List<BlockManager>> wormsBlocks = [], wormsBlocksList = [];

    /// <summary>By their place in these lists: those that are free.</summary>
    private readonly List<int> completedWorms = [];

    /// <summary>Still to free, and those of the level.</summary>
    public int wormsCounter;

    private int totalworms;

    private List<int> wormsX = [], wormsY = [];

    internal Footprints wormCells = new(0);

    /// <summary>Rows of a rectangle or, once the cells have been found, the number of the shape; and columns.</summary>
    private List<int> wormSizes = [], wormWidths = [];

    /// <summary>Each cell shows its part of the tube, and the worm in it.</summary>
    /// <param name="shape">One of the four shapes, or the rows of a rectangle, which has no tube.</param>
    internal void Place(List<BlockManager> cells, int shape)
    {
        wormsBlocks.Add([.. cells]);
        wormsBlocksList.Add([.. cells]);
        totalworms = wormsCounter = wormsBlocks.Count;
        for (var i = 0; i < cells.Count; i++)
        {
            var tube = cells[i]._BlockInnerSprite!;
            var glass = AddPart(tube.Object, "Prefabs/GamePlay/glassObject", "glassObject", new Vector3(0, 0, -0.006f));
            if (glass != null) glass.Require<sp2dSprite>().SetSprite(tube.Sprite);
            LayTube(tube, shape, i, cells.Count);

            var piece = AddPart(cells[i]._Block, "Prefabs/GamePlay/worm" + Digits(shape), Piece, new Vector3(0, 0, -0.001f));
            if (piece == null) continue;
            piece.Tag = Digits(shape);
            piece.Require<sp2dSprite>().spriteId = i;
            if (i > 0 || AddPart(piece, "Prefabs/GamePlay/wormEyes", "eyes", Vector3.Zero) is not { } eyes) continue;
            eyes.LocalAngle = shape is LyingWorm or SmallLyingWorm ? 90 : 0;
        }
    }

    /// <summary>A tube has its mouth at one end and its bottom at the other; they overlap the cells by a little.</summary>
    private static void LayTube(sp2dSprite tube, int shape, int place, int length)
    {
        const float depth = -0.006f;
        var isStanding = shape is StandingWorm or SmallStandingWorm;
        var isWhole = shape is StandingWorm or LyingWorm ? length == 3 : shape is SmallStandingWorm or SmallLyingWorm && length == 2;
        if (!isWhole) return;
        // Of three pieces; a tube over two cells has no middle one.
        var part = place == 0 ? 1 : place == length - 1 ? 3 : 2;
        tube.SetSprite("big_worm_glass_" + Digits(isStanding ? 4 - part : part));
        if (isStanding) tube.Object.LocalAngle = 90;
        if (part == 2) return;
        // Ends reach a little over the cell's edge.
        var outward = (part == 1 ? -1 : 1) * (length == 3 ? 0.021f : 0.01f);
        tube.Object.LocalPosition = isStanding ? new Vector3(0, -outward, depth) : new Vector3(outward, 0, depth);
    }

    /// <summary>Under glass or paper.</summary>
    internal bool AreOn(BlockManager cell) => Holds(wormsBlocksList, cell);

    /// <summary>The glass breaks; the paper around the worm is still there.</summary>
    internal void Unwrap(BlockManager cell)
    {
        Show(cell);
        EffectOver(cell, "big_worm_glass_break", 0);
        var wrapper = cell._BlockInnerSprite;
        if (wrapper == null) return;
        if (wrapper.Sprite.Length > 0) wrapper.SetSprite("big_worm_wraper_" + wrapper.Sprite[^1]);
        Destroy(wrapper.Object.Find("glassObject"));
        CountLayer();
    }

    internal void Free(BlockManager cell)
    {
        wormsBlocksList[GroupOf(wormsBlocksList, cell)].Remove(cell);
        EffectOver(cell, "big_worm_wrapper_break", 0);
        Show(cell);
        CountLayer();
    }

    /// <summary>It lies on its paper now, no longer under the glass.</summary>
    private static void Show(BlockManager cell)
    {
        const int aboveJelly = -4;
        if (cell._Block.Find(Piece) is { } worm) worm.Require<sp2dSprite>().SortingOrder = aboveJelly;
    }

    /// <summary>Glass and paper count as two layers of jelly: a level may ask for both, jelly and worms.</summary>
    private void CountLayer() => Board.Jelly.Add(-1);

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        for (var i = 0; i < wormsBlocksList.Count; i++)
        {
            if (!wormsBlocksList[i].TrueForAll(IsFreeOfGlass) || !completedWorms.AddOnce(i)) continue;
            List<BlockManager> cells = [.. wormsBlocks[i]];
            if (cells.Count == 0) continue;
            // What makes the boss well again.
            var health = cells.Count == 3 ? 4 : 2;
            Board.Boss.ExpectHealth(health);
            StartRoutine(Board.Spotlight.BlackBgAnimForButterfly1(2.5f));
            yield return StartRoutine(LetGo(cells));
            wormsBlocks[i].Clear();
            wormsBlocksList[i].Clear();
            addToMatchedBlock(cells);
            NoteCleared();
            yield return StartRoutine(Board.Boss.IncreaseMoleHealth(health));
        }

        wormsCounter = wormsBlocks.Count(cells => cells.Count > 0);
    }

    private static bool IsFreeOfGlass(BlockManager cell) => cell._BlockType is CellCode.Plain or CellCode.VacantPlain;

    /// <summary>It runs to the boss, if there is one that can still use it.</summary>
    private IEnumerator<Wait> LetGo(List<BlockManager> cells)
    {
        var isLarge = cells[0]._Block.Find(Piece) is { } piece && piece.Tag is "1" or "3";
        var worm = Templates.Load("Prefabs/GamePlay/" + (isLarge ? "big_worm_free" : "small_worm_free"))?.Spawn(Object);
        foreach (var cell in cells) Destroy(cell._Block.Find(Piece));
        if (worm == null) yield break;
        worm.Name = "Worm";
        worm.Position = wormCenter(cells);
        worm.SetLayer(FlightLayer, withChildren: true);
        yield return Wait.Seconds(0.07f);
        if (!IsUndecided || !IsOpen(Objective.BossHealth))
        {
            Destroy(worm);
            yield break;
        }

        StartClip("wormDeath");
        worm.DoMove(Board.Boss.BossTarget with { Z = worm.Position.Z }, 0.4f).SetEase(Ease.Linear);
        worm.DoScale(0.05f, 0.2f).SetDelay(0.25f).SetEase(Ease.InQuad);
        yield return Wait.Seconds(1);
        Destroy(worm);
    }

    private Vector3 wormCenter(List<BlockManager> cells) => Board.Birds.birdCenter(cells);

    internal void ReadPlaces(LevelDocument document)
    {
        if (!document.Has("wormsAdded")) return;
        wormsX = document.Ints("wormsBlockX", []);
        wormsY = document.Ints("wormsBlockY", []);
        wormSizes = document.Ints("wormsSizeRow", []);
        wormWidths = document.Ints("wormsSizeCol", []);
    }

    internal void FindCells(LevelDocument document)
    {
        if (document.Has("wormsAdded")) wormCells = Footprints.SizedPlaces("wormsBlockX", wormsX, wormsY, wormSizes, wormWidths, CustomWorms);
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < wormCells.Count; i++) Place(Footprints.CellsOf(wormCells, i), wormSizes[i]);
    }

    private void CustomWorms(int shapeId, int i, List<List<int>> rows, List<List<int>> cols) =>
        CellShapes.Cover(CellShapes.Strip(shapeId), wormsX[i], wormsY[i], i, rows, cols);
}
