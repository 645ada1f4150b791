using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Stands on the piece of a jar with a bee, and remembers what the bee will throw.</summary>
public sealed class HoneyBee : Component
{
    /// <summary>A throw makes a honey jar of some sweet.</summary>
    /// <param name="Column">Where the sweet should be, if there is one; null for any column.</param>
    /// <param name="Need">How many sweets the new jar takes.</param>
    public sealed record Throw(int? Column, string Need);

    public const int UsualHits = 5;

    private const int UsualThrows = 3;

    public const string UsualRules = "0_0_0";

    public List<Throw> Throws { get; private set; } = [];

    /// <summary>Reads what a level says of one bee.</summary>
    /// <param name="text">The hits until it is free, the number of its throws, the needs of the new jars and their
    /// columns, such as "3_2_5/6_1/4". 0 stands for the usual number, and the columns may be missing.</param>
    /// <returns>The hits.</returns>
    public int Read(string text)
    {
        var parts = text.Split('_');
        var throws = parts[1].ToIntOrDefault(0);
        Throws = ReadThrows(throws > 0 ? throws : UsualThrows, parts[2], parts.ElementAtOrDefault(3) ?? "");
        var hits = parts[0].ToIntOrDefault(0);
        return hits != 0 ? hits : UsualHits;
    }

    /// <summary>The two lists may be shorter than the number of throws.</summary>
    private static List<Throw> ReadThrows(int count, string needs, string columns)
    {
        var (givenNeeds, givenColumns) = (Numbers(needs), Numbers(columns));
        List<Throw> throws = [];
        for (var i = 0; i < count; i++)
        {
            var need = givenNeeds.ElementAtOrDefault(i);
            int? column = i < givenColumns.Length && givenColumns[i] >= 0 ? givenColumns[i] : null;
            throws.Add(new Throw(column, need > 0 ? Digits(need) : DefaultCount));
        }

        return throws;
    }

    /// <summary>Makers of levels divide them as they please.</summary>
    private static int[] Numbers(string list) => [.. list.Split('/', ',').Select(number => number.ToIntOrDefault(-1))];
}
