using System.Globalization;
using Pelloria.Engine;
using Placement = Pelloria.Game.AdMobController.AdPlacement;

namespace Pelloria.Game;

/// <summary>
/// Offers clips beside the board, and pays for watching them: with moves, with a power, or with the
/// <see cref="Combo"/> of both.
/// </summary>
internal sealed class ClipOffers(LevelScreen screen)
{
    /// <summary>Seconds after a clip in which the next one should have been loaded.</summary>
    private const float NextClipTime = 1;

    /// <param name="Placement">What the player has asked the clip for.</param>
    /// <param name="Power">The power that it will bring; null if it is drawn by chance, or if the clip is for something
    /// else.</param>
    private sealed record AwaitedClip(Placement Placement, int? Power);

    /// <summary>
    /// The clip that was opened here, until it has been watched or has failed. The events below come for all clips of
    /// the game, also for those that another window has opened.
    /// </summary>
    private AwaitedClip? awaited;

    /// <summary>The button that offers more moves, as they run low.</summary>
    internal MovesClip Moves { get; } = new(screen);

    /// <summary>Powers that a clip can bring: they are in the bar, and of use on this board.</summary>
    internal List<int> Powers =>
        screen.PowerBar.Ids.FindAll(id =>
            PowerBar.IsUnlocked(id)
            && screen.PowerBar.ButtonOf(id) is { ActiveSelf: true }
            && Board.Instance!.PowerTargets.IsOfUse(id)
        );

    // ---- The offers ----

    internal void StartListening()
    {
        AdMobController.OnAdVideoCompleted += OnCompleted;
        AdMobController.OnAdVideoFailed += OnFailed;
        AdMobController.OnClipReady += OnReady;
    }

    internal void StopListening()
    {
        AdMobController.OnAdVideoCompleted -= OnCompleted;
        AdMobController.OnAdVideoFailed -= OnFailed;
        AdMobController.OnClipReady -= OnReady;
    }

    /// <summary>Shows one of two buttons beside the board: for the combo, or else for a power.</summary>
    internal void Show()
    {
        var board = Board.Instance;
        var isLevelOver = board == null || board.IsWon || board.IsGameOver || board.IsWinSettled;
        if (isLevelOver || !screen.RunsLevels)
            return;

        // There may have been no clip yet when the level was opened.
        var offer = LevelController.Instance!.Combo;
        offer.OpenIfPossible();
        if (offer.IsOpen)
        {
            LevelScreen.Show(screen.FreePowerButton, false);
            screen.Combo.ShowButton();
            return;
        }

        LevelScreen.Show(screen.PowerComboButton, false);
        LevelScreen.Show(screen.FreePowerButton, Powers.Count > 0 && AdMobController.Instance.IsAdAvailable());
    }

    internal void Hide()
    {
        Moves.Hide();
        LevelScreen.Show(screen.FreePowerButton, false);
        LevelScreen.Show(screen.PowerComboButton, false);
    }

    /// <summary>The screen opens or closes: whatever clip is still on the way is paid by nobody.</summary>
    internal void Withdraw()
    {
        awaited = null;
        screen.Combo.Withdraw();
        LevelScreen.Show(screen.FreePowerButton, false);
    }

    // ---- The clip ----

    /// <summary>The player has tapped an offer: shows the clip. The first combo is free, and comes at once.</summary>
    internal void Request(Button button, Placement placement, int? power = null)
    {
        if (!screen.HasFreeHand || !WindowTaps.TryTap(button))
            return;
        if (!AdMobController.Instance.IsAdAvailable())
        {
            TellWhyNoClip();
            return;
        }

        if (placement == Placement.PowerCombo && Combo.IsFirst)
        {
            screen.StartRoutine(screen.Combo.Run());
            return;
        }

        awaited = new AwaitedClip(placement, power);
        AdMobController.Instance.ShowRewardedVideo(placement);
    }

    private static void TellWhyNoClip()
    {
        if (Internet.IsReachable)
            ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg", isOnTop: true);
        else
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", isOnTop: true);
    }

    /// <summary>A clip has been loaded.</summary>
    private void OnReady()
    {
        if (screen.HasOpened && awaited is null)
            Show();
    }

    private void OnFailed()
    {
        awaited = null;
        screen.StartRoutine(HideMovesIfNoClip());
    }

    /// <summary>A clip has been watched to its end. Pays for it, if it was asked for here.</summary>
    private void OnCompleted()
    {
        if (awaited is not { } clip || AdMobController.Instance.CurrentPlacement != clip.Placement)
            return;
        if (LevelController.Instance == null)
            return;
        awaited = null;
        screen.StartRoutine(HideMovesIfNoClip());
        PayFor(clip);
    }

    /// <summary>After a clip the next one may still be loading: a button that has nothing to offer is hidden.</summary>
    private IEnumerator<Wait> HideMovesIfNoClip()
    {
        yield return Wait.Seconds(NextClipTime);
        if (!AdMobController.Instance.IsAdAvailable())
            Moves.Hide();
    }

    // ---- What a clip brings ----

    private void PayFor(AwaitedClip clip)
    {
        // The combo is counted by itself: see ComboOffer.
        if (clip.Placement != Placement.PowerCombo)
            LevelController.Instance!.ClipHelp.NoteHelp();
        switch (clip.Placement)
        {
            case Placement.FreePower:
                GivePower(clip.Power);
                break;
            case Placement.PowerCombo:
                screen.StartRoutine(screen.Combo.Run());
                break;
            case Placement.FreeMoves:
                screen.StartRoutine(screen.MovesBadge.ShowAndCredit(Moves.Take()));
                break;
        }
    }

    /// <summary>
    /// Gives the power first, and then opens the window that shows it: so it is not lost if the game is closed.
    /// </summary>
    /// <param name="wanted">Null for one that is drawn by chance.</param>
    private void GivePower(int? wanted)
    {
        var power = wanted is { } id && Powers.Contains(id) ? id : Chance.Pick(Powers);
        OwnedPowers.Add(power, 1);
        LevelScreen.Show(screen.FreePowerButton, false);
        Analytics.Instance.LogVideoPopupClaimed(
            UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture),
            power.ToString(CultureInfo.InvariantCulture)
        );
        var window = ScreenStack.Instance.OpenScreen("GamePlayVideoRewardPopup");
        if (window != null)
            window.Require<VideoPowerWindow>().ShowPower(power);
    }
}
