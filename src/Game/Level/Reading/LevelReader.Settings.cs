using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Size, colours and stars of the level; its moves or seconds; what the player has to do.</summary>
public partial class LevelReader
{
    private const int LongestSide = 20, MaxMoves = 999, MaxSeconds = 3600;
    private const float EqualRocketShare = 25;
    private const int RocketTargets = 4;
    private const int Unreadable = -1;

    private List<XElement> blockRows = [], candyRows = [];

    private void ReadBoardSize()
    {
        blockRows = document.Rows("BlockTag");
        candyRows = document.Rows("CandyTag");
        if (blockRows.Count == 0) throw new LevelException("BlockTag", "is missing");
        Board.Grid.TotalRowCount = blockRows.Count;
        Board.Grid.TotalColumnCount = blockRows[0].Value.Split(',').Length;
        if (Math.Max(Board.Grid.TotalRowCount, Board.Grid.TotalColumnCount) > LongestSide)
            throw new LevelException("BlockTag", $"{Board.Grid.TotalRowCount} rows of {Board.Grid.TotalColumnCount} cells are no board; {LongestSide} is the most");
        _TotalColors = document.Int("NoOfColors") + Constants.TotalColorChange;
        Board.Score.starTarget = [.. document.Scores("Star")];
        if (Board.Score.starTarget.Length != 3) throw new LevelException("Star", "needs three scores");
    }

    private void ReadMode()
    {
        Board.LevelClock.mode = document.Text("Mode");
        UserProfile.instance.ComboPowerRewardedMoves = MovesOfCombo();
        if (Screen.movesCaption != null) Screen.movesCaption.setTextWithID(Board.LevelClock.mode == LevelClock.TimeMode ? "txt_time" : "txt_moves", false);
        if (Board.LevelClock.mode != LevelClock.MovesMode)
        {
            Board.LevelClock.timeCounter = document.IntWithin("TotalTime", 1, MaxSeconds);
            Screen.updateMovesCountText(Board.LevelClock.timeCounter, false);
            Screen.SetGameMode(GameModeType.Mode_Time);
            return;
        }

        var moves = document.IntWithin("NoOfMoves", 1, MaxMoves);
        Screen.moveCount = Screen.totalMoves = Math.Max(moves - MovesTaken(moves), 1);
        Screen.updateMovesCountText(Screen.moveCount, false);
    }

    /// <summary>The moves of the power combo: more for those who have lost with it. Against the clock they are seconds.</summary>
    private static int MovesOfCombo()
    {
        var remote = FirebaseController.Instance.remoteConfig;
        return remote.power_combo_move_count + (Settings.GetInt(GameProcess.ComboLossesKey) >= 2 ? remote.movesreduce_combopower_extramoves : 0);
    }

    /// <summary>The setting for the moves that have been taken from the current level.</summary>
    private static string TakenKey => string.Create(CultureInfo.InvariantCulture, $"{UserProfile.CurrentLevel}_ReducedMoves");

    internal static bool HasFewerMoves => UserProfile.RunningEvent.Length == 0 && Settings.GetInt(TakenKey) > 0;

    /// <summary>
    /// Who wins level after level without the power combo gets a few moves less. A level keeps what was once taken from it.
    /// Those of events lose none: what is stored under their numbers belongs to the road.
    /// </summary>
    private static int MovesTaken(int moves)
    {
        if (UserProfile.RunningEvent.Length > 0) return 0;
        var remote = FirebaseController.Instance.remoteConfig;
        var profile = UserProfile.instance;
        var level = UserProfile.CurrentLevel;
        if (Settings.GetInt(TakenKey) is var stored and not 0) return stored;
        if (remote.movesreduce_gameplay_enable != 1 || !profile.isComboPowerAvailale) return 0;
        // From the server: what makes no sense there must not keep a level from starting.
        var range = remote.movesreduce_lvlno_start_end.Split(',').Select(text => text.TryParseInt(Unreadable)).ToList();
        if (range.Count < 2 || range.Contains(Unreadable) || level < range[0] || level > range[1]) return 0;
        if (Settings.GetInt(GameProcess.WinsWithoutVideoKey) < remote.movesreduce_after_nooflevels_withoutvideo) return 0;
        if (moves <= remote.movesreduce_min_moves_required_in_level) return 0;

        var taken = profile.HardLevelDataFromList.Contains(level) ? remote.movesreduce_hard_level : remote.movesreduce_level;
        Settings.SetInt(TakenKey, taken);
        return taken;
    }

    private void ReadObjectives()
    {
        Board.Goals.objectives = [.. document.Bools("Objectives")];
        if (Board.Goals.objectives.Length < 3) throw new LevelException("Objectives", "needs at least three entries");
        // Levels may be sent after the game, and a later version has goals that nobody can reach here.
        if (Board.Goals.objectives.Skip(Objective.Count).Contains(true)) throw new LevelException("Objectives", "has one that this version of the game does not know");
        if (HasObjective(Objective.Score)) Board.Score.targetScore = document.Scores("TargetScore")[0];
        if (HasObjective(Objective.Ingredients)) Board.Ingredients.Read(document);
        if (HasObjective(Objective.Orders)) ReadOrders();
    }

    private void ReadOrders()
    {
        var orders = document.Element("Orders");
        Board.Goals.orderNo = orders.Ints("No");
        if (Board.Goals.orderNo.Exists(order => Order.Find(order) is null)) throw new LevelException("Orders/No", "has one that this version of the game does not know");
        Board.Goals.orderCounts = orders.Ints("Counts");
        if (Board.Goals.orderCounts.Count < Board.Goals.orderNo.Count) throw new LevelException("Orders/Counts", "has fewer entries than Orders/No");
    }

    private void ReadRocketSquares()
    {
        var board = Board;
        if (document.Has("SquareMatchUpdate"))
        {
            var parts = document.Text("SquareMatchUpdate").Split('-', 2);
            if (parts.Length < 2) throw new LevelException("SquareMatchUpdate", "is written like 3-25/25/25/25");
            board.Rockets.NoOFSMRocket = parts[0].TryParseInt(0);
            board.Rockets.SMRocketTragetProb = [.. parts[1].Split('/').Select(text => LevelDocument.Number("SquareMatchUpdate", text))];
        }

        var missing = board.Rockets.SMRocketTragetProb.Count == 0 ? EqualRocketShare : 0;
        while (board.Rockets.SMRocketTragetProb.Count < RocketTargets) board.Rockets.SMRocketTragetProb.Add(missing);
    }

    /// <summary>Whether the level has this objective; documents may list fewer than there are.</summary>
    private static bool HasObjective(int objective) => objective < Board.Goals.objectives.Length && Board.Goals.objectives[objective];
}
