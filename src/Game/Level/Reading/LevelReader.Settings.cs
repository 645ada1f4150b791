using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads how large the board is, how many moves or seconds the player has, and what has to be reached.
/// </summary>
public partial class LevelReader
{
    private const int LongestSide = 20,
        MaxMoves = 999;

    /// <summary>
    /// The rows of the grid from top to bottom. Each has a code for every cell: what the cell is made of.
    /// </summary>
    private List<XElement> cellRows = [];

    /// <summary>The same rows with an id for every cell: what lies on it.</summary>
    private List<XElement> pieceRows = [];

    private void ReadBoardSize()
    {
        cellRows = document.Rows("BlockTag");
        pieceRows = document.Rows("CandyTag");
        if (cellRows.Count == 0)
            throw new LevelException("BlockTag", "is missing");
        Board.Grid.SetSize(cellRows.Count, cellRows[0].Value.Split(',').Length);
        if (Math.Max(Board.Grid.RowCount, Board.Grid.ColumnCount) > LongestSide)
            throw new LevelException(
                "BlockTag",
                $"{Board.Grid.RowCount} rows of {Board.Grid.ColumnCount} cells are no board; {LongestSide} is the most"
            );
        Board.ColourChoice.SetNumber(document.Int("NoOfColors") + TesterChanges.AddedColours);
        Board.StarScores.Read(document);
    }

    private void ReadMode()
    {
        Board.LevelClock.Read(document);
        if (Screen.MovesCaption != null)
            Screen.MovesCaption.SetTextById(Board.LevelClock.IsTimed ? "txt_time" : "txt_moves");
        var header = Screen.Object.Get<HardLevelHeader>();
        if (header != null)
            header.ApplyPictures();

        if (!Board.LevelClock.CountsMoves)
        {
            Screen.ShowMovesLeft(Board.LevelClock.SecondsLeft);
            Screen.BeginWithoutMoves();
            return;
        }

        var writtenMoves = document.IntWithin("NoOfMoves", 1, MaxMoves);
        var moves = writtenMoves - DecideMovesToTake(writtenMoves);
        Screen.BeginWithMoves(Math.Max(moves, 1));
        Screen.ShowMovesLeft(Screen.MovesLeft);
    }

    private void ReadObjectives()
    {
        Board.Goals.Read(document);
        if (Board.Goals.IsOpen(Objective.Score))
            Board.Score.SetTarget(document.Scores("TargetScore")[0]);
        if (Board.Goals.IsOpen(Objective.Ingredients))
            Board.Ingredients.Read(document);
    }
}
