using System.Reflection;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>Windows and actions that wait on the map come one after the other, by their priority.</summary>
public sealed class MapQueueTests : MapQueueTest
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
        foreach (var window in MapQueueEntries.Windows)
        {
            Add(window);
            var seen = CloseAll();
            if (!PassingWindows.Contains(window))
                Assert.Equal(window, seen[0]);
            Assert.Empty(MapQueue.Entries);
        }

        foreach (var entry in MapQueueEntries.Others)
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
        ScreenStack.Instance.RequestCloseTop();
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
        // The input is open, or something is going on that opens it by itself.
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
    public void What_belongs_to_the_road_does_not_slip_through_between_two_windows_of_an_event()
    {
        OpenMap(level: 5);
        ShowEvent();
        Add("first");
        Add("second", PopupPriority.LevelWindow);
        Until(() => Top == "first");
        ScreenStack.Instance.RequestCloseTop();
        // Between the two windows the map is on top for a moment.
        Stage.Run(0.2f);
        Add("Sale", PopupPriority.Sale);
        Assert.Equal(["second"], CloseAll());
    }

    /// <summary>Opens the map of an event.</summary>
    private void ShowEvent()
    {
        TimedEvents.Instance.Activate(TimedEventKind.Level_5);
        TimedEvents.Instance.EnterTournament();
        LevelTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(3600));
        EventLevels.StartEvent(nameof(TimedEventKind.Level_5), 5);
        Map.RestartReturn();
        Stage.Run(6);
        CloseAll();
    }
}
