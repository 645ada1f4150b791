using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>
/// Plays a level once, from the first frame to the end of the closing sequence, through the game's own code. On the way
/// it checks that the board does what it should.
/// </summary>
public sealed class LevelPlay
{
    /// <summary>Seconds of game time in which the board must come to rest.</summary>
    private const float Timeout = 60;

    /// <summary>The same for the closing sequence, which fires the moves that are left one by one.</summary>
    private const float ClosingTimeout = 180;

    /// <summary>Seconds that a player takes for a move against the clock.</summary>
    private const float ThinkingTime = 2;

    /// <summary>
    /// Rows of the screen that any goal can take. A fifth one is there for trays alone, and is not counted on here.
    /// </summary>
    private const int MostGoals = FreeGoalRows.LastGoalRow;

    /// <summary>With more moves than this, or longer cascades, something never ends.</summary>
    private const int MostMoves = 400,
        MostRefillSteps = 100;

    /// <summary>The name of a method of <see cref="UserProfile"/>.</summary>
    private const string RoutineThatReadsFiles = "LoadInSteps";

    private readonly Stage stage;
    private readonly PlayOptions options;
    private readonly Random random;

    /// <summary>Gets more and more entries as the play goes on.</summary>
    private PlayResult result;

    private Board board = null!;

    /// <summary>What the clock shows when the level opens; -1 in a level that counts moves.</summary>
    private int secondsAtStart;

    private int longestCascade;
    private bool wasShuffled;

    /// <summary>The first error in the log; null if there is none.</summary>
    private string? firstError;

    private LevelPlay(Stage stage, string level, int seed, PlayOptions options)
    {
        this.stage = stage;
        this.options = options;
        random = new Random(seed);
        result = new PlayResult(level, seed);
    }

    static LevelPlay()
    {
        StaticState.Watch(typeof(Board).Assembly);
        Templates.RegisterComponents(typeof(Board).Assembly);
    }

    /// <param name="level">The number of a level, or a file.</param>
    /// <param name="seed">Decides the board, what falls, and what the player sees.</param>
    public static PlayResult Run(string level, int seed, PlayOptions? options = null)
    {
        using var stage = new Stage(StageOptions.Test with { Seed = seed, DiscardsFiles = true });
        var play = new LevelPlay(stage, level, seed, options ?? PlayOptions.Default);
        Log.Written += play.NoteError;
        string? fault = null;
        try
        {
            play.Play();
        }
        catch (Exception e)
        {
            fault = Describe(e);
        }
        finally
        {
            Log.Written -= play.NoteError;
        }

        return play.result with
        {
            LongestCascade = play.longestCascade,
            Fault = fault ?? play.firstError,
        };
    }

    private void NoteError(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            firstError ??= text;
    }

    private static string Describe(Exception fault)
    {
        // Routines hand on what they threw inside others; the first cause and its place say most.
        while (fault.InnerException is { } inner)
            fault = inner;
        var place = fault
            .StackTrace?.Split('\n')
            .Select(line => line.Trim())
            .FirstOrDefault(line => line.Contains("Pelloria."))
            ?? "";
        return $"{fault.GetType().Name}: {fault.Message.ReplaceLineEndings(" ")} {place}";
    }

    private bool IsOver => board.IsGameOver || board.IsWon;

    private void Play()
    {
        OpenLevel();
        RequireVisibleGoals();
        if (options.Limit is { } limit)
            SetLimit(limit);
        secondsAtStart = board.LevelClock.SecondsLeft;
        WaitUntilStill("at the start");
        // Whoever waits for a first move must not watch goals being met.
        if (longestCascade > 0)
            throw new InvalidOperationException($"the level plays itself before the first move: {DrawBoard()}");
        result = result with { BeganStuck = wasShuffled };
        if (options.OnlyStarts)
            return;

        PlayMoves();
        if (!board.IsWon && !board.IsBeyondRescue)
            RequireFinalLoss();
        if (board.IsWon)
            FinishWin();
        else
            FinishLoss();
    }

    // ---- The start ----

    private void OpenLevel()
    {
        // The player's files, the texts and the world behind the game change nothing on the board, and would take half
        // of the time.
        Online.Switches.IsOffline = true;
        LeaveOutTexts();
        if (options.Listen is { } listen)
            stage.Service<SoundService>().Output = listen(stage);
        LevelScene.Open(result.Level, hasLesson: false);
        stage.Step();
        UserProfile.Instance!.StopRoutine(RoutineThatReadsFiles);

        board = Board.Instance!;
        // A cell with an unknown code leaves a board that never begins.
        if (firstError is not null || board.Grid.IsEmpty)
            throw new FormatException(firstError ?? "the level has no board");
    }

    /// <summary>Makes the game believe that it has read its texts already.</summary>
    private static void LeaveOutTexts()
    {
        var texts = new SceneObject("texts");
        // It would begin to read as soon as it is added to an active object.
        texts.SetActive(false);
        texts.Add<LocaleManager>().UseWithoutTexts(new Locale { Code = "EN" });
        texts.SetActive(true);
    }

    private void RequireVisibleGoals()
    {
        // Each order has a row of its own.
        var orders = board.Goals.IsOpen(Objective.Orders) ? board.Goals.Orders.Count : 0;
        var others = Enumerable
            .Range(0, Objective.Count)
            .Count(goal => goal != Objective.Orders && board.Goals.IsOpen(goal));
        var goals = orders + others;
        if (goals > MostGoals)
            throw new FormatException($"the level asks for {goals} things, and the screen shows {MostGoals}");
    }

    private void SetLimit(int limit)
    {
        if (board.LevelClock.IsTimed)
            board.LevelClock.SetTimeLimit(limit);
        else
            LevelScreen.Instance!.Moves.Start(limit);
    }

    // ---- Moves ----

    /// <summary>Plays until the level is won or lost, and notes what the moves have changed.</summary>
    private void PlayMoves()
    {
        var filling = new BoardFilling(board);
        result = result with { Filled = filling.Share, Kinds = filling.KindCount };
        var player = new Player(board, random, options.Skill);
        var progress = new Progress(board);
        while (!IsOver)
        {
            if (progress.Moves == MostMoves)
                throw new InvalidOperationException($"the level goes on after {MostMoves} moves");
            if (board.LevelClock.IsTimed)
                stage.Run(ThinkingTime);
            if (WaitForMove(player) is not { } move)
                break;
            MakeMove(move, number: progress.Moves + 1);
            progress.RecordMove(player.MovesOffered);
        }

        // A level may be over before the first move.
        double turns = Math.Max(progress.Moves, 1);
        result = result with
        {
            Moves = progress.Moves,
            Choice = progress.Choice,
            Idle = progress.IdleMoves / turns,
            Drought = progress.LongestDrought,
            Narrow = progress.NarrowTurns / turns,
            Barren = progress.Barren,
            Opened = progress.Opened,
            GoalsLeft = board.IsWon ? 0 : progress.ShareLeft,
        };
    }

    /// <summary>Without a move the game shuffles the board, or ends the level where that is no help.</summary>
    /// <returns>null if the level is over.</returns>
    private (Cell From, Cell To)? WaitForMove(Player player)
    {
        for (var end = stage.Time + Timeout; stage.Time < end; stage.Step())
        {
            if (IsOver)
                return null;
            if (InputController.IsInputEnabled && player.Choose() is { } move)
                return move;
        }

        throw new InvalidOperationException($"no move is left and the board is not shuffled: {DrawBoard()}");
    }

    private void MakeMove((Cell From, Cell To) move, int number)
    {
        var pineapples = MoveCheck.FindPineapplesAboveSlicers(board, move.From, move.To);
        PlayerSwap.TrySwap(move.From, move.To);
        if (InputController.IsInputEnabled)
            throw new InvalidOperationException($"the swap of {move.From} and {move.To} is refused: {DrawBoard()}");

        WaitUntilStill($"after move {number}");
        LetIceBagsSink();
        if (IsOver)
            return;
        var fault =
            GoalCheck.FindUnreachableGoal(board)
            ?? MoveCheck.FindStrayPineapple(board, pineapples)
            ?? MoveCheck.FindUnfinishedWork(board);
        if (fault is not null)
            throw new InvalidOperationException($"{fault} after move {number}: {DrawBoard()}");
    }

    /// <summary>Ice bags sink on only while nobody moves, and somebody who thinks gives them the time.</summary>
    private void LetIceBagsSink()
    {
        const float pause = 0.3f;
        if (!board.IceBags.IceBagsOnBoard.Exists(bag => bag != null))
            return;
        stage.Run(pause);
        WaitUntilStill("after an ice bag has sunk");
    }

    /// <summary>
    /// The time may run out in the middle of a move that wins, so a loss counts only once the board is still.
    /// </summary>
    /// <param name="when">For the text of a fault.</param>
    private void WaitUntilStill(string when)
    {
        var end = stage.Time + Timeout;
        while (!InputController.IsInputEnabled && !board.IsWinFinal)
        {
            longestCascade = Math.Max(longestCascade, board.Cascade.RefillSteps);
            wasShuffled |= board.Shuffle.IsShuffling;
            if (board.Cascade.RefillSteps > MostRefillSteps)
                throw new InvalidOperationException($"an endless cascade {when}: {DrawBoard()}");
            if (stage.Time > end)
                throw new InvalidOperationException($"the input stays shut {when}: {DrawBoard()}");
            stage.Step();
        }
    }

    // ---- The end ----

    /// <summary>What still flew to the goals when the level was lost must not meet the last one afterwards.</summary>
    private void RequireFinalLoss()
    {
        const float longestFlight = 3;
        stage.Run(longestFlight);
        if (board.Goals.AreObjectivesMet())
            throw new InvalidOperationException($"the last goal is met after the level is lost: {DrawBoard()}");
    }

    private void FinishLoss() =>
        result = result with
        {
            Score = board.Score.Points,
            Missing = OpenGoals.Describe(board),
            EndedStuck = board.IsBeyondRescue,
        };

    private void FinishWin()
    {
        // To be asked before the closing sequence, which uses them up.
        var (left, taken) = board.LevelClock.IsTimed
            ? (board.LevelClock.SecondsLeft, secondsAtStart - board.LevelClock.SecondsLeft)
            : (LevelScreen.Instance!.MovesLeft, result.Moves);
        if (!options.SkipsClosing)
            WaitForClosingSequence();
        result = result with
        {
            Won = true,
            MovesLeft = left,
            MovesTaken = taken,
            Score = board.Score.Points,
            Stars = board.Score.StarsInLevel,
        };
    }

    private void WaitForClosingSequence()
    {
        var end = stage.Time + ClosingTimeout;
        while (!board.ClosingSequence.IsOver)
        {
            if (stage.Time > end)
                throw new InvalidOperationException("the closing sequence does not end");
            stage.Step();
        }
    }

    /// <summary>The board in one line, with the words of <see cref="CasePiece"/>.</summary>
    private string DrawBoard() =>
        string.Join(" / ", board.Grid.Rows.Select(row => string.Join(' ', row.Select(CasePiece.Write))));
}
