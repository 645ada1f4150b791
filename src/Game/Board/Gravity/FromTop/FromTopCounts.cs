namespace Pelloria.Game;

/// <summary>
/// The counts, such as hits or pieces, that a level gives to the things of one id that enter from the top. With "3/5"
/// the first thing gets 3, and all others get 5.
/// </summary>
/// <param name="id">Whose counts they are, see <see cref="FromTopId"/>.</param>
public sealed class FromTopCounts(int id, string values)
{
    internal int Id => id;

    /// <summary>
    /// Those that are not used up, as the level writes them. Ice bags, which have several numbers each, write and read
    /// them in a way of their own.
    /// </summary>
    internal string Values { get; set; } = values;

    /// <summary>The count of the next thing; 0 if the level gives none.</summary>
    internal int Next => MoveIntervals.First(Values);

    /// <summary>Uses up the count of the next thing. The last count stays, for all that come later.</summary>
    /// <returns>Null if the level gives none: the thing has its usual count then.</returns>
    internal int? TakeNext()
    {
        var next = Next;
        Values = MoveIntervals.WithoutFirst(Values);
        return next > 0 ? next : null;
    }
}
