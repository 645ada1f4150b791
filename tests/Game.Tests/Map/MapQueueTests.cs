using System.Reflection;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>What waits on the map comes one after the other, in its order, and nothing blocks it.</summary>
public sealed class MapQueueTests : WindowPlayTest
{
    private static readonly string[] Passing =
    [
        "LevelGiftEventWinner",
        "LevelGiftEventClose",
        "RewardsCommonPopup",
        "OfferScreen",
    ];

    private static MapController Map => MapController.Instance!;

    private static void Add(string window, PopupPriority priority = PopupPriority.RuntimeCondition, bool isNext = false)
    {
        if (!Templates.Exists("UIScreeens/" + window))
            Prepare(window);
        MapController.Enqueue(new MapQueueEntry(window, true, priority), isNext);
    }

    /// <summary>Names that say what they stand for have an empty window.</summary>
    private static void Prepare(string window)
    {
        var stack = ScreenStack.Instance;
        if (stack.FindReady(window) is not null)
            return;
        var empty = new SceneObject(window, GameUIController.Instance.UICanvas);
        empty.AddRect();
        empty.SetActive(false);
        stack.AddReady(new PreloadedScreen(empty, isFullScreen: false));
    }

    private static void AddAction(string method, Type type, params object[] arguments) =>
        MapController.Enqueue(
            new MapQueueEntry(
                method,
                false,
                PopupPriority.Boost,
                type,
                [.. arguments.Select(argument => KeyValuePair.Create("argument", argument))]
            )
        );

    /// <summary>Closes what is on top until the map has been left alone for a while.</summary>
    private List<string> CloseAll()
    {
        List<string> seen = [];
        for (var quiet = 0f; quiet < 2; quiet += Clock.Step)
        {
            Stage.Step();
            if (Top == ScreenNames.Map)
                continue;
            seen.Add(Top);
            ScreenStack.Instance.GoBack();
            quiet = 0;
        }

        return seen;
    }

    [Fact]
    public void All_news_have_their_place_in_the_order()
    {
        const BindingFlags any = BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.Public;
        var events = typeof(MapController).GetProperties(any);
        var order = (News[])events.Single(one => one.PropertyType == typeof(News[])).GetValue(null)!;
        Assert.Empty(
            events
                .Where(one => one.PropertyType == typeof(News) && !order.Contains((News)one.GetValue(null)!))
                .Select(one => one.Name)
        );
    }

    [Fact]
    public void Every_window_and_action_that_rooms_have_enrolled_can_be_opened()
    {
        OpenMap(level: 5);
        foreach (var window in MapEntries.Windows)
        {
            Add(window);
            var seen = CloseAll();
            // Some have nothing to show here, and go by themselves; others lead on.
            if (!Passing.Contains(window))
                Assert.Equal(window, seen[0]);
            Assert.Empty(MapController.Entries);
        }

        foreach (var (name, type, arguments) in MapEntries.Actions)
        {
            AddAction(name, type, arguments);
            CloseAll();
            Assert.Empty(MapController.Entries);
        }
    }

    [Fact]
    public void What_a_window_leads_to_comes_before_what_has_waited_longer()
    {
        OpenMap(level: 5);
        Add("first");
        Add("offer");
        Until(() => Top == "first");
        ScreenStack.Instance.GoBack();
        Add("sequel", PopupPriority.League, isNext: true);
        Assert.Equal(["sequel", "offer"], CloseAll());
    }

    [Theory]
    [InlineData(false, "first sequel offer Update League Ghost Trophy Gift Daily Levels Sale Boost late")]
    [InlineData(true, "first sequel offer Update Daily Levels Boost")]
    public void Mixed_entries_come_in_their_order_and_none_gets_stuck(bool isEvent, string expected)
    {
        OpenMap(level: 5);
        if (isEvent)
            ShowEvent();
        Add("first", PopupPriority.Boost);
        (string Name, PopupPriority Priority)[] entries =
        [
            ("late", PopupPriority.FrequencyPopups),
            ("Boost", PopupPriority.Boost),
            ("Sale", PopupPriority.Sale),
            ("Levels", PopupPriority.LevelTournament),
            ("Daily", PopupPriority.DailyRewards),
            ("Gift", PopupPriority.Gift),
            ("Trophy", PopupPriority.Trophy),
            ("Ghost", PopupPriority.Ghost),
            ("League", PopupPriority.League),
            ("Update", PopupPriority.GameUpdate),
        ];
        Add("offer");
        Add("sequel", isNext: true);
        foreach (var (name, priority) in entries)
        {
            Add(name, priority);
            // One of each name, and no harm from what nobody knows.
            Add(name, priority);
            AddAction("No" + name, typeof(MapController));
        }

        Assert.Equal(expected.Split(' '), CloseAll());
        Assert.Empty(MapController.Entries);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_an_update_its_gift_comes_first_and_everything_else_follows(bool isImpatient)
    {
        OpenMap(level: 60);
        Settings.SetText("Game_Version_Name", "0.1");
        Settings.SetInt(LeagueManager.NewsKey, 1);
        Settings.SetInt(LeagueManager.ClaimedKey, 1);
        Restart();
        GameStart.Open();
        Until(() => UserProfile.Instance != null);
        FirebaseController.Instance.Config.CoinsForUpdate = 7;
        // The player is quicker than the map.
        if (isImpatient)
        {
            Until(() => Top == ScreenNames.Map);
            ScreenStack.Instance.OpenScreen("ComingSoon");
            Stage.Run(8);
            ScreenStack.Instance.GoBack();
            Until(() => Top == ScreenNames.Map);
        }

        List<string> seen = [];
        for (var quiet = 0f; quiet < 5; quiet += Clock.Step)
        {
            Stage.Step();
            if (Top == ScreenNames.Map)
                continue;
            if (seen.LastOrDefault() != Top)
                seen.Add(Top);
            if (Top != "RewardsCommonPopup")
                ScreenStack.Instance.GoBack();
            quiet = 0;
        }

        Assert.Equal(["RewardsCommonPopup", "League_Upgrade"], seen.Take(2));
        Assert.Equal((27, false), (UserProfile.CoinBalance, Settings.Has("Game_Version_Name")));
    }

    [Fact]
    public void Nothing_opens_while_something_flies_over_the_map()
    {
        OpenMap(level: 5);
        MapController.HoldQueue();
        Add("DailyRewards");
        Stage.Run(2);
        Assert.Equal(ScreenNames.Map, Top);
        MapScreen.Instance!.StartRoutine(nameof(MapScreen.FlyHeart));
        Until(() => Top == "DailyRewards");
        Assert.True(InputController.IsInputEnabled || Stage.Waiting.Any());
    }

    [Fact]
    public void Nothing_opens_behind_the_loading_picture()
    {
        OpenMap(level: 5);
        GameUIController.Instance.ShowLoadingScreen(2, false);
        Add("DailyRewards");
        Add("ComingSoon");
        Stage.Run(1.5f);
        Assert.Equal(ScreenNames.Map, Top);
        Until(() => Top == "DailyRewards", 2);
        Assert.Equal(["DailyRewards", "ComingSoon"], CloseAll().Distinct());
    }

    [Fact]
    public void News_that_became_untrue_behind_a_window_do_not_hold_up_the_others()
    {
        OpenMap(level: 5);
        Add("first");
        Until(() => Top == "first");
        Add("Tournament", PopupPriority.League);
        LeagueManager.Instance.ResetCurrentTournament();
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Add("news");
        Assert.Equal("news", Top);
    }

    /// <summary>The lid was closed over the first window, and opened days later.</summary>
    [Fact]
    public void Events_that_ended_behind_a_window_are_not_announced_any_more()
    {
        OpenMap(level: 40);
        Add("first");
        Until(() => Top == "first");
        var now = ((SteppedClock)Stage.DeviceClock).UtcNow;
        string At(double hours) => DateText.WriteForTables(now.AddHours(hours));
        TrophyTournamentManager.Instance.StartTrophyTournament(
            new()
            {
                Id = 3,
                StartDate = At(-1),
                EndDate = At(50),
                Rewards = "Stripe_1;Bomb_1;Rainbow_1",
            }
        );
        LevelTournamentManager.Instance.StartLevelTournament(
            new()
            {
                Id = 7,
                EventType = "Level_10",
                StartDate = At(-1),
                EndDate = At(50),
                Rewards = "Coin_25",
            }
        );
        LevelGiftEventController.Instance.PlaceBoxes(
            new LevelGiftEventRow
            {
                WoodLevels = "1_2",
                SilverLevels = "7_10",
                GoldLevels = "15_18",
                Rewards = "Rainbow_1;Rainbow_1;Rainbow_1",
                EndDate = At(50),
            }
        );
        Settings.SetInt(LeagueManager.IntroKey, 2);
        LeagueManager.Instance.StartEntry(
            new()
            {
                Id = 9,
                TournamentName = "Blast",
                MinimumScore = 20,
                StartDate = At(-1),
                EndDate = At(50),
            }
        );
        Assert.Equal(
            ["League_Entry_Blast", "TrophyTournament", nameof(LevelGiftEventStart), "LevelTournament_10_Start"],
            MapController.Entries.Select(one => one.Name)
        );
        ((SteppedClock)Stage.DeviceClock).Advance(100 * 3600);
        Stage.Run(2);
        ScreenStack.Instance.GoBack();
        Assert.Equal([nameof(LevelGiftEventClose)], CloseAll());
    }

    [Fact]
    public void News_that_became_untrue_as_their_turn_came_let_the_others_pass()
    {
        OpenMap(level: 5);
        Add("first");
        Until(() => Top == "first");
        Add("over");
        Add("news");
        ScreenStack.Instance.GoBack();
        Stage.Run(0.2f);
        MapController.ForgetEntries(entry => entry.Name == "over");
        Assert.Equal(["news"], CloseAll());
    }

    [Fact]
    public void What_belongs_to_the_road_does_not_slip_through_between_two_windows_of_an_event()
    {
        OpenMap(level: 5);
        ShowEvent();
        Add("first");
        Add("second", PopupPriority.Boost);
        Until(() => Top == "first");
        ScreenStack.Instance.GoBack();
        Stage.Run(0.2f);
        Add("Sale", PopupPriority.Sale);
        Assert.Equal(["second"], CloseAll());
    }

    private void ShowEvent()
    {
        TournamentManager.Instance.Activate(TournamentType.Level_5);
        TournamentManager.Instance.Enter();
        LevelTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(3600));
        UserProfile.Instance.BeginEvent(nameof(TournamentType.Level_5), 5);
        Map.RestartReturn();
        Stage.Run(6);
        CloseAll();
    }
}
