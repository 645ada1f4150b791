using System.Reflection;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// Windows and actions that wait on the map until the player has time for them. They come one after the other, by their
/// priority, and nothing blocks the queue.
/// </summary>
public sealed class MapQueueTests : WindowPlayTest
{
    /// <summary>
    /// Windows that have nothing to show in these tests and close themselves, or lead on to another one.
    /// </summary>
    private static readonly string[] PassingWindows =
    [
        "LevelGiftEventWinner",
        "LevelGiftEventClose",
        "OfferScreen",
    ];

    private static MapController Map => MapController.Instance!;

    /// <summary>Lets a window wait. Names such as "first", for which there is no template, get an empty one.</summary>
    private static void Add(string window, PopupPriority priority = PopupPriority.Urgent, bool isNext = false)
    {
        if (!Templates.Exists("UIScreeens/" + window))
            PrepareEmpty(window);
        MapQueue.Enqueue(window, priority, isNext);
    }

    private static void PrepareEmpty(string window)
    {
        var stack = ScreenStack.Instance;
        if (stack.Ready.Find(window) is not null)
            return;
        var empty = new SceneObject(window, GameUIController.Instance.UICanvas);
        empty.AddRect();
        empty.SetActive(false);
        stack.Ready.Add(new PreloadedScreen(empty, isFullScreen: false));
    }

    /// <summary>Closes what is on top until the map has been left alone for two seconds.</summary>
    /// <returns>The windows, in the order in which they came.</returns>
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
        var withoutPlace = typeof(News)
            .Assembly.GetTypes()
            .SelectMany(type => type.GetProperties(any))
            .Where(one => one.PropertyType == typeof(News) && !MapNews.All.Contains((News)one.GetValue(null)!))
            .Select(one => one.Name);
        Assert.Empty(withoutPlace);
    }

    [Fact]
    public void Every_window_and_action_that_rooms_have_enrolled_can_be_opened()
    {
        OpenMap(level: 5);
        foreach (var window in MapEntries.Windows)
        {
            Add(window);
            var seen = CloseAll();
            if (!PassingWindows.Contains(window))
                Assert.Equal(window, seen[0]);
            Assert.Empty(MapQueue.Entries);
        }

        foreach (var entry in MapEntries.Others)
        {
            MapQueue.Enqueue(entry);
            CloseAll();
            Assert.Empty(MapQueue.Entries);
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
        // The first window leads to another one.
        Add("sequel", PopupPriority.League, isNext: true);
        Assert.Equal(["sequel", "offer"], CloseAll());
    }

    /// <summary>The map of an event shows only some of them.</summary>
    [Theory]
    [InlineData(false, "first sequel offer Update League Ghost Trophy Gift Daily Levels Sale Boost late")]
    [InlineData(true, "first sequel offer Update Daily Levels Boost")]
    public void Mixed_entries_come_in_their_order_and_none_gets_stuck(bool isEvent, string expected)
    {
        OpenMap(level: 5);
        if (isEvent)
            ShowEvent();
        Add("first", PopupPriority.LevelWindow);
        (string Name, PopupPriority Priority)[] entries =
        [
            ("late", PopupPriority.Last),
            ("Boost", PopupPriority.LevelWindow),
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
            // A second entry of the same name is left out, and an action that shows nothing does no harm.
            Add(name, priority);
            MapQueue.Enqueue(new QueuedAction("No" + name, PopupPriority.LevelWindow, static () => { }));
        }

        Assert.Equal(expected.Split(' '), CloseAll());
        Assert.Empty(MapQueue.Entries);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_an_update_its_gift_comes_first_and_everything_else_follows(bool isImpatient)
    {
        OpenMap(level: 60);
        // The player comes from an older version, and has news of the leagues, too.
        Settings.SetText("Game_Version_Name", "0.1");
        Settings.SetInt(StoredLeagueResult.UntoldKey, 1);
        Settings.SetInt(LeagueChangeNews.NextKey, 1);
        Restart();
        GameStart.Open();
        Until(() => UserProfile.Instance != null);
        const int coinsAtStart = 20,
            coinsForUpdate = 7;
        FirebaseController.Instance.Config.CoinsForUpdate = coinsForUpdate;

        // The player opens a window before the map does.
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
            // The gift closes itself when its coins have flown.
            if (Top != "RewardsCommonPopup")
                ScreenStack.Instance.GoBack();
            quiet = 0;
        }

        Assert.Equal(["RewardsCommonPopup", "League_Upgrade"], seen.Take(2));
        Assert.Equal(coinsAtStart + coinsForUpdate, Wallet.Balance);
        Assert.False(Settings.Has("Game_Version_Name"));
    }

    [Fact]
    public void Nothing_opens_while_something_flies_over_the_map()
    {
        OpenMap(level: 5);
        MapQueue.Hold();
        Add("DailyRewards");
        Stage.Run(2);
        Assert.Equal(ScreenNames.Map, Top);

        MapScreen.Instance!.Object.Require<NewLife>().Show();
        Until(() => Top == "DailyRewards");
        Assert.True(InputController.IsInputEnabled || Stage.Waiting.Any());
    }

    [Fact]
    public void Nothing_opens_behind_the_loading_picture()
    {
        OpenMap(level: 5);
        GameUIController.Instance.ShowLoadingScreen(loadTime: 2, fadesIn: false);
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
        // Behind the first window the tournament ends, of which the next one would tell.
        LeagueManager.Instance.ResetCurrentTournament();
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Add("news");
        Assert.Equal("news", Top);
    }

    /// <summary>
    /// Four events begin while a window is open. Then the machine sleeps, and wakes up days later, when they are over.
    /// </summary>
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
        Settings.SetInt(NewcomerWindows.IntroKey, 2);
        LeagueManager.Instance.Entry.Open(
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
            MapQueue.Entries.Select(one => one.Name)
        );
        ((SteppedClock)Stage.DeviceClock).Advance(TimeSpan.FromHours(100).TotalSeconds);
        Stage.Run(2);
        ScreenStack.Instance.GoBack();
        Assert.Equal([nameof(LevelGiftEventClose)], CloseAll());
    }

    [Fact]
    public void News_that_became_untrue_between_two_windows_let_the_others_pass()
    {
        OpenMap(level: 5);
        Add("first");
        Until(() => Top == "first");
        Add("over");
        Add("news");
        ScreenStack.Instance.GoBack();
        Stage.Run(0.2f);
        MapQueue.RemoveAll(entry => entry.Name == "over");
        Assert.Equal(["news"], CloseAll());
    }

    [Fact]
    public void What_belongs_to_the_road_does_not_slip_through_between_two_windows_of_an_event()
    {
        OpenMap(level: 5);
        ShowEvent();
        Add("first");
        Add("second", PopupPriority.LevelWindow);
        Until(() => Top == "first");
        ScreenStack.Instance.GoBack();
        // Between the two windows the map is on top for a moment.
        Stage.Run(0.2f);
        Add("Sale", PopupPriority.Sale);
        Assert.Equal(["second"], CloseAll());
    }

    /// <summary>Opens the map of an event.</summary>
    private void ShowEvent()
    {
        TimedEvents.Instance.Activate(TimedEventKind.Level_5);
        TimedEvents.Instance.Enter();
        LevelTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(3600));
        EventLevels.Begin(nameof(TimedEventKind.Level_5), 5);
        Map.RestartReturn();
        Stage.Run(6);
        CloseAll();
    }
}
