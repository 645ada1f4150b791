using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The button that brings a life for watching an advertisement (a clip). It is offered to players who have no life, and
/// while the friends' network is switched off, to all who lack one.
/// </summary>
public sealed partial class LifeScreen
{
    /// <summary>Seconds without taps after the clip.</summary>
    private const float PauseAfterClip = 1;

    public SceneObject? VideoButton;

    /// <summary>Calls <see cref="OnClipSeen"/> or <see cref="OnClipFailed"/> while the window is open.</summary>
    private readonly AwaitedClip clip = new(AdMobController.AdPlacement.LifeScreen);

    public void OnVideoButtonClicked(Button button)
    {
        if (!ButtonTaps.TryTap(button))
            return;
        if (Internet.IsReachable)
            StartRoutine(ShowVideo(button.Object));
        else
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
    }

    public IEnumerator<Wait> ShowVideo(SceneObject pressedButton)
    {
        yield return Wait.Seconds(ButtonTime);
        pressedButton.SetActive(false);
        clip.Play();
    }

    /// <summary>Offers the clip if the player had no life when the window opened.</summary>
    private void OnClipReady()
    {
        if (closesWithFirstLife && !clip.IsAwaited)
            VideoButton.SetShown(AdMobController.Instance.IsClipAvailable());
    }

    private void OnClipSeen()
    {
        ClipCounts.Count(ClipResult.Completed);
        NewestLevelCounts.AddClip();
        InputController.Instance.DisableInputFor(PauseAfterClip);
        // Before the new life closes this window: the next window must not open over the heart that flies to its place.
        // NewLife releases the queue when the heart has landed.
        var map = MapScreen.Instance;
        if (map != null)
            MapQueue.Hold();
        // txt_lifeForClip says "one".
        Lives.AddLives(1);
        OnClose();
        if (map != null)
            map.Object.Require<NewLife>().Show();
    }

    private static void OnClipFailed() => ClipCounts.Count(ClipResult.Failed);
}
