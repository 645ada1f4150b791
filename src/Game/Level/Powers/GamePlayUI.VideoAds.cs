using System.Globalization;
using Pelloria.Engine;
using Placement = Pelloria.Game.AdMobController.AdPlacement;

namespace Pelloria.Game;

/// <summary>What watching a video ad brings in the middle of a level: moves, a power, or moves with two strikes of a power.</summary>
public partial class GamePlayUI
{
    /// <summary>By then the next video should have been loaded.</summary>
    private const float NextAdTime = 1;

    /// <summary>The video that was requested here, until it has been watched or has failed. All listeners hear of every video.</summary>
    private Placement? awaitedAd;

    /// <summary>One of the two stands beside the board: strikes, or else a power.</summary>
    public void EnableGiftVideoButton()
    {
        // A won or lost level has no use for them.
        if (GamePlay.instance == null || GamePlay.instance.gameComplete || GamePlay.instance.gameOver || GamePlay.instance.askedOnce || !RunsLevels) return;
        // The video may have been loaded since the level was opened.
        if (!GameProcess.instance!.combopowerused) UserProfile.instance.isComboPowerAvailale |= UserProfile.instance.IsComboPowerAvailable();
        var hasCombo = UserProfile.instance.isComboPowerAvailale;
        Show(PowerComboButton, hasCombo);
        Show(freePowerButton, !hasCombo && OfferedPowers.Count > 0 && AdMobController.Instance.IsAdAvailable(Placement.FreePower));
        if (hasCombo) ShowCombo();
    }

    internal void HideOffers()
    {
        Show(freeMovesButton, false);
        Show(freePowerButton, false);
        Show(PowerComboButton, false);
    }

    /// <summary>A lesson is over: what waited for its end is offered.</summary>
    public void CheckForPowerComboFromHelp() => EnableGiftVideoButton();

    private void OnClipReady()
    {
        if (enableTouchAfterGameLoading && awaitedAd is null) EnableGiftVideoButton();
    }

    public void OnFreeMovesButtonPressed(Button button) => RequestVideoAd(button, Placement.FreeMoves);

    public void OnFreePowerButtonPressed(Button button)
    {
        SelectedPowerId = -1;
        if (OfferedPowers.Count > 0) RequestVideoAd(button, Placement.FreePower);
    }

    private bool MayAsk => TakesTouches && !isPowerInUse && !isHelpOnScreen && !GamePlay.instance!.gameOver;

    private void RequestVideoAd(Button button, Placement placement)
    {
        if (!MayAsk || !this.TryTap(button, GameUIController.ButtonTypes.blue_button_type_1)) return;
        if (!AdMobController.Instance.IsAdAvailable(placement))
        {
            if (Internet.IsReachable) StackManager.instance.ShowMessage("txt_note", "txt_notVideoMsg", true);
            else StackManager.instance.ShowMessage("txt_error", "msg_internet", true);
            return;
        }

        if (placement == Placement.PowerCombo && IsFirstCombo)
        {
            StartRoutine(RunCombo());
            return;
        }

        awaitedAd = placement;
        AdMobController.Instance.ShowRewardedVideo(placement);
    }

    private void AdMobController_OnAdVideoFailed()
    {
        awaitedAd = null;
        CallLater(nameof(HideMovesWithoutVideo), NextAdTime);
    }

    /// <summary>Pays once, for the offer that asked.</summary>
    private void AdMobController_OnAdVideoCompleted()
    {
        if (awaitedAd is not { } clip || AdMobController.Instance.currentAd != clip || GameProcess.instance == null) return;
        awaitedAd = null;
        CallLater(nameof(HideMovesWithoutVideo), NextAdTime);
        GameProcess.instance!.othervideowatched |= clip != Placement.PowerCombo;
        if (clip == Placement.FreePower) GivePower();
        else StartRoutine(clip == Placement.PowerCombo ? RunCombo() : GiveMoves());
    }

    private IEnumerator<Wait> GiveMoves()
    {
        hasWatchedFreeMovesVideo = true;
        Show(freeMovesButton, false);
        return StartMovesAddAnimation(movesToAdd);
    }

    /// <summary>It is in the stock before the window that shows it.</summary>
    private void GivePower()
    {
        var power = OfferedPowers.Contains(SelectedPowerId) ? SelectedPowerId : Chance.Pick(OfferedPowers);
        SelectedPowerId = -1;
        UserProfile.instance.SetPowerCount(power, UserProfile.instance.GetPowerCount(power) + 1);
        Show(freePowerButton, false);
        Analytics.Instance.Watch_video_popup_claim(UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture), power.ToString(CultureInfo.InvariantCulture));
        var window = StackManager.instance.SpawnUIScreen(nameof(GamePlayVideoRewardPopup));
        if (window != null) window.Require<GamePlayVideoRewardPopup>().ShowPower(power);
    }

    private List<int> OfferedPowers => powerId.FindAll(id => IsUnlocked(id) && ButtonOf(id) is { } button && button.ActiveSelf && GamePlay.instance!.PowerUse.IsOfUse(id));

    /// <summary>The running level is played against the clock.</summary>
    internal static bool IsTimed => GamePlay.instance != null && GamePlay.instance.LevelClock.IsTimed;

    /// <summary>Against the clock moves are seconds.</summary>
    public static string TextOfMoves(int moves) => IsTimed
        ? LocaleManager.instance.GetFormattedTextFromID("txt_addedSeconds", new TextFormation("###", (moves * TimesAndMoves.SecondsPerMove).ToString(CultureInfo.InvariantCulture)))
        : string.Create(CultureInfo.InvariantCulture, $"+{moves}");
}
