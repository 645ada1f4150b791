using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// Base of tests that play a tournament over five or ten levels of its own, as a player does. It is announced on the
/// map of all levels (the road), has a map of its own, and pays its treasure after the last level.
/// </summary>
public abstract class RoundsPlayTest : WindowPlayTest
{
    /// <summary>Says that the time of the tournament is over.</summary>
    protected const string ClosedWindow = "LevelTournament_Closed";

    /// <summary>
    /// The result of a won level, where there are ten. Where there are five, the next level follows at once.
    /// </summary>
    protected const string WonWindow = "LevelTournament_10_LevelComplete";

    /// <summary>What the player has before the treasure, after it, and after that of the harder levels.</summary>
    protected const string BeforeTreasure = "20 coins, 0 hammers",
        AfterTreasure = "45 coins, 1 hammers",
        AfterSecondTreasure = "70 coins, 2 hammers";

    private const string Treasure = "Coin_25,HammerPower_1,InfiniteLife_1";

    /// <summary>The player's newest level on the road, if a test does not say otherwise.</summary>
    protected const int NewestOnRoad = 40;

    protected const int Hour = 3600;

    /// <summary>Hours that a tournament has left at least when it begins, and a moment.</summary>
    protected static readonly double ShortestTime = EventTime.MinTimeLeft.TotalHours + 0.01;

    /// <summary>How many levels the tournament has: five or ten.</summary>
    private int levelCount;

    /// <summary>Announces the tournament.</summary>
    protected string StartWindow => $"LevelTournament_{levelCount}_Start";

    /// <summary>Opens before each of its levels.</summary>
    protected string LevelWindow => $"LevelTournament_{levelCount}_Boost";

    /// <summary>Opens after the last level, and pays.</summary>
    protected string TreasureWindow => $"LevelTournament_{levelCount}_Complete";

    /// <summary>Tells how long the player has to wait for the harder levels.</summary>
    protected string WaitWindow => $"LevelTournament_{levelCount}_Rematch";

    /// <summary>The tournament's button on the road.</summary>
    protected string MapButton => $"btn-{levelCount}-levels";

    protected SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    protected static string CoinsAndHammers =>
        $"{Wallet.Balance} coins, {OwnedPowers.CountOf(PowerIds.Hammer)} hammers";

    /// <summary>5 or 10 while the map of a tournament is shown, 0 on the road.</summary>
    protected static int LevelsOnMap
    {
        get
        {
            var ground = MapController.Instance!.Ground;
            if (ground == null || !ground.Name.Contains("Level_", StringComparison.Ordinal))
                return 0;
            var number = ground.Name[(ground.Name.LastIndexOf('_') + 1)..];
            return int.Parse(number, CultureInfo.InvariantCulture);
        }
    }

    /// <summary>The tournament begins, and its window is open.</summary>
    /// <param name="levels">Five or ten.</param>
    /// <param name="hours">Until it ends.</param>
    /// <param name="newest">The player's newest level on the road.</param>
    protected void Announce(int levels, double hours = 60, int newest = NewestOnRoad)
    {
        levelCount = levels;
        OpenMap(newest);
        // Whatever else the map has to tell does not hold the tournament up.
        MapQueue.Enqueue("LeagueUnlockNotification", PopupPriority.Urgent);
        MapQueue.Enqueue("ComingSoon", PopupPriority.Last);
        OwnedPowers.SetCount(PowerIds.Hammer, 0);

        const int id = 7;
        Settings.SetText("LevelTournamentId", $"{id}");
        LevelTournamentManager.Instance.StartLevelTournament(
            new LevelTournamentRow
            {
                Id = id,
                EventType = $"Level_{levels}",
                StartDate = DateText.WriteForTables(Time.UtcNow.AddHours(-1)),
                EndDate = DateText.WriteForTables(Time.UtcNow.AddHours(hours)),
                Rewards = Treasure,
            }
        );
        Stage.Run(1);
        ScreenStack.Instance.RequestCloseTop();
        WaitForWindow(StartWindow);
    }

    /// <summary>Goes from the window that announces the tournament to its own map.</summary>
    protected void Enter()
    {
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && IsMapShown(levelCount));
        Stage.Run(1);
    }

    /// <summary>The player goes to the tournament's map, and taps its first level.</summary>
    protected void EnterAndOpenFirstLevel()
    {
        Enter();
        TapOnMap("Level-1");
        WaitForWindow(LevelWindow);
    }

    /// <summary>
    /// Taps a level of the tournament, or its treasure. They lie on the ground, behind the map's buttons.
    /// </summary>
    protected void TapOnMap(string name)
    {
        Until(() => InputController.IsInputEnabled);
        new SimplePlayer(Stage, Stage.Random).Tap(MapController.Instance!.LevelButtonRoot!.Require(name).Position);
    }

    /// <summary>From the window of a level to its board.</summary>
    protected void BeginLevel()
    {
        LevelSource.OverrideDocument = ("test", SmallLevel);
        Tap("btn-play");
        WaitForBoard();
    }

    /// <summary>Wins the level whose window is open.</summary>
    protected void WinLevel()
    {
        BeginLevel();
        SettleWin(stars: 3, score: 4200);
        Until(() => Top != ScreenNames.Level);
    }

    /// <summary>Wins the level whose window is open, and goes on to the window of the next one.</summary>
    protected void WinLevelAndGoOn()
    {
        WinLevel();
        if (levelCount == 10)
        {
            WaitForWindow(WonWindow);
            Tap("btn-next");
        }

        WaitForWindow(LevelWindow);
    }

    /// <summary>From the tournament's map to the window of its treasure.</summary>
    protected void WinAll()
    {
        TapOnMap("Level-1");
        WaitForWindow(LevelWindow);
        for (var level = 1; level < levelCount; level++)
        {
            Assert.Equal(level, UserProfile.CurrentLevel);
            WinLevelAndGoOn();
        }

        Assert.Equal(levelCount, UserProfile.CurrentLevel);
        WinLevel();
        WaitForWindow(TreasureWindow);
    }

    /// <summary>All levels but the last one have been won, and the window of the last one is open.</summary>
    protected void OpenLast()
    {
        Until(() => Top == ScreenNames.Map);
        UserProfile.SetCurrentLevel(levelCount);
        WonLevels.StoreRecords($"Level_{levelCount}", reached: levelCount, won: levelCount - 1);
        LastTournamentLevel.RecordWin(levelCount - 1);
        LevelTournamentManager.Instance.EnterTournament();
        // For tests that tap "play" themselves. BeginLevel does this, too.
        LevelSource.OverrideDocument = ("test", SmallLevel);
        OpenLevelWindow();
    }

    /// <summary>The last level has been won, and nothing has been celebrated.</summary>
    protected void WinLast()
    {
        OpenLast();
        BeginLevel();
        LevelController.Instance!.WinRecorder.Record();
        Stage.Step();
    }

    /// <summary>Closes the window that has ended the tournament. The road follows.</summary>
    protected void ReturnToRoad()
    {
        // Until all has flown out of the treasure.
        Stage.Run(4);
        Tap("btn-ok");
        Until(() =>
            MapController.Instance!.Ground is { Name: MapContentLoader.RoadGroundName, ActiveInTree: true }
            && !MapController.Instance.IsReturning
        );
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
    }

    protected void WaitForWindow(string window)
    {
        Until(() => Top == window);
        Assert.Equal(window, Top);
        Stage.Run(1);
    }

    /// <summary>Until the tournament's own map is shown.</summary>
    protected void WaitForMap() => Until(() => IsMapShown(levelCount));

    /// <summary>Until the road is shown again.</summary>
    protected void WaitForRoad() => Until(() => IsMapShown(levels: 0));

    private static bool IsMapShown(int levels) => LevelsOnMap == levels && !MapController.Instance!.IsReturning;

    protected static void AssertPinStandsAt(int level)
    {
        var place = MapController.Instance!.LevelButtonRoot!.Require($"Level-{level}").Position;
        var pin = MapController.Instance.PlayerPin!.Object.Position;
        Assert.InRange(Vector3.Distance(place, pin), 0, 0.01f);
    }
}
