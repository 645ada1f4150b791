namespace Pelloria.Game;

/// <summary>
/// Says where levels list the number with which each thing of a kind begins, in the order of their cells. For locks
/// this is the element "LockCounter": with "3,5", the first lock takes three keys, and the second one five.
/// </summary>
/// <param name="Element">The element of the level document.</param>
/// <param name="GetList">The board's copy of the list. Each thing that is made takes the first number off it.</param>
public sealed record StartCountSource(string Element, Func<Board, List<int>> GetList)
{
    /// <summary>For things of which the level says nothing.</summary>
    internal const int Default = 5;

    /// <summary>What the other things get if a level lists fewer numbers than it has things.</summary>
    public enum Filler
    {
        /// <summary>The number <see cref="StartCountSource.Default"/>.</summary>
        DefaultNumber,

        /// <summary>The last one of the list.</summary>
        LastNumber,

        /// <summary>No number: their class draws one.</summary>
        Nothing,
    }

    public Filler FillWith { get; init; }

    /// <summary>Takes the first number off a list; none if it is empty.</summary>
    internal static int? TakeFirst(List<int> list)
    {
        if (list.Count == 0)
            return null;
        var first = list[0];
        list.RemoveAt(0);
        return first;
    }
}
