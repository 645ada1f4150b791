using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Gives each of the <see cref="IceBags"/> its numbers: how many sweets it takes until it moves, then until it moves
/// again, and so on. Levels can list them for the bags that they place and for those from the top. With "3-7@4" the
/// first bag moves after 3 sweets and again after 7 more, and the second one after 4.
/// </summary>
public sealed class IceBagNumbers : ThingOnBoard
{
    /// <summary>A bag for which the level lists no numbers begins with this one, and goes on with the others.</summary>
    private const int UsualFirstNumber = 5;

    private static readonly int[] UsualNumbers = [4, 5, 6, 7, 8, 9, 10];

    /// <summary>The only number of a bag from the top, once the level's list for these is used up.</summary>
    private const string NumberOfLaterBags = "3";

    private const char BetweenBags = '@';

    /// <summary>The numbers of each bag that the level places, and that has not been made yet.</summary>
    private readonly List<string> iceBagCounts = [];

    internal void Read(LevelDocument level, LevelContents contents)
    {
        if (!level.Has("ColorDiamond"))
            return;
        var listed = level.Texts("ColorDiamond", BetweenBags);
        for (var i = 0; i < contents.CountThings(LevelId.IceBags); i++)
            iceBagCounts.Add(i < listed.Count && listed[i].Length > 0 ? listed[i] : Digits(DefaultCount));
    }

    /// <summary>Gives a new bag its numbers.</summary>
    /// <param name="given">Its first number; null for what the level lists. Bags from the top always get what is
    /// listed.</param>
    /// <returns>The number with which it begins.</returns>
    internal int GiveTo(IceBag bag, bool fromTop, int colour, int? given)
    {
        if (given is { } first && !fromTop)
        {
            bag.Begin(UsualNumbers);
            return first;
        }

        var numbers = fromTop ? TakeNumbersFromTop(colour) : TakeNumbersOfPlaced();
        if (numbers.Count == 0)
        {
            bag.Begin(UsualNumbers);
            return UsualFirstNumber;
        }

        bag.Begin(numbers);
        return bag.TakeNextNumber();
    }

    private List<int> TakeNumbersFromTop(int colour)
    {
        var id = FromTopId.IceBags + colour - 1;
        return Parse(Board.FromTopCountLists.TakeAllOfBag(id, BetweenBags, NumberOfLaterBags) ?? "");
    }

    private List<int> TakeNumbersOfPlaced()
    {
        if (iceBagCounts.Count == 0)
            return [];
        var first = iceBagCounts[0];
        iceBagCounts.RemoveAt(0);
        return Parse(first);
    }

    /// <summary>
    /// Reads the numbers of one bag, such as "3-7" or "3,7". Levels may write zeros, which mean nothing.
    /// </summary>
    private static List<int> Parse(string list) =>
        [.. list.Split(',', '-').Select(number => number.ToIntOrDefault(0)).Where(number => number > 0)];
}
