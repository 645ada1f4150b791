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

    public SceneObject? VideoButton;

    /// <summary>Tells what the button is for. Hidden until <see cref="BoostClipHelp"/> shows it.</summary>
    public SceneObject? VideoHelp;

    private readonly AwaitedClip clip = new(AdMobController.AdPlacement.BoostScreen);

    private Routine? videoHelpRoutine;

    private void ShowVideoButton()
    {
        var isOffered = BoostLocks.IsAnyUnlocked && AdMobController.Instance.IsAdAvailable();
        if (VideoButton != null)
            VideoButton.SetActive(isOffered);
    }

    private void ExplainVideoButton()
    {
        StopRoutine(videoHelpRoutine);
        var isOffered = VideoButton != null && VideoButton.ActiveSelf;
        var isNewestLevel = UserProfile.CurrentLevel == NewestLevel;
        if (VideoHelp != null && isOffered && isNewestLevel && !Settings.Has(BoostClipHelp.ShownKey))
            videoHelpRoutine = StartRoutine(BoostClipHelp.ShowSoon(VideoHelp));
    }

    public void OnVideoButtonPressed(Button button)
    {
        if (!WindowTaps.TryTap(button, ClipPause))
            return;
        if (VideoHelp != null)
            VideoHelp.SetActive(false);
        CallLater(nameof(ShowVideoAd), GameUIController.TapDelay);
    }

    public void ShowVideoAd() => clip.Play();

    private void OnClipSeen()
    {
        FreeBoost.IsOwed = true;
        if (UserProfile.PlayedEventName.Length == 0)
            NewestLevelCounts.AddFreePowers(1);
        ClipCounts.Count(ClipResult.Completed);
        InputController.Instance.DisableInputFor(ClipPause);
        if (BoostVideoReward.TryOpen(this))
            return;
        GrantFreeBoost();
        StartLevel();
    }

    private void OnClipFailed()
    {
        ClipCounts.Count(ClipResult.Failed);
        ShowVideoButton();
    }

    /// <inheritdoc cref="BoostPanel.GrantFreeBoost"/>
    internal int GrantFreeBoost() => Boosts.GrantFreeBoost(IsBossLevel);
}
