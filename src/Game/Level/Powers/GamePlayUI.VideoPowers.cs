using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Players who are stuck, short of coins and out of a power can watch a video for it: its button then has a badge that says so.</summary>
public partial class GamePlayUI
{
    private const string VideoHelpKey = "VideoPowerHelpShown", VideoBadge = "img-Video";
    private const float TrailTime = 0.3f;

    /// <summary>Explains the badges, once.</summary>
    public SceneObject? PowerVideoHelp;

    private IDisposable? videoHelp;

    /// <summary>As soon as the player has a free hand: the level may still be opening, or a lesson running.</summary>
    public IEnumerator<Wait> OfferVideosForPowers()
    {
        while (!MayAsk) yield return Wait.Frame;
        EnableVideoButtonOnPowers();
        // Its button lies over the board.
        if (PowerVideoHelp != null && PowerVideoHelp.ActiveSelf) InputController.instance.IgnoreStrayTaps();
    }

    public void EnableVideoButtonOnPowers()
    {
        if (!AdMobController.Instance.IsAdAvailable(AdMobController.AdPlacement.FreePower) || !CheckForWatchVideoPopup()
            || UserProfile.CurrentLevel != UserProfile.LastUnlokedLevel) return;
        if (Settings.GetInt(VideoHelpKey) == 1)
        {
            foreach (var id in EmptyPowers) setGamePowerTextCount(id, isFromVideo: true);
            return;
        }

        videoHelp = Pauses.For("help for clips");
        isHelpOnScreen = true;
        Show(PowerVideoHelp, true);
        Girl_Character.SetHidden(true);
        Analytics.Instance.Watch_video_popup_display(UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture));
        Settings.SetInt(VideoHelpKey, 1);
    }

    /// <summary>Whether the player has lost the level often, has few coins and few powers, and none left of one.</summary>
    public bool CheckForWatchVideoPopup()
    {
        var remote = FirebaseController.Instance.remoteConfig;
        var retries = UserProfile.instance.GetLevelData(UserProfile.CurrentLevel, "") is { LevelScore: 0 } record ? record.LevelRetry : 0;
        return UserProfile.CurrencyBalance <= remote.watchvideo_gameplay_min_coins && retries >= remote.watchvideo_gameplay_retry
            && OfferedPowers.Sum(UserProfile.instance.GetPowerCount) <= remote.watchvideo_gameplay_min_powercount && EmptyPowers.Count > 0;
    }

    public void OnWatchVideoGreatButtonPressed(Button button) =>
        this.Tap(button, GameUIController.ButtonTypes.green_button_type_2, nameof(OnWatchVideoGreatButton));

    public void OnWatchVideoGreatButton() => StartRoutine(SendVideoBadges());

    private IEnumerator<Wait> SendVideoBadges()
    {
        var from = PowerVideoHelp == null ? default : PowerVideoHelp.Require("img-bg/btn-great").Position;
        Show(PowerVideoHelp, false);
        Girl_Character.SetHidden(false);
        videoHelp?.Dispose();
        isHelpOnScreen = false;
        foreach (var id in EmptyPowers) StartRoutine(FlyToPower(id, from, "badge-video"));
        yield return Wait.Seconds(TrailTime);
        foreach (var id in EmptyPowers) setGamePowerTextCount(id, isFromVideo: true);
    }

    /// <summary>A power that is in the stock already comes out of a box and flies to its button, which then counts it.</summary>
    internal void ReceivePower(int id) => StartRoutine(Receive(id));

    private IEnumerator<Wait> Receive(int id)
    {
        if (Power.Of(id)?.Reward is { } kind && ButtonOf(id) is { } button && RewardsCommonPopup.Open() is { } box)
        {
            box.StartRoutine(box.StartRewardsAnimationForFreePowers(kind, button, true));
            while (box != null) yield return Wait.Frame;
            Sparkle(button);
        }

        setGamePowerTextCount(id);
    }

    /// <summary>Something flies to the button of a power, and sparkles there.</summary>
    private IEnumerator<Wait> FlyToPower(int id, System.Numerics.Vector3 from, string sprite)
    {
        if (ButtonOf(id) is not { } button || Templates.Load("GamePlay/video-animation-trail") is not { } template) yield break;
        var flying = template.Spawn(Object);
        flying.Require<ImageView>().Sprite = sprite;
        flying.Position = from;
        flying.DoMove(button.Position with { Z = from.Z }, TrailTime).SetEase(Ease.InSine);
        yield return Wait.Seconds(TrailTime);
        Destroy(flying);
        Sparkle(button);
    }

    private List<int> EmptyPowers => OfferedPowers.FindAll(id => UserProfile.instance.GetPowerCount(id) < 1);
}
