using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Worms lie in glass tubes on two or three cells, in levels with a boss. Hits break the glass and then the wrapping
/// below it. A worm that is free runs to the boss and heals him, so players had better leave it alone.
/// </summary>
public sealed partial class Worms : ThingOnBoard
{
    /// <summary>The cells of each worm. The list of one that has left the board is empty.</summary>
    public readonly List<List<Cell>> WormCells = [];

    /// <summary>By the same place: those of its cells that still have glass or wrapping.</summary>
    public readonly List<List<Cell>> WormCellsToHit = [];

    /// <summary>Worms that have been let go, by the same place.</summary>
    private readonly List<int> freedWorms = [];

    public int WormsLeft => WormCells.Count(cells => cells.Count > 0);

    /// <summary>What the level says of each worm: its upper left cell.</summary>
    private List<int> wormRows = [],
        wormColumns = [];

    /// <summary>
    /// Its shape as 101 to 104, and once the cells have been found as 1 to 4. Below 100 the level gives rows and
    /// columns instead.
    /// </summary>
    private List<int> wormSizes = [],
        wormWidths = [];

    /// <summary>
    /// The cells that worms will cover, for the reader of the level, which lays jelly there: its two layers are glass
    /// and wrapping.
    /// </summary>
    internal Footprints WormFootprints { get; private set; } = new();

    /// <param name="shape">One of the four shapes, or the rows of a rectangle, which has no tube.</param>
    internal void Place(List<Cell> cells, int shape)
    {
        WormCells.Add([.. cells]);
        WormCellsToHit.Add([.. cells]);
        for (var i = 0; i < cells.Count; i++)
        {
            LayGlass(cells[i].Jelly!);
            LayTube(cells[i].Jelly!, shape, i, cells.Count);
            LayPieceOfWorm(cells[i], shape, i);
        }
    }

    /// <summary>Whether a worm lies on the cell that still has glass or wrapping there.</summary>
    internal bool AreOn(Cell cell) => Holds(WormCellsToHit, cell);

    /// <summary>The glass breaks. The wrapping around the worm is still there.</summary>
    internal void Unwrap(Cell cell)
    {
        ShowAboveJelly(cell);
        EffectOver(cell, "big_worm_glass_break", 0);
        var wrapper = cell.Jelly;
        if (wrapper == null)
            return;
        // Pieces of glass and wrapping have the same numbers.
        if (wrapper.Sprite.Length > 0)
            wrapper.SetSprite("big_worm_wraper_" + wrapper.Sprite[^1]);
        Destroy(wrapper.Object.Find("glassObject"));
        CountLayer();
    }

    /// <summary>The wrapping of a cell breaks.</summary>
    internal void Free(Cell cell)
    {
        WormCellsToHit[GroupOf(WormCellsToHit, cell)].Remove(cell);
        EffectOver(cell, "big_worm_wrapper_break", 0);
        ShowAboveJelly(cell);
        CountLayer();
    }

    /// <summary>The worm is drawn over the jelly layer now, where its glass has been.</summary>
    private static void ShowAboveJelly(Cell cell)
    {
        const int aboveJelly = -4;
        if (cell.Tile.Find(PartOfWorm) is { } worm)
            worm.Require<BoardSprite>().SortingOrder = aboveJelly;
    }

    /// <summary>Glass and wrapping are part of the jelly that a level asks for.</summary>
    private void CountLayer() => Board.Jelly.Add(-1);

    /// <summary>Worms without glass and wrapping leave the board, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        const int healthOfLarge = 4,
            healthOfSmall = 2;
        for (var i = 0; i < WormCellsToHit.Count; i++)
        {
            var isFree = WormCellsToHit[i].TrueForAll(IsFreeOfGlass);
            if (!isFree || !freedWorms.AddOnce(i))
                continue;
            List<Cell> cells = [.. WormCells[i]];
            if (cells.Count == 0)
                continue;

            var health = cells.Count == 3 ? healthOfLarge : healthOfSmall;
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

    /// <summary>The worm runs to the boss, if there is one who can still use it.</summary>
    private IEnumerator<Wait> LetGo(List<Cell> cells)
    {
        var isLarge = cells[0].Tile.Find(PartOfWorm) is { } piece && piece.TagNumber() is StandingWorm or LyingWorm;
        var template = isLarge ? "big_worm_free" : "small_worm_free";
        var worm = Templates.Load("Prefabs/GamePlay/" + template)?.Spawn(Object);
        foreach (var cell in cells)
            Destroy(cell.Tile.Find(PartOfWorm));
        if (worm == null)
            yield break;
        worm.Name = "Worm";
        worm.Position = Board.Birds.CentreOf(cells);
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

    // ---- From the level ----

    internal void ReadPlaces(LevelDocument document)
    {
        if (!document.Has("wormsAdded"))
            return;
        wormRows = document.Ints("wormsBlockX", []);
        wormColumns = document.Ints("wormsBlockY", []);
        wormSizes = document.Ints("wormsSizeRow", []);
        wormWidths = document.Ints("wormsSizeCol", []);
    }

    internal void FindCells(LevelDocument document)
    {
        if (document.Has("wormsAdded"))
            WormFootprints = Footprints.FindSized(
                "wormsBlockX",
                wormRows,
                wormColumns,
                ref wormSizes,
                wormWidths,
                CellShapes.Strip
            );
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < WormFootprints.Count; i++)
            Place(Footprints.CellsOf(WormFootprints, i), wormSizes[i]);
    }
}
