using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One way in which a thing enters the board from the top. A thing can have several ways, and levels name each by its
/// <see cref="FromTopId"/>. The things' own files list them, with <see cref="One"/>,
/// <see cref="Group"/> or <see cref="Several"/>.
/// </summary>
/// <param name="FirstId">A thing with colours has an id for each, one after the other. This is that of its first
/// colour, such as 80 for sweets, which have 80 to 86. Other things have only this one.</param>
public sealed record FromTopKind(int FirstId)
{
    // ---- How many come ----

    // Say the level lets 6 come in all, and has the count 3 for the thing. With One, a single piece comes in a move.
    // With Several, three come in a move, and 3 of the 6 are left. With Group, three pieces come as well, but they
    // count as one of the 6.

    /// <summary>For a thing that comes once in a move, as a single piece.</summary>
    public static FromTopKind One(int firstId) => new(firstId);

    /// <summary>
    /// For a thing that comes once in a move, but in several pieces: the level's second list of counts says how many.
    /// </summary>
    public static FromTopKind Group(int firstId) => One(firstId) with { PieceCounts = CountList.Second };

    /// <summary>For a thing that may come several times in a move. The level has to say how many times.</summary>
    public static FromTopKind Several(int firstId) =>
        new(firstId) { MayRepeatInMove = true, RequiresCountInLevel = true };

    /// <summary>
    /// The thing may come again in the same move, as many times as the level's count for it says. Each time uses up one
    /// of those that the level sends in.
    /// </summary>
    public bool MayRepeatInMove { get; init; }

    /// <summary>If the level has no count for the thing, nothing comes when it is its turn.</summary>
    public bool RequiresCountInLevel { get; init; }

    /// <summary>
    /// Each time, the thing may bring several pieces. This is the list of the level that says how many: with 3, two
    /// more pieces follow the first one.
    /// </summary>
    public CountList PieceCounts { get; init; }

    /// <summary>
    /// A level has two lists of counts from the top. Things that count down, such as jars, have the number with which
    /// they begin in the first, and that of their pieces in the second.
    /// </summary>
    public enum CountList
    {
        /// <summary>The thing is always a single piece.</summary>
        None,
        First,
        Second,
    }

    // ---- What comes, and where ----

    /// <summary>
    /// What is made. <see cref="ThingTables"/> sets this: the thing lists its ways in before its form exists.
    /// </summary>
    public ThingForm Form
    {
        get => field ?? throw new InvalidOperationException($"{FirstId} is not from the tables of the board");
        internal init;
    }

    /// <summary>
    /// Whether the thing may be made on a certain cell. If not, the sweet there may become the next thing in the queue.
    /// </summary>
    public Func<SpawnContext, bool> Fits { get; init; } = _ => true;

    /// <summary>One for each colour of the thing.</summary>
    public IEnumerable<int> Ids => Enumerable.Range(FirstId, Form.Ids.Count());

    /// <summary>Finds it by any of its ids; null for ids that bring nothing.</summary>
    public static FromTopKind? Of(int id) => ThingTables.FromTopById.GetValueOrDefault(id);

    /// <summary>0 for a thing without colours.</summary>
    public int ColourOf(int id) => Form.HasColours ? Form.FirstColour + (id - FirstId) : 0;

    /// <summary>Says where and of what a thing is to be made. This makes nothing yet.</summary>
    /// <param name="piece">The sweet that has just been sent to the cell, and becomes the thing.</param>
    /// <param name="id">One of <see cref="Ids"/>, which tells the colour.</param>
    public SpawnContext ContextFor(Board board, Cell cell, SceneObject piece, int id) =>
        new(board, piece, ColourOf(id)) { Cell = cell, IsFromTop = true };

    /// <summary>Turns the sweet into the thing.</summary>
    public void Make(SpawnContext at)
    {
        if (Form.Make is null)
            throw new InvalidOperationException($"nothing can be made for {FirstId}");
        Form.Make(at);
    }
}
