using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The result of a lost level: what was left to do, and the way to another try. It notes the attempt in the record.</summary>
public sealed class LevelFail : Component, INavigationController, IWindow
{
    private const string Offer = "UIScreeens/OfferScreen-LevelComplete";

    /// <summary>One row, kept hidden: picture, count left, tick.</summary>
    public SceneObject? ObjectiveTemplate;

    public TextView? title, remark;

    /// <summary>The level had a boss.</summary>
    public bool IsMoleEnabled;

    /// <summary>The offer that is shown on this window, if one is running.</summary>
    public SceneObject? offerscreen;

    public LevelData? data;

    private List<SceneObject> rows = [];

    protected override void OnEnable()
    {
        AdsAttemptCounter.IncreaseAttemptCount();
        Analytics.Instance.LogScreenName("level_failed");
        StartupOfferController.Instance.doShowPopup = true;
        var screen = GamePlayUI.instance!;
        screen.isGamePaused = true;
        screen.HasWatchedVideoInRescue = false;
        if (screen.gameplayBG != null) screen.gameplayBG.Stop();
        Object.audio_playOneShot(GamePlaySounds.instance.LevelFailedSound);
        if (AudioManager.MusicStatus && Object.audioSource() is { } music) music.PlayDelayed(2);
        if (Object.Find("LevelFailed-Content/MainContent/Top-Panel/level-fail-heart-fly") is { } heart)
            heart.SetActive(LifeController.instance == null || LifeController.instance.CheckForInfiniteEnergyTimer() <= 0);
        ShowLevelObjective();
        SetTitleText();
        SetOtherData();
        ShowOffer();
        var league = LeagueManager.Instance;
        if (league.doShowLeaderboardScreenAfterLevel && league.doShowLeaderboardScreen) league.didPlayedLevel = true;
    }

    protected override void OnDisable()
    {
        if (AdMobController_Interstitial.Instance.IsAdAvailable && AdsAttemptCounter.DoDisplayAd()) AdMobController_Interstitial.Instance.ShowInterstitial();
        if (Object.audioSource() is { } music) music.Stop();
        if (offerscreen != null) Destroy(offerscreen);
        foreach (var row in rows) Destroy(row);
        rows.Clear();
        IsMoleEnabled = false;
        HandIntroOver();
    }

    public bool OnBackButton() => true;

    bool IWindow.EndsLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    public void SetTitleText()
    {
        var level = UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);
        if (title != null) title.setFormattedTextWithID("txt_levelFailed", new TextFormation("###", level));
    }

    /// <summary>Counts the lost try, until the level is won for the first time. At once: the player may leave the game now.</summary>
    public void SetOtherData()
    {
        var records = GamePlayUI.IsMapSpecial ? UserProfile.ThemelevelDetails : UserProfile.LevelDetails;
        data = records.Find(record => record.LevelNo == UserProfile.CurrentLevel);
        if (data is null) return;
        data.LevelType = GamePlayUI.instance!.levelType;
        if (data.LevelScore < 1)
        {
            data.LevelRetry++;
            data.CoinBalance = UserProfile.CurrencyBalance;
        }

        UpdateData();
    }

    public void UpdateData()
    {
        if (data is null) return;
        // This writes the raised number of tries as well; counting it again in the file would count it twice.
        UserProfile.instance.UpdateLevelData(data, true, UserProfile.RunningEvent);
        if (!Constants.AWSSync || !Internet.IsReachable || EpisodeScreenManager.instance == null || GamePlayUI.IsMapSpecial) return;
        DataBaseManager.instance.UpdateUserLevelData(data);
        if (UserProfile.GetTotalInAppCount() > 0) DataBaseManager.instance.UpdateUserProfileData(false, null, false);
    }

    // ---- Buttons ----

    /// <summary>The map opens the window of the same level.</summary>
    public void OnReplayButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.EpisodeData._callBoostScreen = true;
        this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    // ---- What is shown ----

    public void ShowLevelObjective()
    {
        if (ObjectiveTemplate == null) return;
        var goals = GoalRows.Left().ToList();
        rows = GoalRows.Fill(ObjectiveTemplate, goals);
        var (health, _) = GoalRows.BossHealth;
        IsMoleEnabled = GoalRows.HasBoss;
        if (ObjectiveTemplate.Parent!.Find("img-boss") is { } boss)
        {
            boss.SetActive(IsMoleEnabled);
            boss.Require("txt-health").Require<TextView>().Text = health;
        }

        if (remark != null) remark.setTextWithID(GoalRows.WasClose(goals) ? "txt_soClose" : "txt_whatWasLeft", false);
    }

    private void ShowOffer()
    {
        if (!OfferController.Instance.isOfferAvailable || !Templates.Exists(Offer)) return;
        offerscreen = Templates.Load(Offer)!.Spawn(Object);
        offerscreen.AnchoredPosition3 = new Vector3(0, 0, -500);
        if (offerscreen.Get<OfferScreen>() is { } offer) offer.lastScreen = ScreenNames.LevelFail;
    }

    /// <summary>Who has lost the first level twice has seen enough of the opening show.</summary>
    private static void HandIntroOver()
    {
        var map = EpisodeScreenManager.instance;
        if (UserProfile.CurrentLevel != 1 || map == null || UserProfile.RunningEvent.Length > 0) return;
        map.EpisodeData._isFromlevelFailed = true;
        map.Object.LocalScale = Vector3.One;
        var hasEnded = EpisodeScreenManager.IntroAnimationRunning;
        EpisodeScreenManager.IntroAnimationRunning = !hasEnded;
        if (!hasEnded) return;
        Settings.SetInt("IntroAnimation", 2);
        if (map.Object.ActiveInTree) map.StartRoutine(nameof(EpisodeScreenManager.StateManager));
    }
}
