using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;
using Placement = Pelloria.Game.AdMobController.AdPlacement;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// Wherever a clip pays: nothing without a clip or for one that was left early, and once for one seen to its end.
/// </summary>
public sealed class ClipPlacementTests : WindowPlayTest
{
    private const int NoPay = 0;

    /// <summary>Where, the button, and what it pays.</summary>
    [Theory]
    [InlineData(0, "Life-Refill")]
    [InlineData(5, ScreenNames.BoostScreen)]
    public void A_clip_that_comes_late_joins_the_open_window(int lives, string window)
    {
        OpenMap(20, lives: lives);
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
        OpenMap(20);
        List<string> seen = [];
        while (seen.Count < ClipFilm.Names.Count)
        {
            if (seen.Count % 5 == 4)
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

    [Theory]
    [InlineData(Placement.LifeScreen, "btn-video", 1)]
    [InlineData(Placement.FreeCoins, "btn-video", 2)]
    [InlineData(Placement.InAppFailCoins, "btn-video", 10)]
    [InlineData(Placement.DoubleDailyRewards, "btn-doubleRewards", 1)]
    [InlineData(Placement.RepeatTournament, "btn-video", 1)]
    [InlineData(Placement.BoostScreen, "btn-video", 1)]
    public void A_window_pays_once_or_not_at_all_and_works_on(Placement place, string button, int pay)
    {
        OpenMap(12, lives: place == Placement.LifeScreen ? 0 : 5);
        Assert.Equal(NoPay, Try(null));
        PrepareClip(isWatched: false);
        Assert.Equal(NoPay, Try(false));
        PrepareClip(isWatched: true);
        Assert.Equal(pay, Try(true));

        int Try(bool? isWatched)
        {
            Show(place);
            var (window, before) = (Top, Worth(place));
            var isOffered = Window
                .GetAllBelow<Button>()
                .Any(one => one.Object.Name == button && one.Object.ActiveInTree);
            if (isWatched is not null)
                Assert.True(isOffered);
            if (isOffered)
                Tap(button);
            Stage.Run(2);
            // Without a clip the player is told so.
            if (isWatched is null && isOffered)
                Assert.Equal("CommonPopup", Top);
            if (isWatched == false)
                Assert.Equal(window, Top);
            var paid = Worth(place) - before;
            // Somebody else's clip pays nothing here.
            AdMobController.Instance.ShowRewardedVideo(Placement.Other);
            AdMobController.Instance.ReportCompleted();
            Stage.Run(1);
            Assert.Equal(paid, Worth(place) - before);
            if (isWatched == true)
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

    private int Worth(Placement place) =>
        place switch
        {
            Placement.LifeScreen => Lives.LivesCount,
            Placement.BoostScreen => Settings.GetInt("BoostForClipOwed"),
            Placement.RepeatTournament => RepeatTournamentClock.Instance.RemainingTime > 60 ? 0 : 1,
            Placement.DoubleDailyRewards => Enumerable.Range(1, 11).Sum(UserProfile.Instance.GetPowerCount)
                + (LifeController.Instance!.GetInfiniteLivesTimeLeft() > 0 ? 1 : 0),
            _ => UserProfile.CoinBalance,
        };

    /// <summary>The reward does not wait for the thanks.</summary>
    [Fact]
    public void Who_leaves_the_shop_right_after_a_clip_has_its_coins()
    {
        OpenMap(12);
        PrepareClip(isWatched: true);
        Show(Placement.FreeCoins);
        Tap("btn-video");
        Until(() => UserProfile.CoinBalance > 20, 3);
        ScreenStack.Instance.GoBack();
        Stage.Run(3);
        Assert.Equal(22, UserProfile.CoinBalance);
    }

    /// <summary>It closes the window below the clip.</summary>
    [Fact]
    public void A_life_that_comes_back_during_a_clip_comes_besides_the_one_for_the_clip()
    {
        OpenMap(12, lives: 0);
        PrepareClip(isWatched: true);
        Online.Switches.ClipEnds = null;
        OpenLevelWindow();
        var stamp = Stage.DeviceClock.UtcNow.AddSeconds(10 - LifeController.RefillDurationSeconds);
        Settings.SetText("lastLifeRefilledTime", stamp.ToLocalTime().ToBinary().ToString(CultureInfo.InvariantCulture));
        Tap("btn-video");
        Until(() => Lives.LivesCount == 1);
        Assert.IsType<ClipScreen>(ServiceWindow.Newest);
        Until(() => ServiceWindow.Newest == null);
        Stage.Run(1);
        Assert.Equal(2, Lives.LivesCount);
    }

    [Theory]
    [InlineData(Placement.FreeMoves, 3)]
    [InlineData(Placement.PowerCombo, 5)]
    public void A_level_pays_once_or_not_at_all_and_goes_on(Placement place, int pay)
    {
        OpenMap(12);
        FirebaseController.Instance.Config.ComboSwitch = place == Placement.PowerCombo ? 1 : 0;
        // The first one needs no clip.
        Settings.SetInt("FreePowerCombo", 1);
        FirebaseController.Instance.Config.MovesForClips = "11-3";
        PrepareClip(isWatched: false);
        StartLevel();
        Screen.LeaveMoves(12);
        Screen.OnMoveBegun();
        Assert.Equal(NoPay, Ask());
        PrepareClip(isWatched: true);
        // That was the last one.
        Online.Switches.NoClips = true;
        Assert.Equal(pay, Ask());
        Assert.Equal(NoPay, Ask());
        Assert.Equal("CommonPopup", Top);

        int Ask()
        {
            var moves = Screen.MovesLeft;
            // The offer of moves and strikes can also be taken while it is explained.
            Until(() =>
                InputController.IsInputEnabled && (Screen.TakesTouches || Screen.PowerComboHelpContainer!.ActiveSelf)
            );
            if (place == Placement.FreeMoves)
                Screen.OnFreeMovesButtonPressed(Screen.FreeMovesButton!.Require<Button>());
            else
                Screen.OnPowerComboButtonClicked(Screen.PowerComboButton!.Require<Button>());
            Stage.Run(8);
            return Screen.MovesLeft - moves;
        }
    }
}
