using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets new <see cref="JellyMonsters"/> in after a move, each in the place of a sweet: those that walk down begin in
/// the highest row, those that fly up in the lowest. <see cref="JellyMonsterGroup"/> says when they come.
/// </summary>
public sealed class JellyMonsterArrivals : BoardThing
{
    private readonly List<JellyMonsterGroup> comingFromAbove = [],
        comingFromBelow = [];

    /// <summary>In this move, one has come only because the board had none. No second one does.</summary>
    private bool hasEarlyArrival;

    internal bool HasPendingGroups => comingFromAbove.Count + comingFromBelow.Count > 0;

    // ---- From the level ----

    /// <summary>Levels call jelly monsters moving objects.</summary>
    internal void Read(LevelDocument level)
    {
        comingFromAbove.AddRange(JellyMonsterGroup.Read(level, "topMovingObj"));
        comingFromBelow.AddRange(JellyMonsterGroup.Read(level, "bottomMovingObj"));
    }

    // ---- After a move ----

    internal IEnumerator<Wait> TryAddMonsters()
    {
        hasEarlyArrival = false;
        yield return StartRoutine(AddMonstersFrom(comingFromAbove, goesDown: true));
        yield return StartRoutine(AddMonstersFrom(comingFromBelow, goesDown: false));
    }

    private IEnumerator<Wait> AddMonstersFrom(List<JellyMonsterGroup> side, bool goesDown)
    {
        var due = side.FindAll(CountMove);
        if (due.Count == 0)
            yield break;

        // Those that walk down begin in the highest row that has sweets, those that fly up in the lowest.
        var rows = SweetsByRow();
        if (!goesDown)
            rows.Reverse();
        foreach (var group in due)
        {
            if (rows.Find(row => row.Count > 0) is not { } row)
                break;
            var cell = Chance.Pick(row);
            row.Remove(cell);
            group.Count--;
            yield return StartRoutine(AddMonster(cell, group.Colour, goesDown));
        }

        side.RemoveAll(group => group.Count <= 0);
    }

    private List<List<Cell>> SweetsByRow() =>
        [.. Grid.Rows.Select(row => row.FindAll(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet)))];

    /// <returns>Whether a monster of the group comes with this move.</returns>
    private bool CountMove(JellyMonsterGroup group)
    {
        var arrival = group.CountMove(MovesMade, hasMonster: Board.JellyMonsters.AnyOnBoard || hasEarlyArrival);
        if (arrival == JellyMonsterGroup.Arrival.Early)
            hasEarlyArrival = true;
        return arrival != JellyMonsterGroup.Arrival.None;
    }

    /// <summary>A monster flies to a cell and takes the place of its sweet.</summary>
    /// <param name="colour">0 is any colour of the level.</param>
    private IEnumerator<Wait> AddMonster(Cell cell, int colour, bool goesDown)
    {
        HintFinder.PauseHints();
        if (colour == 0)
            colour = ColourBag.PickRandomColour();
        yield return StartRoutine(Board.JellyMonsterEntry.FlyIn(cell, colour, goesDown));
        yield return Wait.Seconds(0.5f);
        if (!HoldsKind(cell, PieceKind.Sweet))
            yield break;
        Board.JellyMonsters.Make(cell.Piece!, colour, goesDown);
        QueueMatchCheck(cell);
    }
}
