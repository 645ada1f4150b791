using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says how a thing enters the board from the top: what it needs for that, and how many come at once. A thing can have
/// several of these, and levels name each by its <see cref="FromTopId"/>.
/// </summary>
/// <param name="First">Its id. A thing with colours has one for each: this is that of the first, such as 80 for sweets,
/// which have 80 to 86.</param>
public sealed record FromTopKind(int First)
{
    /// <summary>The two lists of counters that a level can have.</summary>
    public enum CountList
    {
        None,
        First,
        Second,
    }

    /// <summary>What is made. Set when the rows of all things are put together.</summary>
    public ThingForm Form { get; internal init; } = null!;

    /// <summary>
    /// The list that says how many pieces come at a time. With 3, two more follow the first in the same move.
    /// </summary>
    public CountList PieceCounts { get; init; }

    /// <summary>Several may come in one move, as many as its count says, each from an entry of its own.</summary>
    public bool ComesOften { get; init; }

    /// <summary>Without a count in the level nothing is made.</summary>
    public bool NeedsCount { get; init; }

    /// <summary>
    /// Whether the thing may be made on a certain cell. If not, the sweet there may become the next thing in the queue.
    /// </summary>
    public Func<SpawnContext, bool> Fits { get; init; } = _ => true;

    /// <summary>For things that come after matches in a row, not after moves; null for all others.</summary>
    public MatchDrop? ByMatches { get; init; }

    public IEnumerable<int> Ids => Enumerable.Range(First, Form.Ids.Count());

    /// <summary>Finds it by its id; null for ids that bring nothing.</summary>
    public static FromTopKind? Of(int id) => Board.Tables.FromTopById.GetValueOrDefault(id);

    public static FromTopKind One(int id) => new(id);

    /// <summary>Several may come in one move.</summary>
    public static FromTopKind Often(int id) => new(id) { ComesOften = true, NeedsCount = true };

    /// <summary>Says where and of what a thing is to be made. This makes nothing yet.</summary>
    /// <param name="piece">The sweet that has just been sent to the cell, and becomes the thing.</param>
    public SpawnContext At(Board board, Cell cell, SceneObject piece, int id) =>
        new(board, piece, Form.HasColours ? id - First + Form.FirstColour : 0) { Cell = cell, IsFromTop = true };

    public void Make(SpawnContext at) => Form.Make!(at);
}
