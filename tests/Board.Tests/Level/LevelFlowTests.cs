/*
 * Plays whole levels on a simulated stage and checks what the player would see: the entrance of
 * the board, goals being met, losses with their rescues, and wins with what they save. Start opens
 * a level by its number but gives it a text of the test's own, and returns as soon as a screen and
 * a board exist. StartAndPlay goes on until the player has the board, and Lose, Win and Tap carry
 * on from there. Time passes as a test runs or steps the stage, so the order of waits and checks
 * matters: many tests look at one moment in the middle of an animation.
 */
using System.Numerics;
using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>One level in the real game, from its start to each of its ends.</summary>
public sealed class LevelFlowTests : StageTest
{
    /// <summary>After so many seconds the goals have been shown, and the player has the board.</summary>
    private const float TimeToEnter = 9;

    private static LevelScreen Screen => LevelScreen.Instance!;

    /// <summary>
    /// Looked up anew at each use, so after a second start this is the new board. A test that needs
    /// the old one has to keep it in a variable. It is null once a level has ended.
    /// </summary>
    private static Board Play => Board.Instance!;

    private static string Top => ScreenStack.Instance.PeekScreenName();

    /// <summary>
    /// Follows the current level: when that changes, this reads another level's record. A level
    /// without a record fails the test here.
    /// </summary>
    private static LevelRecord Record => LevelRecords.Find(UserProfile.CurrentLevel, "")!;

    // ---- The start ----

    [Fact]
    public void The_board_comes_in_whole_after_the_objectives_have_gone()
    {
        Start();
        // The checks fall at 1.7, 3.7 and 7.7 seconds: the objectives are shown, then the board
        // comes in with input still closed, then the player has it. All three lie within
        // TimeToEnter.
        Stage.Run(1.7f);
        Assert.Equal(ScreenNames.ObjectivesPanel, Top);
        // The sweets exist already while the objectives are shown, but are scaled to nothing.
        Assert.True(Play.Grid.All(cell => cell.Piece!.LocalScale.X == 0), "The board waits empty");
        Stage.Run(2);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(4);
        Assert.True(InputController.IsInputEnabled && !Screen.IsGamePaused && Screen.HasOpened);
        Assert.Equal(0, LevelController.Instance!.BoardRoot!.Position.X, 3);
        Assert.True(Play.Grid.All(cell => Vector3.Distance(cell.Piece!.LocalScale, Vector3.One) < 0.01f));
    }

    [Fact]
    public void A_hard_level_has_its_own_look_from_its_first_frame()
    {
        Start();
        // Start returns once there is a board, which may be before its grid has cells. So the
        // level can still be made a hard one here, before its look is checked.
        HardLevels.AddToRoad(1);
        while (Play.Grid.Count() == 0)
            Stage.Step();
        // Just one frame is allowed after the cells have come. A look that arrived later would be
        // seen to change.
        Stage.Step();
        var look = Screen.Object.Require<HardLevelHeader>();
        Assert.Equal("hud-panel-hard", look.Head!.Sprite);
        Assert.Equal("moves-hard", look.MovesIcon!.Sprite);
    }

    /// <summary>
    /// Whenever the window is turned, the board stands where it would if the level had begun that way.
    /// </summary>
    [Theory]
    [InlineData(3f)]
    [InlineData(4.5f)]
    [InlineData(4.9f)]
    [InlineData(5.3f)]
    [InlineData(9f)]
    public void The_board_finds_its_place_also_when_the_window_is_turned(float seconds)
    {
        // Large boards take their time to come in.
        var document = TestLevel.Small.WithCells(rows: 9, columns: 9);
        (int Width, int Height) upright = (640, 1136),
            wide = (1136, 640);
        // Both directions are tried, as each window shape has its own place for the board.
        AssertSamePlace(from: wide, to: upright);
        AssertSamePlace(from: upright, to: wide);

        void AssertSamePlace((int Width, int Height) from, (int Width, int Height) to)
        {
            // The place to expect comes from a level that begins in the final window. The second
            // run begins in the other window and is turned after the given seconds, from the
            // middle of the entrance up to TimeToEnter.
            Start(to);
            Stage.Run(TimeToEnter);
            var expected = LevelController.Instance!.BoardRoot!.Position;

            Start(from);
            Stage.Run(seconds);
            Stage.View.Resize(to.Width, to.Height);
            // A full entrance time again, so that a board turned early has come to rest before it
            // is compared.
            Stage.Run(TimeToEnter);
            var place = LevelController.Instance!.BoardRoot!.Position;
            Assert.True(Vector3.Distance(expected, place) < 0.02f, $"turned to {to}: {place}, not {expected}");
        }

        // Hides the Start of the class, which is therefore called with "this". The new stage keeps
        // anything of the previous run from leaking in, and it gets its size before the level
        // opens.
        void Start((int Width, int Height) window)
        {
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test);
            Stage.View.Resize(window.Width, window.Height);
            this.Start(document);
        }
    }

    /// <summary>
    /// These parts are children of the tile, not of the sweet on it, so scaling the sweets alone
    /// would leave them standing on an empty board.
    /// </summary>
    [Theory]
    [InlineData(33, "FrozenFruit")]
    [InlineData(61, "princess")]
    public void What_is_larger_than_a_cell_pops_up_with_its_cells(int level, string name)
    {
        Start(File.ReadAllText(ContentFolder.At($"levels/Level-{level}.xml")));
        Stage.Run(1.7f);
        var parts = Play.Grid.SelectMany(cell => cell.Tile.Children).Where(part => part.Name == name).ToList();
        // Without this, a level that no longer has the part would pass, since a check of all items
        // in an empty list succeeds.
        Assert.NotEmpty(parts);
        Assert.All(parts, part => Assert.Equal(0, part.LocalScale.X));
        Stage.Run(5);
        Assert.All(parts, part => Assert.True(part.LocalScale.X > 0));
    }

    /// <summary>
    /// The small board has twelve cells. Three by four cells give 3 + 4 - 1 = 6 diagonals, and 1 +
    /// 2 + 3 + 3 + 2 + 1 = 12.
    /// </summary>
    [Fact]
    public void Cells_pop_up_by_diagonals()
    {
        Start();
        Stage.Run(1);
        Assert.Equal([1, 2, 3, 3, 2, 1], BoardEntrance.Diagonals(Play).Select(diagonal => diagonal.Count));
    }

    /// <summary>Neither the areas of a board nor its sweets change in one step while it comes in.</summary>
    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void What_comes_in_does_not_jump(int width, int height)
    {
        // A large board with an area of two by two cells that glitter.
        const string area = """
            <posAreaX>0</posAreaX><posAreaY>0</posAreaY>
            <posAreaWidth>2</posAreaWidth><posAreaHeight>2</posAreaHeight>
            """;
        Stage.View.Resize(width, height);
        Start(TestLevel.Small.WithCells(rows: 9, columns: 9).With(area));
        // The glitter is checked only from here on, once the board counts as in. The loop below
        // then steps with the check until moves are accepted.
        while (!Screen.IsBoardIn)
            Stage.Step();
        while (!Play.AcceptsMoves || !InputController.IsInputEnabled)
            Step();
        var last = Play.Grid.Last.Piece!;
        HintFinder.PauseHints();
        // The board takes moves before its last cells have popped up. That overlap is what the
        // swap below tries out.
        Assert.Equal(0, last.LocalScale.X);

        // The quick player swaps the last two sweets while they are still too small to be seen.
        PlayerSwap.Attempt(Play.Grid[Play.Grid.RowCount - 1, 7], Play.Grid.Last);
        // A swap that was taken would close the input, so open input shows that the attempt was
        // turned down.
        Assert.True(InputController.IsInputEnabled, "sweets are swapped that nobody sees yet");
        for (var end = Stage.Time + 2; Stage.Time < end; )
            Step();
        // The refused swap must not have stopped the sweet from growing to its full size.
        Assert.Equal(1, last.LocalScale.X, 3);

        // Looks before each step, so the glitter may not go out even for a single frame.
        void Step()
        {
            Assert.All(Play.PositiveAreas.Cells, cell => Assert.True(cell.Tile.Require(Cell.Glitters).ActiveInTree));
            Stage.Step();
        }
    }

    /// <summary>
    /// One fades out exactly as the other fades in, so their alphas add up to 1 in each frame, such
    /// as 0.3 and 0.7.
    /// </summary>
    [Fact]
    public void The_confectioner_stands_beside_the_board_or_beside_her_words()
    {
        // Opened directly and not by Start, which would put a test level in place of level 1 and
        // its lesson.
        GameStart.OpenLevel("1");
        while (Stage.FindAll<LessonTextBox>().Count == 0)
            Stage.Step();
        for (var end = Stage.Time + 1; Stage.Time < end; Stage.Step())
            Assert.Equal(
                1,
                GirlCharacter.Instance!.Object.Require<GroupAlpha>().Alpha
                    + Stage.FindAll<LessonTextBox>()[0].Object.Require<GroupAlpha>().Alpha,
                2
            );
    }

    /// <summary>
    /// The text is not valid XML, because its Block is never closed.
    /// </summary>
    [Fact]
    public void A_level_that_cannot_be_read_leads_back_to_the_map_and_costs_no_life()
    {
        Start("<Level><Block></Level>");
        Stage.Run(3);
        Assert.Equal(ScreenNames.CommonPopup, Top);
        // The screens are listed from the bottom up: the popup lies on the map, with no level
        // between them.
        Assert.Equal(
            [ScreenNames.Map, ScreenNames.CommonPopup],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(5, LifeController.Instance!.LivesCount);
        // The level's screen stays ready for later use, but must be hidden again.
        Assert.False(ScreenStack.Instance.Ready.Find(ScreenNames.Level)!.Screen!.ActiveSelf);
        // This makes nine seconds in all, the time a level needs to come in. Nothing of the
        // abandoned start may appear late and cover the popup.
        Stage.Run(6);
        Assert.Equal(ScreenNames.CommonPopup, Top);
    }

    [Fact]
    public void A_new_start_takes_over_from_a_level_that_never_ended()
    {
        Start();
        Stage.Run(8);
        var old = Play;
        LevelLaunch.Open([], []);
        Stage.Run(8);
        // The variable still holds the old board, but a destroyed object equals null.
        Assert.True(old == null && Board.Instance != null && InputController.IsInputEnabled);
        // Both levels use the same root, so a controller left over from the first would show up
        // here as a second one.
        Assert.Single(Screen.LevelRoot!.Components.OfType<LevelController>());
    }

    /// <summary>
    /// Pausing puts no screen on the stack: the level stays on top both times, and only
    /// IsGamePaused tells the two states apart.
    /// </summary>
    [Fact]
    public void The_back_key_pauses_and_goes_on()
    {
        StartAndPlay();
        foreach (var paused in (bool[])[true, false])
        {
            Stage.Service<InputService>().Back();
            Stage.Run(1);
            Assert.Equal(paused, Screen.IsGamePaused);
            Assert.Equal(ScreenNames.Level, Top);
            Assert.True(InputController.IsInputEnabled);
        }
    }

    /// <summary>Otherwise whoever then pays for more moves finds the level paused.</summary>
    [Fact]
    public void The_back_key_does_not_pause_a_level_that_is_being_lost()
    {
        StartAndPlay();
        // Called directly, since the helper Lose waits until the rescue is on the screen. The back
        // key has to come before that, while the loss is still being told.
        Play.Outcome.Lose();
        Stage.Run(1.5f);
        ScreenStack.Instance.GoBack();
        while (Top != ScreenNames.RescueScreen)
            Stage.Step();
        Tap("btn-playon");
        Stage.Run(3);
        Assert.False(Screen.IsGamePaused);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>
    /// The text is that of the small test level, but it goes by the name of level 7 and so gets
    /// that level's lesson. The course begins, finds that it doesn't fit, and has to leave the
    /// board to the player.
    /// </summary>
    [Fact]
    public void A_level_that_its_lesson_does_not_fit_has_its_panels()
    {
        Start(lessonOf: 7);
        Stage.Run(1);
        Assert.True(Play.LessonCourse.IsInLevel);
        Stage.Run(8);
        Assert.True(InputController.IsInputEnabled && !Play.LessonCourse.IsInLevel);
        // The panel's holder is back at its place of rest, so the powers are within reach.
        Assert.Equal(Vector2.Zero, Screen.PowerPanelBottom!.Parent!.AnchoredPosition);
    }

    /// <summary>
    /// A finished goal gets a tick with a burst. The burst has a tick of its own, which must stand where the one that
    /// stays will be, and last until that is there.
    /// </summary>
    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void The_tick_of_a_finished_goal_neither_jumps_nor_goes(int width, int height)
    {
        Stage.View.Resize(width, height);
        // A level with trays that also asks for its jelly (43), its stone (3) and five sweets.
        Start(
            SampleLevel("trays.xml")
                .Replace(OnlyTrays, "False,True,True,True,False,False,True")
                .Replace("<BlockTag>46,46,46,48", "<BlockTag>43,46,3,48")
                .With("<Orders><No>0</No><Counts>5</Counts></Orders>")
        );
        Stage.Run(TimeToEnter);
        // The counts are set by hand, without playing. Jelly, stone and trays count down to zero,
        // while the order counts up to its five.
        Play.Set("jellyLeft", 0);
        Play.Set("stoneHitsLeft", 0);
        Play.Goals.Count(OrderId.Sweet1, 5);
        Play.Set("TraysLeft", 0);

        // All four goals are met at once.
        Play.StartRoutine(Play.ResolveCascadeStep(finishMove: false));
        List<SceneObject> ticks =
        [
            .. Screen
                .ObjectiveRoot!.Children.Where(row => row.ActiveSelf)
                .Select(row => row.Require(ObjectiveRow.Tick)),
        ];
        // Jelly, stone, sweets and trays. Rows of goals that this level doesn't have are hidden
        // and left out.
        Assert.Equal(4, ticks.Count);
        while (ticks.Count > 0)
        {
            Stage.Step();
            // FindAll returns a new list, so ticks can be removed from the old one within the
            // loop. Each tick is thus checked once, in the first frame that shows it.
            foreach (var tick in ticks.FindAll(tick => tick.ActiveInTree))
            {
                ticks.Remove(tick);
                // The burst must still be playing when the tick appears, and at the same place.
                // Depth is left out, as both may lie in different layers.
                Assert.Contains(ParticleSpawner.ParticlePool.Object.Children, burst =>
                    burst.Name == "checkmark"
                    && burst.Require<ParticleView>().IsPlaying
                    && Vector2.Distance(
                        new Vector2(burst.Position.X, burst.Position.Y),
                        new Vector2(tick.Position.X, tick.Position.Y)
                    ) < 0.01f
                );
            }
        }
    }

    // ---- What reaches a goal ----

    [Fact]
    public void A_goal_that_swells_finishes_before_it_swells_again()
    {
        // Sweets land at the goal in fifteen frames: it swells for the first, and once more for all others.
        StartAndPlay();
        var icon = Icon(0);
        // Begins with the size at rest, so that sizes[i] is the size after i steps. Sixty steps
        // make 61 entries.
        List<float> sizes = [1];
        for (var step = 0; step < 60; step++)
        {
            // Fifteen arrivals, in steps 0 to 14. Step 15 is the first without one, and by then a
            // single burst must be playing, not fifteen.
            if (step < 15)
                Play.GoalArrivals.PulseGoalIcon(icon);
            Stage.Step();
            sizes.Add(icon.LocalScale.X);
            if (step == 15)
                Assert.Single(ParticleSpawner.ParticlePool.Object.Children, burst =>
                    burst.Name == GoalArrivals.ArrivalBurst && burst.Require<ParticleView>().IsPlaying
                );
        }

        // Counts the peaks: sizes that are larger than the one before and not smaller than the
        // next. Of 1, 1.1, 1.2, 1.1 only 1.2 counts, and a peak held for several frames counts
        // once. The range ends at 59 because each size is compared with its successor.
        var timesSwollen = Enumerable.Range(1, 59).Count(i => sizes[i] > sizes[i - 1] && sizes[i] >= sizes[i + 1]);
        Assert.Equal(2, timesSwollen);
        Assert.Equal(Vector3.One, icon.LocalScale);
    }

    [Fact]
    public void The_ice_of_a_tray_reaches_the_goal_of_the_trays()
    {
        // The level also asks for sweets of two colours.
        Start(
            SampleLevel("trays.xml")
                .Replace(OnlyTrays, "False,False,True,False,False,False,True")
                .With("<Orders><No>0,1</No><Counts>50,50</Counts></Orders>")
        );
        Stage.Run(TimeToEnter);
        // Fills the first tray without a move, so that nothing else on the board can send sweets
        // to the other two goals.
        Play.StartRoutine(Play.Trays.FillTo(0, Play.Trays.TraysToFill[0]));
        List<string> swollen = [];
        for (var step = 0; step < 300; step++)
        {
            Stage.Step();
            // Notes every row whose icon is off its normal size, frame by frame. The same name
            // comes many times, hence the Distinct below.
            swollen.AddRange(
                Screen
                    .ObjectiveRoot!.Children.Where(row => row.Require(ObjectiveRow.Icon).LocalScale != Vector3.One)
                    .Select(row => row.Name)
            );
        }

        // This also fails if no goal swells at all, as the list is then empty.
        Assert.Equal([ObjectiveRow.Trays], swollen.Distinct());
    }

    /// <summary>The goal gets its tick while the cake is still falling.</summary>
    [Fact]
    public void The_last_cake_falls_to_where_its_goal_has_room_for_the_tick()
    {
        StartAndPlay();
        Play.StartRoutine(Play.GoalArrivals.DropOntoGoal(new FlightArrival(null, Icon(0))));
        // The tick comes while the drop is under way, so its target moves during the fall.
        Stage.Run(0.1f);
        Play.GoalTicks.TickObjective(Order.All[OrderId.Sweet1].TallyOn(Play).Text);

        // The icon still slides to its new place, but the burst is there at once.
        Assert.NotEqual(0, Icon(0).LocalPosition.Y);
        // The place is kept now, because the burst may be back in its pool by the time the icon
        // has come to rest.
        var burst = ParticleSpawner
            .ParticlePool.Object.Children.Single(effect => effect.Name == "checkmark" && effect.ActiveSelf)
            .Position;
        Stage.Run(1);
        Assert.Equal(new Vector3(30, 0, 0), Icon(0).LocalPosition);
        // The tick slides along with its icon and must end up where the burst was from the start.
        // The burst's depth is put in, so only the distance across the screen counts.
        Assert.InRange(Vector3.Distance(Icon(0).Require("img-status").Position with { Z = burst.Z }, burst), 0, 0.001f);
    }

    // ---- Lost ----

    [Fact]
    public void Giving_up_opens_the_result_without_the_banner_of_a_loss()
    {
        StartAndPlay();
        // Stands for a sweet on its way to a goal. It belongs to the pool and not to the board, so
        // it doesn't vanish just because the board does.
        var flying = ParticleSpawner.ParticlePool.Spawn("Candy_1")!;
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Tap("btn-quit");
        // Checked in each frame of the way to the result, since a banner or an offer that only
        // flashes up would be missed by one look at the end.
        for (var i = 0; i < 240; i++)
        {
            Stage.Step();
            Assert.True(Stage.Find("GamePlay-Failed(Clone)") == null);
            Assert.True(Stage.Find(ScreenNames.RescueScreen) == null);
        }

        Assert.Equal(ScreenNames.LevelFail, Top);
        Assert.True(Board.Instance == null && LevelController.Instance == null);
        Assert.False(flying.ActiveInTree, "a sweet in flight stays on the screen without its board");
        // What was left: twelve and three sweets.
        Assert.Equal("Regular-12_3", Record.RemainingObjectives);
    }

    /// <summary>One tray is left, with its four quarters.</summary>
    [Fact]
    public void What_is_left_of_a_tray_goes_into_the_record()
    {
        Start(SampleLevel("trays.xml"));
        Stage.Run(TimeToEnter);
        Screen.Loss.GiveUp(0);
        while (Top != ScreenNames.LevelFail)
            Stage.Step();
        // This one goal gives two numbers, the trays and their quarters, while the small level's
        // "12_3" has one number for each of its two goals.
        Assert.Equal("Regular-1_4", Record.RemainingObjectives);
    }

    [Fact]
    public void The_icon_of_a_collected_cake_is_as_small_as_before()
    {
        Start(SampleLevel("locker-cake.xml"));
        Stage.Run(TimeToEnter);
        var icon = Icon(0);
        // Two hits, because a size that is not quite restored after the first would add up with
        // the second.
        for (var hit = 0; hit < 2; hit++)
        {
            CaseActions.Start(Play, new CaseLine(0, "hit", ["0,3"]));
            Stage.Run(5);
            Assert.Equal(Vector3.One, icon.LocalScale);
        }
    }

    /// <summary>The row of a goal serves the next level, too. Some goals move its tick below their icon.</summary>
    [Fact]
    public void The_next_level_finds_the_tick_of_a_goal_in_its_own_place()
    {
        StartAndPlay();
        var tick = Screen.ObjectiveRoot!.Children[0].Require(ObjectiveRow.Tick);
        var place = tick.AnchoredPosition;
        Play.GoalTicks.TickObjective(Order.All[OrderId.Sweet1].TallyOn(Play).Text);
        // Makes sure that this goal does move its tick. Otherwise the last check would hold
        // without anything having been put back.
        Assert.NotEqual(place, tick.AnchoredPosition);
        Screen.Loss.GiveUp(0);
        while (Top != ScreenNames.LevelFail)
            Stage.Step();
        // The tick is back as soon as the result shows, before another level can use the row.
        Assert.Equal(place, tick.AnchoredPosition);
    }

    /// <summary>
    /// The try is counted when the result appears. Closing it, early or late, must not count it
    /// again.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void A_lost_try_counts_once_however_soon_the_result_is_closed(float seconds)
    {
        StartAndPlay();
        Screen.Loss.GiveUp(0);
        while (Top != ScreenNames.LevelFail)
            Stage.Step();
        Assert.Equal(1, Record.LevelRetry);
        Stage.Run(seconds);
        Tap("btn-close");
        Stage.Run(5);
        Assert.Equal(1, Record.LevelRetry);
        Assert.Equal(ScreenNames.Map, Top);
    }

    [Fact]
    public void A_taken_rescue_gives_moves_and_the_level_can_be_lost_again()
    {
        StartAndPlay();
        Lose();
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Tap("btn-playon");
        Stage.Run(3);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.Equal(14, Screen.MovesLeft);
        Assert.Equal(8, Wallet.Balance);
        Assert.True(InputController.IsInputEnabled && !Screen.IsGamePaused && !LevelController.Instance!.HasEnded);
        Lose();
        // The balance of 8 doesn't pay for a second rescue, so the same button now leads to the
        // shop.
        Tap("btn-playon");
        Stage.Run(2);
        Assert.Equal(ScreenNames.ShopScreen, Top);
        // Leaving the shop without buying returns to the offer. Only closing the offer ends the
        // level.
        ScreenStack.Instance.GoBack();
        Stage.Run(1.5f);
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Tap("btn-close");
        Stage.Run(3);
        Assert.Equal(ScreenNames.LevelFail, Top);
    }

    [Fact]
    public void The_star_of_the_last_move_lands_before_the_loss_is_told()
    {
        StartAndPlay();
        // A star switched on by hand stands for one in flight. The loss has to wait for as long as
        // it is active, and follows within a tenth of a second after it has gone.
        var star = StarFigures.FindOrMake(Screen.TopPanel!, StarFigures.Plain)!;
        star.SetActive(true);
        Play.Outcome.Lose();
        Stage.Run(1);
        Assert.False(IsTold());
        star.SetActive(false);
        Stage.Run(0.1f);
        Assert.True(IsTold());

        // Compares only the beginning of the name, since a spawned copy has "(Clone)" behind it.
        static bool IsTold() =>
            GameUIController.Instance.UICanvas!.Children.Any(child =>
                child.Name.StartsWith("GamePlay-Failed", StringComparison.Ordinal)
            );
    }

    [Fact]
    public void A_level_against_the_clock_offers_time_and_it_runs_on()
    {
        Start(TestLevel.Small.AgainstTheClock(seconds: 3));
        while (Top != ScreenNames.RescueScreen)
            Stage.Step();
        Stage.Run(0.5f);
        var offer = ScreenStack.Instance.PeekScreen()!.GetAllBelow<TextView>().Select(text => text.Text).ToList();
        Assert.Contains("15 more seconds and you carry on from here.", offer);
        Assert.Contains("Out of time!", offer);
        Tap("btn-playon");
        while (Top != ScreenNames.Level)
            Stage.Step();
        // Read in the first frame after the offer has closed, when the fifteen seconds are still
        // almost whole.
        Assert.InRange(Play.LevelClock.SecondsLeft, 14, 15);
        // The clock waits while they are seen to arrive.
        Stage.Run(6.5f);
        // A clock that had run throughout would show at most 15 - 6.5 = 8.5 seconds, so one above
        // 9 has waited.
        Assert.InRange(Play.LevelClock.SecondsLeft, 9, 10);
        // Uses up the rest, after which a rescue is offered a second time.
        Stage.Run(15);
        Assert.Equal(ScreenNames.RescueScreen, Top);
    }

    /// <summary>
    /// The limit for being close lies somewhere from 2 to 11 sweets. These cases don't pin it down.
    /// </summary>
    [Theory]
    [InlineData(12, "What was left:")]
    [InlineData(2, "So close! What was left:")]
    public void Only_a_player_who_was_close_to_winning_is_told_so(int sweetsLeft, string remark)
    {
        Start(TestLevel.Small.WithFirstGoal(sweetsLeft));
        Stage.Run(TimeToEnter);
        Screen.Loss.GiveUp(0);
        while (Top != ScreenNames.LevelFail)
            Stage.Step();
        Assert.Contains(ScreenStack.Instance.PeekScreen()!.GetAllBelow<TextView>(), text => text.Text == remark);
    }

    [Fact]
    public void A_rescue_by_video_gives_its_moves_once()
    {
        StartAndPlay();
        Screen.Rescue.Begin();
        Screen.Rescue.Take(RescueWay.Clip, window: null);
        // Declining right after the rescue was taken must do nothing: neither lose the level nor
        // undo or repeat the gift.
        Screen.Rescue.Decline();
        Stage.Run(6);
        Assert.Equal(12, Screen.MovesLeft);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.Equal(1, LevelController.Instance!.RescueCount);
    }

    [Fact]
    public void A_lost_board_loses_its_offers_and_fades_until_the_next_level()
    {
        StartAndPlay();
        Screen.FreePowerButton!.SetActive(true);
        Screen.SetMovesLeft(1);
        // Beginning the last move is enough to take the free power away, before the level is lost.
        Screen.OnMoveBegun();
        Stage.Run(1);
        Assert.False(Screen.FreePowerButton.ActiveSelf);
        Lose();
        // Turns down the rescue, which leads to the result. The second tap on a button of this
        // name closes the result itself.
        Tap("btn-close");
        Stage.Run(3);
        var board = Screen.Object.Require("SafeArea");
        Assert.Equal(ScreenNames.LevelFail, Top);
        Assert.Equal(0f, board.Require<GroupAlpha>().Alpha);
        Tap("btn-close");
        Stage.Run(3);
        // The fade is removed altogether and not just set back to 1, so the next level finds a
        // board without any.
        Assert.True(board.Get<GroupAlpha>() == null);
    }

    [Fact]
    public void Without_a_move_left_to_make_there_is_no_rescue()
    {
        StartAndPlay();
        // The reason given here rules out a rescue. The helper then reports a loss again without a
        // reason, and that must not bring the offer back.
        Play.Outcome.Lose("txt_lostNoMove");
        Lose();
        Stage.Run(1);
        Assert.Equal(ScreenNames.LevelFail, Top);
    }

    // ---- Won ----

    [Theory]
    [InlineData("10,500")]
    [InlineData("ten")]
    [InlineData("")]
    public void A_win_is_saved_at_once_whatever_the_server_says(string range)
    {
        StartAndPlay();
        // The setting comes from outside, so one case is a proper range, one is no number and one
        // is empty. None may keep the win from being saved.
        FirebaseController.Instance.Config.LevelsWithFewerMoves = range;
        Win(stars: 2, score: 1234);
        Assert.Equal(2, Record.LevelStar);
        Assert.Equal(1234, Record.LevelScore);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        // Looks into the document that is written to disk, as the record in memory alone doesn't
        // show that the score got there.
        var stored = UserProfile
            .Instance.Files.RoadLevels.File.Root!.Descendants()
            .First(row => row.Attribute("LevelScore") is not null);
        Assert.Equal("1234", stored.Attribute("LevelScore")!.Value);
        Assert.Equal(5, LifeController.Instance!.LivesCount);
    }

    [Fact]
    public void A_player_who_closes_the_game_while_the_board_celebrates_has_won_all_the_same()
    {
        StartAndPlay();
        Play.Set("Points", 150);
        // Settling saves the win. The closing sequence starts only afterwards, so all that follows
        // is checked while it still runs.
        Play.Outcome.SettleWin();
        Play.StartRoutine(Play.ClosingSequence.Run());
        Assert.False(Play.ClosingSequence.IsOver);
        // Not a single match was needed, but the moves that are left count for the stars.
        Assert.Equal(3, Record.LevelStar);
        Assert.Equal(5, LifeController.Instance!.LivesCount);
        Assert.NotNull(LevelRecords.Find(2, ""));
        // The score saved at this point may still grow with the celebration, but must never fall
        // below this value.
        var atOnce = Record.LevelScore;
        Assert.InRange(atOnce, 150, 20000);
        while (Top != ScreenNames.LevelComplete)
            Stage.Step();
        Assert.InRange(Record.LevelScore, atOnce, int.MaxValue);
        Assert.Equal(5, LifeController.Instance!.LivesCount);
    }

    /// <summary>The moves that are left may bring one at the very end.</summary>
    [Fact]
    public void A_new_star_lands_before_you_win_darkens_its_place()
    {
        // The third star is set so high that only the points for the moves that are left can reach
        // it.
        Start(TestLevel.Small.WithStarsAt(100, 200, 12000));
        Stage.Run(TimeToEnter);
        Play.Outcome.SettleWin();
        Play.StartRoutine(Play.ClosingSequence.Run());
        // The last moment at which a star was seen flying. If none ever is, this stays 0, and the
        // check of the gap below fails.
        var last = 0.0;
        while (!Play.Victory.IsShown)
        {
            if (Screen.TopPanel!.Find(StarFigures.Plain) is { ActiveSelf: true })
                last = Stage.Time;
            Stage.Step();
        }

        Assert.Equal(3, Play.Score.StarsInLevel);
        Assert.InRange(Stage.Time - last, 0, 0.1);
        Assert.False(Screen.TopPanel!.Require(StarFigures.Plain).ActiveSelf);
    }

    [Fact]
    public void A_weaker_replay_keeps_stars_and_score()
    {
        StartAndPlay();
        Win(stars: 3, score: 5000);
        Tap("btn-close");
        Stage.Run(3);
        // The win has opened level 2, so level 1 is chosen again for the replay.
        UserProfile.SetCurrentLevel(1);
        LevelLaunch.Open([], []);
        Stage.Run(TimeToEnter);
        Win(stars: 1, score: 400);
        Assert.Equal(3, Record.LevelStar);
        Assert.Equal(5000, Record.LevelScore);
        // The record keeps the best of all plays, while NewestWin holds the play that has just
        // ended.
        Assert.Equal(400, NewestWin.Level!.Score);
        Assert.False(NewestWin.Level.IsHighScore);
        // The result shows those of this play.
        Stage.Run(3);
        // One star is lit, as in this play, and not the three of the record.
        Assert.Single(ScreenStack.Instance.PeekScreen()!.GetAllBelow<ImageView>(), picture =>
            picture is { Object: { Name: "star-active", ActiveInTree: true } }
        );
    }

    [Fact]
    public void Next_opens_the_window_of_the_next_level()
    {
        StartAndPlay();
        Win(stars: 1, score: 100);
        Tap("btn-next");
        Stage.Run(4);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.Equal(2, UserProfile.CurrentLevel);
    }

    [Fact]
    public void The_powers_stand_in_the_window_in_every_level()
    {
        StartAndPlay();
        // The same panel serves the next level, so a shift made at the end of this one and not
        // undone would show there.
        var place = Screen.PowerPanelBottom!.Position;
        Win(stars: 1, score: 100);
        Tap("btn-close");
        Stage.Run(3);
        LevelLaunch.Open([], []);
        Stage.Run(TimeToEnter);
        Assert.Equal(place, Screen.PowerPanelBottom.Position);
    }

    // ---- Steps ----

    /// <summary>What a level's file says if it asks for nothing but its trays.</summary>
    private const string OnlyTrays = "False,False,False,False,False,False,True";

    private static string SampleLevel(string file) => File.ReadAllText(Path.Combine(SampleLevelTests.Folder, file));

    /// <summary>Begins a level, until it has its board.</summary>
    /// <param name="document">The level's text.</param>
    /// <param name="lessonOf">The number of another level, whose lesson is taught in it.</param>
    private void Start(string document = TestLevel.Small, int? lessonOf = null)
    {
        Online.Switches.NoClips = true;
        // The level is read in later frames, not within this call. So the text given on the next
        // line still comes in time, as long as no step lies between them.
        GameStart.OpenLevel($"{lessonOf ?? 1}");
        LevelSource.GivenDocument = (lessonOf is null ? "test" : $"Level-{lessonOf}", document);
        // Returns at the earliest moment, with the objectives still to be shown and input closed.
        // Tests of the entrance count their seconds from here.
        while (LevelScreen.Instance == null || Board.Instance == null)
            Stage.Step();
    }

    /// <summary>The icon of a goal beside the board.</summary>
    private static SceneObject Icon(int row) => Screen.ObjectiveRoot!.Children[row].Require(ObjectiveRow.Icon);

    /// <summary>
    /// For tests that begin with play. The check at its end makes a slow entrance fail here and not
    /// at some later step.
    /// </summary>
    private void StartAndPlay()
    {
        Start();
        Stage.Run(TimeToEnter);
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>
    /// Waits long enough for the loss to be told and the rescue to open, or the result where there
    /// is no rescue.
    /// </summary>
    private void Lose()
    {
        Play.Outcome.Lose();
        Stage.Run(4.5f);
    }

    /// <summary>
    /// Sets the outcome by hand, which has to happen before SettleWin reads it. The closing
    /// sequence is not played, so the result is up within 0.2 seconds.
    /// </summary>
    private void Win(int stars, int score)
    {
        Play.Set("StarsInLevel", stars);
        Play.Set("Points", score);
        Play.Set("IsOver", true);
        Play.Outcome.SettleWin();
        Stage.Run(0.2f);
        Assert.Equal(ScreenNames.LevelComplete, Top);
    }

    /// <summary>
    /// Presses a button by its name on whatever screen is open. It waits for input first, as a
    /// press on a closed input would be lost.
    /// </summary>
    private void Tap(string name)
    {
        while (!InputController.IsInputEnabled)
            Stage.Step();
        new SimplePlayer(Stage, Stage.Random).Press(name);
    }
}
