using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A clip brings one boost more, drawn by chance, and the level begins.</summary>
public partial class BoostScreen
{
    private const float AskTime = 1;

    /// <summary>A clip has been watched, and no level has begun since: the game may have been closed in between.</summary>
    private const string OwedKey = "BoostForClipOwed";

    internal const string VideoHelpKey = "BoostVideoHelpShown";

    public SceneObject? btnVideo, watchVideoHelp;

    /// <summary>All who listen hear of every clip; this one was asked for here.</summary>
    private bool isVideoAwaited;

    private bool IsOwnClip => isVideoAwaited && AdMobController.Instance.currentAd == AdMobController.AdPlacement.BoostScreen;

    private void ShowVideoButton()
    {
        var isOffered = Powers.Any(IsOpen) && AdMobController.Instance.IsAdAvailable(AdMobController.AdPlacement.BoostScreen);
        if (btnVideo != null) btnVideo.SetActive(isOffered);
    }

    /// <summary>Says once what the button is for, to those who go on to a new level.</summary>
    private void PlanVideoHelp()
    {
        StopRoutine(nameof(ExplainVideo));
        if (watchVideoHelp != null && UserProfile.CurrentLevel == LastLevel && !Settings.Has(VideoHelpKey) && btnVideo != null && btnVideo.ActiveSelf)
            StartRoutine(nameof(ExplainVideo));
    }

    public IEnumerator<Wait> ExplainVideo()
    {
        // It opens again by itself, even if the window goes meanwhile.
        InputController.instance.DisableInputForDelay(BoostHelpDelay);
        yield return Wait.Seconds(BoostHelpDelay);
        Settings.SetInt(VideoHelpKey, 1);
        ShowVideoHelp();
        // Any tap takes it away.
        InputController.instance.IgnoreStrayTaps();
    }

    public void ShowVideoHelp()
    {
        if (watchVideoHelp != null) watchVideoHelp.SetActive(true);
    }

    public void OnVideoButtonPressed(Button button)
    {
        if (!this.TryTap(button, GameUIController.ButtonTypes.Circlebutton_orange, AskTime)) return;
        if (watchVideoHelp != null) watchVideoHelp.SetActive(false);
        CallLater(nameof(ShowVideoAd), GameUIController.instance.OnButtonClickMethodInvokeDelay);
    }

    public void ShowVideoAd()
    {
        isVideoAwaited = true;
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.BoostScreen);
    }

    public void SupersonicAds_OnAdVideoCompleted()
    {
        if (!IsOwnClip) return;
        isVideoAwaited = false;
        Settings.SetInt(OwedKey, 1);
        UserProfile.instance.UpdateFreePowersInLevel(1, ignoreCondition: false);
        DataBaseManager.instance.UpdateAdViewData(AdResponse.Completed);
        InputController.instance.DisableInputForDelay(AskTime);
        // It names the boost, grants it and starts the level when it closes.
        var window = Templates.Exists("UIScreeens/" + nameof(BoostVideoReward)) ? StackManager.instance.SpawnUIScreen(nameof(BoostVideoReward)) : null;
        if (window != null && window.Get<BoostVideoReward>() is { } reward) reward.SetVariables(Object, isBossLevel);
        else SetPowers();
    }

    public void SupersonicAds_OnAdVideoFailed()
    {
        if (!IsOwnClip) return;
        isVideoAwaited = false;
        DataBaseManager.instance.UpdateAdViewData(AdResponse.Failed);
        ShowVideoButton();
    }

    private void GrantOwedPower()
    {
        if (Settings.Has(OwedKey) && !powerDetails.Exists(power => power.isGetFreePower)) GrantFreePower(GetRewardedPowerId());
    }

    public int GetRewardedPowerId() => BoostVideoReward.PickPower(isBossLevel, powerDetails);

    /// <summary>Grants the boost without a word.</summary>
    public void SetPowers()
    {
        GrantFreePower(GetRewardedPowerId());
        StartGameWithDelay();
    }

    /// <summary>The level places it besides those that were chosen.</summary>
    private void GrantFreePower(int id)
    {
        if (RecordOf(id) is not { } power) return;
        power.isGetFreePower = true;
        power.GetFreePowerCount++;
        SetPowerData(id);
    }
}
