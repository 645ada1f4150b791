using System.Globalization;
using Pelloria.Engine;
using Placement = Pelloria.Game.AdMobController.AdPlacement;

namespace Pelloria.Game;

/// <summary>
/// Shows an advertising clip that the player has asked for in a level, and gives the reward for watching it: moves, a
/// power, or the <see cref="Combo"/> of both.
/// </summary>
internal sealed class RewardedClip(LevelScreen screen)
{
    /// <summary>Seconds after a clip in which the next one should have been loaded.</summary>
    private const float NextClipTime = ClipLoader.DelayAfterClip + 2;

    /// <param name="Placement">What the player has asked the clip for.</param>
    /// <param name="Power">
    /// The power whose button was tapped; null if one is drawn by chance, or if the clip is for something else.
    /// </param>
    private sealed record RequestedClip(Placement Placement, int? Power);

    /// <summary>
    /// The clip that was opened here, until it has been watched or has failed. The events below come for all clips of
    /// the game, also for those that another window has opened.
    /// </summary>
    private RequestedClip? request;

    internal void StartListening()
    {
        AdMobController.OnClipCompleted += OnCompleted;
        AdMobController.OnClipFailed += OnFailed;
        AdMobController.OnClipReady += OnReady;
    }

    internal void StopListening()
    {
        AdMobController.OnClipCompleted -= OnCompleted;
        AdMobController.OnClipFailed -= OnFailed;
        AdMobController.OnClipReady -= OnReady;
    }

    /// <summary>The screen opens or closes: a clip that is still on the way brings nothing.</summary>
    internal void CancelRequest() => request = null;

    /// <summary>
    /// The player has tapped an offer: shows the clip. The first combo comes at once, without a clip, but only while
    /// one could be shown.
    /// </summary>
    internal void Request(Button button, Placement placement, int? power = null)
    {
        if (!screen.CanPlayerAct || !ButtonTaps.TryTap(button))
            return;
        if (!AdMobController.Instance.IsClipAvailable())
        {
            ExplainMissingClip();
            return;
        }

        if (placement == Placement.PowerCombo && Combo.IsFirst)
        {
            screen.StartRoutine(screen.Combo.Run());
            return;
        }

        request = new RequestedClip(placement, power);
        AdMobController.Instance.ShowClip(placement);
    }

    private static void ExplainMissingClip()
    {
        if (Internet.IsReachable)
            ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg");
        else
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
    }

    /// <summary>A clip has been loaded.</summary>
    private void OnReady()
    {
        if (screen.HasOpened && request is null)
            screen.ClipButtons.Show();
    }

    /// <summary>
    /// The player has closed a clip before its end. Only one is shown at a time, so none is awaited here any more.
    /// </summary>
    private void OnFailed()
    {
        request = null;
        screen.StartRoutine(HideMovesIfNoClip());
    }

    /// <summary>A clip has been watched to its end. Gives its reward, if it was asked for here.</summary>
    private void OnCompleted()
    {
        if (request is not { } clip || AdMobController.Instance.CurrentPlacement != clip.Placement)
            return;
        if (LevelController.Instance == null)
            return;
        request = null;
        screen.StartRoutine(HideMovesIfNoClip());
        GiveReward(clip);
    }

    /// <summary>After a clip the next one may still be loading: a button that has nothing to offer is hidden.</summary>
    private IEnumerator<Wait> HideMovesIfNoClip()
    {
        yield return Wait.Seconds(NextClipTime);
        if (!AdMobController.Instance.IsClipAvailable())
            screen.ClipButtons.Moves.Hide();
    }

    // ---- What a clip brings ----

    private void GiveReward(RequestedClip clip)
    {
        // The combo is counted by itself: see ComboOffer.
        if (clip.Placement != Placement.PowerCombo)
            LevelController.Instance!.WinsWithoutClips.RecordClip();
        switch (clip.Placement)
        {
            case Placement.FreePower:
                GivePower(clip.Power);
                break;
            case Placement.PowerCombo:
                screen.StartRoutine(screen.Combo.Run());
                break;
            case Placement.FreeMoves:
                screen.StartRoutine(screen.MovesBadge.ShowAndCredit(screen.ClipButtons.Moves.Claim()));
                break;
        }
    }

    /// <summary>
    /// Gives the power first, and then opens the window that shows it: so it is not lost if the game is closed.
    /// </summary>
    /// <param name="wanted">Null for one that is drawn by chance.</param>
    private void GivePower(int? wanted)
    {
        var powers = screen.ClipButtons.UsefulPowers;
        var power = wanted is { } id && powers.Contains(id) ? id : Chance.Pick(powers);
        OwnedPowers.Add(power, 1);
        screen.FreePowerButton.SetShown(false);
        Analytics.Instance.LogClipClaimed(
            UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture),
            power.ToString(CultureInfo.InvariantCulture)
        );
        var window = ScreenStack.Instance.OpenScreen("GamePlayVideoRewardPopup");
        if (window != null)
            window.Require<VideoPowerWindow>().ShowPower(power);
    }
}
