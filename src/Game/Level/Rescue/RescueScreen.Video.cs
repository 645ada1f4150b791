using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Playing on for an advertising clip. While it runs, <see cref="Answer.WatchesClip"/> keeps the other buttons shut.
/// </summary>
public sealed partial class RescueScreen
{
    /// <summary>Calls <see cref="OnClipSeen"/> or <see cref="OnClipFailed"/> while the window is open.</summary>
    private readonly AwaitedClip clip = new(AdMobController.AdPlacement.Rescue);

    public void OnWatchButtonPress(Button button)
    {
        if (IsAnswered || !ButtonTaps.TryTap(button))
            return;
        if (!Internet.IsReachable || !AdMobController.Instance.IsClipAvailable())
        {
            StepAsideForWindow();
            ScreenStack.Instance.OpenScreen("CommonPopup_rescue");
            return;
        }

        button.Object.SetActive(false);
        RescueButtons.Stack(Block!.Content);
        answer = Answer.WatchesClip;
        clip.Play();
    }

    private void OnClipSeen()
    {
        answer = Answer.Decided;
        LevelController.Instance!.WinsWithoutClips.RecordRescue();
        ClipCounts.Count(ClipResult.Completed);
        NewestLevelCounts.AddClipForRescue();
        Analytics.Instance.LogClipPlace(RescueReports.PlaceName);
        Screen.Rescue.Accept(RescuePayment.Clip, window: Object);
    }

    /// <summary>The offer stays open with the other ways to play on. The button for a clip stays hidden.</summary>
    private void OnClipFailed() => answer = Answer.None;
}
