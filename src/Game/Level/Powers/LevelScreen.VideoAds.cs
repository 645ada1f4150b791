using System.Globalization;
using Pelloria.Engine;
using Placement = Pelloria.Game.AdMobController.AdPlacement;

namespace Pelloria.Game;

/// <summary>What watching a video ad brings in the middle of a level: moves, a power, or moves with two strikes of a power.</summary>
public partial class LevelScreen
{
    /// <summary>By then the next video should have been loaded.</summary>
    private const float NextAdTime = 1;

    /// <summary>The video that was requested here, until it has been watched or has failed. All listeners hear of every video.</summary>
    private Placement? awaitedAd;

    /// <summary>The power that the requested video will bring; none if it is drawn by chance.</summary>
    private int? awaitedPower;

    /// <summary>One of the two stands beside the board: strikes, or else a power.</summary>
    public void ShowVideoOffer()
    {
        // A won or lost level has no use for them.
        if (Board.Instance == null || Board.Instance.IsWon || Board.Instance.IsGameOver || Board.Instance.IsWinSettled || !RunsLevels) return;
        // The video may have been loaded since the level was opened.
        var combo = LevelController.Instance!.Combo;
        combo.OpenIfPossible();
        var hasCombo = combo.IsOpen;
        Show(PowerComboButton, hasCombo);
        Show(FreePowerButton, !hasCombo && OfferedPowers.Count > 0 && AdMobController.Instance.IsAdAvailable());
        if (hasCombo) ShowCombo();
    }

    internal void HideOffers()
    {
        Show(FreeMovesButton, false);
        Show(FreePowerButton, false);
        Show(PowerComboButton, false);
    }

    /// <summary>A lesson is over: what waited for its end is offered.</summary>
    public void OfferVideosAfterLesson() => ShowVideoOffer();

    private void OnClipReady()
    {
        if (HasOpened && awaitedAd is null) ShowVideoOffer();
    }

    public void OnFreeMovesButtonPressed(Button button) => RequestVideoAd(button, Placement.FreeMoves);

    public void OnFreePowerButtonPressed(Button button)
    {
        if (OfferedPowers.Count > 0) RequestVideoAd(button, Placement.FreePower);
    }

    private bool MayAsk => TakesTouches && !IsPowerInUse && !IsHelpOpen && !Board.Instance!.IsGameOver;

    private void RequestVideoAd(Button button, Placement placement, int? power = null)
    {
        if (!MayAsk || !WindowTaps.TryTap(button)) return;
        if (!AdMobController.Instance.IsAdAvailable())
        {
            if (Internet.IsReachable) ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg", true);
            else ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);
            return;
        }

        if (placement == Placement.PowerCombo && IsFirstCombo)
        {
            StartRoutine(RunCombo());
            return;
        }

        (awaitedAd, awaitedPower) = (placement, power);
        AdMobController.Instance.ShowRewardedVideo(placement);
    }

    private void OnAdVideoFailed()
    {
        awaitedAd = null;
        CallLater(nameof(HideMovesWithoutVideo), NextAdTime);
    }

    /// <summary>Pays once, for the offer that asked.</summary>
    private void OnAdVideoCompleted()
    {
        if (awaitedAd is not { } clip || AdMobController.Instance.CurrentPlacement != clip || LevelController.Instance == null) return;
        awaitedAd = null;
        CallLater(nameof(HideMovesWithoutVideo), NextAdTime);
        if (clip != Placement.PowerCombo) LevelController.Instance.NoteVideoHelp();
        if (clip == Placement.FreePower) GivePower();
        else StartRoutine(clip == Placement.PowerCombo ? RunCombo() : GiveMoves());
    }

    private IEnumerator<Wait> GiveMoves()
    {
        hasWatchedFreeMovesVideo = true;
        Show(FreeMovesButton, false);
        return CreditExtraMoves(movesOffered);
    }

    /// <summary>It is in the stock before the window that shows it.</summary>
    private void GivePower()
    {
        var power = awaitedPower is { } wanted && OfferedPowers.Contains(wanted) ? wanted : Chance.Pick(OfferedPowers);
        UserProfile.Instance.SetPowerCount(power, UserProfile.Instance.GetPowerCount(power) + 1);
        Show(FreePowerButton, false);
        Analytics.Instance.LogVideoPopupClaimed(UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture), power.ToString(CultureInfo.InvariantCulture));
        var window = ScreenStack.Instance.OpenScreen("GamePlayVideoRewardPopup");
        if (window != null) window.Require<VideoPowerWindow>().ShowPower(power);
    }

    private List<int> OfferedPowers => BarPowers.FindAll(id => IsUnlocked(id) && ButtonOf(id) is { } button && button.ActiveSelf && Board.Instance!.PowerUse.IsOfUse(id));

    /// <summary>The running level is played against the clock.</summary>
    internal static bool IsTimed => Board.Instance != null && Board.Instance.LevelClock.IsTimed;

    /// <summary>Against the clock moves are seconds.</summary>
    public static string TextOfMoves(int moves) => IsTimed
        ? LocaleManager.Instance.GetFormattedText("txt_addedSeconds", new TextPlaceholder("###", (moves * TimesAndMoves.SecondsPerMove).ToString(CultureInfo.InvariantCulture)))
        : string.Create(CultureInfo.InvariantCulture, $"+{moves}");
}
