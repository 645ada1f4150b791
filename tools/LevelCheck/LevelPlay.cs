using System.Globalization;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>How one play of a level went.</summary>
public sealed record PlayResult(string Level, int Seed)
{
    public bool Won { get; init; }

    /// <summary>Of a level against the clock: seconds.</summary>
    public int MovesLeft { get; init; }

    public int Moves { get; init; }

    /// <summary>
    /// Moves that the board offered, on average of all turns. With fewer than five a player has little to decide.
    /// </summary>
    public double Choice { get; init; }

    /// <summary>
    /// Share of the moves that changed nothing that was asked for or in the way, and the longest run of them.
    /// </summary>
    public double Idle { get; init; }

    public int Drought { get; init; }

    /// <summary>Share of the turns with fewer than four moves.</summary>
    public double Narrow { get; init; }

    /// <summary>Share of the cells that stood empty though sweets had been there, in the emptiest turn.</summary>
    public double Barren { get; init; }

    /// <summary>Cells with a free sweet that the play has won.</summary>
    public int Opened { get; init; }

    /// <summary>
    /// Share of the cells that begin with more than a plain sweet, and how many kinds of covers and things there are.
    /// </summary>
    public double Filled { get; init; }

    public int Kinds { get; init; }

    /// <summary>Share of all goals that a loser had still to do.</summary>
    public double Left { get; init; }

    /// <summary>The first board had no move and was shuffled before anybody could play.</summary>
    public bool BeganStuck { get; init; }

    /// <summary>It was lost with moves left: no swap was possible any more, or a monster got away.</summary>
    public bool EndedStuck { get; init; }

    public int Stars { get; init; }

    public int Score { get; init; }

    public int LongestCascade { get; init; }

    /// <summary>What was still to do when the level was lost.</summary>
    public string Missing { get; init; } = "";

    /// <summary>What went wrong in the program; the play ended there.</summary>
    public string? Fault { get; init; }
}

/// <summary>How a level is played.</summary>
public sealed record PlayOptions
{
    public static readonly PlayOptions Default = new();

    public Skill Skill { get; init; } = Skill.Simple;

    /// <summary>Moves, or seconds of a level against the clock, in place of the level's own.</summary>
    public int? Limit { get; init; }

    /// <summary>
    /// Seconds of game time from one look at the board to the next. Longer ones are quicker and lead to the same moves.
    /// </summary>
    public float Frame { get; init; } = Clock.FrameTime;

    /// <summary>Ends before the first move: enough to see whether a board waits for it.</summary>
    public bool OnlyStarts { get; init; }

    /// <summary>Ends with the last goal: quicker, but without score and stars.</summary>
    public bool SkipsClosing { get; init; }

    /// <summary>Hears what a player would.</summary>
    public Func<Stage, ISoundOutput>? Listen { get; init; }
}

/// <summary>
/// Plays a level once, from the first frame to the end of the closing sequence, through the game's own code.
/// </summary>
public sealed class LevelPlay
{
    /// <summary>Seconds of game time in which the board must come to rest.</summary>
    private const float Timeout = 60;

    /// <summary>The closing sequence fires the moves that are left one by one.</summary>
    private const float ClosingTimeout = 180;

    /// <summary>What a player takes for a move against the clock.</summary>
    private const float ThinkingTime = 2;

    /// <summary>Rows of goals on the screen: who ticks off all of them must have won.</summary>
    private const int MostGoals = 4;

    private const int MostMoves = 400;
    private const int EndlessCascade = 100;

    private readonly Stage stage;
    private readonly PlayOptions options;
    private readonly Random random;
    private PlayResult result;
    private Board board = null!;
    private int longestCascade;
    private bool wasShuffled;
    private string? firstError;

    private LevelPlay(Stage stage, string level, int seed, PlayOptions options)
    {
        (this.stage, this.options) = (stage, options);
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
        Log.Written += play.Note;
        try
        {
            play.Play();
        }
        catch (Exception fault)
        {
            play.Fail(fault);
        }
        finally
        {
            Log.Written -= play.Note;
        }

        return play.result with
        {
            LongestCascade = play.longestCascade,
            Fault = play.result.Fault ?? play.firstError,
        };
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            firstError ??= text;
    }

    private void Fail(Exception fault)
    {
        // Routines hand on what they threw inside others; the first cause and its place say most.
        while (fault.InnerException is { } inner)
            fault = inner;
        var place = fault
            .StackTrace?.Split('\n')
            .Select(line => line.Trim())
            .FirstOrDefault(line => line.Contains("Pelloria."))
            ?? "";
        result = result with { Fault = $"{fault.GetType().Name}: {fault.Message.ReplaceLineEndings(" ")} {place}" };
    }

    private bool IsOver => board.IsGameOver || board.IsWon;

    private void Play()
    {
        // The player's files, the texts and the world behind the game change nothing on the board, and would take half
        // of the time.
        Online.Switches.IsOffline = true;
        var texts = new SceneObject("texts");
        texts.SetActive(false);
        // As if they had been read already.
        texts.Add<LocaleManager>().UseWithoutTexts(new Locale { Code = "EN" });
        texts.SetActive(true);
        if (options.Listen is { } listen)
            stage.Service<SoundService>().Output = listen(stage);
        LevelScene.Open(result.Level, hasLesson: false);
        stage.Step();
        UserProfile.Instance!.StopRoutine("LoadInSteps");
        board = Board.Instance!;
        // A cell with an unknown code leaves a board that never begins.
        if (firstError is not null || board.Grid.IsEmpty)
            throw new FormatException(firstError ?? "the level has no board");
        var goals =
            Enumerable.Range(0, Objective.Count).Count(goal => goal != Objective.Orders && board.Goals.IsOpen(goal))
            + (board.Goals.IsOpen(Objective.Orders) ? board.Goals.Orders.Count : 0);
        if (goals > MostGoals)
            throw new FormatException($"the level asks for {goals} things, and the screen shows {MostGoals}");
        if (options.Limit is { } limit)
            SetLimit(limit);
        Settle("at the start");
        // Who waits for a first move must not watch goals being met.
        if (longestCascade > 0)
            throw new InvalidOperationException($"the level plays itself before the first move: {Draw()}");
        result = result with { BeganStuck = wasShuffled };
        if (options.OnlyStarts)
            return;

        var player = new Player(board, random, options.Skill);
        var progress = new Progress(board);
        for (var moves = 0; !IsOver; moves++)
        {
            if (moves == MostMoves)
                throw new InvalidOperationException($"the level goes on after {MostMoves} moves");
            if (board.LevelClock.IsTimed)
                stage.Run(ThinkingTime);
            if (FindMove(player) is not { } move)
                break;
            var aboveSlicers = GoalCheck.AboveSlicers(board, move.From, move.To);
            Move(move);
            Settle($"after move {moves + 1}");
            LetBagsSink();
            if (
                !IsOver
                && (GoalCheck.Lost(board) ?? GoalCheck.Astray(board, aboveSlicers) ?? GoalCheck.Undone(board))
                    is { } fault
            )
                throw new InvalidOperationException($"{fault} after move {moves + 1}: {Draw()}");
            progress.Note(player.Choice);
            result = result with { Moves = moves + 1, Choice = (result.Choice * moves + player.Choice) / (moves + 1) };
        }

        result = result with
        {
            Idle = progress.Idle / (double)Math.Max(result.Moves, 1),
            Drought = progress.Drought,
            Narrow = progress.Narrow / (double)Math.Max(result.Moves, 1),
            Barren = progress.Barren,
            Opened = progress.Opened,
            Filled = progress.Filled,
            Kinds = progress.Kinds,
            Left = board.IsWon ? 0 : progress.Left,
        };

        // What still flew when the level was given up must not meet the last goal.
        const float longestFlight = 3;
        if (!board.IsWon && !board.IsBeyondRescue)
        {
            stage.Run(longestFlight);
            if (board.Goals.AreObjectivesMet())
                throw new InvalidOperationException($"the last goal is met after the level is lost: {Draw()}");
        }

        if (board.IsWon)
            Win();
        else
            result = result with
            {
                Score = board.Score.Points,
                Missing = WhatIsMissing(),
                EndedStuck = board.IsBeyondRescue,
            };
    }

    /// <summary>They go on only while nobody moves, and somebody who thinks gives them the time.</summary>
    private void LetBagsSink()
    {
        const float pause = 0.3f;
        if (!board.IceBags.IceBagsOnBoard.Exists(bag => bag != null))
            return;
        stage.Run(pause);
        Settle("after an ice bag has sunk");
    }

    private void SetLimit(int limit)
    {
        if (board.LevelClock.IsTimed)
            board.LevelClock.SetTimeLimit(limit);
        else
            LevelScreen.Instance!.Moves.Start(limit);
    }

    /// <summary>Without a move the game shuffles the board, or ends the level where that is no help.</summary>
    private (Cell From, Cell To)? FindMove(Player player)
    {
        for (var end = stage.Time + Timeout; stage.Time < end; stage.Step(options.Frame))
        {
            if (IsOver)
                return null;
            if (InputController.IsInputEnabled && player.Choose() is { } move)
                return move;
        }

        throw new InvalidOperationException($"no move is left and the board is not shuffled: {Draw()}");
    }

    private void Move((Cell From, Cell To) move)
    {
        PlayerSwap.TrySwap(move.From, move.To);
        if (InputController.IsInputEnabled)
            throw new InvalidOperationException($"the swap of {move.From} and {move.To} is refused: {Draw()}");
    }

    /// <summary>
    /// The time may run out in the middle of a move that wins, so a loss counts only once the board is still.
    /// </summary>
    private void Settle(string when)
    {
        for (
            var end = stage.Time + Timeout;
            !InputController.IsInputEnabled && !board.IsWinFinal;
            stage.Step(options.Frame)
        )
        {
            longestCascade = Math.Max(longestCascade, board.Cascade.RefillSteps);
            wasShuffled |= board.Shuffle.IsShuffling;
            if (board.Cascade.RefillSteps > EndlessCascade)
                throw new InvalidOperationException($"an endless cascade {when}: {Draw()}");
            if (stage.Time > end)
                throw new InvalidOperationException($"the input stays shut {when}: {Draw()}");
        }
    }

    private void Win()
    {
        var left = board.LevelClock.IsTimed ? board.LevelClock.SecondsLeft : LevelScreen.Instance!.MovesLeft;
        for (
            var end = stage.Time + ClosingTimeout;
            !options.SkipsClosing && !board.ClosingSequence.IsOver;
            stage.Step(options.Frame)
        )
            if (stage.Time > end)
                throw new InvalidOperationException("the closing sequence does not end");
        result = result with
        {
            Won = true,
            MovesLeft = left,
            Score = board.Score.Points,
            Stars = board.Score.StarsInLevel,
        };
    }

    private string WhatIsMissing()
    {
        List<string> missing = board.IsBeyondRescue
            ? [board.LossReason == "txt_lostMonster" ? "a monster got away:" : "no move left:"]
            : [];
        if (board.Goals.IsOpen(Objective.Score))
            missing.Add("score");
        if (board.Goals.IsOpen(Objective.Jelly))
            missing.Add("jelly");
        if (board.Goals.IsOpen(Objective.Stone))
            missing.Add("stone");
        if (board.Goals.IsOpen(Objective.Birds))
            missing.Add("birds");
        if (board.Goals.IsOpen(Objective.Ingredients))
            missing.Add("ingredients");
        if (board.Goals.IsOpen(Objective.Tray))
            missing.Add("trays");
        if (board.Goals.IsOpen(Objective.Flowers))
            missing.Add("dolls");
        if (board.Goals.IsOpen(Objective.BossHealth))
            missing.Add($"boss, {board.BossStun.DamageInMove:0} % hit");
        if (board.Goals.IsOpen(Objective.Orders))
            foreach (var order in board.OpenOrders.All)
                if (board.Goals.CountLeft(order.Id) > 0)
                    missing.Add(string.Create(CultureInfo.InvariantCulture, $"order {order.Id}"));
        return missing.Count == 0 ? "other" : string.Join(" + ", missing);
    }

    private string Draw() =>
        string.Join(" / ", board.Grid.Rows.Select(row => string.Join(' ', row.Select(CasePiece.Write))));
}
