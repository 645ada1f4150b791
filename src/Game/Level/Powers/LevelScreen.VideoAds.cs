using System.Globalization;
using Pelloria.Engine;
using Placement = Pelloria.Game.AdMobController.AdPlacement;

namespace Pelloria.Game;

/// <summary>
/// Offers clips beside the board, and pays for watching them: with moves, with a power, or with the combo of both (see
/// LevelScreen.Combo.cs).
/// </summary>
public partial class LevelScreen
{
    /// <summary>Seconds after a clip in which the next one should have been loaded.</summary>
    private const float NextAdTime = 1;

    /// <summary>
    /// What the player has asked a clip for, until that has been watched or has failed; null for nothing. The events
    /// below come for all clips of the game, also for those that another window has opened.
    /// </summary>
    private Placement? awaitedAd;

    /// <summary>The power that the clip will bring; null if it is drawn by chance.</summary>
    private int? awaitedPower;

    /// <summary>Shows one of two buttons beside the board: for the combo, or else for a power.</summary>
    public void ShowVideoOffer()
    {
        var board = Board.Instance;
        if (board == null || board.IsWon || board.IsGameOver || board.IsWinSettled || !RunsLevels)
            return;
        // There may have been no clip yet when the level was opened.
        var combo = LevelController.Instance!.Combo;
        combo.OpenIfPossible();
        var hasCombo = combo.IsOpen;
        Show(PowerComboButton, hasCombo);
        Show(FreePowerButton, !hasCombo && OfferedPowers.Count > 0 && AdMobController.Instance.IsAdAvailable());
        if (hasCombo)
            ShowCombo();
    }

    internal void HideOffers()
    {
        Show(FreeMovesButton, false);
        Show(FreePowerButton, false);
        Show(PowerComboButton, false);
    }

    /// <summary>A clip has been loaded.</summary>
    private void OnClipReady()
    {
        if (HasOpened && awaitedAd is null)
            ShowVideoOffer();
    }

    public void OnFreeMovesButtonPressed(Button button) => RequestVideoAd(button, Placement.FreeMoves);

    public void OnFreePowerButtonPressed(Button button)
    {
        if (OfferedPowers.Count > 0)
            RequestVideoAd(button, Placement.FreePower);
    }

    /// <summary>The board is at rest, and neither a power nor a lesson keeps the player busy.</summary>
    private bool HasFreeHand => TakesTouches && !IsPowerInUse && !IsHelpOpen && !Board.Instance!.IsGameOver;

    /// <summary>The player has tapped an offer: shows the clip. The first combo is free, and comes at once.</summary>
    private void RequestVideoAd(Button button, Placement placement, int? power = null)
    {
        if (!HasFreeHand || !WindowTaps.TryTap(button))
            return;
        if (!AdMobController.Instance.IsAdAvailable())
        {
            if (Internet.IsReachable)
                ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg", isOnTop: true);
            else
                ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", isOnTop: true);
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

    /// <summary>A clip has been watched to its end. Pays for it, if it was asked for here.</summary>
    private void OnAdVideoCompleted()
    {
        if (
            awaitedAd is not { } clip
            || AdMobController.Instance.CurrentPlacement != clip
            || LevelController.Instance == null
        )
            return;
        awaitedAd = null;
        CallLater(nameof(HideMovesWithoutVideo), NextAdTime);
        if (clip != Placement.PowerCombo)
            LevelController.Instance.NoteVideoHelp();
        if (clip == Placement.FreePower)
            GivePower();
        else
            StartRoutine(clip == Placement.PowerCombo ? RunCombo() : GiveMoves());
    }

    private IEnumerator<Wait> GiveMoves()
    {
        MoveOffers.Take();
        Show(FreeMovesButton, false);
        return CreditExtraMoves(movesOffered);
    }

    /// <summary>
    /// Gives the power first, and then opens the window that shows it: so it is not lost if the game is closed.
    /// </summary>
    private void GivePower()
    {
        var power = awaitedPower is { } wanted && OfferedPowers.Contains(wanted) ? wanted : Chance.Pick(OfferedPowers);
        UserProfile.Instance.SetPowerCount(power, UserProfile.Instance.GetPowerCount(power) + 1);
        Show(FreePowerButton, false);
        Analytics.Instance.LogVideoPopupClaimed(
            UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture),
            power.ToString(CultureInfo.InvariantCulture)
        );
        var window = ScreenStack.Instance.OpenScreen("GamePlayVideoRewardPopup");
        if (window != null)
            window.Require<VideoPowerWindow>().ShowPower(power);
    }

    /// <summary>Powers that a clip can bring: they are in the bar, and of use on this board.</summary>
    private List<int> OfferedPowers =>
        BarPowers.FindAll(id =>
            IsUnlocked(id) && ButtonOf(id) is { } button && button.ActiveSelf && Board.Instance!.PowerUse.IsOfUse(id)
        );

    /// <summary>The running level is played against the clock.</summary>
    internal static bool IsTimed => Board.Instance != null && Board.Instance.LevelClock.IsTimed;

    /// <summary>Such as "+5"; in a level against the clock, the seconds that these moves are worth.</summary>
    public static string TextOfMoves(int moves) =>
        IsTimed
            ? LocaleManager.Instance.GetFormattedText(
                "txt_addedSeconds",
                new TextPlaceholder(
                    "###",
                    (moves * TimesAndMoves.SecondsPerMove).ToString(CultureInfo.InvariantCulture)
                )
            )
            : string.Create(CultureInfo.InvariantCulture, $"+{moves}");
}
