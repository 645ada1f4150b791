using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;
using Placement = Pelloria.Game.AdMobController.AdPlacement;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// Wherever the game rewards the player for watching an advertising clip: once for one seen to its end, and with
/// nothing for one that was left early, or where there is no clip.
/// </summary>
public sealed class ClipPlacementTests : WindowPlayTest
{
    private const int NoReward = 0;

    /// <summary>A window that rewards the player for a clip.</summary>
    /// <param name="Open">Opens it from the map.</param>
    /// <param name="CountRewards">What the player has of the things that it gives.</param>
    /// <param name="Reward">How many of them a clip brings.</param>
    private sealed record ClipWindow(
        Action<ClipPlacementTests> Open,
        Func<int> CountRewards,
        int Reward,
        string Button = "btn-video",
        int Lives = 5
    );

    /// <summary>From remote.json.</summary>
    private static int TunedValue(string name) =>
        RemoteValues
            .Read(ContentFolder.At("online"), worldFolder: null, DateTime.UtcNow, _ => { })[name]
            .ToIntOrDefault(0);

    private static readonly Dictionary<Placement, ClipWindow> Windows = new()
    {
        [Placement.LifeScreen] = new(test => test.OpenLevelWindow(), () => Lives.LivesCount, Reward: 1, Lives: 0),
        [Placement.BoostScreen] = new(
            test => test.OpenLevelWindow(),
            () => Settings.GetInt("BoostForClipOwed"),
            Reward: 1
        ),
        [Placement.FreeCoins] = new(
            _ => ShopScreen.Open(ScreenNames.Map),
            () => Wallet.Balance,
            Reward: TunedValue("watch_video_free_coins")
        ),
        [Placement.InAppFailCoins] = new(
            _ => ScreenStack.Instance.OpenScreen(nameof(InAppFailVideo)),
            () => Wallet.Balance,
            Reward: TunedValue("inapp_fail_video_coin")
        ),
        [Placement.DoubleDailyRewards] = new(
            test => test.OpenDailyReward(),
            CountPowersAndEndlessLives,
            Reward: 1,
            Button: "btn-doubleRewards"
        ),
        [Placement.RepeatTournament] = new(_ => OpenRematch(), () => HasRematchBegun ? 1 : 0, Reward: 1),
    };

    public static TheoryData<Placement> Placements => [.. Windows.Keys];

    [Theory]
    [MemberData(nameof(Placements))]
    public void A_window_pays_once_or_not_at_all_and_works_on(Placement place)
    {
        var window = Windows[place];
        OpenMap(level: 12, lives: window.Lives);

        // There is no clip: the window has no button for one, or says so when it is pressed.
        OpenWindow(window);
        if (OffersClip(window))
        {
            Assert.Equal(NoReward, AskForClip(window));
            Assert.Equal("CommonPopup", Top);
        }

        AssertClipElsewherePaysNothing(window);
        GoBackToMap();

        // The clip is left early.
        PrepareClip(isWatched: false);
        OpenWindow(window);
        var name = Top;
        Assert.Equal(NoReward, AskForClip(window));
        Assert.Equal(name, Top);
        AssertClipElsewherePaysNothing(window);
        GoBackToMap();

        // The clip is seen to its end.
        PrepareClip(isWatched: true);
        OpenWindow(window);
        Assert.Equal(window.Reward, AskForClip(window));
        AssertClipElsewherePaysNothing(window);
    }

    [Theory]
    [InlineData(0, "Life-Refill")]
    [InlineData(5, ScreenNames.BoostScreen)]
    public void A_clip_that_comes_late_joins_the_open_window(int lives, string window)
    {
        OpenMap(level: 20, lives: lives);
        Tap("btn-play");
        Until(() => Top == window);
        Stage.Run(1);
        Assert.DoesNotContain(Window.GetAllInChildren<Button>(), one => one.Object.Name == "btn-video");
        PrepareClip(isWatched: true);
        Assert.Contains(Window.GetAllInChildren<Button>(), one => one.Object.Name == "btn-video");
        Assert.Equal(window, Top);
    }

    [Fact]
    public void None_comes_again_before_all_have_been_shown_however_often_the_game_is_started()
    {
        const int clipsOfOneDay = 5;
        OpenMap(level: 20);
        List<string> seen = [];
        while (seen.Count < ClipFilm.Names.Count)
        {
            if (seen.Count % clipsOfOneDay == clipsOfOneDay - 1)
                StartAgain(() => ((SteppedClock)Stage.DeviceClock).Advance(24 * 3600));
            _ = ClipScreen.Play(AdKind.Rewarded);
            Stage.Step();
            var clip = (ClipScreen)ServiceWindow.Newest!;
            seen.Add(clip.Object.Require("film").Require<ClipFilm>().Scene!.Sprite);
            clip.OnLeave();
            Stage.Step();
        }

        Assert.Equal(ClipFilm.Names.Count, seen.Distinct().Count());
    }

    /// <summary>The coins do not wait until the window that thanks for watching has closed.</summary>
    [Fact]
    public void Who_leaves_the_shop_right_after_a_clip_has_its_coins()
    {
        OpenMap(level: 12);
        PrepareClip(isWatched: true);
        var coins = Wallet.Balance;

        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);
        Tap("btn-video");
        Until(() => Wallet.Balance > coins, 3);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(3);
        Assert.Equal(coins + Windows[Placement.FreeCoins].Reward, Wallet.Balance);
    }

    /// <summary>The returning life closes the window that has opened the clip.</summary>
    [Fact]
    public void A_life_that_comes_back_during_a_clip_comes_besides_the_one_for_the_clip()
    {
        OpenMap(level: 12, lives: 0);
        PrepareClip(isWatched: true);
        Online.Switches.ForcedClipResult = null;
        OpenLevelWindow();
        // The next life comes back in ten seconds.
        var stamp = Stage.DeviceClock.UtcNow.AddSeconds(10 - LifeStock.RefillSeconds);
        Settings.SetText("lastLifeRefilledTime", stamp.ToLocalTime().ToBinary().ToString(CultureInfo.InvariantCulture));

        Tap("btn-video");
        Until(() => Lives.LivesCount == 1);
        Assert.IsType<ClipScreen>(ServiceWindow.Newest);
        Until(() => ServiceWindow.Newest == null);
        Stage.Run(1);
        Assert.Equal(2, Lives.LivesCount);
    }

    /// <summary>In a level a clip gives moves, or a combo of powers, which comes with moves, too.</summary>
    [Theory]
    [InlineData(Placement.FreeMoves, 3)]
    [InlineData(Placement.PowerCombo, 5)]
    public void A_level_pays_once_or_not_at_all_and_goes_on(Placement place, int moves)
    {
        OpenMap(level: 12);
        FirebaseController.Instance.Config.ComboSwitch = place == Placement.PowerCombo ? 1 : 0;
        FirebaseController.Instance.Config.ComboMoves = 5;
        // The first one needs no clip.
        Settings.SetInt("FreePowerCombo", 1);
        // With 11 moves left a clip gives 3 more.
        FirebaseController.Instance.Config.MovesForClips = "11-3";
        PrepareClip(isWatched: false);
        StartLevel();

        Screen.Moves.SetLeft(12);
        Screen.OnMoveStarted();
        Assert.Equal(NoReward, Ask());

        PrepareClip(isWatched: true);
        // That was the last one.
        Online.Switches.AreClipsDisabled = true;
        Assert.Equal(moves, Ask());
        Assert.Equal(NoReward, Ask());
        Assert.Equal("CommonPopup", Top);

        int Ask()
        {
            var before = Screen.MovesLeft;
            // The offer of moves and strikes can also be taken while it is explained.
            Until(() =>
                InputController.IsInputEnabled && (Screen.AcceptsTouches || Screen.PowerComboHelpContainer!.ActiveSelf)
            );
            if (place == Placement.FreeMoves)
                Screen.OnFreeMovesButtonPressed(Screen.FreeMovesButton!.Require<Button>());
            else
                Screen.OnPowerComboButtonClicked(Screen.PowerComboButton!.Require<Button>());
            Stage.Run(8);
            return Screen.MovesLeft - before;
        }
    }

    private void OpenWindow(ClipWindow window)
    {
        window.Open(this);
        Stage.Run(1);
    }

    private static bool OffersClip(ClipWindow window) =>
        Window.GetAllInChildren<Button>().Any(one => one.Object.Name == window.Button && one.Object.ActiveInTree);

    /// <returns>What the player has got.</returns>
    private int AskForClip(ClipWindow window)
    {
        Assert.True(OffersClip(window));
        var before = window.CountRewards();
        Tap(window.Button);
        Stage.Run(2);
        return window.CountRewards() - before;
    }

    /// <summary>Another part of the game shows a clip while this window is open.</summary>
    private void AssertClipElsewherePaysNothing(ClipWindow window)
    {
        var before = window.CountRewards();
        AdMobController.Instance.ShowClip(Placement.Other);
        AdMobController.Instance.NotifyClipCompleted();
        Stage.Run(1);
        Assert.Equal(before, window.CountRewards());
    }

    private void GoBackToMap()
    {
        for (var tries = 5; tries > 0 && Top != ScreenNames.Map; tries--)
        {
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
        }

        Assert.Equal(ScreenNames.Map, Top);
    }

    private void OpenDailyReward()
    {
        ScreenStack.Instance.OpenScreen(nameof(DailyRewards));
        Stage.Run(1);
        Tap("Card-2");
        Stage.Run(3);
    }

    private static int CountPowersAndEndlessLives() =>
        Enumerable.Range(1, 11).Sum(OwnedPowers.CountOf) + (InfiniteLives.CheckTimeLeft() > 0 ? 1 : 0);

    /// <summary>The player has an hour to play a lost tournament once more.</summary>
    private static void OpenRematch()
    {
        Settings.SetText("LevelTournamentDetails_Repeat", "x");
        RepeatTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(3600));
        ScreenStack.Instance.OpenScreen("LevelTournament_5_Rematch");
    }

    /// <summary>The offer of a rematch ends as soon as the player has taken it.</summary>
    private static bool HasRematchBegun => RepeatTournamentClock.Instance.RemainingTime <= 60;
}
