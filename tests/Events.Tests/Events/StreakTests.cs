using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>Wins in a row, from the event's first window to the gifts of its crowns, and how the row ends.</summary>
public sealed class StreakTests : WindowPlayTest
{
    private const string EventWindow = "TrophyTournament";

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    private SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    private string At(double hours) => DateText.WriteForTables(Time.UtcNow.AddHours(hours));

    private void Begin(int level = 20)
    {
        OpenMap(level);
        Settings.SetInt("shownLeagueUnlockNotification", 1);
        Trophies.StartTrophyTournament(
            new TrophyTournamentRow
            {
                Id = 3,
                StartDate = At(-1),
                EndDate = At(50),
                Rewards = "Stripe_1;Coin_5,RocketBoxPower_1,ThreeMove_1;Rainbow_2",
            }
        );
    }

    /// <summary>Closes whatever the map has to tell.</summary>
    private void CloseWindows(List<string> seen)
    {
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
    }

    private List<string> WinLevel()
    {
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Win(stars: 2, score: 100);
        List<string> seen = [];
        CloseWindows(seen);
        return seen;
    }

    [Fact]
    public void A_row_of_wins_brings_crowns_with_gifts_and_one_loss_takes_all()
    {
        Begin();
        Until(() => Top == EventWindow);
        Assert.Equal(EventWindow, Top);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);

        Assert.Equal([EventWindow, "Trophy_Reward"], WinLevel());
        Assert.Equal(1, Trophies.ShownWins);
        Assert.Equal("1_20", Settings.GetText("TrophyStatus"));
        UserProfile.SetCurrentLevel(21);
        StartLevel();
        Assert.Equal([GameRewardType.Stripe], LevelController.Instance!.CrownPowers.Select(reward => reward.Kind));
        Win(stars: 2, score: 100);
        List<string> seen = [];
        CloseWindows(seen);
        Assert.Equal([EventWindow], seen);
        Assert.True(MapController.Instance!.PlayerPin!.Object.Require("Content/MovingTrophy/1").ActiveSelf);
        Assert.Equal([EventWindow, "Trophy_Reward"], WinLevel());
        Assert.True(MapController.Instance.PlayerPin!.Object.Require("Content/MovingTrophy/2").ActiveSelf);
        Assert.Equal(2, Trophies.CurrentCrown);
        Assert.Equal(2, Trophies.CurrentRewards.Count);

        UserProfile.SetCurrentLevel(23);
        StartLevel();
        Screen.OnLevelFail();
        Until(() => Top == ScreenNames.LevelFail);
        Assert.True(Trophies.IsStreakLost);
        seen.Clear();
        CloseWindows(seen);
        Assert.Contains(EventWindow, seen);
        Assert.Equal(0, Trophies.ShownWins);
        Assert.Equal(0, Trophies.GetWins());
    }

    /// <summary>At a crown the window closes before anybody could read the rules.</summary>
    [Theory]
    [InlineData(0, "Well done!")]
    [InlineData(1, "Win new levels in a row!")]
    [InlineData(2, "Well done!")]
    public void A_crown_is_praised_and_the_rules_stand_where_they_can_be_read(int shown, string text)
    {
        Begin();
        Until(() => Top == EventWindow);
        CloseWindows([]);
        Settings.SetText("TrophyStatus", $"{shown + 1}_19");
        Trophies.NoteShown(shown);
        ScreenStack.Instance.OpenScreen(EventWindow);
        Stage.Step();
        Assert.StartsWith(text, Window.Require("Window/txt-content").Require<TextView>().Text);
    }

    /// <summary>At a crown they stay so: the window closes by itself.</summary>
    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(1, 2, true)]
    [InlineData(4, 0, true)]
    [InlineData(2, 2, true)]
    public void The_buttons_are_pale_while_the_bar_moves(int shown, int won, bool stays)
    {
        Begin();
        Until(() => Top == EventWindow);
        CloseWindows([]);
        Settings.SetText("TrophyStatus", $"{won}_19");
        Trophies.NoteShown(shown);
        var buttons = ScreenStack.Instance.OpenScreen(EventWindow)!.GetAllBelow<Button>();
        Stage.Run(1);
        Assert.All(buttons, button =>
            Assert.Equal(
                (shown == won, shown == won ? 1 : 0.6f),
                (button.Interactable, button.Object.Get<GroupAlpha>()?.Alpha ?? 1)
            )
        );
        Until(() => Top != EventWindow || buttons[0].Interactable, 2);
        Stage.Step();
        Assert.Equal(stays, Top == EventWindow);
        Assert.Equal(stays, InputController.IsInputEnabled);
    }

    /// <summary>Level 21 begins before the map has shown what the win has brought.</summary>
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
        Begin();
        Until(() => Top == EventWindow);
        CloseWindows([]);
        WinAndHurryOn();
        Assert.Equal(0, Trophies.ShownWins);
        Assert.Equal(1, Trophies.GetWins());
        Screen.OnLevelFail();
        Until(() => Top == ScreenNames.LevelFail);
        List<string> seen = [];
        CloseWindows(seen);
        Assert.Equal(0, Trophies.ShownWins);
        Assert.Equal(0, Trophies.GetWins());
        Assert.Equal("", string.Join(' ', seen));
    }

    /// <summary>"Level 21", tapped before the map has shown the new crown.</summary>
    [Theory]
    [InlineData(0, 1, GameRewardType.Stripe)]
    [InlineData(2, 2, GameRewardType.RocketBoxPower)]
    public void The_next_level_goes_by_the_crown_just_won(int shown, int crown, GameRewardType gift)
    {
        Begin();
        Until(() => Top == EventWindow);
        CloseWindows([]);
        if (shown > 0)
            Settings.SetText("TrophyStatus", $"{shown}_19");
        Trophies.NoteShown(shown);
        WinAndHurryOn();
        Assert.Equal(shown, Trophies.ShownWins);
        Assert.Equal(gift, LevelController.Instance!.CrownPowers[0].Kind);
        Play.StartRoutine(Play.Crown.PlaceCrownPowers());
        Stage.Run(1.5f);
        Assert.Equal(
            $"{crown}",
            Stage.Find("crown_intro_NEW")!.Require("golden_trophy/Trophy").Children.Single(part => part.ActiveSelf).Name
        );
        Until(() => !Play.Busy.Any && InputController.IsInputEnabled);

        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Assert.Equal($"{crown}", ShownCrown("Window/TrophyContent/Trophy"));
        Tap("btn-keep-playing");
        Until(() => Top == ScreenNames.Level);
        Lose();
        Assert.Equal($"{crown}", ShownCrown("MainContent/Content/Top-Content/Trophy-Content/Trophy"));
        Assert.Equal($"{crown}", ShownCrown("MainContent/Scroll View/Viewport/Content/Trophy/bg/Trophy"));

        static string ShownCrown(string place) =>
            Window.Require(place) is { ActiveInTree: true } crowns
                ? crowns.Children.Single(part => part.ActiveSelf).Name
                : "";
    }

    /// <summary>Whoever hurries on has won more than the map has told.</summary>
    [Fact]
    public void The_pin_wears_one_crown_after_hasty_wins()
    {
        Begin();
        Until(() => Top == EventWindow);
        CloseWindows([]);
        var pin = MapController.Instance!.PlayerPin!;
        foreach (var (told, won, crown) in new[] { (0, 1, "1"), (0, 3, "2"), (3, 5, "3") })
        {
            Trophies.NoteShown(told);
            Settings.SetText("TrophyStatus", $"{won}_{19 + won}");
            pin.UpdateCrown();
            Stage.Run(1);
            var worn = pin
                .Object.Require("Content/MovingTrophy")
                .Children.Single(part => part.ActiveSelf && int.TryParse(part.Name, out _));
            Assert.Equal(crown, worn.Name);
            var (face, rim) = (pin.Object.Require("Content/face"), worn.ToWorld(new(worn.Rect!.Min, 0)));
            Assert.True(rim.Y > face.Position.Y, "The crown covers the eyes");
        }
    }

    [Fact]
    public void Five_levels_of_their_own_leave_the_crown_on_the_play_button()
    {
        Begin(40);
        Until(() => Top == EventWindow);
        CloseWindows([]);
        Settings.SetText("TrophyStatus", "3_39");
        Trophies.NoteShown(3);
        BeginFiveLevels(20);
        Until(() => Top == "LevelTournament_5_Start");
        Stage.Run(1);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && MapController.Instance is { ShowsTournament: true, IsReturning: false });
        List<string> complaints = [];
        Log.Written += Note;
        Tap("btn-leave");
        CloseWindows([]);
        Log.Written -= Note;
        Assert.Empty(complaints);
        Assert.True(MapScreen.Instance!.PlayButton!.Require("Trophy/2").ActiveInTree);

        void Note(LogLevel level, string text)
        {
            if (text.Contains("TrophyLevelBtnAnim", StringComparison.Ordinal))
                complaints.Add(text);
        }
    }

    [Fact]
    public void After_the_last_level_no_crown_is_promised_or_at_stake()
    {
        Begin();
        Until(() => Top == EventWindow);
        CloseWindows([]);
        Settings.SetText("TrophyStatus", "2_19");
        Trophies.NoteShown(2);
        UserProfile.SetTotalLevels(20);
        StartLevel();
        Assert.True(Trophies.IsStreakAtStake);
        Win(stars: 2, score: 100);
        List<string> seen = [];
        CloseWindows(seen);
        Assert.Equal("", string.Join(' ', seen));
        Assert.Equal(3, Trophies.GetWins());
        Assert.Equal(20, UserProfile.LastUnlockedLevel);
        Assert.Null(MapController.Instance!.PlayerPin!.Object.Find("Content/MovingTrophy"));
        StartLevel();
        Assert.False(Trophies.IsStreakAtStake || Trophies.BringsPowersToLevel);
        // Nothing is at stake in a level won before, also if the game is closed there.
        StartAgain();
        Assert.Equal(3, Trophies.GetWins());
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
        string[][] told =
        [
            [EventWindow, "Trophy_Reward"],
            [EventWindow],
            [EventWindow, "Trophy_Reward"],
            [EventWindow],
            [EventWindow, "Trophy_Reward"],
            ["Trophy_Loss"],
            [],
        ];
        foreach (var windows in told)
        {
            UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
            StartLevel();
            Win(stars: 1, score: 100);
            Assert.Equal(windows, TapThrough());
        }

        Assert.Equal(5, Trophies.GetWins());
        Assert.Equal(3, Trophies.ShownCrown);
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Tap("btn-quit");
        Until(() => Top == ScreenNames.LevelFail);
        Assert.Equal([EventWindow], TapThrough());
        Assert.Equal(0, Trophies.GetWins());
        Assert.Equal(0, Trophies.ShownWins);
    }

    [Theory]
    [InlineData(20, 0)]
    [InlineData(12, 3)]
    public void A_game_that_is_killed_in_a_level_loses_the_row_if_the_level_is_new(int level, int left)
    {
        Begin();
        Until(() => Top == EventWindow);
        TapThrough();
        Trophies.NoteShown(3);
        const string key = "TrophyStatus";
        Settings.SetText(key, "3_19");
        UserProfile.SetCurrentLevel(level);
        StartLevel();
        StartAgain();
        Until(() => Top == EventWindow);
        // The bar shows what the player had, and runs empty if that is lost.
        var bar = Window.Require<TrophyTournamentScreen>().GreenBar!;
        Assert.Equal(left, Trophies.GetWins());
        Assert.Equal(TrophyTournamentScreen.FillOf(3), bar.FillAmount);
        Stage.Run(4);
        Assert.Equal(left, Trophies.ShownWins);
        Assert.Equal(TrophyTournamentScreen.FillOf(left), bar.FillAmount);
        Assert.Equal(
            left > 0 ? "Winning streak!" : "Oh, sugar!",
            Window.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>().Text
        );
    }

    /// <summary>After the start the event goes on later than the map is there.</summary>
    [Fact]
    public void Closing_the_program_in_a_lesson_before_the_first_move_leaves_the_crown_on_the_pin()
    {
        Begin(31);
        Until(() => Top == EventWindow);
        TapThrough();
        Settings.SetText("TrophyStatus", "3_30");
        OpenLevelWindow();
        Tap("btn-play");
        Until(() => Play is { LessonStepNumber: > 0 });
        Assert.True(LevelScreen.TryClose());
        StartAgain();
        Assert.Equal(3, Trophies.GetWins());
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
        Trophies.NoteShown(3);
        Trophies.LoseStreak();
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        Win(stars: 1, score: 100);
        Assert.Equal(1, Trophies.GetWins());
        Assert.Equal([EventWindow], TapThrough());
        Assert.Equal(1, Trophies.ShownWins);
        Assert.False(Trophies.IsStreakLost);
    }

    [Fact]
    public void A_tournament_won_to_its_last_level_leads_to_the_reward_also_after_its_time()
    {
        const string name = nameof(TournamentType.Level_5);
        OpenMap(35);
        LevelTournamentManager.Instance.StartLevelTournament(
            new LevelTournamentRow
            {
                Id = 7,
                EventType = name,
                StartDate = At(-1),
                EndDate = At(20),
                Rewards = "Coin_25",
            }
        );
        LevelTournamentManager.Instance.EnterTournament();
        for (var level = 1; level <= 5; level++)
            UserProfile.Instance.UpdateLevelRecord(
                new LevelRecord
                {
                    LevelNo = level,
                    LevelStar = 2,
                    LevelScore = 100,
                    Theme = name,
                },
                true,
                name
            );
        LevelTournamentManager.LevelWon(
            new WonLevel(UserProfile.Instance.GetLevelRecord(5, name)!, name, true, 0, 0, 3, 0, 0)
        );
        Stage.Run(1);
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

    [Theory]
    [InlineData(20, "3_19", 3)]
    [InlineData(19, "3_19", 3)]
    [InlineData(0, "3_19", 3)]
    public void A_new_level_that_was_left_with_the_game_is_lost(int left, string row, int before)
    {
        Begin();
        Settings.SetText("TrophyStatus", row);
        if (left > 0)
            Settings.SetInt("TrophyLevelStatus", left);
        StartAgain();
        Assert.Equal(left == 20 ? 0 : before, Trophies.ShownWins);
        Assert.True(Trophies.IsRunning);
        Assert.False(Settings.Has("TrophyLevelStatus"));
    }

    /// <summary>Neither at once nor later: the game is closed on the map, and started again.</summary>
    [Fact]
    public void A_level_that_cannot_be_played_costs_no_life_no_boost_and_no_row()
    {
        Begin();
        Until(() => Top == EventWindow);
        CloseWindows([]);
        Settings.SetText("TrophyStatus", "3_19");
        PrepareClip(isWatched: true);
        LevelReader.GivenDocument = ("test", "<Level><Block></Block></Level>");
        OpenLevelWindow(20);
        Tap("btn-video");
        Until(() => Top == "BoostVideoReward");
        Tap("btn-ok");
        Until(() => Top == ScreenNames.CommonPopup);
        Assert.Equal(5, Lives.LivesCount);
        StartAgain();
        ToMap();
        Assert.Equal(5, Lives.LivesCount);
        Assert.Equal(3, Trophies.GetWins());
        OpenLevelWindow(20);
        Assert.Equal(1, Boosts.OfferedBoosts.Sum(power => power.FreeCount));
        LevelReader.GivenDocument = ("test", SmallLevel);
        Tap("btn-play");
        Until(() => Top == ScreenNames.Level && Play is { HasBoardEntered: true });
        // From now on the level costs what it always does.
        StartAgain();
        ToMap();
        OpenLevelWindow(20);
        Assert.Equal(4, Lives.LivesCount);
        Assert.Equal(0, Trophies.GetWins());
        Assert.Equal(0, Boosts.OfferedBoosts.Sum(power => power.FreeCount));
    }

    [Theory]
    [InlineData(30, true, 20)]
    [InlineData(51, false, 0)]
    public void The_event_goes_on_with_the_time_left(int hours, bool runs, int left)
    {
        Begin();
        Settings.SetText("TrophyStatus", "3_19");
        Settings.SetInt("TrophyLevelStatus", 20);
        Restart();
        Time.Advance(hours * 3600);
        GameStart.Open();
        Until(() => UserProfile.Instance != null && UserProfile.Instance.HaveEventsResumed);
        Assert.Equal(runs, Trophies.IsRunning);
        Assert.Equal(left, (int)Math.Round(TrophyClock.Instance.RemainingTime / 3600));
        Assert.Equal(runs ? 1 : 0, Settings.GetInt("TrophyTournamentStarted"));
        // A row that was left with the game is told of only if its event still runs.
        Assert.Equal(runs, TryWait(() => Top == EventWindow, 4));
        Assert.Equal(runs ? 3 : 0, Trophies.ShownWins);
    }
}
