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

    /// <param name="Placement">What the player has asked the clip for.</param>
    /// <param name="Power">The power that it will bring; null if it is drawn by chance, or if the clip is for something
    /// else.</param>
    private sealed record AwaitedClip(Placement Placement, int? Power);

    /// <summary>
    /// The clip that was opened here, until it has been watched or has failed. The events below come for all clips of
    /// the game, also for those that another window has opened.
    /// </summary>
    private AwaitedClip? awaitedClip;

    /// <summary>Shows one of two buttons beside the board: for the combo, or else for a power.</summary>
    public void ShowVideoOffer()
    {
        var board = Board.Instance;
        var isLevelOver = board == null || board.IsWon || board.IsGameOver || board.IsWinSettled;
        if (isLevelOver || !RunsLevels)
            return;

        // There may have been no clip yet when the level was opened.
        var combo = LevelController.Instance!.Combo;
        combo.OpenIfPossible();
        Show(PowerComboButton, combo.IsOpen);
        if (combo.IsOpen)
        {
            Show(FreePowerButton, false);
            ShowCombo();
            return;
        }

        Show(FreePowerButton, OfferedPowers.Count > 0 && AdMobController.Instance.IsAdAvailable());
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
        if (HasOpened && awaitedClip is null)
            ShowVideoOffer();
    }

    public void OnFreeMovesButtonPressed(Button button) => RequestVideoAd(button, Placement.FreeMoves);

    public void OnFreePowerButtonPressed(Button button)
    {
        if (OfferedPowers.Count > 0)
            RequestVideoAd(button, Placement.FreePower);
    }

    /// <summary>The board is at rest, and neither a power nor a lesson keeps the player busy.</summary>
    internal bool HasFreeHand => TakesTouches && !IsPowerInUse && !IsHelpOpen && !Board.Instance!.IsGameOver;

    /// <summary>The player has tapped an offer: shows the clip. The first combo is free, and comes at once.</summary>
    private void RequestVideoAd(Button button, Placement placement, int? power = null)
    {
        if (!HasFreeHand || !WindowTaps.TryTap(button))
            return;
        if (!AdMobController.Instance.IsAdAvailable())
        {
            TellWhyNoClip();
            return;
        }

        if (placement == Placement.PowerCombo && IsFirstCombo)
        {
            StartRoutine(RunCombo());
            return;
        }

        awaitedClip = new AwaitedClip(placement, power);
        AdMobController.Instance.ShowRewardedVideo(placement);
    }

    private static void TellWhyNoClip()
    {
        if (Internet.IsReachable)
            ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg", isOnTop: true);
        else
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", isOnTop: true);
    }

    private void OnAdVideoFailed()
    {
        awaitedClip = null;
        CallLater(nameof(HideMovesWithoutVideo), NextAdTime);
    }

    /// <summary>A clip has been watched to its end. Pays for it, if it was asked for here.</summary>
    private void OnAdVideoCompleted()
    {
        if (awaitedClip is not { } clip || AdMobController.Instance.CurrentPlacement != clip.Placement)
            return;
        if (LevelController.Instance == null)
            return;
        awaitedClip = null;
        CallLater(nameof(HideMovesWithoutVideo), NextAdTime);
        PayFor(clip);
    }

    private void PayFor(AwaitedClip clip)
    {
        // The combo is counted by itself: see ComboOffer.
        if (clip.Placement != Placement.PowerCombo)
            LevelController.Instance!.NoteVideoHelp();
        switch (clip.Placement)
        {
            case Placement.FreePower:
                GivePower(clip.Power);
                break;
            case Placement.PowerCombo:
                StartRoutine(RunCombo());
                break;
            case Placement.FreeMoves:
                StartRoutine(GiveMoves());
                break;
        }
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
    /// <param name="wanted">Null for one that is drawn by chance.</param>
    private void GivePower(int? wanted)
    {
        var power = wanted is { } id && OfferedPowers.Contains(id) ? id : Chance.Pick(OfferedPowers);
        OwnedPowers.Add(power, 1);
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
            IsUnlocked(id) && ButtonOf(id) is { ActiveSelf: true } && Board.Instance!.PowerUse.IsOfUse(id)
        );
}
