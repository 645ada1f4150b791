using System.Globalization;
using System.Text.RegularExpressions;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>What a player sees of a board at first glance, to tell how much two of them differ.</summary>
public sealed partial class BoardLook
{
    private const int Side = 9,
        Things = 1000;

    /// <summary>Ids that stand for one thing in several colours, by the first of them.</summary>
    private static readonly int[] FirstIds =
    [
        .. typeof(LevelId)
            .GetFields()
            .Where(field => field.IsLiteral)
            .Select(field => (int)field.GetRawConstantValue()!)
            .Distinct()
            .Order(),
    ];

    private readonly int[] cells = new int[Side * Side],
        mirrored = new int[Side * Side];

    /// <param name="document">Of a level.</param>
    public BoardLook(string document)
    {
        var codes = Rows(BlockRows(), document);
        var ids = Rows(CandyRows(), document);
        var (top, left) = ((Side - codes.Count) / 2, (Side - codes.Max(row => row.Length)) / 2);
        for (var row = 0; row < codes.Count; row++)
            for (var column = 0; column < codes[row].Length; column++)
                Set(
                    row,
                    column,
                    codes[row][column] <= CellCode.Wall
                        ? 0
                        : codes[row][column]
                            + (row < ids.Count && column < ids[row].Length ? Things * Family(ids[row][column]) : 0)
                );
        Kind = KindWord().Match(document).Value;
        Moves =
            MoveEstimate.OfPlace(Kind)
            + codes.SelectMany(row => row).Sum(MoveEstimate.OfCell)
            + ids.SelectMany(row => row).Where(id => id > 0).Sum(id => MoveEstimate.OfThing(FirstIds[Family(id) - 1]))
            + MoveEstimate.OfLarge.Sum(large => large.Value * Numbers(document, large.Key + "X").Length)
            + Numbers(document, "spObjCount").Sum() * MoveEstimate.Doll
            + Numbers(document, "No")
                .Zip(Numbers(document, "Counts"))
                .Sum(order => order.First == OrderId.Wrapper ? order.Second * MoveEstimate.Wrapper : 0);
        // Things of several cells: the corner tells enough, if it weighs as much as the whole.
        foreach (var (i, (name, width)) in Large.Index())
            foreach (var (row, column) in Numbers(document, name + "X").Zip(Numbers(document, name + "Y")))
                for (var part = 0; part < 2 * width; part++)
                    Set(row + part / width, column + part % width, -1 - i);
        Goals = GoalElements().Match(document).Value;
        Wall = codes
            .SelectMany(row => row)
            .Where(code => !CellCode.IsHole(code) && !CellCode.IsPlayable(code))
            .GroupBy(code => code)
            .OrderByDescending(code => code.Count())
            .FirstOrDefault()
            ?.Key
            ?? 0;

        void Set(int row, int column, int look)
        {
            (row, column) = (row + top, column + left);
            if (row is < 0 or >= Side || column is < 0 or >= Side)
                return;
            cells[row * Side + column] = mirrored[row * Side + Side - 1 - column] = look;
        }
    }

    private static readonly (string Name, int Width)[] Large =
    [
        ("PrincessBlock", 3),
        ("ringggWorm", 2),
        ("JamSliceBlock", 2),
        ("RingBlock", 2),
        ("newRingBlock", 2),
        ("IceCreamBlock", 2),
        ("BigBombBlock", 2),
        ("coneBlock", 3),
        ("hiddenObjBlock", 2),
        ("bearsBlock", 3),
        ("wormsBlock", 3),
        ("ShapedHCBlock", 3),
    ];

    /// <summary>Of its <see cref="Place"/>; empty for boards made by hand.</summary>
    public string Kind { get; }

    /// <summary>A guess at the moves that it takes.</summary>
    public double Moves { get; }

    /// <summary>What is asked for, without the numbers.</summary>
    public string Goals { get; }

    /// <summary>The cover that most cells have.</summary>
    public int Wall { get; }

    /// <summary>Share of the cells that look otherwise, also when one of the boards is turned round.</summary>
    public double DistanceTo(BoardLook other) =>
        Math.Min(Distance(cells, other.cells), Distance(mirrored, other.cells));

    private static double Distance(int[] one, int[] other)
    {
        var (different, used) = (0, 0);
        for (var i = 0; i < one.Length; i++)
        {
            if (one[i] != other[i])
                different++;
            if (one[i] != 0 || other[i] != 0)
                used++;
        }

        return (double)different / used;
    }

    private static int Family(int id)
    {
        if (id == 0)
            return 0;
        var place = Array.BinarySearch(FirstIds, id);
        return place >= 0 ? place + 1 : ~place;
    }

    private static List<int[]> Rows(Regex rows, string document) =>
        [.. rows.Matches(document).Select(row => Split(row.Value))];

    private static int[] Numbers(string document, string name) =>
        document.IndexOf($"<{name}>", StringComparison.Ordinal) is >= 0 and var start
            ? Split(document[(start + name.Length + 2)..document.IndexOf('<', start + 1)])
            : [];

    private static int[] Split(string text) =>
        Array.ConvertAll(text.Split(','), number => int.Parse(number, CultureInfo.InvariantCulture));

    [GeneratedRegex("(?<=<BlockTag>)[^<]+")]
    private static partial Regex BlockRows();

    [GeneratedRegex("(?<=<CandyTag>)[^<]+")]
    private static partial Regex CandyRows();

    [GeneratedRegex(@"(?<=^<!-- )\w+(?=: )")]
    private static partial Regex KindWord();

    [GeneratedRegex(@"<Objectives>[^<]+</Objectives>(\s*<Orders><No>[^<]+)?")]
    private static partial Regex GoalElements();
}
