using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Playing on for an advertising clip, or for a turn of the wheel.</summary>
public sealed partial class RescueScreen
{
    /// <summary>
    /// The wheel can be turned without coins. After a free turn, a time has to pass until the next one.
    /// </summary>
    public bool IsSpinFree { get; private set; } = true;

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
        StackButtons();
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

    // ---- The wheel ----

    /// <summary>The window of the wheel gives the player what was won, and lets the level go on.</summary>
    public void OnSpinButtonPress(Button button)
    {
        if (IsAnswered || !WindowTaps.TryTap(button))
            return;
        MakeRoom();
        ScreenStack.Instance.OpenScreen("SpinScreen");
    }

    public void OnSpinHelpButtonClick()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(ShortPause);
        ScreenStack.Instance.OpenScreen("Spin_Help");
    }

    /// <summary>Shows the button of the wheel, and whether a turn is free now.</summary>
    private void ShowSpin()
    {
        SpinClock.Instance.Resume();
        IsSpinFree = !SpinClock.IsPaid;
        if (Content == null || Content.Find("Spin") is not { } spin)
            return;
        spin.SetActive(true);
        var caption = (LevelScreen.IsTimed, IsSpinFree) switch
        {
            (true, true) => "txtFreeSeconds",
            (true, false) => "txtWinSeconds",
            (false, true) => "txtFreeMoves",
            (false, false) => "txtWinMoves",
        };
        spin.Require("btn-spin/Text-extramove").Require<TextView>().SetTextById(caption);
        spin.ShowPart("btn-spin/spin/Free", IsSpinFree);
        spin.ShowPart("btn-spin/spin/Paid", !IsSpinFree);
        spin.ShowPart("SpinTimer", !IsSpinFree);
        StackButtons();
    }

    /// <summary>Hears every second how long it is until the next free turn.</summary>
    private void OnSpinTimer(TimeSpan left)
    {
        var mayStillSpin = answer is Answer.None or Answer.WatchesClip;
        if (mayStillSpin && !IsSpinFree && left <= TimeSpan.Zero)
            ShowSpin();
    }
}
