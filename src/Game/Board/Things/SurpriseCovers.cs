using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Picks the cover, such as a stone, that a bad bug, a bad one of the <see cref="Mysteries"/> or a counter leaves over
/// its cell. Levels name covers by numbers (<see cref="CoverNumbers"/>). Some of these stand for an obstacle instead
/// (<see cref="SurpriseObstacles"/>).
/// </summary>
public sealed class SurpriseCovers : ThingOnBoard
{
    /// <summary>If the level has no list, any cover below these numbers comes.</summary>
    private const int UsualCovers = 30,
        UsualCoversOfCounters = 27;

    /// <param name="covers">Those that the level allows; empty for the usual ones.</param>
    internal void LeaveOneOf(Cell cell, List<Choice> covers) =>
        Leave(cell, Choice.Pick(covers) ?? Chance.Range(0, UsualCovers));

    /// <summary>A bad bug or mystery leaves a cover. They know only the numbers up to double licorice.</summary>
    public void Leave(Cell cell, int cover)
    {
        var isKnown = cover is >= 0 and <= SurpriseObstacles.DoubleLicorice;
        if (isKnown && cell.IsPlayable && !HiddenObjects.AreOn(cell))
        {
            Put(cell, cover, emptiesTrays: false);
            return;
        }

        // A cover that lies there already stays: a goal may count it.
        var sweet = Board.Surprises.EnsureSweet(cell);
        if (CellCode.IsWired(cell.Code))
            LaidCovers.TieUp(sweet);
    }

    /// <summary>
    /// A counter leaves a cover. Counters know all numbers, and also cover cells on which another cover lies.
    /// </summary>
    /// <param name="covers">Those that the level allows; empty for the usual ones.</param>
    internal void LeaveAfterCounter(Cell cell, List<Choice> covers)
    {
        var cover = Choice.Pick(covers, firstGetsRest: true) ?? Chance.Range(0, UsualCoversOfCounters);
        var isKnown = cover is >= 0 and <= SurpriseObstacles.Last;
        if (isKnown && !HiddenObjects.AreOn(cell))
            Put(cell, cover, emptiesTrays: true);
        else
            Board.Surprises.EnsureSweet(cell);
    }

    private void Put(Cell cell, int cover, bool emptiesTrays)
    {
        if (SurpriseObstacles.HasNumber(cover))
            Board.SurpriseObstacles.Put(cell, cover);
        else
            Board.LaidCovers.Lay(cell, CoverNumbers.CodeOf(cover), emptiesTrays);
    }
}
