using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A won tournament will return with harder levels; a clip ends the wait. It closes with the wait.</summary>
public sealed class RepeatTournamentWindow : Component
{
    public RewardStrip? Rewards;

    public SceneObject? OkButton, WatchVideoButton;

    /// <summary>All who listen hear of every clip; this one was asked for here.</summary>
    private bool isVideoAwaited;

    private static AdMobController Clips => AdMobController.Instance;

    protected override void OnEnable()
    {
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        if (Rewards != null) Rewards.Show(LevelTournamentManager.Instance.CurrentTournament.Rewards);
        OfferClip(Clips.IsAdAvailable());
    }

    protected override void OnDisable()
    {
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
    }

    protected override void OnFrame()
    {
        if (RepeatTournamentClock.Instance.RemainingTime < 1) OnClose();
    }

    private void OfferClip(bool isOffered)
    {
        if (WatchVideoButton != null) WatchVideoButton.SetActive(isOffered);
        if (OkButton != null) OkButton.SetActive(!isOffered);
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
        if (!isVideoAwaited || Clips.CurrentPlacement != AdMobController.AdPlacement.RepeatTournament) return;
        isVideoAwaited = false;
        LevelTournamentManager.Instance.EndWait();
    }

    private void OnAdVideoFailed() => isVideoAwaited = false;

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
