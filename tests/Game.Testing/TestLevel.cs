namespace Pelloria.Game.Tests;

/// <summary>The text of a small level, and the ways in which tests change it.</summary>
public static class TestLevel
{
    /// <summary>
    /// A level with twelve plain cells, nine moves, and stars at 100, 200 and 300 points. It asks for twelve sweets of
    /// the first colour and three of the second.
    /// </summary>
    public const string Small = """
        <Level><NoOfColors>4</NoOfColors><Star>100,200,300</Star><Mode>Moves</Mode><NoOfMoves>9</NoOfMoves>
          <Objectives>False,False,True</Objectives><Orders><No>0,1</No><Counts>12,3</Counts></Orders>
          <Block><BlockTag>46,46,46,46</BlockTag><BlockTag>46,46,46,46</BlockTag><BlockTag>46,46,46,46</BlockTag></Block>
        </Level>
        """;

    /// <summary>So many sweets of the first colour are asked for.</summary>
    public static string WithFirstGoal(this string level, int count) => Replace(level, "12,3", $"{count},3");

    /// <summary>Points for one, two and three stars.</summary>
    public static string WithStarsAt(this string level, int one, int two, int three) =>
        Replace(level, "100,200,300", $"{one},{two},{three}");

    /// <summary>The player has so many seconds in place of moves.</summary>
    public static string AgainstTheClock(this string level, int seconds) =>
        Replace(level, "<Mode>Moves</Mode>", $"<Mode>Time</Mode><TotalTime>{seconds}</TotalTime>");

    /// <summary>The board has so many plain cells. Whatever follows the board in the file is left out.</summary>
    public static string WithCells(this string level, int rows, int columns)
    {
        var row = string.Join(',', Enumerable.Repeat(CellCode.Plain, columns));
        var board = string.Concat(Enumerable.Repeat($"<BlockTag>{row}</BlockTag>", rows));
        return level[..level.IndexOf("<Block>", StringComparison.Ordinal)] + $"<Block>{board}</Block></Level>";
    }

    /// <summary>Adds what else the level's file may say.</summary>
    public static string With(this string level, string elements) => Replace(level, "<Block>", elements + "<Block>");

    /// <summary>Changes a part of the level, which must be there.</summary>
    private static string Replace(string level, string old, string part) =>
        level.Contains(old, StringComparison.Ordinal)
            ? level.Replace(old, part, StringComparison.Ordinal)
            : throw new ArgumentException($"The level has no {old}", nameof(level));
}
