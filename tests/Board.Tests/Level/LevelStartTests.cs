/*
 * Runs the start of play on small boards written as text, and checks when the input opens, what
 * happens before that, and what remains after the board is destroyed. Build makes the board, a
 * test then adds boosts, lessons or rules, and Start runs the opening as a routine on the level
 * controller. The order matters, because the opening works with what it finds when it runs. Time
 * passes only while the stage runs, so tests can look at the state between two steps.
 */
using Pelloria.Engine;
using Pelloria.Game.Tests.Boards;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// A level on a small board, from its opening until the player can move, and what its end leaves behind.
/// </summary>
public sealed class LevelStartTests : BoardTest
{
    /// <summary>A board with nine plain sweets of four colours, and a move for the player.</summary>
    private const string Plain = "1 2 3 / 4 1 2 / 3 4 1";

    private static LevelScreen Screen => LevelScreen.Instance!;

    /// <summary>Play begins. The board still has to settle, as all do at first.</summary>
    private void Start(Board board)
    {
        // Both the flag and the request for a fall come before the routine, so that the opening
        // finds a board with settling still to do.
        board.Set("IsFirstSettling", true);
        board.Unsettled.RequestFullFall();
        LevelController.Instance!.StartRoutine(board.PlayStart.Run());
    }

    [Fact]
    public void Input_stays_shut_until_the_board_has_settled()
    {
        var board = Build(Plain);
        Start(board);
        // No time has passed since the start, so this is the state before the first step.
        Assert.False(InputController.IsInputEnabled);
        Assert.True(Screen.IsHelpOpen);

        Stage.Run(3);

        Assert.True(InputController.IsInputEnabled);
        Assert.False(Screen.IsHelpOpen || Screen.IsGamePaused || Screen.ArePowersDisabled);
        Assert.Equal("1", Settings.GetText("lastPlayedLevel"));
        // Settling costs the player no moves.
        Assert.Equal(30, Screen.MovesLeft);
    }

    [Fact]
    public void A_first_board_without_a_move_takes_none_until_it_is_shuffled()
    {
        // No swap makes three here. The first column reads 1 3 1, but the 3 has a 4 beside it and
        // not a 1. The other columns fail in the same way, and no row holds a colour twice.
        var board = Build("1 2 3 4 / 3 4 1 2 / 1 2 3 4");
        Start(board);
        // The shuffle begins only after some steps, so the next loop would end at once without
        // this wait.
        while (!board.Shuffle.IsShuffling)
            Stage.Step();
        while (board.Shuffle.IsShuffling)
        {
            Assert.False(board.AcceptsMoves);
            Stage.Step();
        }

        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(30, Screen.MovesLeft);
    }

    [Fact]
    public void A_level_whose_goals_are_met_at_its_start_stays_shut()
    {
        // The goal is jelly and the board has none, so nothing is left to collect.
        var board = Build(Plain + "\nobjectives Jelly");
        Start(board);
        while (!board.ClosingSequence.IsOver)
        {
            Stage.Step();
            // The end of the closing is asked again after the step, because the input may open in
            // the very step that ends it.
            Assert.False(InputController.IsInputEnabled && !board.ClosingSequence.IsOver);
        }

        Assert.True(board.IsWinFinal);
    }

    [Fact]
    public void The_clock_of_a_level_starts_with_play_and_no_move_covers_it()
    {
        var board = Build("1 1 2 3 / 3 4 1 5 / 4 3 2 4 / 5 1 5 2\nseconds 60");
        Start(board);
        Stage.Run(4);
        // Four seconds have passed, so a clock that had not started would still show 60. The range
        // leaves room for the settling before play.
        Assert.InRange(board.LevelClock.SecondsLeft, 55, 59);
        var shown = Screen.MovesText!.Text;
        // The 1 in the second row goes up in exchange for the 2, and the first row becomes 1 1 1
        // 3, a match.
        board.StartRoutine(board.SwapPieces(At("1,2"), At("0,2")));
        Stage.Run(0.6f);
        // In a level with a clock this text shows seconds. Within 0.6 seconds it can drop by one
        // at most, while a count of moves written over it would fall outside the range.
        Assert.InRange(int.Parse(Screen.MovesText.Text, null), int.Parse(shown, null) - 1, int.Parse(shown, null));
    }

    [Fact]
    public void A_timed_opening_of_the_input_does_not_come_before_the_start()
    {
        Build(Plain);
        // The input would open by itself after four seconds. Start is not called here, so after
        // five it must still be shut.
        InputController.Instance.DisableInputFor(4);
        Stage.Run(5);
        Assert.False(InputController.IsInputEnabled);
    }

    [Theory]
    [InlineData(Plain, false)]
    [InlineData("1 2 3 / 4 0:Rock 0:Rock / 0:Rock 0:Rock 0:Rock", true)]
    public void Boosts_wait_for_enough_plain_sweets(string text, bool waits)
    {
        var board = Build(text);
        LevelController.Instance!.OfferedBoosts.Add(new BoostChoice(PowerIds.RocketPop));
        LevelController.Instance.OfferedBoosts[0].Select();
        Start(board);
        Stage.Run(3);
        // Nine plain sweets are enough and the boost is used up by now. The second board has only
        // four among five rocks, so the boost is kept for later.
        Assert.Equal(waits, board.Boosts.HasPendingBoosts);
    }

    [Fact]
    public void A_lesson_opens_the_board_itself_and_no_crown_puts_gifts_on_it()
    {
        var board = Build(Plain);
        GameSwitches.SetLessonsEnabled(true);
        LevelController.Instance!.CrownPowers.Add(new RewardItem(GameRewardType.Stripe, 99));
        Screen.Lessons.All.Add(
            new Lesson
            {
                LevelNo = 1,
                StepCount = 1,
                Steps = [new LessonStep { WorkCells = "0_0,0_1" }],
            }
        );
        // The lesson is chosen from the list, so it has to be added first, and the choice has to
        // stand before play starts.
        board.LessonCourse.Choose();
        Start(board);
        Stage.Run(3);
        Assert.Equal(1, board.LessonCourse.StepNumber);
        Assert.NotNull(board.Object.Get<LessonRunner>());
        Assert.True(Screen.IsHelpOpen);
        // The crown has a gift to give, but with a lesson it does not even wait for sweets to put
        // it on.
        Assert.False(board.Crown.WaitsForSweets);
    }

    /// <summary>
    /// The first row matches at once, and its cascade shuts the input. If the lesson had begun by then, nobody would
    /// open it again.
    /// </summary>
    [Fact]
    public void A_lesson_waits_for_a_board_that_still_matches()
    {
        var board = Build("1 1 1 2 / 3 4 2 3 / 4 2 3 4\nrefill 2 2 2 3 3 3 4 4 4 2 2 2 3 3 3 5 6 7");
        GameSwitches.SetLessonsEnabled(true);
        Screen.Pauses.For("opening");
        Screen.Lessons.All.Add(
            new Lesson
            {
                LevelNo = 1,
                StepCount = 1,
                Steps = [new LessonStep { WorkCells = "2_0,2_1" }],
            }
        );
        board.LessonCourse.Choose();
        Start(board);
        while (board.Object.Get<LessonRunner>() == null)
        {
            // Until the runner exists, a lesson that has already begun must not meet an open
            // input.
            Assert.False(InputController.IsInputEnabled && board.LessonCourse.StepNumber > 0);
            Stage.Step();
        }

        // When the lesson has begun, nothing matches any more.
        var refills = board.Cascade.RefillSteps;
        // More than one refill shows that the cascade went on after the first row, so the lesson
        // really had something to wait for.
        Assert.True(refills > 1);
        Stage.Run(5);
        // A match after the lesson's start would raise this count and shut the input again.
        Assert.Equal(refills, board.Cascade.RefillSteps);
        Assert.True(InputController.IsInputEnabled && board.Object.Get<LessonRunner>() != null);
    }

    [Fact]
    public void The_last_rule_of_a_kind_sets_its_match_count()
    {
        var board = Build(Plain);
        // How many matches bring the next water drop or pretzel. There are two rules for drops, and the one for
        // pretzels is no number.
        (int Id, string Matches)[] rules =
        [
            (FromTopId.WaterDropByMatches, "3"),
            (FromTopId.PretzelByMatches, "x"),
            (FromTopId.WaterDropByMatches, "5"),
        ];
        // The three lists belong together by index: the id, the count so far and the interval of
        // one rule.
        board.Set("topIds", rules.Select(rule => rule.Id));
        board.Set("topCounts", rules.Select(_ => 0));
        board.Set("topIntervals", rules.Select(rule => rule.Matches));
        Start(board);
        Stage.Run(3);
        // The drops have the rules 3 and 5, and the later one holds. The text "x" cannot be read
        // as a number and gives 0 without stopping the start.
        Assert.Equal(5, board.DropsByMatches.MatchesNeededFor(FromTopId.WaterDropByMatches));
        Assert.Equal(0, board.DropsByMatches.MatchesNeededFor(FromTopId.PretzelByMatches));
    }

    [Fact]
    public void Levels_take_turns_with_three_pieces_of_music()
    {
        new SceneObject("profile").Add<UserProfile>();
        List<string> heard = [];
        var board = Build(Plain);
        Screen.Music = Screen.Object.Add<SoundSource>();
        // The fourth start shows that the turn goes back to the first piece.
        for (var i = 0; i < 4; i++)
        {
            Start(board);
            Stage.Run(3);
            heard.Add(Screen.Music.Clip);
        }

        Assert.Equal(["GameplayBgSound", "GameplayBgSound2", "GameplayBgSound3", "GameplayBgSound"], heard);
    }

    [Fact]
    public void A_boss_has_health_even_if_the_level_gives_him_none()
    {
        var board = Build(Plain);
        board.Set("hasBoss", true);
        Stage.Run(4);
        // The level sets no health, so a single hit counts as all of it. Without a substitute
        // there would be nothing to take a percentage of.
        Assert.Equal(100, board.Boss.PercentOf(hits: 1));
    }

    [Fact]
    public void The_end_of_a_level_leaves_nothing_for_the_next_one()
    {
        var board = Build(Plain);
        // The panel is kept, because only the board component is destroyed and the next board goes
        // on the same object.
        var panel = board.Object;
        var effect = new SceneObject("BlackBg(Clone)", panel);
        board.EventCounts.ShowsStarFlights = true;
        // Half speed stands for an effect that was cut off. The clock is shared, so the next level
        // would run slowly if the end did not set it back to 1.
        Clock.TimeScale = 0.5f;

        EngineObject.Destroy(board);
        Stage.Step();

        Assert.True(effect == null);
        Assert.True(panel.Find("Board") != null);
        Assert.False(Screen.IsLevelRunning);
        Assert.Equal(1, Clock.TimeScale);
        // The new board can become the instance only if the old one has given up that place.
        var next = panel.Add<Board>();
        Assert.Same(next, Board.Instance);
    }
}
