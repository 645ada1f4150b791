using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays the cover, such as a stone, that a bad bug, a bad one of the <see cref="Mysteries"/> or a counter leaves over
/// its cell. Levels name covers by numbers (<see cref="CoverNumbers"/>). Some of these stand for an obstacle instead
/// (<see cref="SurpriseObstacles"/>).
/// </summary>
public sealed class SurpriseCovers : ThingOnBoard
{
    private SurpriseObstacles SurpriseObstacles => field ??= Create<SurpriseObstacles>();

    /// <summary>
    /// If the level doesn't say which covers may come, chance picks any number below these: one for creatures and
    /// mysteries, one for counters.
    /// </summary>
    private const int UsualNumbers = 30,
        UsualNumbersOfCounters = 27;

    /// <summary>
    /// Bad bugs and mysteries leave covers only on open cells. What lies on another one stays, for a goal may count it.
    /// </summary>
    /// <param name="covers">Those that the level allows.</param>
    internal void LeaveAfterCreature(Cell cell, List<Choice> covers) =>
        LeaveAfterCreature(cell, Choice.Pick(covers) ?? Chance.Range(0, UsualNumbers));

    /// <param name="cover">Creatures know only the numbers up to double licorice. With others they leave a
    /// sweet.</param>
    public void LeaveAfterCreature(Cell cell, int cover)
    {
        var isKnown = cover is >= 0 and <= SurpriseObstacles.DoubleLicorice;
        if (isKnown && cell.IsPlayable && !HiddenObjects.AreOn(cell))
        {
            Lay(cell, cover, emptiesTrays: false);
            return;
        }

        var sweet = Board.Surprises.EnsureSweet(cell);
        // The wire that lay over the creature now holds the sweet.
        if (CellCode.IsWired(cell.Code))
            LaidCovers.TieUp(sweet);
    }

    /// <summary>Counters know all numbers, and also cover cells on which another cover lies.</summary>
    /// <param name="covers">Those that the level allows.</param>
    internal void LeaveAfterCounter(Cell cell, List<Choice> covers)
    {
        var cover = Choice.Pick(covers, firstGetsRest: true) ?? Chance.Range(0, UsualNumbersOfCounters);
        var isKnown = cover is >= 0 and <= SurpriseObstacles.Last;
        if (isKnown && !HiddenObjects.AreOn(cell))
            Lay(cell, cover, emptiesTrays: true);
        else
            Board.Surprises.EnsureSweet(cell);
    }

    private void Lay(Cell cell, int cover, bool emptiesTrays)
    {
        if (SurpriseObstacles.HasNumber(cover))
            SurpriseObstacles.Put(cell, cover);
        else
            Board.LaidCovers.Lay(cell, CoverNumbers.CodeOf(cover), emptiesTrays);
    }
}
