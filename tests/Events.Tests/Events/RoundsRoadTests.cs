/*
 * Plays the tournament by taps, from its announcement to the way back to the road. Announce comes
 * first: it opens the map, starts the tournament and waits for its window. Enter then leads to the
 * tournament's map, where WinAll, or BeginLevel and WinLevel, play on, and ReturnToRoad closes the
 * last window. OpenLast and WinLast take a short cut and write the earlier wins into the stored
 * state. Tests about time jump the device clock, and those about a closed game call StartAgain,
 * after which the state must come from storage.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The tournament over five or ten levels of its own, as a player meets it. It is announced on the map, has a map of
/// its own, pays its treasure after the last level, and returns with harder levels.
/// </summary>
public sealed class RoundsRoadTests : WindowPlayTest
{
    /// <summary>
    /// The checks count the coins and the hammer. Added to 20 and 0 they give 45 and 1, and a
    /// second time 70 and 2.
    /// </summary>
    private const string Treasure = "Coin_25,HammerPower_1,InfiniteLife_1";

    /// <summary>What the player has before the treasure, after it, and after that of the harder levels.</summary>
    private const string BeforeTreasure = "20 coins, 0 hammers",
        AfterTreasure = "45 coins, 1 hammers",
        AfterSecondTreasure = "70 coins, 2 hammers";

    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    /// <summary>
    /// Advance jumps this clock without playing frames, so the tests wait or start the game again
    /// after a jump to let it take notice.
    /// </summary>
    private SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    /// <summary>
    /// One text holds both amounts, so a single comparison checks both and a failure shows them
    /// together.
    /// </summary>
    private static string CoinsAndHammers => $"{Wallet.Balance} coins, {OwnedPowers.CountOf(PowerIds.Hammer)} hammers";

    private string InHours(double hours) => DateText.WriteForTables(Time.UtcNow.AddHours(hours));

    /// <summary>The tournament begins, and its window is open.</summary>
    /// <param name="levels">Five or ten.</param>
    /// <param name="hours">Until it ends.</param>
    /// <param name="newest">The player's newest level on the road.</param>
    private void Announce(int levels, double hours = 60, int newest = 40)
    {
        OpenMap(newest);
        // Whatever else the map has to tell does not hold the tournament up.
        MapQueue.Enqueue("LeagueUnlockNotification", PopupPriority.Urgent);
        MapQueue.Enqueue("ComingSoon", PopupPriority.Last);
        // The hammers start from zero, because the expected texts count from there.
        OwnedPowers.SetCount(PowerIds.Hammer, 0);
        Settings.SetText("LevelTournamentId", "7");
        Tournament.StartLevelTournament(
            new LevelTournamentRow
            {
                Id = 7,
                EventType = $"Level_{levels}",
                StartDate = InHours(-1),
                EndDate = InHours(hours),
                Rewards = Treasure,
            }
        );
        Stage.Run(1);
        // Closes the window that lies on top by now, so that the tournament's own window can
        // follow.
        ScreenStack.Instance.GoBack();
        WaitForWindow($"LevelTournament_{levels}_Start");
    }

    private void WaitForWindow(string window)
    {
        Until(() => Top == window);
        // If the wait ends without the wanted window, this check names the one that is on top
        // instead.
        Assert.Equal(window, Top);
        Stage.Run(1);
    }

    /// <summary>Goes from the window that announces the tournament to its own map.</summary>
    private void Enter(int levels)
    {
        Tap("btn-ok");
        // The road and the tournament share one map screen, so the screen's name is not enough.
        // The name of the ground tells them apart, and the return must be over before anything is
        // tapped.
        Until(() =>
            Top == ScreenNames.Map
            && MapController.Instance!.Ground is { } ground
            && ground.Name.EndsWith($"Level_{levels}", StringComparison.Ordinal)
            && !MapController.Instance.IsReturning
        );
        Stage.Run(1);
    }

    /// <summary>
    /// Taps a level of the tournament, or its treasure. They lie on the ground, behind the map's buttons.
    /// </summary>
    private void TapOnMap(string name)
    {
        // A tap while input is switched off would be lost, for instance while the pin is walking.
        Until(() => InputController.IsInputEnabled);
        new SimplePlayer(Stage, Stage.Random).Tap(MapController.Instance!.LevelButtonRoot!.Require(name).Position);
    }

    /// <summary>From the window of a level to its board.</summary>
    private void BeginLevel()
    {
        // The small level has to be given before the play button is tapped, because that tap
        // starts the level.
        LevelSource.GivenDocument = ("test", SmallLevel);
        Tap("btn-play");
        WaitForBoard();
    }

    private void WinLevel()
    {
        BeginLevel();
        SettleWin(stars: 3, score: 4200);
        // Which window follows depends on the number of levels, so this waits just until the level
        // is left. The callers wait for the right window.
        Until(() => Top != ScreenNames.Level);
    }

    /// <summary>From the tournament's map to the window of its treasure.</summary>
    private void WinAll(int levels)
    {
        // The first level alone is tapped on the map. After it the game leads from one level to
        // the next.
        TapOnMap("Level-1");
        for (var level = 1; level <= levels; level++)
        {
            WaitForWindow($"LevelTournament_{levels}_Boost");
            // The windows of all levels have the same name, so the number tells whether the game
            // has really moved on.
            Assert.Equal(level, UserProfile.CurrentLevel);
            WinLevel();
            // With five levels the next window opens by itself. With ten, a window with a button
            // stands between two levels, so it is passed nine times, and after the tenth win the
            // treasure follows directly.
            if (levels == 5 || level == levels)
                continue;
            WaitForWindow("LevelTournament_10_LevelComplete");
            Tap("btn-next");
        }

        WaitForWindow($"LevelTournament_{levels}_Complete");
    }

    /// <summary>Closes the window that has ended the tournament. The map of all levels follows.</summary>
    private void ReturnToRoad()
    {
        // Until all has flown out of the treasure.
        Stage.Run(4);
        Tap("btn-ok");
        // The ground must be the road's, be shown, and have finished its return, since the road's
        // ground may exist while it is hidden.
        Until(() =>
            MapController.Instance!.Ground is { Name: MapContentLoader.RoadGroundName, ActiveInTree: true }
            && !MapController.Instance.IsReturning
        );
        Stage.Run(3);
        // Three seconds have passed on the road by now, and no other window may have opened over
        // it.
        Assert.Equal(ScreenNames.Map, Top);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void A_tournament_is_announced_entered_won_and_paid_once_and_returns_harder(int levels)
    {
        Announce(levels);
        Enter(levels);
        WinAll(levels);
        // Winning the levels pays no coins of its own: 20 and the 25 of the treasure make 45.
        Assert.Equal(AfterTreasure, CoinsAndHammers);

        // What flies out of the treasure bursts in front of its window.
        var bursts = 0;
        // Bursts vanish again, so they are counted at every step for six seconds and the largest
        // number at one time is kept.
        for (var time = 0f; time < 6; time += Clock.Step)
        {
            Stage.Step();
            bursts = Math.Max(
                bursts,
                Window.GetAllBelow<ParticleView>().Count(view => view.Effect == "count increase gift event")
            );
        }

        Assert.InRange(bursts, 3, 20);
        ReturnToRoad();

        // Single also fails if the map shows two buttons for the same tournament.
        var button = MapScreen
            .Instance!.Object.GetAllBelow<NewsBadge>()
            .Single(one => one.Object.Name == $"btn-{levels}-levels")
            .Object;
        var replayMark = button.Require("replay_icon");
        var timeOnButton = button.Require("img-timer-bg/txt-EndsIn").Require<TextView>();

        // For two and a half hours the player waits for the harder levels.
        Assert.StartsWith("02:2", timeOnButton.Text);
        Tap($"btn-{levels}-levels");
        WaitForWindow($"LevelTournament_{levels}_Rematch");
        Tap("btn-ok");
        // The mark stands for harder levels that are open, so it stays hidden during the wait.
        Assert.False(replayMark.ActiveSelf);
        // This is nearly the whole wait, and the rest runs out while the next window is awaited.
        // Of the 60 hours about 57.5 are left then, which is why the button shows 57.
        Time.Advance(8940);

        // Then they are open until the tournament ends.
        WaitForWindow($"LevelTournament_{levels}_Start");
        Assert.True(replayMark.ActiveInTree);
        Assert.StartsWith("57:", timeOnButton.Text);
        Enter(levels);
        // No small level is given while the window of the harder level opens. BeginLevel gives one
        // again before the board is built.
        LevelSource.GivenDocument = null;
        Assert.True(TournamentRepeatCounter.AreLevelsHarder);
        WinAll(levels);
        Assert.Equal(AfterSecondTreasure, CoinsAndHammers);
        ReturnToRoad();
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void Won_levels_open_the_next_one_also_after_new_lives_and_once_a_land_has_joined_the_road(int levels)
    {
        Announce(levels);
        Enter(levels);
        TapOnMap("Level-1");
        for (var level = 1; level <= 3; level++)
        {
            WaitForWindow($"LevelTournament_{levels}_Boost");
            Assert.Equal(level, UserProfile.CurrentLevel);
            if (level == 2)
            {
                // The player has run out of lives, and buys new ones.
                Tap("btn-close");
                Until(() => Top == ScreenNames.Map);
                // With no life left, the tap on level 2 must lead to the window that sells lives.
                // After the purchase the player has to be at level 2 of the tournament again.
                while (Lives.LivesCount > 0)
                    Lives.TakeLife();
                TapOnMap("Level-2");
                WaitForWindow("Life-Refill");
                Tap("btn-reload");
                WaitForWindow($"LevelTournament_{levels}_Boost");
            }

            // As when the next land joins the road.
            if (level == 3)
                LevelRecords.Load();
            WinLevel();
            if (levels == 5)
                continue;
            WaitForWindow("LevelTournament_10_LevelComplete");
            Tap("btn-next");
        }

        WaitForWindow($"LevelTournament_{levels}_Boost");
        // Three wins lead to level 4, both as the chosen level and as the newest open one,
        // whatever the purchase and the newly loaded records did in between.
        Assert.Equal(4, UserProfile.CurrentLevel);
        Assert.Equal(4, EventLevels.LastUnlocked);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void A_won_level_gets_its_stars_one_after_the_other_and_a_burst_marks_the_next(int levels)
    {
        Announce(levels);
        Enter(levels);
        TapOnMap("Level-1");
        WaitForWindow($"LevelTournament_{levels}_Boost");
        WinLevel();
        if (levels == 10)
        {
            WaitForWindow("LevelTournament_10_LevelComplete");
            Tap("btn-close");
        }

        // The third star comes after the first.
        Until(() => Top == ScreenNames.Map && SizeOf(1) > 0.5f);
        // The wait above ends when the first star has passed half its size. At that moment the
        // third must not have begun to grow.
        Assert.Equal(0, SizeOf(3));
        Until(() => SizeOf(3) > 0.99f, 2);

        var burst = Part("level_unlock_particle");
        Until(() => burst.ActiveInTree, 2);
        // The burst belongs to level 2, the one that has just opened, and not to the level that
        // was won.
        Assert.Equal(Part("Level-2").Position.Y, burst.Position.Y, 0.01f);
        Assert.Equal(
            MapController.Instance!.Object.Require<EventLevelPainter>().CurrentLevelPicture,
            Part("Level-2/enable").Require<ImageView>().Sprite
        );

        static SceneObject Part(string name) => MapController.Instance!.LevelButtonRoot!.Require(name);

        // A star that is hidden counts as size 0, whatever scale it has been given.
        static float SizeOf(int star)
        {
            var shown = Part($"Level-1/enable/star/star_{star}");
            return shown.ActiveInTree ? shown.LocalScale.X : 0;
        }
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void Makers_hear_which_level_was_won(int levels)
    {
        Announce(levels);
        Enter(levels);
        TapOnMap("Level-1");
        WaitForWindow($"LevelTournament_{levels}_Boost");
        WinLevel();
        // Single demands that the end of the level is reported once, not twice and not left out.
        var report = Analytics.Instance.Calls.Single(call => call.StartsWith($"a0_levelevent_{levels}_level_end"));
        // The report must name the level that was won, although the game goes on to the next. The
        // closing underscore keeps level 10 from matching.
        Assert.Contains("Level_1_", report);
    }

    /// <summary>Blasts and stars have buttons of their own. On this map a copy of the right one appears.</summary>
    [Fact]
    public void The_button_that_gets_the_points_of_five_levels_answers()
    {
        Announce(5);
        Enter(5);
        // The points need a blast tournament that is running, so one is made current, filled, and
        // given an hour until its end.
        LeagueTournaments.SetCurrent(LeagueTournamentType.Blast);
        BlastTournamentController.Instance.RunSample(0);
        BlastTournamentClock.Instance.MoveEnd(TimeSpan.FromHours(1));
        var map = MapController.Instance!.Object;
        var buttons = map.Require("SafeArea/EventButtonsContainer").Children;
        // The list of known buttons is copied before the payment starts. A button that is missing
        // from it later is the copy.
        var (points, known) = (map.Require<RoundsPoints>(), buttons.ToList());
        points.StartRoutine(points.PayForFive());

        // The button swells for a moment, so its size is taken at every step. If no copy appears
        // this stays 0, and the check of the range fails.
        var largest = 0f;
        for (var time = 0f; time < 4; time += Clock.Step)
        {
            Stage.Step();
            if (buttons.FirstOrDefault(one => !known.Contains(one)) is { } copy)
                largest = Math.Max(largest, copy.LocalScale.X);
        }

        Assert.InRange(largest, 1.1f, 1.5f);
    }

    [Fact]
    public void An_impatient_player_disturbs_neither_the_way_to_the_treasure_nor_the_road()
    {
        Announce(5);
        Enter(5);
        TapOnMap("Level-1");
        WaitForWindow("LevelTournament_5_Boost");
        WinLevel();
        WaitForWindow("LevelTournament_5_Boost");
        BeginLevel();
        // Level 1 is won and level 2 is lost, so the row of five starts over and the pin has a way
        // to go back.
        Screen.Loss.Lose();
        WaitForWindow("LevelTournament_5_LevelFailed");

        // The pin is still on its way back to the first level when the player leaves.
        Tap("btn-replay");
        Until(() => Top == ScreenNames.Map && InputController.IsInputEnabled);
        Tap("btn-leave");
        WaitForRoad();
        // Eight seconds are enough for a walk that was not stopped to open the window of a level
        // over the road.
        Stage.Run(8);
        Assert.DoesNotContain("Boost", Top);

        // The player taps on while the pin walks from the last level to the treasure.
        if (Top != ScreenNames.Map)
            ScreenStack.Instance.GoBack();
        WinLast(5);
        SettleWin(stars: 3, score: 4200);
        Until(() => Top == ScreenNames.Map && LevelsOnMap == 5 && InputController.IsInputEnabled);
        // Taps 0, 2 and 4 hit the last level, 1 and 3 the treasure. None of them may open another
        // window in place of the treasure's.
        for (var tap = 0; tap < 5; tap++)
            TapOnMap(tap % 2 == 0 ? "Level-5" : "RewardButton");
        WaitForWindow("LevelTournament_5_Complete");
        ReturnToRoad();
    }

    // ---- Closed and started again ----

    /// <summary>5 or 10 while the map of a tournament is shown, 0 on the road of all levels.</summary>
    private static int LevelsOnMap
    {
        get
        {
            var ground = MapController.Instance!.Ground;
            // Without a ground, as while maps change, the answer is 0 too, the same as for the
            // road.
            if (ground == null || !ground.Name.Contains("Level_", StringComparison.Ordinal))
                return 0;
            // Takes what follows the last underscore, so a name that ends in Level_10 gives 10.
            var number = ground.Name[(ground.Name.LastIndexOf('_') + 1)..];
            return int.Parse(number, System.Globalization.CultureInfo.InvariantCulture);
        }
    }

    /// <summary>
    /// The new ground can be in place before the return is over, so both are awaited.
    /// </summary>
    private void WaitForMapOf(int levels) => Until(() => LevelsOnMap == levels && !MapController.Instance!.IsReturning);

    private void WaitForRoad() => WaitForMapOf(levels: 0);

    /// <summary>All levels but the last one have been won, and the window of the last one is open.</summary>
    private void OpenLast(int levels)
    {
        Until(() => Top == ScreenNames.Map);
        // The chosen level, the records and the last win must tell the same story: for five
        // levels, 5 is reached and 4 are won. They are written before the tournament is entered,
        // so that it starts from them.
        UserProfile.SetCurrentLevel(levels);
        WonLevels.StoreRecords($"Level_{levels}", reached: levels, won: levels - 1);
        LastTournamentLevel.NoteWin(levels - 1);
        Tournament.EnterTournament();
        LevelSource.GivenDocument = ("test", SmallLevel);
        OpenLevelWindow();
    }

    /// <summary>The last level has been won, and nothing has been celebrated.</summary>
    private void WinLast(int levels)
    {
        OpenLast(levels);
        BeginLevel();
        // Records the win directly and leaves out the celebration, so the treasure is owed and not
        // yet paid.
        LevelController.Instance!.WinRecorder.Record();
        Stage.Step();
    }

    [Theory]
    [InlineData(5, 0)]
    [InlineData(10, 0)]
    [InlineData(10, 70)]
    public void A_treasure_that_is_owed_is_paid_at_the_next_start_and_never_again(int levels, double hoursClosed)
    {
        Announce(levels);
        Tap("btn-close");
        WinLast(levels);
        Assert.Equal(BeforeTreasure, CoinsAndHammers);
        Time.Advance(hoursClosed * 3600);
        StartAgain();
        // The game goes to the tournament's map by itself at the start, without a tap, because the
        // treasure is owed.
        Until(() => LevelsOnMap == levels);
        // While the maps change, the player sees the loading screen.
        Assert.True(GameUIController.Instance.LoadingScreen!.ActiveSelf);
        if (hoursClosed > 0)
        {
            // The treasure does not open over a window that is being read.
            WaitForWindow(nameof(DailyRewards));
            Stage.Run(8);
            Assert.Equal(nameof(DailyRewards), Top);
            ScreenStack.Instance.GoBack();
        }

        WaitForWindow($"LevelTournament_{levels}_Complete");
        Assert.Equal(AfterTreasure, CoinsAndHammers);

        // Closed while the treasure is still open.
        StartAgain();
        // Twelve seconds leave time for a second payment, which must not come.
        Stage.Run(12);
        Assert.Equal(AfterTreasure, CoinsAndHammers);
        Assert.Equal(0, LevelsOnMap);
        // If no time was lost, the tournament goes on and waits for its harder levels. After 70 of
        // its 60 hours it is over.
        Assert.Equal(hoursClosed == 0, TimedEvents.Instance.IsLevelTournamentRunning());
        // Goes through the return once more, as at a start. The treasure has been paid, so the map
        // must stay on the road.
        MapController.Instance!.RestartReturn();
        Stage.Run(12);
        Assert.Equal(AfterTreasure, CoinsAndHammers);
        Assert.Equal(0, LevelsOnMap);
    }

    private static void AssertPinStandsAt(int level)
    {
        var place = MapController.Instance!.LevelButtonRoot!.Require($"Level-{level}").Position;
        var pin = MapController.Instance.PlayerPin!.Object.Position;
        Assert.InRange(Vector3.Distance(place, pin), 0, 0.01f);
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(10, 3)]
    public void A_level_that_was_left_with_the_game_costs_the_row_of_five_and_nothing_of_the_ten(int levels, int next)
    {
        Announce(levels);
        Enter(levels);
        TapOnMap("Level-1");
        for (var level = 1; level <= 2; level++)
        {
            WaitForWindow($"LevelTournament_{levels}_Boost");
            WinLevel();
            if (levels == 5)
                continue;
            WaitForWindow("LevelTournament_10_LevelComplete");
            Tap("btn-next");
        }

        WaitForWindow($"LevelTournament_{levels}_Boost");
        // The game is closed during the third level.
        LevelSource.GivenDocument = ("test", SmallLevel);
        Tap("btn-play");
        // The game is closed when the board stands and a second has been played, so the third
        // level counts as begun.
        Until(() => Top == ScreenNames.Level && Board.Instance != null);
        Stage.Run(1);
        StartAgain();
        Until(() => Top == ScreenNames.Map && MapController.Instance is { IsReturning: false });
        Stage.Run(3);
        Tap($"btn-{levels}-levels");
        var map = MapController.Instance!;
        // With five levels the row is to start over from level 3. With ten nothing is lost, and
        // the value is 0.
        Until(() =>
            LevelsOnMap == levels && map.PlayerPin != null && map.TournamentWalk.StartsOverFrom == (levels == 5 ? 3 : 0)
        );
        // The time is short on purpose: the checks below must see the map before the loss is
        // played out.
        Stage.Run(0.7f);
        // The player first sees what was reached, and then how it is lost.
        var ground = map.LevelButtonRoot!;
        // In both tournaments the pin first stands at 3, the level that was left, with two levels
        // won and the fourth still closed.
        AssertPinStandsAt(3);
        Assert.True(ground.Require("Level-2/enable/star/star_3").ActiveInTree);
        Assert.False(ground.Require("Level-4/enable").ActiveInTree);
        // With five levels the window opens by itself once the pin is back at the first. With ten
        // the player has to tap.
        if (levels == 10)
            TapOnMap("Level-3");
        WaitForWindow($"LevelTournament_{levels}_Boost");
        Assert.Equal(next, UserProfile.CurrentLevel);
        AssertPinStandsAt(next);
        // Level 2 stays open with ten levels, and with five it is closed again.
        Assert.Equal(next == 3, ground.Require("Level-2/enable").ActiveInTree);
    }

    [Fact]
    public void A_clip_ends_the_wait_also_if_the_game_is_closed_at_once()
    {
        Announce(5);
        Tap("btn-close");
        WinLast(5);
        StartAgain();
        WaitForWindow("LevelTournament_5_Complete");
        ReturnToRoad();
        PrepareClip(isWatched: true);
        Tap("btn-5-levels");
        WaitForWindow("LevelTournament_5_Rematch");
        // A clip that was asked for elsewhere does not shorten the wait.
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.FreeCoins);
        Stage.Run(5);
        // The wait has nearly 9000 seconds. If the clip had counted, next to nothing would be
        // left.
        Assert.True(RepeatTournamentClock.Instance.RemainingTime > 8000);
        Tap("btn-video");
        // The game is closed in the last two seconds, before the wait has ended by itself. The
        // harder levels must open after the start all the same.
        Until(() => RepeatTournamentClock.Instance.RemainingTime < 2);
        StartAgain();
        WaitForWindow("LevelTournament_5_Start");
        Assert.True(TournamentRepeatCounter.AreLevelsHarder);
    }

    [Fact]
    public void Time_that_runs_out_before_a_level_closes_its_window_and_takes_no_life()
    {
        Announce(5, hours: 2.01);
        Enter(5);
        TapOnMap("Level-1");
        WaitForWindow("LevelTournament_5_Boost");
        // The jump is as long as the whole tournament, and some time has passed since it began, so
        // its end is now past.
        Time.Advance(2.01 * 3600);
        WaitForWindow("LevelTournament_Closed");
        // The level was not started, so all five lives are still there.
        Assert.Equal(5, Lives.LivesCount);
        ReturnToRoad();
    }

    /// <summary>The tournament ends so soon that whatever is tapped now happens after its end.</summary>
    private void AwaitLastMoment()
    {
        // The jump stops three seconds before the end. The rest is played step by step, so that
        // the game runs normally up to the last moment.
        Time.Advance(LevelTournamentClock.Instance.RemainingTime - 3);
        Until(() => LevelTournamentClock.Instance.RemainingTime < 0.15);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void The_button_of_a_tournament_tapped_in_its_last_moment_leaves_the_road_to_the_player(int levels)
    {
        Announce(levels);
        Tap("btn-close");
        ToMap();
        AwaitLastMoment();
        Tap($"btn-{levels}-levels");
        Stage.Run(5);
        // If the tournament had still been entered, this win would count there, and the newest
        // level on the road would stay 40 and not become 41.
        UserProfile.SetCurrentLevel(40);
        StartLevel();
        Win(stars: 3, score: 1000);
        Assert.Equal(ScreenNames.LevelComplete, Top);
        Assert.Equal(41, UserProfile.LastUnlockedLevel);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void The_last_level_tapped_just_in_time_brings_the_treasure(int levels)
    {
        Announce(levels);
        Tap("btn-close");
        OpenLast(levels);
        AwaitLastMoment();
        Tap("btn-play");
        WaitForBoard();
        Assert.Equal(ScreenNames.Level, Top);
        // One of five lives is gone, so the level really began, although the tournament ended on
        // the way to it.
        Assert.Equal(4, Lives.LivesCount);
        SettleWin(stars: 3, score: 4200);
        WaitForWindow($"LevelTournament_{levels}_Complete");
        Assert.Equal(AfterTreasure, CoinsAndHammers);
    }

    [Fact]
    public void A_won_level_changes_neither_the_next_one_nor_the_road()
    {
        Announce(5);
        PrepareClip(isWatched: true);
        Enter(5);
        TapOnMap("Level-1");
        WaitForWindow("LevelTournament_5_Boost");
        BeginLevel();
        Lose();
        Tap("btn-watch");
        Stage.Run(6);
        // The clip has rescued the level. That counts for this level, and not for the next.
        Assert.Equal(1, LevelController.Instance!.RescueCount);
        SettleWin(stars: 3, score: 4200);
        WaitForWindow("LevelTournament_5_Boost");
        // The road has a level 1 as well. Its score must stay 1000; 4200 would mean that the win
        // in the tournament was written over it.
        Assert.Equal(1000, LevelRecords.Find(1, "")!.LevelScore);
        BeginLevel();
        Assert.Equal(0, LevelController.Instance!.RescueCount);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void The_road_of_all_levels_is_not_seen_again_on_the_way_in(int levels)
    {
        Announce(levels);
        Tap("btn-ok");
        var curtain = GameUIController.Instance.LoadingScreen!;
        // The loading screen must be seen first. Without this wait, the next one could end before
        // the screen has appeared.
        Until(() => curtain.ActiveSelf);
        Until(() => curtain.Require<GroupAlpha>().Alpha < 1);
        // At the first moment that the screen turns transparent, the tournament's ground must
        // already lie behind it.
        Assert.Equal(levels, LevelsOnMap);
    }

    [Fact]
    public void Time_that_runs_out_in_a_level_lets_no_other_one_begin()
    {
        Announce(5, hours: 2.01);
        Enter(5);
        TapOnMap("Level-1");
        WaitForWindow("LevelTournament_5_Boost");
        BeginLevel();
        Time.Advance(2.01 * 3600);
        SettleWin(stars: 3, score: 4200);
        Until(() => Top == ScreenNames.Map);
        // Tries to open the next level at every step until some window appears. The first one must
        // be the notice that the tournament is closed.
        while (Top == ScreenNames.Map)
        {
            MapScreen.Instance!.LevelOpener.OpenWindow();
            Stage.Step();
        }

        Assert.Equal("LevelTournament_Closed", Top);
    }

    [Fact]
    public void Won_levels_keep_their_stars_and_the_current_one_its_ring_when_the_player_returns()
    {
        Announce(10);
        Enter(10);
        TapOnMap("Level-1");
        WaitForWindow("LevelTournament_10_Boost");
        WinLevel();
        WaitForWindow("LevelTournament_10_LevelComplete");
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map && MapController.Instance is { IsReturning: false });
        Stage.Run(3);
        // The first visit follows the win, the second comes after the player has left and
        // returned. Each also turns the screen, to the wide shape and then back.
        for (var visit = 0; visit < 2; visit++)
        {
            // Ground and ring are looked up on each visit, because the map has changed to the road
            // and back in between.
            var (ground, ring) = (
                MapController.Instance!.LevelButtonRoot!,
                MapController.Instance.LevelButtonRoot!.Require("selected level")
            );
            Assert.True(ground.Require("Level-1/enable/star/star_3").ActiveInTree);
            Assert.False(ground.Require("Level-2/enable/star/star_1").ActiveInTree);
            Assert.True(ring.ActiveInTree);
            Assert.Equal(ground.Require("Level-2/enable").Position.X, ring.Position.X, 0.01f);
            View = visit == 0 ? (1136, 640) : (640, 1136);
            Stage.View.Resize(View.Value.Width, View.Value.Height);
            Stage.Run(3);
            // The ring has to move with its level when the screen is turned.
            Assert.Equal(ground.Require("Level-2/enable").Position.Y, ring.Position.Y, 0.01f);
            if (visit > 0)
                break;
            Tap("btn-leave");
            WaitForRoad();
            Stage.Run(3);
            Tap("btn-10-levels");
            WaitForMapOf(10);
            Stage.Run(2);
        }
    }

    [Theory]
    [InlineData(5, 1280, 800)]
    [InlineData(10, 640, 1136)]
    public void The_pin_leaves_the_next_number_to_be_read(int levels, int width, int height)
    {
        // The size is set before Announce opens the map, so the map is laid out for it from the
        // start.
        View = (width, height);
        Announce(levels);
        Enter(levels);
        var (ground, frame) = (MapController.Instance!.LevelButtonRoot!, MapController.Instance.PlayerPin!);
        // Stops before the last level, which has no next number to cover.
        for (var level = 1; level < levels; level++)
        {
            WonLevels.StoreRecords($"Level_{levels}", reached: level, won: level);
            frame.StartRoutine(frame.InTournament.WalkOn(level));
            Stage.Run(5);
            var pin = Corners(frame.Object.Require("Content"));
            var number = Corners(ground.Require($"Level-{level + 1}/txt-level-{level + 1}"));
            // Two rectangles are apart if they are separated along one axis. A pin that ends left
            // of where the number begins is clear of it, whatever their heights.
            var isBeside = pin.Max.X < number.Min.X || pin.Min.X > number.Max.X;
            var isAboveOrBelow = pin.Min.Y > number.Max.Y || pin.Max.Y < number.Min.Y;
            Assert.True(isBeside || isAboveOrBelow, $"The pin at {level} lies over the next number");
            // The content may swing aside to uncover the number, but the pin itself must stay in
            // line with its level.
            Assert.InRange(Math.Abs(frame.Object.Position.X - ground.Require($"Level-{level}").Position.X), 0, 0.01f);
        }

        // The pin and the number have different parents, so their corners are compared in the
        // coordinates of the world.
        static (Vector3 Min, Vector3 Max) Corners(SceneObject part) =>
            (part.ToWorld(new Vector3(part.Rect!.Min, 0)), part.ToWorld(new Vector3(part.Rect.Max, 0)));
    }

    /// <summary>When the window is turned first, the road of all levels is still shown.</summary>
    [Theory]
    [InlineData(5, 0.5f, 1)]
    [InlineData(10, 0.5f, 1)]
    [InlineData(10, 4f, 5)]
    public void A_turned_window_shows_the_first_level_and_leaves_the_pin_of_the_road_alone(
        int levels,
        float seconds,
        int turns
    )
    {
        Announce(levels);
        Tap("btn-ok");
        Stage.Run(seconds);
        // Even turns make the window wide and odd ones make it tall, so one turn and five both end
        // wide.
        for (var turn = 0; turn < turns; turn++)
        {
            Stage.Run(0.3f);
            var isWide = turn % 2 == 0;
            Stage.View.Resize(isWide ? 1280 : 640, isWide ? 800 : 1136);
        }

        WaitForMapOf(levels);
        Stage.Run(3);
        AssertPinStandsAt(1);
        Assert.InRange(MapController.Instance!.PlayerPin!.Object.Position.Y, -2, 2);
        Tap("btn-leave");
        WaitForRoad();
        // A scale left over from the tournament's map would show on the road, so the pin must be
        // back at its full size.
        Assert.Equal(Vector3.One, MapController.Instance.PlayerPin.Object.LocalScale);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void After_a_win_on_the_road_the_pin_still_stands_at_the_first_level(int levels)
    {
        // After level 40 the treasure of its land would open.
        Announce(levels, newest: 39);
        Tap("btn-close");
        ToMap();
        StartLevel();
        Win(stars: 3, score: 1000);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        ToMap();
        // The win on the road has made its own pin walk on. That step must not be carried over to
        // the tournament, where nothing has been won.
        Tap($"btn-{levels}-levels");
        WaitForMapOf(levels);
        Stage.Run(3);
        AssertPinStandsAt(1);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)]
    public void A_player_who_leaves_before_the_pin_moves_finds_it_at_its_level_the_next_time(
        int startsOverFrom,
        bool walksOn
    )
    {
        Announce(5);
        Enter(5);
        // Gives the map a move for the pin, either on to the next level or back from level 2, and
        // the player leaves before it is made.
        MapController.Instance!.NoteLevelEnd(new MapReturn { StartsOverFrom = startsOverFrom, WalksOn = walksOn });
        Tap("btn-leave");
        WaitForRoad();
        ToMap();
        Tap("btn-5-levels");
        WaitForMapOf(5);
        Stage.Run(3);
        // No win was stored, so the pin belongs at the first level in both cases.
        AssertPinStandsAt(1);
    }

    [Fact]
    public void Time_that_runs_out_on_its_map_closes_it_and_the_road_returns()
    {
        Announce(10, hours: 2.01);
        Enter(10);
        // Before the last win, the treasure shows what it holds and pays nothing.
        TapOnMap("RewardButton");
        WaitForWindow("LevelTournament_10_Rewards");
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);
        Time.Advance(2.01 * 3600);
        WaitForWindow("LevelTournament_Closed");
        ReturnToRoad();
        Assert.False(TimedEvents.Instance.IsLevelTournamentRunning());
        // The stored details must be gone as well, so that a later start finds no tournament to
        // resume.
        Assert.False(Settings.Has("LevelTournamentDetails"));
    }
}
