using System.Text.RegularExpressions;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Base of tests that build a small board from text. <c>Build("1 2:Key / - x")</c> has two rows: a sweet of colour 1
/// and a key of colour 2, then an empty cell and a hole. Cells are named "row,column", from the upper left one.
/// </summary>
public abstract class BoardTest : StageTest
{
    /// <summary>The text on a thing that shows its number to the player: <c>piece.CountOf(Shown)</c>.</summary>
    protected const string Shown = "main";

    /// <summary>A line for boards that stay without a move: it keeps them from being shuffled.</summary>
    protected const string NoShuffle = "set IsShuffling true";

    /// <summary>
    /// Builds a board from its rows, which end with "/" or a new line, and from lines that say more about it: what its
    /// cells are made of ("codes"), what the level asks for ("orders Sweet3=10"), fields of the board ("set NAME
    /// VALUE"). tests/boards/README.md lists them all.
    /// </summary>
    protected static Board Build(string text)
    {
        var lines = text.Split(['\n', '/'], StringSplitOptions.TrimEntries).Select(ReplaceNames);
        return BoardBuilder.Build(BoardCase.Parse(["case written in a test", "board", .. lines], "test")[0]);
    }

    /// <summary>Lines for a board with a belt, which moves all things of a row by one cell when it runs.</summary>
    /// <param name="interval">Moves from one run to the next, or seconds.</param>
    protected static string Belt(int row, bool runsRight, int interval, bool bySeconds = false) =>
        $"""

            set movingMode {(bySeconds ? Conveyors.BySeconds : Conveyors.ByMoves)}
            set lanes row:{row}:{(runsRight ? "forward" : "back")}:{interval}
            """;

    protected static Cell At(string place) => BoardBuilder.CellOf(Board.Instance!, place);

    /// <summary>Begins what a player can do, like "swipe 2,1 up" or "hit 2,3". "fall" only lets sweets fall.</summary>
    protected static void StartAction(string action)
    {
        var words = action.Split(' ');
        CaseActions.Start(Board.Instance!, new CaseLine(Number: 0, words[0], words[1..]));
    }

    /// <summary>Runs the game until the player may move again.</summary>
    protected void WaitForInput()
    {
        for (var end = Stage.Time + 60; !InputController.IsInputEnabled; Stage.Step())
            Assert.True(Stage.Time < end, "the input stays shut");
    }

    /// <summary>
    /// Lets sweets fall until the input has been open for a second: a shuffle shuts it again at once.
    /// </summary>
    protected void FallToRest(Board board)
    {
        const int framesOfASecond = 60;
        StartAction("fall");
        var end = Stage.Time + 60;
        var openFrames = 0;
        while (openFrames < framesOfASecond)
        {
            openFrames = InputController.IsInputEnabled || board.IsGameOver ? openFrames + 1 : 0;
            Assert.True(Stage.Time < end, "the board never came to rest");
            Stage.Step();
        }
    }

    /// <summary>What stands on the board, written as <see cref="Build"/> reads it.</summary>
    protected static string Draw(Board board) =>
        string.Join('\n', board.Grid.Rows.Select(row => string.Join(' ', row.Select(CasePiece.Write))));

    /// <summary>Cells as "0,1 0,2"; groups divided by "|".</summary>
    protected static string Write(IEnumerable<IEnumerable<Cell>> groups) =>
        string.Join(" | ", groups.Select(group => string.Join(' ', group)));

    /// <summary>
    /// Written boards know cells, kinds and orders by their numbers only. Here each name becomes its number, whatever
    /// it stands for.
    /// </summary>
    private static string ReplaceNames(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var areCellCodes = Array.TrueForAll(words, word =>
            CodeNames.Cells.ContainsKey(word) || char.IsAsciiDigit(word[0])
        );
        // A row of cells, such as ". Jelly 14".
        if (areCellCodes)
            line = string.Join(
                ' ',
                words.Select(word => CodeNames.Cells.TryGetValue(word, out var code) ? $"{code}" : word)
            );

        // The kind in "2:Key".
        line = Regex.Replace(line, @"(?<=\d:)[A-Z]\w*", kind => $"{CodeNames.Kinds[kind.Value]}");
        // The order in "Sweet3=10".
        return Regex.Replace(line, @"[A-Z]\w*(?==\d)", order => $"{CodeNames.Orders[order.Value]}");
    }
}
