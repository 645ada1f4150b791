using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A clip brings one boost more, drawn by chance, and the level begins.</summary>
public partial class BoostScreen
{
    private const float AskTime = 1;

    /// <summary>A clip has been watched, and no level has begun since: the game may have been closed in between.</summary>
    private const string OwedKey = "BoostForClipOwed";

    internal const string VideoHelpKey = "BoostVideoHelpShown";

    public SceneObject? VideoButton, VideoHelp;

    /// <summary>All who listen hear of every clip; this one was asked for here.</summary>
    private bool isVideoAwaited;

    private bool IsOwnClip => isVideoAwaited && AdMobController.Instance.CurrentPlacement == AdMobController.AdPlacement.BoostScreen;

    private void ShowVideoButton()
    {
        var isOffered = Powers.Any(IsOpen) && AdMobController.Instance.IsAdAvailable();
        if (VideoButton != null) VideoButton.SetActive(isOffered);
    }

    /// <summary>Says once what the button is for, to those who go on to a new level.</summary>
    private void PlanVideoHelp()
    {
        StopRoutine(nameof(ExplainVideo));
        if (VideoHelp != null && UserProfile.CurrentLevel == LastLevel && !Settings.Has(VideoHelpKey) && VideoButton != null && VideoButton.ActiveSelf)
            StartRoutine(nameof(ExplainVideo));
    }

    public IEnumerator<Wait> ExplainVideo()
    {
        // It opens again by itself, even if the window goes meanwhile.
        InputController.Instance.DisableInputFor(BoostHelpDelay);
        yield return Wait.Seconds(BoostHelpDelay);
        Settings.SetInt(VideoHelpKey, 1);
        ShowVideoHelp();
        // Any tap takes it away.
        InputController.Instance.IgnoreStrayTaps();
    }

    public void ShowVideoHelp()
    {
        if (VideoHelp != null) VideoHelp.SetActive(true);
    }

    public void OnVideoButtonPressed(Button button)
    {
        if (!WindowTaps.TryTap(button, AskTime)) return;
        if (VideoHelp != null) VideoHelp.SetActive(false);
        CallLater(nameof(ShowVideoAd), GameUIController.TapDelay);
    }

    public void ShowVideoAd()
    {
        isVideoAwaited = true;
        AdMobController.Instance.ShowRewardedVideo(AdMobController.AdPlacement.BoostScreen);
    }

    public void OnAdVideoCompleted()
    {
        if (!IsOwnClip) return;
        isVideoAwaited = false;
        Settings.SetInt(OwedKey, 1);
        UserProfile.Instance.CountFreePowers(1, alsoDuringEvents: false);
        CloudGateway.Instance.CountClip(ClipResult.Completed);
        InputController.Instance.DisableInputFor(AskTime);
        // It names the boost, grants it and starts the level when it closes.
        var window = Templates.Exists("UIScreeens/" + nameof(BoostVideoReward)) ? ScreenStack.Instance.OpenScreen(nameof(BoostVideoReward)) : null;
        if (window != null && window.Get<BoostVideoReward>() is { } reward) reward.BringTo(this);
        else GrantAndStart();
    }

    public void OnAdVideoFailed()
    {
        if (!IsOwnClip) return;
        isVideoAwaited = false;
        CloudGateway.Instance.CountClip(ClipResult.Failed);
        ShowVideoButton();
    }

    private void GrantOwedPower()
    {
        if (Settings.Has(OwedKey) && !OfferedBoosts.Exists(power => power.IsFree)) GrantFreePower(PickFreePower());
    }

    public int PickFreePower() => BoostVideoReward.PickPower(IsBossLevel, OfferedBoosts);

    /// <summary>Grants the boost without a word.</summary>
    public void GrantAndStart()
    {
        GrantFreePower(PickFreePower());
        StartLevel();
    }

    /// <summary>The level places it besides those that were chosen.</summary>
    internal void GrantFreePower(int id)
    {
        if (RecordOf(id) is not { } power) return;
        power.AddFree();
        ShowBoost(id);
    }
}
