using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells players who have won a tournament that its levels will return in a harder form, and offers to end the wait
/// with a clip. It closes when the wait is over.
/// </summary>
public sealed class RepeatTournamentWindow : Component
{
    public RewardStrip? Rewards;

    public SceneObject? OkButton,
        WatchVideoButton;

    /// <summary>The player has asked for a clip here. Clips that were asked for elsewhere are reported, too.</summary>
    private bool isVideoAwaited;

    private static AdMobController Clips => AdMobController.Instance;

    protected override void OnEnable()
    {
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        if (Rewards != null)
            Rewards.Show(LevelTournamentManager.Instance.CurrentTournament.Rewards);
        OfferClip(Clips.IsAdAvailable());
    }

    protected override void OnDisable()
    {
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
    }

    protected override void OnFrame()
    {
        if (RepeatTournamentClock.Instance.RemainingTime < 1)
            OnClose();
    }

    private void OfferClip(bool isOffered)
    {
        if (WatchVideoButton != null)
            WatchVideoButton.SetActive(isOffered);
        if (OkButton != null)
            OkButton.SetActive(!isOffered);
    }

    public void OnWatchVideoPressed(Button button) => this.Tap(button, nameof(WatchVideo));

    public void WatchVideo()
    {
        if (!Internet.IsReachable)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", false);
            return;
        }

        OfferClip(false);
        isVideoAwaited = true;
        Clips.ShowRewardedVideo(AdMobController.AdPlacement.RepeatTournament);
    }

    private void OnAdVideoCompleted()
    {
        if (!isVideoAwaited || Clips.CurrentPlacement != AdMobController.AdPlacement.RepeatTournament)
            return;
        isVideoAwaited = false;
        LevelTournamentManager.Instance.EndWait();
    }

    private void OnAdVideoFailed() => isVideoAwaited = false;

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
