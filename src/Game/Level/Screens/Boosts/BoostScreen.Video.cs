using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The button that offers a boost for watching an advertisement (a clip). After a clip that was watched to its end, the
/// window <see cref="BoostVideoReward"/> shows which boost it was, and starts the level when it closes.
/// </summary>
public partial class BoostScreen
{
    /// <summary>Seconds without taps around the clip.</summary>
    private const float ClipPause = 1;

    /// <summary>Settings key: there once the player has been told what the button is for.</summary>
    internal const string VideoHelpKey = "BoostVideoHelpShown";

    public SceneObject? VideoButton;

    /// <summary>Tells what the button is for. Hidden until <see cref="ExplainVideo"/> shows it.</summary>
    public SceneObject? VideoHelp;

    /// <summary>This window has asked for a clip and has not heard of its end yet.</summary>
    private bool isVideoAwaited;

    /// <summary>
    /// Every open window hears of the end of every clip. This asks whether it was the clip of this window.
    /// </summary>
    private bool IsOwnClip =>
        isVideoAwaited && AdMobController.Instance.CurrentPlacement == AdMobController.AdPlacement.BoostScreen;

    private void ShowVideoButton()
    {
        var isOffered = BoostIds.Any(IsUnlocked) && AdMobController.Instance.IsAdAvailable();
        if (VideoButton != null)
            VideoButton.SetActive(isOffered);
    }

    public void OnVideoButtonPressed(Button button)
    {
        if (!WindowTaps.TryTap(button, ClipPause))
            return;
        if (VideoHelp != null)
            VideoHelp.SetActive(false);
        CallLater(nameof(ShowVideoAd), GameUIController.TapDelay);
    }

    public void ShowVideoAd()
    {
        isVideoAwaited = true;
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.BoostScreen);
    }

    public void OnAdVideoCompleted()
    {
        if (!IsOwnClip)
            return;
        isVideoAwaited = false;
        OweFreeBoost();
        if (UserProfile.PlayedEventName.Length == 0)
            NewestLevelCounts.AddFreePowers(1);
        ClipCounts.Count(ClipResult.Completed);
        InputController.Instance.DisableInputFor(ClipPause);
        if (!BoostVideoReward.TryOpen(this))
            GrantAndStart();
    }

    public void OnAdVideoFailed()
    {
        if (!IsOwnClip)
            return;
        isVideoAwaited = false;
        ClipCounts.Count(ClipResult.Failed);
        ShowVideoButton();
    }

    // ---- What the button is for ----

    /// <summary>
    /// Explains the button in a moment, once in the game, to a player who is about to play the newest level.
    /// </summary>
    private void PlanVideoHelp()
    {
        StopRoutine(nameof(ExplainVideo));
        var isOffered = VideoButton != null && VideoButton.ActiveSelf;
        if (VideoHelp != null && isOffered && UserProfile.CurrentLevel == NewestLevel && !Settings.Has(VideoHelpKey))
            StartRoutine(nameof(ExplainVideo));
    }

    public IEnumerator<Wait> ExplainVideo()
    {
        // For a time, not until this routine opens the input again: if the window closes now, the routine ends here.
        InputController.Instance.DisableInputFor(BoostHelpDelay);
        yield return Wait.Seconds(BoostHelpDelay);
        Settings.SetInt(VideoHelpKey, 1);
        ShowVideoHelp();
        // Any tap removes the help. One that was meant for what lay there before must not.
        InputController.Instance.IgnoreStrayTaps();
    }

    public void ShowVideoHelp()
    {
        if (VideoHelp != null)
            VideoHelp.SetActive(true);
    }
}
