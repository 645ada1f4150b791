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
    /// <summary>What a worm of three cells gives the boss, and one of two.</summary>
    private const int HealthOfLarge = 4,
        HealthOfSmall = 2;

    /// <summary>The cells of each worm. The list of one that has left the board is empty.</summary>
    public readonly List<List<Cell>> WormCells = [];

    /// <summary>For each worm, in the same order: those of its cells that still have glass or wrapping.</summary>
    public readonly List<List<Cell>> WormCellsToHit = [];

    /// <summary>Places of worms that have been let go, so that none is let go twice.</summary>
    private readonly List<int> freedWorms = [];

    public int WormsLeft => WormCells.Count(cells => cells.Count > 0);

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

    // ---- Hits ----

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

    // ---- Free worms ----

    /// <summary>Worms without glass and wrapping leave the board, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        for (var worm = 0; worm < WormCells.Count; worm++)
        {
            var isFree = WormCellsToHit[worm].TrueForAll(IsFreeOfGlass);
            if (!isFree || freedWorms.Contains(worm))
                continue;
            freedWorms.Add(worm);
            if (WormCells[worm].Count > 0)
                yield return StartRoutine(Collect(worm));
        }
    }

    private static bool IsFreeOfGlass(Cell cell) => cell.Code is CellCode.Plain or CellCode.VacantPlain;

    /// <param name="worm">Its place in <see cref="WormCells"/>.</param>
    private IEnumerator<Wait> Collect(int worm)
    {
        List<Cell> cells = [.. WormCells[worm]];
        var health = cells.Count == 3 ? HealthOfLarge : HealthOfSmall;
        Board.BossHealing.NoteFreeWorm();
        StartRoutine(Board.Spotlight.DimDeeply(2.5f));
        yield return StartRoutine(RunToBoss(cells));

        WormCells[worm].Clear();
        WormCellsToHit[worm].Clear();
        HitAndQueue(cells);
        NoteCleared();
        yield return StartRoutine(Board.BossHealing.Heal(health));
    }

    /// <summary>The worm runs to the boss, if there is one who can still use it.</summary>
    private IEnumerator<Wait> RunToBoss(List<Cell> cells)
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

        var canHealBoss = IsUndecided && IsOpen(Objective.BossHealth);
        if (!canHealBoss)
        {
            Destroy(worm);
            yield break;
        }

        StartClip("wormDeath");
        worm.DoMove(Board.Boss.Face with { Z = worm.Position.Z }, 0.4f).SetEase(Ease.Linear);
        worm.DoScale(0.05f, 0.2f).SetDelay(0.25f).SetEase(Ease.InQuad);
        yield return Wait.Seconds(1);
        Destroy(worm);
    }

    // ---- From the level ----

    /// <summary>
    /// The cells that worms will cover, for the reader of the level, which lays jelly there: its two layers are glass
    /// and wrapping.
    /// </summary>
    internal Footprints WormFootprints { get; private set; } = new();

    /// <summary>
    /// For each worm of <see cref="WormFootprints"/>, in the same order: the number of its shape, or of its rows.
    /// </summary>
    private List<int> wormSizes = [];

    /// <summary>
    /// A size below 100 is a number of rows, to which the width gives the columns. 101 to 104 stand for the shapes 1 to
    /// 4.
    /// </summary>
    internal void ReadPlaces(LevelDocument document)
    {
        if (!document.Has("wormsAdded"))
            return;
        wormSizes = document.Ints("wormsSizeRow", []);
        WormFootprints = Footprints.FindSized(
            "wormsBlockX",
            rows: document.Ints("wormsBlockX", []),
            columns: document.Ints("wormsBlockY", []),
            ref wormSizes,
            widths: document.Ints("wormsSizeCol", []),
            CellShapes.Strip
        );
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < WormFootprints.Count; i++)
            Place(Footprints.CellsOf(WormFootprints, i), wormSizes[i]);
    }
}
