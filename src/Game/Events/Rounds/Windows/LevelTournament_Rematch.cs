/*
 * Offers a clip that ends the wait for the harder levels. While enabled it listens to the clip
 * events; a tap on the video button marks the clip as awaited and shows it, and its completion
 * calls EndWait. No clip handler closes the window: OnFrame does that once the remaining time is
 * below 1.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A won tournament will return with harder levels; a clip ends the wait. It closes with the wait.</summary>
public sealed class LevelTournament_Rematch : Component
{
    public RewardRow? PowerContainer;

    public SceneObject? BtnOk, btnWatchVideo;

    /// <summary>All who listen hear of every clip; this one was asked for here.</summary>
    private bool isVideoAwaited;

    private static AdMobController Clips => AdMobController.Instance;

    protected override void OnEnable()
    {
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        if (PowerContainer != null) PowerContainer.Show(LevelTournamentManager.Instance.CurrentTournamentDetails.rewards);
        OfferClip(Clips.IsAdAvailable(AdMobController.AdPlacement.ReMatchEvent));
    }

    protected override void OnDisable()
    {
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
    }

    protected override void OnFrame()
    {
        if (LevelTournamentTimer_Repeat.Instance.RemainingTime_Repeat < 1) OnClose();
    }

    /// <summary>
    /// Swaps the two buttons: without a clip on offer, BtnOk stands in for the video button.
    /// </summary>
    private void OfferClip(bool isOffered)
    {
        if (btnWatchVideo != null) btnWatchVideo.SetActive(isOffered);
        if (BtnOk != null) BtnOk.SetActive(!isOffered);
    }

    public void OnWatchVideoBtnPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.blue_button_type_1, nameof(OnWatchVideoClicked));

    public void OnWatchVideoClicked()
    {
        // Checked before anything changes, so the offer stays and can be tapped again.
        if (!Internet.IsReachable)
        {
            StackManager.instance.ShowMessage("txt_error", "msg_internet", false);
            return;
        }

        OfferClip(false);
        // Set before the clip is requested, or a completion reported during that call would be
        // ignored.
        isVideoAwaited = true;
        Clips.ShowRewardedVideo(AdMobController.AdPlacement.ReMatchEvent);
    }

    private void OnAdVideoCompleted()
    {
        // The flag is cleared before EndWait, so a repeated report of the same clip does not end
        // the wait twice.
        if (!isVideoAwaited || Clips.currentAd != AdMobController.AdPlacement.ReMatchEvent) return;
        isVideoAwaited = false;
        LevelTournamentManager.Instance.EndWait();
    }

    private void OnAdVideoFailed() => isVideoAwaited = false;

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
