namespace Pelloria.Game;

/// <summary>
/// A board has one object of each of its parts, which it makes when it is first asked for. Each folder lists its parts,
/// as in Gravity/Board.Gravity.cs and Things/Board.Things.cs. Here are those from other rooms of the game.
/// </summary>
public partial class Board
{
    // ---- Events, the crown and taps ----

    public Crown Crown => field ??= Create<Crown>();
    public CrownFlights CrownFlights => field ??= Create<CrownFlights>();
    public SpinMoves SpinMoves => field ??= Create<SpinMoves>();
    public EventCounts EventCounts => field ??= Create<EventCounts>();
    public PieceTaps PieceTaps => field ??= Create<PieceTaps>();

    // ---- All of them, with the things ----

    /// <summary>
    /// All parts that are public properties of the board, but not those that parts make for themselves. What was not
    /// needed yet is made now. The public properties are looked up, so that a new part needs no line in a second list.
    /// </summary>
    internal IEnumerable<BoardPart> MakeAllParts() =>
        typeof(Board)
            .GetProperties()
            .Where(property => property.PropertyType.IsSubclassOf(typeof(BoardPart)))
            .Select(property => (BoardPart)property.GetValue(this)!);

    internal T Create<T>()
        where T : BoardPart, new()
    {
        var part = new T();
        part.AttachTo(this);
        TrackFields(part);
        return part;
    }
}
