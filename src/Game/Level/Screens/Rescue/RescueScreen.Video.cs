using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Playing on for an advertising clip.</summary>
public sealed partial class RescueScreen
{
    /// <summary>
    /// Every open window hears of the end of every clip. This asks whether it was the clip of this window.
    /// </summary>
    private bool IsOwnClip =>
        answer == Answer.WatchesClip && AdMobController.Instance.CurrentPlacement == AdMobController.AdPlacement.Rescue;

    public void OnWatchButtonPress(Button button)
    {
        if (IsAnswered || !WindowTaps.TryTap(button))
            return;
        if (!Internet.IsReachable || !AdMobController.Instance.IsAdAvailable())
        {
            MakeRoom();
            ScreenStack.Instance.OpenScreen("CommonPopup_rescue");
            return;
        }

        button.Object.SetActive(false);
        if (Content != null)
            RescueButtons.Stack(Content);
        answer = Answer.WatchesClip;
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.Rescue);
    }

    public void OnAdVideoCompleted()
    {
        if (!IsOwnClip)
            return;
        answer = Answer.Given;
        LevelController.Instance!.ClipHelp.NoteRescue();
        ClipCounts.Count(ClipResult.Completed);
        NewestLevelCounts.Add(LevelCounter.FreeRescue, 1);
        Analytics.Instance.LogVideoPlace(PlaceName);
        Screen.Rescue.Take(RescueWay.Clip, Object);
    }

    /// <summary>The offer stays open, with the other ways to play on.</summary>
    public void OnAdVideoFailed()
    {
        if (IsOwnClip)
            answer = Answer.None;
    }
}
