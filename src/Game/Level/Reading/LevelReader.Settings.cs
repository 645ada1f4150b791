using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Size, colours and stars of the level; its moves or seconds; what the player has to do.</summary>
public partial class LevelReader
{
    private const int LongestSide = 20, MaxMoves = 999;
    private const int Unreadable = -1;

    private List<XElement> cellRows = [], pieceRows = [];

    private void ReadBoardSize()
    {
        cellRows = document.Rows("BlockTag");
        pieceRows = document.Rows("CandyTag");
        if (cellRows.Count == 0) throw new LevelException("BlockTag", "is missing");
        Board.Grid.SetSize(cellRows.Count, cellRows[0].Value.Split(',').Length);
        if (Math.Max(Board.Grid.RowCount, Board.Grid.ColumnCount) > LongestSide)
            throw new LevelException("BlockTag", $"{Board.Grid.RowCount} rows of {Board.Grid.ColumnCount} cells are no board; {LongestSide} is the most");
        Board.ColourBag.SetNumber(document.Int("NoOfColors") + TesterChanges.AddedColours);
        Board.Score.Read(document);
    }

    private void ReadMode()
    {
        Board.LevelClock.Read(document);
        if (Screen.MovesCaption != null) Screen.MovesCaption.SetTextById(Board.LevelClock.IsTimed ? "txt_time" : "txt_moves");
        if (Screen.Object.Get<HardLevelHeader>() is var look && look != null) look.ApplyPictures();
        if (!Board.LevelClock.CountsMoves)
        {
            Screen.ShowMovesLeft(Board.LevelClock.SecondsLeft);
            Screen.BeginWithoutMoves();
            return;
        }

        var moves = document.IntWithin("NoOfMoves", 1, MaxMoves);
        Screen.BeginWithMoves(Math.Max(moves - MovesTaken(moves), 1));
        Screen.ShowMovesLeft(Screen.MovesLeft);
    }

    /// <summary>The setting for the moves that have been taken from the current level.</summary>
    private static string TakenKey => string.Create(CultureInfo.InvariantCulture, $"{UserProfile.CurrentLevel}_ReducedMoves");

    internal static bool HasFewerMoves => UserProfile.PlayedEventName.Length == 0 && Settings.GetInt(TakenKey) > 0;

    /// <summary>
    /// Who wins level after level without the power combo gets a few moves less. A level keeps what was once taken from it.
    /// Those of events lose none: what is stored under their numbers belongs to the road.
    /// </summary>
    private int MovesTaken(int moves)
    {
        if (UserProfile.PlayedEventName.Length > 0) return 0;
        var remote = FirebaseController.Instance.Config;
        var level = UserProfile.CurrentLevel;
        if (Settings.GetInt(TakenKey) is var stored and not 0) return stored;
        if (remote.movesreduce_gameplay_enable != 1 || !Level.Combo.IsOpen) return 0;
        // From the server: what makes no sense there must not keep a level from starting.
        var range = remote.movesreduce_lvlno_start_end.Split(',').Select(text => text.ToIntOrDefault(Unreadable)).ToList();
        if (range.Count < 2 || range.Contains(Unreadable) || level < range[0] || level > range[1]) return 0;
        if (Settings.GetInt(LevelController.WinsWithoutVideoKey) < remote.movesreduce_after_nooflevels_withoutvideo) return 0;
        if (moves <= remote.movesreduce_min_moves_required_in_level) return 0;

        var taken = HardLevels.IsHardOnRoad(level) ? remote.movesreduce_hard_level : remote.movesreduce_level;
        Settings.SetInt(TakenKey, taken);
        return taken;
    }

    private void ReadObjectives()
    {
        Board.Goals.Read(document);
        if (Board.Goals.IsOpen(Objective.Score)) Board.Score.SetTarget(document.Scores("TargetScore")[0]);
        if (Board.Goals.IsOpen(Objective.Ingredients)) Board.Ingredients.Read(document);
    }
}
