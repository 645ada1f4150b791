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

    private enum Clip
    {
        None,
        LeftEarly,
        SeenToItsEnd,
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
        Assert.DoesNotContain(Window.GetAllBelow<Button>(), one => one.Object.Name == "btn-video");
        PrepareClip(isWatched: true);
        Assert.Contains(Window.GetAllBelow<Button>(), one => one.Object.Name == "btn-video");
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

    /// <summary>The window, its button that plays the clip, and what that brings.</summary>
    [Theory]
    [InlineData(Placement.LifeScreen, "btn-video", 1)]
    [InlineData(Placement.FreeCoins, "btn-video", 2)]
    [InlineData(Placement.InAppFailCoins, "btn-video", 10)]
    [InlineData(Placement.DoubleDailyRewards, "btn-doubleRewards", 1)]
    [InlineData(Placement.RepeatTournament, "btn-video", 1)]
    [InlineData(Placement.BoostScreen, "btn-video", 1)]
    public void A_window_pays_once_or_not_at_all_and_works_on(Placement place, string button, int reward)
    {
        OpenMap(level: 12, lives: place == Placement.LifeScreen ? 0 : 5);
        Assert.Equal(NoReward, Try(Clip.None));
        PrepareClip(isWatched: false);
        Assert.Equal(NoReward, Try(Clip.LeftEarly));
        PrepareClip(isWatched: true);
        Assert.Equal(reward, Try(Clip.SeenToItsEnd));

        int Try(Clip clip)
        {
            Show(place);
            var window = Top;
            var before = CountRewards(place);
            var isOffered = Window
                .GetAllBelow<Button>()
                .Any(one => one.Object.Name == button && one.Object.ActiveInTree);
            if (clip != Clip.None)
                Assert.True(isOffered);
            if (isOffered)
                Tap(button);
            Stage.Run(2);

            // Without a clip the player is told so.
            if (clip == Clip.None && isOffered)
                Assert.Equal("CommonPopup", Top);
            if (clip == Clip.LeftEarly)
                Assert.Equal(window, Top);
            var paid = CountRewards(place) - before;

            // Somebody else's clip pays nothing here.
            AdMobController.Instance.ShowRewardedVideo(Placement.Other);
            AdMobController.Instance.ReportCompleted();
            Stage.Run(1);
            Assert.Equal(paid, CountRewards(place) - before);
            if (clip == Clip.SeenToItsEnd)
                return paid;

            for (var tries = 5; tries > 0 && Top != "EpisodeScreen"; tries--)
            {
                ScreenStack.Instance.GoBack();
                Stage.Run(1);
            }

            Assert.Equal("EpisodeScreen", Top);
            return paid;
        }
    }

    /// <summary>Opens the window that offers a clip there.</summary>
    private void Show(Placement place)
    {
        switch (place)
        {
            case Placement.LifeScreen or Placement.BoostScreen:
                OpenLevelWindow();
                break;
            case Placement.FreeCoins:
                ShopScreen.Open(ScreenNames.Map);
                break;
            case Placement.InAppFailCoins:
                ScreenStack.Instance.OpenScreen(nameof(InAppFailVideo));
                break;
            case Placement.DoubleDailyRewards:
                ScreenStack.Instance.OpenScreen(nameof(DailyRewards));
                Stage.Run(1);
                Tap("Card-2");
                Stage.Run(3);
                break;
            case Placement.RepeatTournament:
                Settings.SetText("LevelTournamentDetails_Repeat", "x");
                RepeatTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(3600));
                ScreenStack.Instance.OpenScreen("LevelTournament_5_Rematch");
                break;
        }

        Stage.Run(1);
    }

    /// <summary>What the player has of the things that this place gives for a clip.</summary>
    private int CountRewards(Placement place) =>
        place switch
        {
            Placement.LifeScreen => Lives.LivesCount,
            Placement.BoostScreen => Settings.GetInt("BoostForClipOwed"),
            Placement.RepeatTournament => RepeatTournamentClock.Instance.RemainingTime > 60 ? 0 : 1,
            Placement.DoubleDailyRewards => Enumerable.Range(1, 11).Sum(OwnedPowers.CountOf)
                + (InfiniteLives.CheckTimeLeft() > 0 ? 1 : 0),
            _ => Wallet.Balance,
        };

    /// <summary>The coins do not wait until the window that thanks for watching has closed.</summary>
    [Fact]
    public void Who_leaves_the_shop_right_after_a_clip_has_its_coins()
    {
        OpenMap(level: 12);
        PrepareClip(isWatched: true);

        Show(Placement.FreeCoins);
        Tap("btn-video");
        Until(() => Wallet.Balance > 20, 3);
        ScreenStack.Instance.GoBack();
        Stage.Run(3);
        const int coins = 20,
            reward = 2;
        Assert.Equal(coins + reward, Wallet.Balance);
    }

    /// <summary>The returning life closes the window that has opened the clip.</summary>
    [Fact]
    public void A_life_that_comes_back_during_a_clip_comes_besides_the_one_for_the_clip()
    {
        OpenMap(level: 12, lives: 0);
        PrepareClip(isWatched: true);
        Online.Switches.ClipEnds = null;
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

    /// <summary>In a level a clip gives moves, and the combo a strike and moves.</summary>
    [Theory]
    [InlineData(Placement.FreeMoves, 3)]
    [InlineData(Placement.PowerCombo, 5)]
    public void A_level_pays_once_or_not_at_all_and_goes_on(Placement place, int moves)
    {
        OpenMap(level: 12);
        FirebaseController.Instance.Config.ComboSwitch = place == Placement.PowerCombo ? 1 : 0;
        // The first one needs no clip.
        Settings.SetInt("FreePowerCombo", 1);
        // With 11 moves left a clip gives 3 more.
        FirebaseController.Instance.Config.MovesForClips = "11-3";
        PrepareClip(isWatched: false);
        StartLevel();

        Screen.SetMovesLeft(12);
        Screen.OnMoveBegun();
        Assert.Equal(NoReward, Ask());

        PrepareClip(isWatched: true);
        // That was the last one.
        Online.Switches.NoClips = true;
        Assert.Equal(moves, Ask());
        Assert.Equal(NoReward, Ask());
        Assert.Equal("CommonPopup", Top);

        int Ask()
        {
            var before = Screen.MovesLeft;
            // The offer of moves and strikes can also be taken while it is explained.
            Until(() =>
                InputController.IsInputEnabled && (Screen.TakesTouches || Screen.PowerComboHelpContainer!.ActiveSelf)
            );
            if (place == Placement.FreeMoves)
                Screen.OnFreeMovesButtonPressed(Screen.FreeMovesButton!.Require<Button>());
            else
                Screen.OnPowerComboButtonClicked(Screen.PowerComboButton!.Require<Button>());
            Stage.Run(8);
            return Screen.MovesLeft - before;
        }
    }
}
