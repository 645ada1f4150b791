using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>One throw of a bee, which turns some sweet into a honey jar.</summary>
/// <param name="Column">Where the sweet should be, if there is one; null for any column.</param>
/// <param name="Need">How many sweets the new jar takes.</param>
public sealed record HoneyThrow(int? Column, int Need);

/// <summary>What a level says of one of its <see cref="HoneyBees"/>.</summary>
/// <param name="Hits">How many it takes until the bee is free.</param>
/// <param name="Throws">What it does then.</param>
internal sealed record HoneyBeePlan(int Hits, List<HoneyThrow> Throws)
{
    // Only for levels that don't say it. All of the game's do.
    public const int DefaultHits = 5;

    // Only for levels that don't say it. All of the game's do.
    private const int DefaultThrows = 3;

    /// <summary>For a bee of which the level says nothing.</summary>
    public static HoneyBeePlan WithDefaultThrows(int hits) => new(hits, ParseThrows(DefaultThrows, needs: "", columns: ""));

    /// <summary>Reads the hits, the number of throws, the needs of the new jars, and their columns.</summary>
    /// <param name="text">With three parts or four, as <see cref="HoneyBees"/> has made sure. Such as "3_2_5/6_1/4":
    /// after 3 hits the bee throws twice, for a jar that takes 5 sweets in column 1, and one that takes 6 in column 4.
    /// 0 stands for the usual number, and the columns may be missing.</param>
    public static HoneyBeePlan Parse(string text)
    {
        var parts = text.Split('_');
        var hits = parts[0].ToIntOrDefault(0);
        var throws = parts[1].ToIntOrDefault(0);
        return new HoneyBeePlan(
            hits != 0 ? hits : DefaultHits,
            ParseThrows(throws > 0 ? throws : DefaultThrows, parts[2], parts.ElementAtOrDefault(3) ?? "")
        );
    }

    /// <summary>
    /// The two lists may be shorter than the number of throws: the others are for jars of the usual size, in any
    /// column.
    /// </summary>
    private static List<HoneyThrow> ParseThrows(int count, string needs, string columns)
    {
        var (givenNeeds, givenColumns) = (ParseNumbers(needs), ParseNumbers(columns));
        List<HoneyThrow> throws = [];
        for (var i = 0; i < count; i++)
        {
            var need = givenNeeds.ElementAtOrDefault(i);
            int? column = i < givenColumns.Length && givenColumns[i] >= 0 ? givenColumns[i] : null;
            throws.Add(new HoneyThrow(column, need > 0 ? need : StartCountSource.Default));
        }

        return throws;
    }

    /// <summary>Makers of levels divide them as they please.</summary>
    private static int[] ParseNumbers(string list) =>
        [.. list.Split('/', ',').Select(number => number.ToIntOrDefault(-1))];
}
