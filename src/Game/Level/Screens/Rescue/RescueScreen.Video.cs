using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The offer for a clip, and for a turn of the wheel.</summary>
public sealed partial class RescueScreen
{
    public bool isFreeSpin = true;

    /// <summary>All who listen hear of every clip; this one was asked for here.</summary>
    private bool isVideoAwaited;

    private bool IsOwnClip => isVideoAwaited && AdMobController.Instance.currentAd == AdMobController.AdPlacement.Rescue;

    /// <summary>Nothing else settles the offer any more: a clip that was watched pays a moment after it has closed.</summary>
    private bool IsTaken => IsBeingSettled || isVideoAwaited;

    public void OnWatchButtonPress(Button button)
    {
        if (IsTaken || !this.TryTap(button, GameUIController.ButtonTypes.None)) return;
        if (!Internet.IsReachable || !AdMobController.Instance.IsAdAvailable(AdMobController.AdPlacement.Rescue))
        {
            MakeRoom();
            StackManager.instance.SpawnUIScreen("CommonPopup_rescue");
            return;
        }

        button.Object.SetActive(false);
        StackButtons();
        isVideoAwaited = true;
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.Rescue);
    }

    public void AdMobController_OnAdVideoCompleted()
    {
        if (!IsOwnClip || IsBeingSettled) return;
        isVideoAwaited = false;
        IsBeingSettled = true;
        GameProcess.instance!.othervideowatched = false;
        DataBaseManager.instance.UpdateAdViewData(AdResponse.Completed);
        UserProfile.instance.UpdateLevelField(UserProfile.UpdatedLevelDataField.FreeRescue, 1);
        Analytics.Instance.Log_WatchVideoLocations(PlaceName);
        Screen.GoOnAfterRescue(isFromVideo: true, isFromSpin: false, Object);
    }

    /// <summary>The offer stays with its other choices.</summary>
    public void AdMobController_OnAdVideoFailed()
    {
        if (IsOwnClip) isVideoAwaited = false;
    }

    // ---- The wheel. It rescues the level itself ----

    public void OnSpinButtonPress(Button button)
    {
        if (IsTaken || !this.TryTap(button, GameUIController.ButtonTypes.None)) return;
        MakeRoom();
        StackManager.instance.SpawnUIScreen("SpinScreen");
    }

    public void OnSpinHelpButtonClick()
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(ShortPause);
        StackManager.instance.SpawnUIScreen("Spin_Help");
    }

    /// <summary>After a free turn the next one costs coins until the time is over.</summary>
    private void SetSpinUI()
    {
        Spin_Timer.Instance.Resume();
        isFreeSpin = !Spin_Timer.IsPaid;
        if (Content == null || Content.Find("Spin") is not { } spin) return;
        spin.SetActive(true);
        spin.Require("btn-spin/Text-extramove").Require<TextView>().setTextWithID(
            (isFreeSpin, GamePlayUI.IsTimed) switch
            {
                (true, false) => "txtFreeMoves",
                (true, true) => "txtFreeSeconds",
                (false, false) => "txtWinMoves",
                (false, true) => "txtWinSeconds",
            },
            false);
        spin.ShowPart("btn-spin/spin/Free", isFreeSpin);
        spin.ShowPart("btn-spin/spin/Paid", !isFreeSpin);
        spin.ShowPart("SpinTimer", !isFreeSpin);
        StackButtons();
    }

    /// <summary>Once the wheel is free again the offer says so, unless it is being settled.</summary>
    private void OnSpinTimer(TimeSpan left)
    {
        if (!IsBeingSettled && !isFreeSpin && left <= TimeSpan.Zero) SetSpinUI();
    }
}
