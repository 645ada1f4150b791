using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Offers of a power for a clip: who gets them, when they are explained, and that a clip pays once.
/// </summary>
public sealed class PowerClipTests : PowerTest
{
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_clip_pays_once_and_only_when_it_was_watched(bool isWatched, int more)
    {
        Play(JellyLevel);
        // Who has come as far as this level is offered a combo first.
        FirebaseController.Instance.Config.ComboSwitch = 0;
        var stock = Total();

        // Without a clip nothing is paid, whatever is reported.
        AdMobController.Instance.ShowClip(AdMobController.AdPlacement.FreePower);
        AdMobController.Instance.NotifyClipCompleted();
        Assert.Equal(stock, Total());
        Screen.OnFreePowerButtonPressed(Screen.FreePowerButton!.Require<Button>());
        Assert.Equal(ScreenNames.CommonPopup, Top);
        ScreenStack.Instance.Close(ScreenStack.Instance.PeekScreen());

        Online.Switches.ForcedClipResult = isWatched
            ? Pelloria.Platform.AdResult.Earned
            : Pelloria.Platform.AdResult.Closed;
        GetClip();
        Screen.OnFreePowerButtonPressed(Screen.FreePowerButton!.Require<Button>());
        Stage.Run(5);
        Assert.Equal(stock + more, Total());
        AdMobController.Instance.NotifyClipCompleted();
        Assert.Equal(stock + more, Total());

        static int Total() => LevelScreen.Instance!.PowerBar.Ids.Sum(OwnedPowers.CountOf);
    }

    [Fact]
    public void A_player_who_is_stuck_without_powers_can_watch_a_clip_for_one()
    {
        Play(JellyLevel);
        LoseAllPowersAndCoins();
        Online.Switches.ForcedClipResult = Pelloria.Platform.AdResult.Earned;
        GetClipWithoutCombo();
        Screen.PowerClipBadges.OfferIfNeeded();
        Assert.False(Screen.PowerVideoHelp!.ActiveSelf);

        // After three lost tries the offer is explained.
        LoseThreeTimes();
        Screen.PowerClipBadges.OfferIfNeeded();
        Assert.True(Screen.PowerVideoHelp.ActiveSelf && !Screen.AcceptsTouches);
        Screen.OnWatchVideoGreatButtonPressed(Screen.PowerVideoHelp.Require("img-bg/btn-great").Require<Button>());
        Stage.Run(2);
        Assert.True(Screen.PowerBar.ButtonOf(PowerIds.Hammer)!.Require("img-Video").ActiveSelf);
        Tap(PowerIds.Hammer);
        Stage.Run(4);
        Assert.Equal(1, OwnedPowers.CountOf(PowerIds.Hammer));
        ScreenStack.Instance.PeekScreen()!.Require<VideoPowerWindow>().OnClose();
        Stage.Run(1);
        Assert.Equal("RewardsCommonPopup", Top);
        Stage.Run(4);
        Assert.Equal("1", Shown(PowerIds.Hammer));
        Assert.False(Screen.PowerBar.ButtonOf(PowerIds.Hammer)!.Require("img-Video").ActiveSelf);
    }

    /// <summary>The offer is explained once. After that the powers have their badges in each level.</summary>
    [Fact]
    public void The_clips_for_used_up_powers_offer_themselves()
    {
        Play(JellyLevel);
        GetClipWithoutCombo();
        LoseAllPowersAndCoins();
        LoseThreeTimes();

        // The explanation waits for the end of a move.
        using (Board.Busy.For("a move"))
        {
            Screen.FinishOpening();
            Stage.Run(3);
            Assert.False(Screen.PowerVideoHelp!.ActiveSelf);
        }

        Stage.Run(0.1f);
        Assert.True(Screen.PowerVideoHelp.ActiveSelf && !InputController.IsInputEnabled);
        Stage.Run(1);
        Screen.OnWatchVideoGreatButtonPressed(Screen.PowerVideoHelp.Require("img-bg/btn-great").Require<Button>());
        Stage.Run(2);
        Screen.PowerBar.ShowCounts();
        Assert.False(HasBadge());
        Screen.FinishOpening();
        Stage.Run(1);
        Assert.True(HasBadge() && Screen.AcceptsTouches);

        static bool HasBadge() => Screen.PowerBar.ButtonOf(PowerIds.Hammer)!.Require("img-Video").ActiveSelf;
    }

    [Fact]
    public void Offers_leave_with_the_last_goal_and_stay_away()
    {
        Play(JellyLevel);
        List<SceneObject> offers = [Screen.FreeMovesButton!, Screen.FreePowerButton!, Screen.PowerComboButton!];
        offers.ForEach(offer => offer.SetActive(true));
        Board.Winning.Declare(lockOrientation: false);
        Screen.ClipButtons.Show();
        Assert.DoesNotContain(offers, offer => offer.ActiveSelf);
    }

    /// <summary>
    /// Gets a clip. Players who have come so far would then be told about combos, and not about single powers, so this
    /// one counts as a beginner until the clip is there.
    /// </summary>
    private void GetClipWithoutCombo()
    {
        UserProfile.SetLastUnlockedLevel(1);
        GetClip();
        UserProfile.SetLastUnlockedLevel(JellyLevel);
    }

    private static void LoseAllPowersAndCoins()
    {
        foreach (var id in Screen.PowerBar.Ids)
            OwnedPowers.SetCount(id, 0);
        Wallet.Spend(Wallet.Balance);
    }

    private static void LoseThreeTimes() =>
        LevelRecords.Update(new LevelRecord { LevelNo = JellyLevel, LevelRetry = 3 });
}
