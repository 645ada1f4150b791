using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The event for wins in a row: one, three and five wins on new levels bring a crown, whose gifts stand on the board of
/// the next level. A lost level ends the row.
/// </summary>
public sealed class StreakTests : WindowPlayTest
{
    private const string EventWindow = "TrophyTournament",
        CrownWindow = "Trophy_Reward";

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    private SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    private string InHours(double hours) => DateText.WriteForTables(Time.UtcNow.AddHours(hours));

    /// <summary>The event begins for a player on the map, and is about to open its window.</summary>
    /// <param name="level">The player's newest level.</param>
    private void Begin(int level = 20)
    {
        OpenMap(level);
        Settings.SetInt("shownLeagueUnlockNotification", 1);
        Trophies.StartTrophyTournament(
            new TrophyTournamentRow
            {
                Id = 3,
                StartDate = InHours(-1),
                EndDate = InHours(50),
                // What the crowns of bronze, silver and gold bring.
                Rewards = "Stripe_1;Coin_5,RocketBoxPower_1,ThreeMove_1;Rainbow_2",
            }
        );
    }

    /// <summary>The event has begun, and the map has told the player of it.</summary>
    private void BeginAndCloseWindows(int level = 20)
    {
        Begin(level);
        Until(() => Top == EventWindow);
        CloseWindows();
    }

    /// <summary>The player has won the levels before the newest one.</summary>
    /// <param name="wins">So many in a row.</param>
    /// <param name="shown">So many of them the map has shown; null leaves that as it is.</param>
    private static void SetWins(int wins, int? shown = null)
    {
        new WinStreak(wins, LastLevel: UserProfile.LastUnlockedLevel - 1).Store();
        if (shown is { } known)
            Trophies.Streak.NoteShown(known);
    }

    /// <summary>Closes whatever the map has to tell, and returns which windows were about the wins in a row.</summary>
    private List<string> CloseWindows()
    {
        List<string> seen = [];
        for (var quiet = 0f; quiet < 6; quiet += 0.5f)
        {
            Stage.Run(0.5f);
            if (Top == ScreenNames.Map)
                continue;
            // A won level may also ask about friends.
            if (Top.Contains("Trophy", StringComparison.Ordinal) && seen.LastOrDefault() != Top)
                seen.Add(Top);
            if (InputController.IsInputEnabled)
                ScreenStack.Instance.GoBack();
            quiet = 0;
        }

        return seen;
    }

    /// <summary>Wins the newest level, and returns which windows the map then opens about the wins in a row.</summary>
    private List<string> WinLevel()
    {
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Win(stars: 2, score: 100);
        return CloseWindows();
    }

    [Fact]
    public void A_row_of_wins_brings_crowns_with_gifts_and_one_loss_takes_all()
    {
        Begin();
        Until(() => Top == EventWindow);
        Assert.Equal(EventWindow, Top);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);

        // The first win, on level 20: bronze, which puts a striped sweet on the next board.
        Assert.Equal([EventWindow, CrownWindow], WinLevel());
        Assert.Equal(1, Trophies.Streak.ShownWins);
        Assert.Equal("1_20", Settings.GetText("TrophyStatus"));
        UserProfile.SetCurrentLevel(21);
        StartLevel();
        Assert.Equal([GameRewardType.Stripe], LevelController.Instance!.CrownPowers.Select(reward => reward.Kind));
        // The second brings no crown, the third silver.
        Win(stars: 2, score: 100);
        Assert.Equal([EventWindow], CloseWindows());
        Assert.True(MapController.Instance!.PlayerPin!.Object.Require("Content/MovingTrophy/1").ActiveSelf);
        Assert.Equal([EventWindow, CrownWindow], WinLevel());
        Assert.True(MapController.Instance.PlayerPin!.Object.Require("Content/MovingTrophy/2").ActiveSelf);
        Assert.Equal(CrownKind.Silver, Trophies.CurrentCrown);
        Assert.Equal(2, Trophies.CurrentRewards.Count);

        // A loss takes all.
        UserProfile.SetCurrentLevel(23);
        StartLevel();
        Screen.Loss.Lose();
        Until(() => Top == ScreenNames.LevelFail);
        Assert.True(Trophies.Streak.IsLossUntold);
        Assert.Contains(EventWindow, CloseWindows());
        Assert.Equal(0, Trophies.Streak.ShownWins);
        Assert.Equal(0, Trophies.Streak.Wins);
    }

    /// <summary>At a crown the window closes before anybody could read the rules.</summary>
    [Theory]
    [InlineData(0, "Well done!")]
    [InlineData(1, "Win new levels in a row!")]
    [InlineData(2, "Well done!")]
    public void A_crown_is_praised_and_the_rules_stand_where_they_can_be_read(int shown, string text)
    {
        BeginAndCloseWindows();
        SetWins(shown + 1, shown);
        ScreenStack.Instance.OpenScreen(EventWindow);
        Stage.Step();
        Assert.StartsWith(text, Window.Require("Window/txt-content").Require<TextView>().Text);
    }

    /// <summary>With a new crown they stay pale: the window closes by itself.</summary>
    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(1, 2, true)]
    [InlineData(4, 0, true)]
    [InlineData(2, 2, true)]
    public void The_buttons_are_pale_while_the_bar_moves(int shown, int won, bool stays)
    {
        BeginAndCloseWindows();
        SetWins(won, shown);
        var buttons = ScreenStack.Instance.OpenScreen(EventWindow)!.GetAllBelow<Button>();
        Stage.Run(1);
        var barMoves = shown != won;
        Assert.All(buttons, button =>
        {
            Assert.Equal(!barMoves, button.Interactable);
            Assert.Equal(barMoves ? 0.6f : 1, button.Object.Get<GroupAlpha>()?.Alpha ?? 1);
        });
        Until(() => Top != EventWindow || buttons[0].Interactable, 2);
        Stage.Step();
        Assert.Equal(stays, Top == EventWindow);
        Assert.Equal(stays, InputController.IsInputEnabled);
    }

    /// <summary>Wins level 20. Level 21 begins before the map has shown what the win has brought.</summary>
    private void WinAndHurryOn()
    {
        StartLevel();
        Win(stars: 2, score: 100);
        ScreenStack.Instance.GoBack();
        Until(() => Top == ScreenNames.Map);
        UserProfile.SetCurrentLevel(21);
        StartLevel();
    }

    /// <summary>The map has not had the time to show the first crown.</summary>
    [Fact]
    public void A_loss_right_after_the_first_win_ends_the_row_too()
    {
        BeginAndCloseWindows();
        WinAndHurryOn();
        Assert.Equal(0, Trophies.Streak.ShownWins);
        Assert.Equal(1, Trophies.Streak.Wins);
        Screen.Loss.Lose();
        Until(() => Top == ScreenNames.LevelFail);
        Assert.Empty(CloseWindows());
        Assert.Equal(0, Trophies.Streak.ShownWins);
        Assert.Equal(0, Trophies.Streak.Wins);
    }

    /// <summary>The player taps "Level 21" before the map has shown the new crown: bronze (1) or silver (2).</summary>
    [Theory]
    [InlineData(0, "1", GameRewardType.Stripe)]
    [InlineData(2, "2", GameRewardType.RocketBoxPower)]
    public void The_next_level_goes_by_the_crown_just_won(int winsBefore, string crown, GameRewardType gift)
    {
        BeginAndCloseWindows();
        if (winsBefore > 0)
            SetWins(winsBefore);
        Trophies.Streak.NoteShown(winsBefore);
        WinAndHurryOn();
        Assert.Equal(winsBefore, Trophies.Streak.ShownWins);

        // The new crown comes onto the board with its gift.
        Assert.Equal(gift, LevelController.Instance!.CrownPowers[0].Kind);
        Play.StartRoutine(Play.Crown.PlacePowers());
        Stage.Run(1.5f);
        var onBoard = Stage.Find("crown_intro_NEW")!.Require("golden_trophy/Trophy");
        Assert.Equal(crown, onBoard.Children.Single(part => part.ActiveSelf).Name);
        Until(() => !Play.Busy.Any && InputController.IsInputEnabled);

        // It is what the player would lose by giving up, and with the level.
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Assert.Equal(crown, ShownCrown("Window/TrophyContent/Trophy"));
        Tap("btn-keep-playing");
        Until(() => Top == ScreenNames.Level);
        Lose();
        Assert.Equal(crown, ShownCrown("MainContent/Content/Top-Content/Trophy-Content/Trophy"));
        Assert.Equal(crown, ShownCrown("MainContent/Scroll View/Viewport/Content/Trophy/bg/Trophy"));

        static string ShownCrown(string place) =>
            Window.Require(place) is { ActiveInTree: true } crowns
                ? crowns.Children.Single(part => part.ActiveSelf).Name
                : "";
    }

    /// <summary>Whoever hurries on has won more than the map has shown.</summary>
    [Fact]
    public void The_pin_wears_one_crown_after_hasty_wins()
    {
        BeginAndCloseWindows();
        var pin = MapController.Instance!.PlayerPin!;
        foreach (var (shown, won, crown) in new[] { (0, 1, "1"), (0, 3, "2"), (3, 5, "3") })
        {
            Trophies.Streak.NoteShown(shown);
            new WinStreak(won, LastLevel: 19 + won).Store();
            pin.Crown.ShowChange();
            Stage.Run(1);
            var worn = pin
                .Object.Require("Content/MovingTrophy")
                .Children.Single(part => part.ActiveSelf && int.TryParse(part.Name, out _));
            Assert.Equal(crown, worn.Name);
            var face = pin.Object.Require("Content/face").Position;
            var lowerRim = worn.ToWorld(new(worn.Rect!.Min, 0));
            Assert.True(lowerRim.Y > face.Y, "The crown covers the eyes");
        }
    }

    /// <summary>The window of the wins opens with a button of the map, which can be quicker than the pin.</summary>
    [Fact]
    public void The_pin_gets_its_first_crown_even_if_a_window_has_told_of_it()
    {
        BeginAndCloseWindows();
        SetWins(1, shown: 1);
        var pin = MapController.Instance!.PlayerPin!;
        pin.Crown.ShowChange();
        Stage.Run(1);
        Assert.True(pin.Object.Require("Content/MovingTrophy/1").ActiveInTree);
    }

    [Fact]
    public void The_crown_is_still_on_the_play_button_after_a_visit_to_another_event()
    {
        BeginAndCloseWindows(level: 40);
        SetWins(3, shown: 3);

        // The player enters the tournament over five levels of its own, and leaves it.
        BeginFiveLevels(hours: 20);
        Until(() => Top == "LevelTournament_5_Start");
        Stage.Run(1);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && MapController.Instance is { ShowsTournament: true, IsReturning: false });
        List<string> complaints = [];
        Log.Written += Note;
        Tap("btn-leave");
        CloseWindows();
        Log.Written -= Note;
        Assert.Empty(complaints);
        Assert.True(MapScreen.Instance!.PlayButton.Button!.Require("Trophy/2").ActiveInTree);

        void Note(LogLevel level, string text)
        {
            if (text.Contains("TrophyLevelBtnAnim", StringComparison.Ordinal))
                complaints.Add(text);
        }
    }

    [Fact]
    public void After_the_last_level_no_crown_is_promised_or_at_stake()
    {
        BeginAndCloseWindows();
        SetWins(2, shown: 2);
        UserProfile.SetTotalLevels(20);
        StartLevel();
        Assert.True(Trophies.IsStreakAtStake);
        Win(stars: 2, score: 100);
        Assert.Empty(CloseWindows());
        Assert.Equal(3, Trophies.Streak.Wins);
        Assert.Equal(20, UserProfile.LastUnlockedLevel);
        Assert.Null(MapController.Instance!.PlayerPin!.Object.Find("Content/MovingTrophy"));
        StartLevel();
        Assert.False(Trophies.IsStreakAtStake || Trophies.BringsPowersToLevel);
        // Nothing is at stake in a level won before, also if the game is closed there.
        StartAgain();
        Assert.Equal(3, Trophies.Streak.Wins);
    }

    /// <summary>Taps the buttons of whatever the map has to tell, and returns what was about the row of wins.</summary>
    private List<string> TapThrough()
    {
        List<string> seen = [];
        for (var quiet = 0f; quiet < 6; quiet += 0.5f)
        {
            Stage.Run(0.5f);
            if (Top == ScreenNames.Map)
                continue;
            quiet = 0;
            if (Top.StartsWith("Trophy", StringComparison.Ordinal) && seen.LastOrDefault() != Top)
                seen.Add(Top);
            if (InputController.IsInputEnabled)
                Tap(
                    Window.GetAllBelow<Button>().Any(button => button.Object.Name == "btn-ok") ? "btn-ok" : "btn-close"
                );
        }

        return seen;
    }

    [Fact]
    public void Five_wins_bring_gold_which_is_warned_of_once_and_given_up_with_a_level()
    {
        Begin();
        Assert.Equal([EventWindow], TapThrough());
        string[][] windowsAfterEachWin =
        [
            [EventWindow, CrownWindow],
            [EventWindow],
            [EventWindow, CrownWindow],
            [EventWindow],
            [EventWindow, CrownWindow],
            // There is nothing more to win: now the player is told what a loss would cost.
            ["Trophy_Loss"],
            [],
        ];
        foreach (var windows in windowsAfterEachWin)
        {
            UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
            StartLevel();
            Win(stars: 1, score: 100);
            Assert.Equal(windows, TapThrough());
        }

        Assert.Equal(5, Trophies.Streak.Wins);
        Assert.Equal(CrownKind.Gold, Trophies.ShownCrown);

        // The player gives up the next level.
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Tap("btn-quit");
        Until(() => Top == ScreenNames.LevelFail);
        Assert.Equal([EventWindow], TapThrough());
        Assert.Equal(0, Trophies.Streak.Wins);
        Assert.Equal(0, Trophies.Streak.ShownWins);
    }

    [Theory]
    [InlineData(20, 0)]
    [InlineData(12, 3)]
    public void A_game_that_is_killed_in_a_level_loses_the_row_if_the_level_is_new(int level, int winsLeft)
    {
        Begin();
        Until(() => Top == EventWindow);
        TapThrough();
        SetWins(3, shown: 3);
        UserProfile.SetCurrentLevel(level);
        StartLevel();
        StartAgain();
        Until(() => Top == EventWindow);
        // The bar shows what the player had, and runs empty if that is lost.
        var bar = Window.Require<TrophyTournamentScreen>().GreenBar!;
        Assert.Equal(winsLeft, Trophies.Streak.Wins);
        Assert.Equal(StreakBar.FillOf(3), bar.FillAmount);
        Stage.Run(4);
        Assert.Equal(winsLeft, Trophies.Streak.ShownWins);
        Assert.Equal(StreakBar.FillOf(winsLeft), bar.FillAmount);
        Assert.Equal(
            winsLeft > 0 ? "Winning streak!" : "Oh, sugar!",
            Window.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>().Text
        );
    }

    /// <summary>When the game is started again, the map is there before the event goes on.</summary>
    [Fact]
    public void Closing_the_program_in_a_lesson_before_the_first_move_leaves_the_crown_on_the_pin()
    {
        Begin(level: 31);
        Until(() => Top == EventWindow);
        TapThrough();
        SetWins(3);
        OpenLevelWindow();
        Tap("btn-play");
        Until(() => Play is { LessonCourse.StepNumber: > 0 });
        Assert.True(LevelClosing.TryClose());
        StartAgain();
        Assert.Equal(3, Trophies.Streak.Wins);
        Until(() => MapController.Instance is { PlayerPin.Object.ActiveInTree: true });
        Stage.Run(1);
        Assert.True(MapController.Instance!.PlayerPin!.Object.Require("Content/MovingTrophy/2").ActiveInTree);
    }

    [Fact]
    public void A_new_row_begins_also_before_the_map_has_told_that_the_last_one_is_lost()
    {
        Begin();
        Until(() => Top == EventWindow);
        TapThrough();
        Trophies.Streak.NoteShown(3);
        Trophies.Streak.Lose();
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Win(stars: 1, score: 100);
        Assert.Equal(1, Trophies.Streak.Wins);
        Assert.Equal([EventWindow], TapThrough());
        Assert.Equal(1, Trophies.Streak.ShownWins);
        Assert.False(Trophies.Streak.IsLossUntold);
    }

    [Fact]
    public void A_tournament_won_to_its_last_level_leads_to_the_reward_also_after_its_time()
    {
        // It has five levels of its own, and all of them are won.
        const string name = nameof(TimedEventKind.Level_5);
        OpenMap(35);
        LevelTournamentManager.Instance.StartLevelTournament(
            new LevelTournamentRow
            {
                Id = 7,
                EventType = name,
                StartDate = InHours(-1),
                EndDate = InHours(20),
                Rewards = "Coin_25",
            }
        );
        LevelTournamentManager.Instance.EnterTournament();
        WonLevels.StoreRecords(name, reached: 5, won: 5);
        LevelTournamentManager.LevelWon(WonLevels.Of(level: 5, name, movesLeft: 3));
        Stage.Run(1);

        // The game is closed until ten hours after the end.
        Restart();
        Time.Advance(30 * 3600);
        GameStart.Open();
        for (var wait = 0; wait < 20 && Top != "LevelTournament_5_Complete"; wait++)
        {
            if (Top == "DailyRewards" && InputController.IsInputEnabled)
                ScreenStack.Instance.GoBack();
            Stage.Run(2);
        }

        Assert.Equal("LevelTournament_5_Complete", Top);
    }

    /// <summary>The newest level is 20.</summary>
    [Theory]
    [InlineData(20, 0)]
    [InlineData(19, 3)]
    [InlineData(null, 3)]
    public void A_new_level_that_was_left_with_the_game_is_lost(int? levelBeingPlayed, int winsLeft)
    {
        Begin();
        SetWins(3);
        if (levelBeingPlayed is { } level)
            Settings.SetInt("TrophyLevelStatus", level);
        StartAgain();
        Assert.Equal(winsLeft, Trophies.Streak.ShownWins);
        Assert.True(TrophyTournamentManager.IsRunning);
        Assert.False(Settings.Has("TrophyLevelStatus"));
    }

    /// <summary>It costs nothing at once, nor after the game was closed on the map and started again.</summary>
    [Fact]
    public void A_level_that_cannot_be_played_costs_no_life_no_boost_and_no_row()
    {
        BeginAndCloseWindows();
        SetWins(3);

        // A clip has brought a boost for a level whose file is broken.
        PrepareClip(isWatched: true);
        LevelSource.GivenDocument = ("test", "<Level><Block></Block></Level>");
        OpenLevelWindow(20);
        Tap("btn-video");
        Until(() => Top == "BoostVideoReward");
        Tap("btn-ok");
        Until(() => Top == ScreenNames.CommonPopup);
        Assert.Equal(5, Lives.LivesCount);

        StartAgain();
        ToMap();
        Assert.Equal(5, Lives.LivesCount);
        Assert.Equal(3, Trophies.Streak.Wins);
        OpenLevelWindow(20);
        Assert.Equal(1, Boosts.OfferedBoosts.Sum(power => power.FreeCount));

        // Now the level can be played, and costs what it always does.
        LevelSource.GivenDocument = ("test", SmallLevel);
        Tap("btn-play");
        Until(() => Top == ScreenNames.Level && Play is { HasBoardEntered: true });
        StartAgain();
        ToMap();
        OpenLevelWindow(20);
        Assert.Equal(4, Lives.LivesCount);
        Assert.Equal(0, Trophies.Streak.Wins);
        Assert.Equal(0, Boosts.OfferedBoosts.Sum(power => power.FreeCount));
    }

    [Theory]
    [InlineData(30, true, 20)]
    [InlineData(51, false, 0)]
    public void The_event_goes_on_with_the_time_left(int hoursClosed, bool runs, int hoursLeft)
    {
        Begin();
        SetWins(3);
        // The game is closed during level 20.
        Settings.SetInt("TrophyLevelStatus", 20);
        Restart();
        Time.Advance(hoursClosed * 3600);
        GameStart.Open();
        Until(() => UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed);
        Assert.Equal(runs, TrophyTournamentManager.IsRunning);
        Assert.Equal(hoursLeft, (int)Math.Round(TrophyClock.Instance.RemainingTime / 3600));
        Assert.Equal(runs ? 1 : 0, Settings.GetInt("TrophyTournamentStarted"));
        // A row that was left with the game is told of only if its event still runs.
        Assert.Equal(runs, TryWait(() => Top == EventWindow, 4));
        Assert.Equal(runs ? 3 : 0, Trophies.Streak.ShownWins);
    }
}
