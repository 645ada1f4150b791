using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Worms in their glass tubes.</summary>
public sealed class Worms : ThingOnBoard
{
    private const string PartOfWorm = "worms";
    private const int StandingWorm = 1, SmallStandingWorm = 2, LyingWorm = 3, SmallLyingWorm = 4;

    /// <summary>All cells of each worm, and those of them that still have glass or paper.</summary>
    public readonly List<List<Cell>> WormCells = [], WormCellsToHit = [];

    /// <summary>By their place in these lists: those that are free.</summary>
    private readonly List<int> freedWorms = [];

    public int WormsLeft => WormCells.Count(cells => cells.Count > 0);

    private List<int> wormRows = [], wormColumns = [];

    internal Footprints WormFootprints = new(0);

    /// <summary>Rows of a rectangle or, once the cells have been found, the number of the shape; and columns.</summary>
    private List<int> wormSizes = [], wormWidths = [];

    /// <summary>Each cell shows its part of the tube, and the worm in it.</summary>
    /// <param name="shape">One of the four shapes, or the rows of a rectangle, which has no tube.</param>
    internal void Place(List<Cell> cells, int shape)
    {
        WormCells.Add([.. cells]);
        WormCellsToHit.Add([.. cells]);
        for (var i = 0; i < cells.Count; i++)
        {
            var tube = cells[i].Jelly!;
            var glass = AddPart(tube.Object, "Prefabs/GamePlay/glassObject", "glassObject", new Vector3(0, 0, -0.006f));
            if (glass != null) glass.Require<BoardSprite>().SetSprite(tube.Sprite);
            LayTube(tube, shape, i, cells.Count);

            var piece = AddPart(cells[i].Tile, "Prefabs/GamePlay/worm" + Digits(shape), PartOfWorm, new Vector3(0, 0, -0.001f));
            if (piece == null) continue;
            piece.Tag = Digits(shape);
            piece.Require<BoardSprite>().SpriteId = i;
            if (i > 0 || AddPart(piece, "Prefabs/GamePlay/wormEyes", "eyes", Vector3.Zero) is not { } eyes) continue;
            eyes.LocalAngle = shape is LyingWorm or SmallLyingWorm ? 90 : 0;
        }
    }

    /// <summary>A tube has its mouth at one end and its bottom at the other; they overlap the cells by a little.</summary>
    private static void LayTube(BoardSprite tube, int shape, int place, int length)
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
    internal bool AreOn(Cell cell) => Holds(WormCellsToHit, cell);

    /// <summary>The glass breaks; the paper around the worm is still there.</summary>
    internal void Unwrap(Cell cell)
    {
        Show(cell);
        EffectOver(cell, "big_worm_glass_break", 0);
        var wrapper = cell.Jelly;
        if (wrapper == null) return;
        if (wrapper.Sprite.Length > 0) wrapper.SetSprite("big_worm_wraper_" + wrapper.Sprite[^1]);
        Destroy(wrapper.Object.Find("glassObject"));
        CountLayer();
    }

    internal void Free(Cell cell)
    {
        WormCellsToHit[GroupOf(WormCellsToHit, cell)].Remove(cell);
        EffectOver(cell, "big_worm_wrapper_break", 0);
        Show(cell);
        CountLayer();
    }

    /// <summary>It lies on its paper now, no longer under the glass.</summary>
    private static void Show(Cell cell)
    {
        const int aboveJelly = -4;
        if (cell.Tile.Find(PartOfWorm) is { } worm) worm.Require<BoardSprite>().SortingOrder = aboveJelly;
    }

    /// <summary>Glass and paper count as two layers of jelly: a level may ask for both, jelly and worms.</summary>
    private void CountLayer() => Board.Jelly.Add(-1);

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        for (var i = 0; i < WormCellsToHit.Count; i++)
        {
            if (!WormCellsToHit[i].TrueForAll(IsFreeOfGlass) || !freedWorms.AddOnce(i)) continue;
            List<Cell> cells = [.. WormCells[i]];
            if (cells.Count == 0) continue;
            // What makes the boss well again.
            var health = cells.Count == 3 ? 4 : 2;
            Board.Boss.ExpectHealth(health);
            StartRoutine(Board.Spotlight.DimDeeply(2.5f));
            yield return StartRoutine(LetGo(cells));
            WormCells[i].Clear();
            WormCellsToHit[i].Clear();
            HitAndQueue(cells);
            NoteCleared();
            yield return StartRoutine(Board.Boss.Heal(health));
        }
    }

    private static bool IsFreeOfGlass(Cell cell) => cell.Code is CellCode.Plain or CellCode.VacantPlain;

    /// <summary>It runs to the boss, if there is one that can still use it.</summary>
    private IEnumerator<Wait> LetGo(List<Cell> cells)
    {
        var isLarge = cells[0].Tile.Find(PartOfWorm) is { } piece && piece.Tag is "1" or "3";
        var worm = Templates.Load("Prefabs/GamePlay/" + (isLarge ? "big_worm_free" : "small_worm_free"))?.Spawn(Object);
        foreach (var cell in cells) Destroy(cell.Tile.Find(PartOfWorm));
        if (worm == null) yield break;
        worm.Name = "Worm";
        worm.Position = CentreOf(cells);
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

    private Vector3 CentreOf(List<Cell> cells) => Board.Birds.CentreOf(cells);

    internal void ReadPlaces(LevelDocument document)
    {
        if (!document.Has("wormsAdded")) return;
        wormRows = document.Ints("wormsBlockX", []);
        wormColumns = document.Ints("wormsBlockY", []);
        wormSizes = document.Ints("wormsSizeRow", []);
        wormWidths = document.Ints("wormsSizeCol", []);
    }

    internal void FindCells(LevelDocument document)
    {
        if (document.Has("wormsAdded")) WormFootprints = Footprints.SizedPlaces("wormsBlockX", wormRows, wormColumns, wormSizes, wormWidths, CoverWorm);
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < WormFootprints.Count; i++) Place(Footprints.CellsOf(WormFootprints, i), wormSizes[i]);
    }

    private void CoverWorm(int shape, int i, List<List<int>> rows, List<List<int>> columns) =>
        CellShapes.Cover(CellShapes.Strip(shape), wormRows[i], wormColumns[i], i, rows, columns);
}
