using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays the cover, such as a stone, that a bad bug, a bad one of the <see cref="Mysteries"/> or a counter leaves on its
/// cell. Where none may lie, a sweet is left: it must not hide what a goal counts.
/// </summary>
/// <remarks>
/// Levels name covers by numbers (<see cref="CoverNumbers"/>). Some of these stand for an obstacle instead
/// (<see cref="SurpriseObstacles"/>). Bugs and mysteries know fewer of them than counters do.
/// </remarks>
public sealed class SurpriseCovers : BoardThing
{
    private SurpriseObstacles SurpriseObstacles => field ??= Create<SurpriseObstacles>();

    // ---- After bugs and mysteries ----

    /// <param name="covers">
    /// Those that the level allows. If it names none, chance draws a number, up to that of the first wafer. Bugs and
    /// mysteries leave no wafers: if this last number is drawn, they leave a sweet.
    /// </param>
    internal void LeaveAfterBugOrMystery(Cell cell, List<Choice> covers) =>
        LeaveAfterBugOrMystery(cell, Choice.Pick(covers) ?? Chance.Range(0, CoverNumbers.FirstWafer + 1));

    /// <summary>Bugs and mysteries leave covers only on open cells.</summary>
    public void LeaveAfterBugOrMystery(Cell cell, int cover)
    {
        var isKnown = cover is >= 0 and <= SurpriseObstacles.DoubleLicorice;
        if (isKnown && cell.IsPlayable && !HiddenObjects.AnyOn(cell))
        {
            Place(cell, cover, emptiesTrays: false);
            return;
        }

        var sweet = Board.Surprises.EnsureSweet(cell);
        // The wire that lay over the creature now holds the sweet.
        if (CellCode.IsWired(cell.Code))
            CoverPlacer.ShowWired(sweet);
    }

    // ---- After counters ----

    /// <summary>Counters also cover cells on which another cover lies.</summary>
    /// <param name="covers">Those that the level allows. If it names none, any number may come below that of the
    /// tray.</param>
    internal void LeaveAfterCounter(Cell cell, List<Choice> covers)
    {
        var cover = Choice.Pick(covers, firstGetsRest: true) ?? Chance.Range(0, CoverNumbers.Tray);
        var isKnown = cover is >= 0 and <= SurpriseObstacles.Last;
        if (isKnown && !HiddenObjects.AnyOn(cell))
            Place(cell, cover, emptiesTrays: true);
        else
            Board.Surprises.EnsureSweet(cell);
    }

    private void Place(Cell cell, int cover, bool emptiesTrays)
    {
        if (SurpriseObstacles.HasNumber(cover))
            SurpriseObstacles.Place(cell, cover);
        else
            Board.CoverPlacer.Place(cell, CoverNumbers.CodeOf(cover), emptiesTrays);
    }
}
