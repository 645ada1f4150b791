using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Worms lie in glass tubes on two or three cells, in levels with a boss. Hits break the glass and then the wrapping
/// below it. A worm that is free runs to the boss and heals him (<see cref="WormEscape"/>), so players had better leave
/// it alone.
/// </summary>
/// <remarks>
/// For the board, the glass and the wrapping on a cell are two layers of jelly. Only where no sweet lies over them,
/// they break in a way of their own (<see cref="HitOpenTube"/>).
/// </remarks>
public sealed class Worms : BoardThing
{
    private WormEscape WormEscape => field ??= Create<WormEscape>();

    // ---- From the level ----

    /// <summary>
    /// The cells that worms will cover, for the reader of the level, which lays jelly there: its two layers are glass
    /// and wrapping.
    /// </summary>
    internal Footprints WormFootprints { get; private set; } = new();

    internal void ReadPlaces(LevelDocument document)
    {
        if (document.Has("wormsAdded"))
            WormFootprints = FootprintReader.Read(document, "worms", CellShapes.Strip);
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < WormFootprints.Count; i++)
        {
            var cells = WormFootprints.CellsOf(i);
            AllWorms.Add(new Worm(cells));
            WormFigure.Place(cells, shape: WormFootprints.Shapes[i]);
        }
    }

    // ---- On the board ----

    /// <summary>All worms of the level, also those that have left.</summary>
    public readonly List<Worm> AllWorms = [];

    public int WormsLeft => AllWorms.Count(worm => worm.Cells.Count > 0);

    internal bool AnyOn(Cell cell) => AllWorms.Exists(worm => worm.Cells.Contains(cell));

    /// <summary>
    /// Breaks the tube on a cell from which the sweet has just gone: first the glass, then the wrapping.
    /// </summary>
    /// <returns>
    /// False if there is no tube, or a sweet lies over it: then <see cref="JellyHits"/> takes the hit.
    /// </returns>
    internal bool HitOpenTube(Cell cell)
    {
        if (AllWorms.Find(worm => worm.CellsToHit.Contains(cell)) is not { } worm)
            return false;
        switch (cell.Code)
        {
            case CellCode.VacantStrongJelly:
                BreakGlass(cell);
                return true;
            case CellCode.VacantJelly:
                worm.CellsToHit.Remove(cell);
                BreakWrapping(cell);
                return true;
            default:
                return false;
        }
    }

    private void BreakGlass(Cell cell)
    {
        // The next fall brings a sweet, so the cell gets the code of one that has it.
        cell.Code = CellCode.Jelly;
        WormFigure.ShowAboveJelly(cell);
        SpawnEffectOver(cell, "big_worm_glass_break", 0);
        WormTube.ShowWrapping(cell.Jelly!);
        CountLayer();
    }

    private void BreakWrapping(Cell cell)
    {
        Board.JellyHits.MakePlain(cell);
        SpawnEffectOver(cell, "big_worm_wrapper_break", 0);
        WormFigure.ShowAboveJelly(cell);
        CountLayer();
    }

    /// <summary>Glass and wrapping are part of the jelly that a level asks for.</summary>
    private void CountLayer() => Board.Jelly.AddLayers(-1);

    /// <summary>Worms without glass and wrapping leave the board, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var worm in AllWorms)
        {
            var isFree = worm.CellsToHit.TrueForAll(IsBare);
            if (!isFree || worm.IsLeaving)
                continue;
            worm.IsLeaving = true;
            yield return StartRoutine(WormEscape.Run(worm));
        }
    }

    /// <summary>Glass and wrapping are layers of jelly, so a cell that has lost both is a plain one.</summary>
    private static bool IsBare(Cell cell) => cell.Code is CellCode.Plain or CellCode.VacantPlain;
}
