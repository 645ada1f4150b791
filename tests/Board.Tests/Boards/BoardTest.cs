namespace Pelloria.Game.Tests.Boards;

/// <summary>Base of tests that ask a board something instead of playing it.</summary>
public abstract class BoardTest : StageTest
{
    /// <summary>Builds a board from the lines of a case; those that begin with a cell are the board itself.</summary>
    protected static Board Build(string text)
    {
        var lines = text.Split(['\n', '/'], StringSplitOptions.TrimEntries);
        return BoardBuilder.Build(BoardCase.Parse(["case written in a test", "board", .. lines], "test")[0]);
    }

    protected static Cell At(string place) => BoardBuilder.CellOf(Board.Instance!, place);

    /// <summary>Cells as "0,1 0,2"; groups divided by "|".</summary>
    protected static string Write(IEnumerable<IEnumerable<Cell>> groups) =>
        string.Join(" | ", groups.Select(group => string.Join(' ', group)));
}
