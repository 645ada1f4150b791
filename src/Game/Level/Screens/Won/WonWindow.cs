using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the results of won levels have in common: the stars land, the score is there, and the tournaments that are running show
/// the player's points.
/// </summary>
public abstract class WonWindow : Component, INavigationController, IWindow
{
    private const float TurnDelay = 1, DimmerTime = 0.3f, BeforeStars = 0.5f, BetweenStars = 0.25f, StarTime = 0.3f, TimeToRead = 1.5f;
    private const string ScaleTrigger = "scaleAnim";

    /// <summary>The record of the level just won.</summary>
    public static LevelData? levData;

    public TextView? levelTitle, ScoreTitleText, ScoreText;

    /// <summary>The places of the stars; child 2 of each is the star itself.</summary>
    public SceneObject? star1, star2, star3;

    public SceneObject? Levelparticle, newBest;

    /// <summary>Boxes with the player's points, each with a "Text-Score".</summary>
    public SceneObject? StarTournamentContainer, TournamentContainer, GhostTournamentContainer;

    [Names(NameOf.Sound)]
    public string popupparticle = "", starSound = "", LevelCompleteBGSound = "";

    /// <summary>The show of this display has begun.</summary>
    public bool hasBeenCalled;

    protected MapReturn Return { get; set; } = new();

    bool IWindow.EndsLevel => true;

    MapReturn? IWindow.Return => Return;

    public bool OnBackButton() => true;

    public void OnClose() => StackManager.instance.Close(Object);

    public void OnrateClick(Button button) => this.Tap(button, GameUIController.ButtonTypes.Circlebutton_orange, nameof(Onrate));

    public void Onrate() => UserProfile.instance.OpenApplicationReviewPage(() =>
    {
        if (this != null) OnRated();
    });

    /// <summary>Nobody is asked twice.</summary>
    protected abstract void OnRated();

    protected void ShowResult()
    {
        hasBeenCalled = false;
        // Turned during the celebration: the window opens in its new shape.
        OrientationDetector.instance.UnlockOrientation(true);
        OrientationDetector.instance.CheckOrientation();
        CountScore();
        SetTitleText();
        ShowTournaments();
        OnCompleteTransition();
        TakeMusicOver();
        ClearBoard();
        CallLater(nameof(SetUnlockOrientation), TurnDelay);
    }

    /// <summary>It is there as the window opens, and counts up to itself while the stars land.</summary>
    private void CountScore()
    {
        if (ScoreText == null) return;
        ScoreText.Text = GameProcess.TotalLevelScore.ToString("##,0", CultureInfo.InvariantCulture);
        if (ScoreText.Object.Get<s_ScoreAnimation>() is not { } counting) return;
        counting.Score = GameProcess.TotalLevelScore;
        counting.DoAnimation();
    }

    protected void EndShow()
    {
        StopRoutine(nameof(StarAnimation));
        CancelCalls();
        if (GamePlayUI.instance != null) GamePlayUI.instance.ShowSettingPanel();
        if (Levelparticle != null) Levelparticle.SetActive(false);
        ResetStar();
        GameProcess.isHighScore = false;
        GameProcess.TotalLevelScore = 0;
    }

    public virtual void SetTitleText()
    {
        if (levelTitle != null)
            levelTitle.setFormattedTextWithID("txt_levelComplete", new TextFormation("###", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture)));
        if (ScoreTitleText != null) ScoreTitleText.setTextWithID("txt_score", true);
        if (newBest != null) newBest.SetActive(GameProcess.isHighScore);
        StartRoutine(nameof(StarAnimation));
    }

    /// <summary>Confetti, once a display.</summary>
    public void OnCompleteTransition()
    {
        if (hasBeenCalled) return;
        hasBeenCalled = true;
        Object.audio_playOneShot(popupparticle);
        if (Levelparticle != null) Levelparticle.SetActive(true);
    }

    public void SetUnlockOrientation()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.isPowerInUse = false;
        OrientationDetector.instance.UnlockOrientation(true);
    }

    private void TakeMusicOver()
    {
        var screen = GamePlayUI.instance;
        if (screen != null && screen.gameplayBG != null) screen.gameplayBG.Stop();
        if (Object.audioSource() is not { } music || !AudioManager.MusicStatus) return;
        music.Clip = LevelCompleteBGSound;
        music.Play();
    }

    /// <summary>The celebration's darkness goes as that of the window comes.</summary>
    private static void ClearBoard()
    {
        var screen = GamePlayUI.instance;
        if (screen != null && screen.BlackBG != null && screen.BlackBG.ActiveSelf) screen.BlackBG.FadeOutAlpha(DimmerTime, 0, DestroyBlackBg: false);
    }

    /// <summary>An ad follows this level whatever the count says.</summary>
    protected virtual bool IsAdFixedHere => false;

    /// <summary>After every few ends of a level; not for those who have just watched one for a rescue.</summary>
    protected void ShowAdBetweenLevels()
    {
        var (clips, screen) = (AdMobController_Interstitial.Instance, GamePlayUI.instance);
        var isDue = AdsAttemptCounter.DoDisplayAd() && clips.IsAdAvailable() && (screen == null || !screen.HasWatchedVideoInRescue);
        // The game's time stands still below the clip: after it, this window would still be on its way out.
        if ((IsAdFixedHere || isDue) && clips.ShowInterstitial()) Object.Require<WindowTransition>().RemoveScreen();
        if (screen != null) screen.HasWatchedVideoInRescue = false;
    }

    // ---- Tournaments ----

    private void ShowTournaments()
    {
        var isOnRoad = EpisodeScreenManager.instance != null && !GamePlayUI.IsMapSpecial;
        var (stars, blasts, sweets) = (StarTournamentController.Instance, TournamentController.instance, CandyTournamentController.Instance);
        ShowScore(StarTournamentContainer, isOnRoad && stars.isTournamentStarted && StarTournamentTimerController.Instance.TournamentRemainingTime > 0,
            stars.TournamentTotalScore);
        ShowScore(TournamentContainer, isOnRoad && blasts.isTournamentStarted && TournamentTimerController.Instance.TournamentRemainingTime > 0,
            blasts.TournamentTotalScore);
        ShowScore(GhostTournamentContainer, sweets.isTournamentStarted && CandyTournamentTimerController.Instance.TournamentRemainingTime > 0,
            sweets.TournamentTotalScore);
    }

    private static void ShowScore(SceneObject? box, bool isShown, int score)
    {
        if (box == null) return;
        box.SetActive(isShown);
        if (isShown) box.Require("Text-Score").Require<TextView>().Text = score.ToString(CultureInfo.InvariantCulture);
    }

    // ---- Stars ----

    /// <summary>The stars land one after the other; the window feels each of them.</summary>
    public IEnumerator<Wait> StarAnimation()
    {
        ResetStar();
        yield return Wait.Seconds(BeforeStars);
        SceneObject?[] places = [star1, star2, star3];
        foreach (var place in places.Take(Math.Clamp(LevelComplete.win?.Stars ?? 1, 1, places.Length)))
        {
            if (StarOf(place) is not { } star) continue;
            star.FadeIn(0.15f);
            star.LocalScale = new Vector3(2.2f, 2.2f, 1);
            star.DoScale(1, StarTime).SetEase(Ease.InQuad).OnComplete(() => Land(place!));
            yield return Wait.Seconds(BetweenStars);
        }

        yield return Wait.Seconds(StarTime + TimeToRead);
        BragFriend();
    }

    /// <summary>The stars have landed and the result has been read: time to tell of a friend who has been passed.</summary>
    public virtual void BragFriend()
    {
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
        Object.audio_playOneShot(GamePlaySounds.Rising(starSound, place == star3 ? 3 : place == star2 ? 2 : 1, 3));
        Tween.RestartAll(Object, ScaleTrigger);
    }

    private static SceneObject? StarOf(SceneObject? place) => place == null || place.Children.Count < 3 ? null : place.Children[2];
}
