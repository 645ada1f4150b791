using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The button that brings a life for watching an advertisement (a clip). Only players who have no life are offered one.
/// </summary>
public sealed partial class LifeScreen
{
    /// <summary>Seconds without taps after the clip.</summary>
    private const float ClipTime = 1;

    public SceneObject? VideoButton;

    /// <summary>This window has asked for a clip and has not heard of its end yet.</summary>
    private bool isVideoAwaited;

    public void OnVideoButtonClicked(Button button)
    {
        if (!WindowTaps.TryTap(button))
            return;
        if (Internet.IsReachable)
            StartRoutine(ShowVideo(button.Object));
        else
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);
    }

    public IEnumerator<Wait> ShowVideo(SceneObject pressedButton)
    {
        yield return Wait.Seconds(ButtonTime);
        pressedButton.SetActive(false);
        isVideoAwaited = true;
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.LifeScreen);
    }

    /// <summary>Offers the clip if the player had no life when the window opened.</summary>
    private void OnClipReady()
    {
        if (closesWithFirstLife && !isVideoAwaited)
            Show(VideoButton, AdMobController.Instance.IsAdAvailable());
    }

    /// <summary>
    /// Every open window hears of the end of every clip. This asks whether it was the clip of this window.
    /// </summary>
    private bool IsOwnClip =>
        isVideoAwaited && AdMobController.Instance.CurrentPlacement == AdMobController.AdPlacement.LifeScreen;

    public void OnAdVideoCompleted()
    {
        if (!IsOwnClip)
            return;
        isVideoAwaited = false;
        ClipCounts.Count(ClipResult.Completed);
        NewestLevelCounts.Add(LevelCounter.TotalAdSeen, 1);
        InputController.Instance.DisableInputFor(ClipTime);
        // Before the new life closes this window: the next window must not open over the heart that flies to its place.
        var map = MapScreen.Instance;
        if (map != null)
            MapQueue.Hold();
        Lives.AddLives(1);
        OnClose();
        if (map != null)
            map.Object.Require<NewLife>().Show();
    }

    public void OnAdVideoFailed()
    {
        if (!IsOwnClip)
            return;
        isVideoAwaited = false;
        ClipCounts.Count(ClipResult.Failed);
    }
}
