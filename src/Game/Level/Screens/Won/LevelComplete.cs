using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The result of a won level, and the way on. The win itself is settled long before: this window gives nothing and opens no
/// level, it only tells what was new.
/// </summary>
public sealed partial class LevelComplete : Component, INavigationController, IWindow
{
    private const float TurnDelay = 1, DimmerTime = 0.3f, PromptDelay = 3, BeforeStars = 0.5f, BetweenStars = 0.25f, StarTime = 0.3f;
    private const string ScaleTrigger = "scaleAnim";

    /// <summary>The record of the level just won.</summary>
    public static LevelData? levData;

    /// <summary>What was new about the win.</summary>
    public static WonLevel? win;

    public TextView? levelTitle, ScoreTitleText, ScoreText;

    /// <summary>The places of the stars; child 2 of each is the star itself.</summary>
    public SceneObject? star1, star2, star3;

    public SceneObject? Levelparticle, newBest;

    [Names(NameOf.Sound)]
    public string popupparticle = "", starSound = "", LevelCompleteBGSound = "";

    /// <summary>This win has opened a new level.</summary>
    public bool LevelUpdated => win is { OpensLevel: true };

    /// <summary>The show of this display has begun.</summary>
    public bool hasBeenCalled;

    private static bool IsEvent => UserProfile.RunningEvent.Length > 0;

    private static int LastLevel => IsEvent ? UserProfile.TotalThemeLevles : UserProfile.TotalLevels;

    protected override void OnEnable()
    {
        AdsAttemptCounter.IncreaseAttemptCount();
        Analytics.Instance.LogScreenName("level_complete");
        StartupOfferController.Instance.doShowPopup = true;
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.isFromLevelComplete_spotad = true;
        hasBeenCalled = false;
        ReadPrompts();
        if (Share != null) Share.Card = ShareCard;
        UpdateLevelData();
        SetTitleText();
        ShowTournaments();
        PlanReview();
        OnCompleteTransition();
        StartRoutine(ClearBoard());
        CallLater(nameof(SetUnlockOrientation), TurnDelay);
        CallLater(nameof(OtherPopUpCode), PromptDelay);
    }

    protected override void OnDisable()
    {
        ShowClipBetweenLevels();
        StopRoutine(nameof(StarAnimation));
        CancelCalls();
        if (Object.audioSource() is { } music) music.Stop();
        if (GamePlayUI.instance != null) GamePlayUI.instance.ShowSettingPanel();
        if (Levelparticle != null) Levelparticle.SetActive(false);
        ResetStar();
        GameProcess.isHighScore = false;
        GameProcess.TotalLevelScore = 0;
    }

    public bool OnBackButton()
    {
        // By the time the window has gone, the map may have chosen another one.
        levelAtClose = UserProfile.CurrentLevel;
        return true;
    }

    bool IWindow.EndsLevel => true;

    public void SetUnlockOrientation()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.isPowerInUse = false;
        OrientationDetector.instance.UnlockOrientation(true);
    }

    // ---- What is shown ----

    /// <summary>Tells the map what the win has opened, and takes over the music.</summary>
    public void UpdateLevelData()
    {
        var (level, map) = (UserProfile.CurrentLevel, EpisodeScreenManager.instance);
        if (map != null)
        {
            if (LevelUpdated) map.EpisodeData._unlockLevel = true;
            if (LevelUpdated && !IsEvent) ShowNewEpisode(map, level);
            map.EpisodeData._unlockEpisode = false;
        }

        if (!IsEvent && level == LastLevel) Settings.SetInt("LastLevelComplete_" + LastLevel.ToString(CultureInfo.InvariantCulture), 1);
        if (ScoreText != null) ScoreText.Text = GameProcess.TotalLevelScore.ToString("##,0", CultureInfo.InvariantCulture);
        var screen = GamePlayUI.instance;
        if (screen != null && screen.gameplayBG != null) screen.gameplayBG.Stop();
        if (Object.audioSource() is not { } music || !AudioManager.MusicStatus) return;
        music.Clip = LevelCompleteBGSound;
        music.Play();
    }

    public void SetTitleText()
    {
        if (levelTitle != null)
            levelTitle.setFormattedTextWithID("txt_levelComplete", new TextFormation("###", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture)));
        if (ScoreTitleText != null) ScoreTitleText.setTextWithID("txt_score", true);
        if (newBest != null) newBest.SetActive(GameProcess.isHighScore);
        StartRoutine(nameof(StarAnimation));
        SetButtons();
    }

    /// <summary>Confetti, once a display.</summary>
    public void OnCompleteTransition()
    {
        if (hasBeenCalled) return;
        hasBeenCalled = true;
        Object.audio_playOneShot(popupparticle);
        if (Levelparticle != null) Levelparticle.SetActive(true);
    }

    private static IEnumerator<Wait> ClearBoard()
    {
        yield return Wait.Seconds(DimmerTime);
        var screen = GamePlayUI.instance;
        if (screen != null && screen.BlackBG != null) screen.BlackBG.SetActive(false);
    }

    private static void ShowNewEpisode(EpisodeScreenManager map, int level)
    {
        var profile = UserProfile.instance;
        if (!profile.AllEpisodeLastLevelDetails.Exists(episode => episode._lastLevelNumber == level)) return;
        var episode = profile.GetEpisodeNumberFromLevelNumber(UserProfile.LastUnlokedLevel, "");
        if (Settings.GetInt("unlockedEpisode", 1) < episode) map.EpisodeData._currentEpisodeNumber = episode;
    }

    // ---- Stars ----

    /// <summary>The stars land one after the other; the window feels each of them.</summary>
    public IEnumerator<Wait> StarAnimation()
    {
        ResetStar();
        yield return Wait.Seconds(BeforeStars);
        SceneObject?[] places = [star1, star2, star3];
        foreach (var place in places.Take(levData is { } record ? Math.Clamp(record.LevelStar, 1, places.Length) : 1))
        {
            if (StarOf(place) is not { } star) continue;
            star.SetActive(true);
            star.LocalScale = new Vector3(2.2f, 2.2f, 1);
            star.DoScale(1, StarTime).SetEase(Ease.InQuad).OnComplete(() => Land(place!));
            yield return Wait.Seconds(BetweenStars);
        }

        yield return Wait.Seconds(StarTime);
        BragFriend();
    }

    public void ResetStar()
    {
        foreach (var place in (SceneObject?[])[star1, star2, star3])
        {
            if (StarOf(place) is not { } star) continue;
            Tween.Stop(star);
            star.LocalScale = Vector3.Zero;
            star.SetActive(false);
            place!.ShowPart("star_levelComplete", false);
        }
    }

    private void Land(SceneObject place)
    {
        place.ShowPart("star_levelComplete", true);
        Object.audio_playOneShot(starSound);
        Tween.RestartAll(Object, ScaleTrigger);
    }

    private static SceneObject? StarOf(SceneObject? place) => place == null || place.Children.Count < 3 ? null : place.Children[2];
}
