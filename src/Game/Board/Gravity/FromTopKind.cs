using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One way in which a thing enters the board from the top: what it needs for that, and how many come at once. A thing
/// can have several ways, and levels name each by its <see cref="FromTopId"/>. The things' own files list them, with
/// <see cref="One"/> or <see cref="Several"/>.
/// </summary>
/// <param name="FirstId">A thing with colours has an id for each, one after the other. This is that of its first
/// colour, such as 80 for sweets, which have 80 to 86. Other things have only this one.</param>
public sealed record FromTopKind(int FirstId)
{
    /// <summary>
    /// A level has two lists of counts from the top. The second is for things that already use the first for the number
    /// that they count down from.
    /// </summary>
    public enum CountList
    {
        None,
        First,
        Second,
    }

    /// <summary>
    /// What is made. The list of a form can't name the form itself, so <see cref="ThingTables"/> adds it to each
    /// entry.
    /// </summary>
    public ThingForm Form
    {
        get => field ?? throw new InvalidOperationException($"{FirstId} is not from the tables of the board");
        internal init;
    }

    /// <summary>
    /// The list that says how many pieces come at a time. With 3, two more follow the first in the same move. With
    /// <see cref="CountList.None"/> it is always one.
    /// </summary>
    public CountList PieceCounts { get; init; }

    /// <summary>
    /// Its entry in the level may send more than one in the same move: as many as the level's count for it says.
    /// </summary>
    public bool AllowsSeveralInMove { get; init; }

    /// <summary>If the level has no count for it, its entry is used up, but nothing is made.</summary>
    public bool RequiresCountInLevel { get; init; }

    /// <summary>
    /// Whether the thing may be made on a certain cell. If not, the sweet there may become the next thing in the queue.
    /// </summary>
    public Func<SpawnContext, bool> Fits { get; init; } = _ => true;

    /// <summary>One for each colour of the thing.</summary>
    public IEnumerable<int> Ids => Enumerable.Range(FirstId, Form.Ids.Count());

    /// <summary>Finds it by any of its ids; null for ids that bring nothing.</summary>
    public static FromTopKind? Of(int id) => ThingTables.FromTopById.GetValueOrDefault(id);

    /// <summary>
    /// For a thing that comes at most once in a move, though more pieces may follow it (<see cref="PieceCounts"/>).
    /// </summary>
    public static FromTopKind One(int firstId) => new(firstId);

    /// <summary>For a thing that may come several times in a move. The level has to say how many times.</summary>
    public static FromTopKind Several(int firstId) =>
        new(firstId) { AllowsSeveralInMove = true, RequiresCountInLevel = true };

    /// <summary>Says where and of what a thing is to be made. This makes nothing yet.</summary>
    /// <param name="piece">The sweet that has just been sent to the cell, and becomes the thing.</param>
    /// <param name="id">One of <see cref="Ids"/>, which tells the colour.</param>
    public SpawnContext ContextFor(Board board, Cell cell, SceneObject piece, int id)
    {
        const int noColour = 0;
        var colour = Form.HasColours ? Form.FirstColour + (id - FirstId) : noColour;
        return new SpawnContext(board, piece, colour) { Cell = cell, IsFromTop = true };
    }

    /// <summary>Turns the sweet into the thing.</summary>
    public void Make(SpawnContext at)
    {
        if (Form.Make is null)
            throw new InvalidOperationException($"nothing can be made for {FirstId}");
        Form.Make(at);
    }
}
