using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The offer for a clip, and for a turn of the wheel.</summary>
public sealed partial class RescueScreen
{
    public bool IsSpinFree { get; private set; } = true;

    /// <summary>All who listen hear of every clip; this one was asked for here.</summary>
    private bool isVideoAwaited;

    private bool IsOwnClip => isVideoAwaited && AdMobController.Instance.CurrentPlacement == AdMobController.AdPlacement.Rescue;

    /// <summary>Nothing else settles the offer any more: a clip that was watched pays a moment after it has closed.</summary>
    private bool IsTaken => isBeingSettled || isVideoAwaited;

    public void OnWatchButtonPress(Button button)
    {
        if (IsTaken || !WindowTaps.TryTap(button)) return;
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
        if (!IsOwnClip || isBeingSettled) return;
        isVideoAwaited = false;
        isBeingSettled = true;
        LevelController.Instance!.NoteVideoRescue();
        CloudGateway.Instance.CountClip(ClipResult.Completed);
        UserProfile.Instance.AddToCounter(UserProfile.LevelCounter.FreeRescue, 1);
        Analytics.Instance.LogVideoPlace(PlaceName);
        Screen.GoOnAfterRescue(RescueWay.Clip, Object);
    }

    /// <summary>The offer stays with its other choices.</summary>
    public void OnAdVideoFailed()
    {
        if (IsOwnClip) isVideoAwaited = false;
    }

    // ---- The wheel. It rescues the level itself ----

    public void OnSpinButtonPress(Button button)
    {
        if (IsTaken || !WindowTaps.TryTap(button)) return;
        MakeRoom();
        ScreenStack.Instance.OpenScreen("SpinScreen");
    }

    public void OnSpinHelpButtonClick()
    {
        if (!InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(ShortPause);
        ScreenStack.Instance.OpenScreen("Spin_Help");
    }

    /// <summary>After a free turn the next one costs coins until the time is over.</summary>
    private void ShowSpin()
    {
        SpinClock.Instance.Resume();
        IsSpinFree = !SpinClock.IsPaid;
        if (Content == null || Content.Find("Spin") is not { } spin) return;
        spin.SetActive(true);
        spin.Require("btn-spin/Text-extramove").Require<TextView>().SetTextById(
            (IsSpinFree, LevelScreen.IsTimed) switch
            {
                (true, false) => "txtFreeMoves",
                (true, true) => "txtFreeSeconds",
                (false, false) => "txtWinMoves",
                (false, true) => "txtWinSeconds",
            });
        spin.ShowPart("btn-spin/spin/Free", IsSpinFree);
        spin.ShowPart("btn-spin/spin/Paid", !IsSpinFree);
        spin.ShowPart("SpinTimer", !IsSpinFree);
        StackButtons();
    }

    /// <summary>Once the wheel is free again the offer says so, unless it is being settled.</summary>
    private void OnSpinTimer(TimeSpan left)
    {
        if (!isBeingSettled && !IsSpinFree && left <= TimeSpan.Zero) ShowSpin();
    }
}
