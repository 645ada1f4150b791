using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets new <see cref="JellyMonsters"/> in after a move, each in the place of a sweet: those that walk down come from
/// above, those that fly up from below. The level says after how many moves each comes. If the board has been without
/// monsters for too long, the next one comes early.
/// </summary>
public sealed class JellyMonsterArrivals : ThingOnBoard
{
    private readonly List<JellyMonsterGroup> comingFromAbove = [],
        comingFromBelow = [];

    /// <summary>In this move, one has come only because the board had none. No second one does.</summary>
    private bool hasOneComeEarly;

    internal bool AreExpected => comingFromAbove.Count + comingFromBelow.Count > 0;

    // ---- From the level ----

    /// <summary>Levels call jelly monsters moving objects.</summary>
    internal void Read(LevelDocument level)
    {
        comingFromAbove.AddRange(ReadGroups(level, "topMovingObj"));
        comingFromBelow.AddRange(ReadGroups(level, "bottomMovingObj"));
    }

    /// <param name="name">How the level's elements for this side begin.</param>
    private static IEnumerable<JellyMonsterGroup> ReadGroups(LevelDocument level, string name)
    {
        if (!level.Has(name))
            return [];
        var colours = level.Ints(name);
        var counts = level.Ints(name + "Counter");
        var intervals = level.Texts(name + "Interval");
        if (counts.Count < colours.Count || intervals.Count < colours.Count)
            throw new LevelException(name, "needs a counter and an interval for each id");

        var patience = ReadPatience(level, name + "AddMove", colours.Count);
        return colours.Select((_, i) => MakeGroup(i));

        // Levels count these colours from 0 on.
        JellyMonsterGroup MakeGroup(int i) =>
            new(colours[i] + 1, patience.ElementAtOrDefault(i)) { Count = counts[i], Intervals = intervals[i] };
    }

    /// <summary>
    /// For each group, the moves without any monster on the board after which one of them comes early; 0 is never. The
    /// level editor leaves out what was not filled in.
    /// </summary>
    private static List<int> ReadPatience(LevelDocument level, string element, int groups) =>
        [.. level.Texts(element).Take(groups).Select(text => text.Length == 0 ? 0 : LevelText.Int(element, text))];

    // ---- After a move ----

    internal IEnumerator<Wait> LetIn()
    {
        hasOneComeEarly = false;
        yield return StartRoutine(LetInFrom(comingFromAbove, goesDown: true));
        yield return StartRoutine(LetInFrom(comingFromBelow, goesDown: false));
    }

    private IEnumerator<Wait> LetInFrom(List<JellyMonsterGroup> side, bool goesDown)
    {
        List<JellyMonsterGroup> due = [];
        foreach (var group in side)
            if (CountMove(group))
                due.Add(group);
        if (due.Count == 0)
            yield break;

        // Each starts as far from its saucer as there are sweets.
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
            yield return StartRoutine(Bring(cell, group.Colour, goesDown));
        }

        side.RemoveAll(group => group.Count <= 0);
    }

    private List<List<Cell>> SweetsByRow() =>
        [.. Grid.Rows.Select(row => row.FindAll(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet)))];

    /// <summary>
    /// Counts a move for the interval and the patience of a group. Of several groups that lose their patience in the
    /// same move, only the first sends a monster.
    /// </summary>
    /// <returns>Whether a monster of the group comes now.</returns>
    private bool CountMove(JellyMonsterGroup group)
    {
        if (group.IsDueWith(MovesMade))
        {
            group.UseInterval();
            return true;
        }

        if (Board.JellyMonsters.AnyOnBoard || hasOneComeEarly)
        {
            group.RegainPatience();
            return false;
        }

        hasOneComeEarly = group.LosePatience();
        return hasOneComeEarly;
    }

    /// <summary>A monster flies to a cell and takes the place of its sweet.</summary>
    /// <param name="colour">0 is any colour of the level.</param>
    private IEnumerator<Wait> Bring(Cell cell, int colour, bool goesDown)
    {
        HintFinder.PauseHints();
        if (colour == 0)
            colour = ColourBag.AnyColour();
        yield return StartRoutine(Board.JellyMonsterEntry.FlyIn(cell, colour, goesDown));
        yield return Wait.Seconds(0.5f);
        if (!HoldsKind(cell, PieceKind.Sweet))
            yield break;
        Board.JellyMonsters.Make(cell.Piece!, colour, goesDown);
        NoteToMatch(cell);
    }
}
