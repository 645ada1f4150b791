using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Gives each of the <see cref="IceBags"/> its numbers: how many sweets it takes until it moves, then until it moves
/// again, and so on. Levels can list them for the bags that they place and for those from the top. With "3-7@4" the
/// first bag moves after 3 sweets and again after 7 more, and the second one after 4.
/// </summary>
public sealed class IceBagNumbers : BoardThing
{
    private const char BetweenBags = '@';

    /// <summary>What the level lists for each bag that it places, and that has not been made yet.</summary>
    private readonly List<string> iceBagCounts = [];

    internal void Read(LevelDocument level, LevelContents contents)
    {
        if (!level.Has("ColorDiamond"))
            return;
        var listed = level.GetTexts("ColorDiamond", BetweenBags);
        for (var i = 0; i < contents.CountThings(LevelId.IceBags); i++)
            iceBagCounts.Add(
                i < listed.Count && listed[i].Length > 0 ? listed[i] : FormatNumber(StartCountSource.Default)
            );
    }

    /// <returns>The number with which the bag begins.</returns>
    internal int SetListedNumbers(IceBag bag, bool fromTop, int colour)
    {
        var numbers = fromTop ? TakeNumbersFromTop(colour) : TakeNumbersOfPlaced();
        if (numbers.Count == 0)
            return SetDefaultNumbers(bag);
        bag.SetNumbers(numbers);
        return bag.TakeNextNumber();
    }

    /// <summary>For a bag of which the level says nothing.</summary>
    /// <returns>The number with which the bag begins.</returns>
    internal static int SetDefaultNumbers(IceBag bag, int first = StartCountSource.Default)
    {
        int[] laterNumbers = [4, 5, 6, 7, 8, 9, 10];
        bag.SetNumbers(laterNumbers);
        return first;
    }

    /// <returns>None if the level has no list for bags of this colour.</returns>
    private List<int> TakeNumbersFromTop(int colour)
    {
        // Such a bag shows this number again and again.
        const int onceListIsUsedUp = 3;
        if (Board.FromTopCountLists.Find(FromTopId.IceBags + colour - 1) is not { } list)
            return [];
        if (list.Values.Length == 0)
            return [onceListIsUsedUp];

        // The first bag's numbers leave the list. Those of the next bags stay.
        var parts = list.Values.Split(BetweenBags, 2);
        list.Values = parts.Length > 1 ? parts[1] : "";
        return Parse(parts[0]);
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
