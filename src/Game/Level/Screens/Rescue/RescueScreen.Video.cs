using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Playing on for an advertising clip, or for a turn of the wheel.</summary>
public sealed partial class RescueScreen
{
    /// <summary>
    /// The wheel can be turned without coins. After a free turn, a time has to pass until the next one.
    /// </summary>
    public bool IsSpinFree { get; private set; } = true;

    /// <summary>This window has asked for a clip and has not heard of its end yet.</summary>
    private bool isVideoAwaited;

    /// <summary>
    /// Every open window hears of the end of every clip. This asks whether it was the clip of this window.
    /// </summary>
    private bool IsOwnClip =>
        isVideoAwaited && AdMobController.Instance.CurrentPlacement == AdMobController.AdPlacement.Rescue;

    public void OnWatchButtonPress(Button button)
    {
        if (IsTaken || !WindowTaps.TryTap(button))
            return;
        if (!Internet.IsReachable || !AdMobController.Instance.IsAdAvailable())
        {
            MakeRoom();
            ScreenStack.Instance.OpenScreen("CommonPopup_rescue");
            return;
        }

        button.Object.SetActive(false);
        StackButtons();
        isVideoAwaited = true;
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.Rescue);
    }

    public void OnAdVideoCompleted()
    {
        if (!IsOwnClip || isBeingSettled)
            return;
        isVideoAwaited = false;
        isBeingSettled = true;
        LevelController.Instance!.NoteVideoRescue();
        CloudGateway.Instance.CountClip(ClipResult.Completed);
        UserProfile.Instance.AddToCounter(UserProfile.LevelCounter.FreeRescue, 1);
        Analytics.Instance.LogVideoPlace(PlaceName);
        Screen.GoOnAfterRescue(RescueWay.Clip, Object);
    }

    /// <summary>The offer stays open, with the other ways to play on.</summary>
    public void OnAdVideoFailed()
    {
        if (IsOwnClip)
            isVideoAwaited = false;
    }

    // ---- The wheel ----

    /// <summary>The window of the wheel gives the player what was won, and lets the level go on.</summary>
    public void OnSpinButtonPress(Button button)
    {
        if (IsTaken || !WindowTaps.TryTap(button))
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

    private void ShowSpin()
    {
        SpinClock.Instance.Resume();
        IsSpinFree = !SpinClock.IsPaid;
        if (Content == null || Content.Find("Spin") is not { } spin)
            return;
        spin.SetActive(true);
        var caption = LevelScreen.IsTimed
            ? IsSpinFree
                ? "txtFreeSeconds"
                : "txtWinSeconds"
            : IsSpinFree
                ? "txtFreeMoves"
                : "txtWinMoves";
        spin.Require("btn-spin/Text-extramove").Require<TextView>().SetTextById(caption);
        spin.ShowPart("btn-spin/spin/Free", IsSpinFree);
        spin.ShowPart("btn-spin/spin/Paid", !IsSpinFree);
        spin.ShowPart("SpinTimer", !IsSpinFree);
        StackButtons();
    }

    /// <summary>Hears every second how long it is until the next free turn.</summary>
    private void OnSpinTimer(TimeSpan left)
    {
        if (!isBeingSettled && !IsSpinFree && left <= TimeSpan.Zero)
            ShowSpin();
    }
}
