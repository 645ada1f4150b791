using System.Globalization;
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

    /// <summary>Stands for what is no number in a list from the server.</summary>
    private const int Unreadable = -1;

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
        Board.ColourBag.SetNumber(document.Int("NoOfColors") + TesterChanges.AddedColours);
        Board.Score.Read(document);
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

    // ---- Fewer moves for strong players ----

    /// <summary>
    /// Settings key: how many moves have been taken from the current level. A level keeps that for good.
    /// </summary>
    private static string TakenKey =>
        string.Create(CultureInfo.InvariantCulture, $"{UserProfile.CurrentLevel}_ReducedMoves");

    /// <summary>The current level has fewer moves than its document says.</summary>
    internal static bool HasFewerMoves => UserProfile.PlayedEventName.Length == 0 && Settings.GetInt(TakenKey) > 0;

    /// <summary>
    /// Players who win level after level without the power combo get fewer moves. Their number is decided once and
    /// stored, so the level is as hard when it is played again.
    /// </summary>
    /// <param name="moves">What the document says.</param>
    /// <returns>How many moves the player gets less.</returns>
    private static int DecideMovesToTake(int moves)
    {
        // Levels of events have the same numbers as those of the road, to which the settings belong.
        if (UserProfile.PlayedEventName.Length > 0)
            return 0;
        if (Settings.GetInt(TakenKey) is var stored and not 0)
            return stored;
        var remote = FirebaseController.Instance.Config;
        var level = UserProfile.CurrentLevel;
        var isSwitchedOn = remote.FewerMovesSwitch == 1 && Level.Combo.IsOpen;
        var isStrongPlayer = Settings.GetInt(LevelController.WinsWithoutVideoKey) >= remote.WinsBeforeFewerMoves;
        var hasMovesToSpare = moves > remote.MovesThatAreKept;
        if (!isSwitchedOn || !isStrongPlayer || !hasMovesToSpare || !IsWithin(remote.LevelsWithFewerMoves, level))
            return 0;

        var taken = HardLevels.IsHardOnRoad(level) ? remote.FewerMovesInHardLevels : remote.FewerMoves;
        Settings.SetInt(TakenKey, taken);
        return taken;
    }

    /// <param name="levels">The first and the last level, such as "10,500". It comes from a server: a wrong text there
    /// must not keep a level from starting.</param>
    private static bool IsWithin(string levels, int level)
    {
        var range = levels.Split(',').Select(text => text.ToIntOrDefault(Unreadable)).ToList();
        var isReadable = range.Count >= 2 && !range.Contains(Unreadable);
        return isReadable && level >= range[0] && level <= range[1];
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
