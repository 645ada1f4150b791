using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Players who are stuck, short of coins and out of a power can watch a video for it: its button then has a badge that says so.</summary>
public partial class LevelScreen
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
        ShowVideoBadges();
        // Its button lies over the board.
        if (PowerVideoHelp != null && PowerVideoHelp.ActiveSelf) InputController.Instance.IgnoreStrayTaps();
    }

    public void ShowVideoBadges()
    {
        if (!AdMobController.Instance.IsAdAvailable() || !IsShortOfPowers()
            || UserProfile.CurrentLevel != UserProfile.LastUnlockedLevel) return;
        if (Settings.GetInt(VideoHelpKey) == 1)
        {
            foreach (var id in EmptyPowers) ShowPowerCount(id, isFromVideo: true);
            return;
        }

        videoHelp = Pauses.For("help for clips");
        BeginHelp();
        Show(PowerVideoHelp, true);
        GirlCharacter.SetHidden(true);
        Analytics.Instance.LogVideoPopupShown(UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture));
        Settings.SetInt(VideoHelpKey, 1);
    }

    /// <summary>Whether the player has lost the level often, has few coins and few powers, and none left of one.</summary>
    public bool IsShortOfPowers()
    {
        var remote = FirebaseController.Instance.Config;
        var retries = UserProfile.Instance.GetLevelRecord(UserProfile.CurrentLevel, "") is { LevelScore: 0 } record ? record.LevelRetry : 0;
        return UserProfile.CoinBalance <= remote.watchvideo_gameplay_min_coins && retries >= remote.watchvideo_gameplay_retry
            && OfferedPowers.Sum(UserProfile.Instance.GetPowerCount) <= remote.watchvideo_gameplay_min_powercount && EmptyPowers.Count > 0;
    }

    public void OnWatchVideoGreatButtonPressed(Button button) =>
        this.Tap(button, nameof(OnWatchVideoGreatButton));

    public void OnWatchVideoGreatButton() => StartRoutine(SendVideoBadges());

    private IEnumerator<Wait> SendVideoBadges()
    {
        var from = PowerVideoHelp == null ? default : PowerVideoHelp.Require("img-bg/btn-great").Position;
        Show(PowerVideoHelp, false);
        GirlCharacter.SetHidden(false);
        videoHelp?.Dispose();
        EndHelp();
        foreach (var id in EmptyPowers) StartRoutine(FlyToPower(id, from, "badge-video"));
        yield return Wait.Seconds(TrailTime);
        foreach (var id in EmptyPowers) ShowPowerCount(id, isFromVideo: true);
    }

    /// <summary>A power that is in the stock already comes out of a box and flies to its button, which then counts it.</summary>
    internal void ReceivePower(int id) => StartRoutine(Receive(id));

    private IEnumerator<Wait> Receive(int id)
    {
        if (Power.Of(id)?.Reward is { } kind && ButtonOf(id) is { } button && RewardBoxWindow.Open() is { } box)
        {
            box.StartRoutine(box.ShowPowerReward(kind, button, true));
            while (box != null) yield return Wait.Frame;
            Sparkle(button);
        }

        ShowPowerCount(id);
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

    private List<int> EmptyPowers => OfferedPowers.FindAll(id => UserProfile.Instance.GetPowerCount(id) < 1);
}
