namespace Pelloria.Game;

/// <summary>
/// Jelly monsters of one colour that come onto the board one by one: every few moves, and earlier if the board is
/// without any monster for too long. <see cref="JellyMonsterArrivals"/> lets them in.
/// </summary>
/// <param name="Colour">0 is any colour of the level.</param>
/// <param name="Patience">Moves that may end without any monster on the board. With the next such move, one comes
/// early. With 0, none ever does.</param>
public sealed record JellyMonsterGroup(int Colour, int Patience)
{
    /// <summary>How many still come.</summary>
    public required int Count { get; set; }

    /// <summary>
    /// Moves from one to the next, as the level writes them: with "3/5" the first comes with move 3, and the others
    /// with the moves 5, 10, 15 and so on.
    /// </summary>
    public required string Intervals { get; set; }

    public int PatienceLeft { get; private set; } = Patience;

    // ---- After each move ----

    /// <summary>Why a monster of the group comes with a move.</summary>
    public enum Arrival
    {
        None,
        AfterInterval,

        /// <summary>Only because the board had none.</summary>
        Early,
    }

    /// <param name="move">How many moves the player has made.</param>
    /// <param name="hasMonster">The board has one, or gets one with this move.</param>
    public Arrival CountMove(int move, bool hasMonster)
    {
        if (MoveIntervals.IsDue(MoveIntervals.First(Intervals), move))
        {
            Intervals = MoveIntervals.WithoutFirst(Intervals);
            return Arrival.AfterInterval;
        }

        if (hasMonster)
        {
            PatienceLeft = Patience;
            return Arrival.None;
        }

        if (Patience == 0)
            return Arrival.None;
        var isPatient = PatienceLeft > 0;
        PatienceLeft = isPatient ? PatienceLeft - 1 : Patience;
        return isPatient ? Arrival.None : Arrival.Early;
    }

    // ---- From the level ----

    /// <param name="name">How the level's elements for one side of the board begin. Each has an entry for every
    /// group.</param>
    internal static IEnumerable<JellyMonsterGroup> Read(LevelDocument level, string name)
    {
        if (!level.Has(name))
            return [];
        var colours = level.GetInts(name);
        var counts = level.GetInts(name + "Counter");
        var intervals = level.GetTexts(name + "Interval");
        if (counts.Count < colours.Count || intervals.Count < colours.Count)
            throw new LevelException(name, "needs a counter and an interval for each id");

        var patience = ReadPatience(level, name + "AddMove", colours.Count);
        return colours.Select(
            (colour, i) =>
                // Levels count these colours from 0 on, and write -1 for any.
                new JellyMonsterGroup(colour + 1, patience.ElementAtOrDefault(i))
                {
                    Count = counts[i],
                    Intervals = intervals[i],
                }
        );
    }

    /// <summary>The level editor leaves out what was not filled in.</summary>
    private static List<int> ReadPatience(LevelDocument level, string element, int groups) =>
        [
            .. level
                .GetTexts(element)
                .Take(groups)
                .Select(text => text.Length == 0 ? 0 : LevelText.ParseInt(element, text)),
        ];
}
