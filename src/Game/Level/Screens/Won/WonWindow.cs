using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the results of won levels have in common: the stars land, the score is there, and the tournaments that are running show
/// the player's points.
/// </summary>
public abstract class WonWindow : Component, IBackKeyHandler, IWindow
{
    private const float TurnDelay = 1, DimmerTime = 0.3f, BeforeStars = 0.5f, BetweenStars = 0.25f, StarTime = 0.3f, TimeToRead = 1.5f;
    private const string ScaleTrigger = "scaleAnim";

    /// <summary>The newest win. The board that brought it is gone when the windows open.</summary>
    public static WonLevel? Win { get; private set; }

    /// <summary>The windows that follow tell of this win.</summary>
    public static void TellOf(WonLevel win) => Win = win;

    public TextView? TitleText, ScoreTitleText, ScoreText;

    /// <summary>The places of the stars; child 2 of each is the star itself.</summary>
    public SceneObject? Star1, Star2, Star3;

    public SceneObject? Confetti, NewBest;

    /// <summary>Boxes with the player's points, each with a "Text-Score".</summary>
    public SceneObject? StarTournamentContainer, BlastTournamentContainer, GhostTournamentContainer;

    [Names(NameOf.Sound)]
    public string ConfettiSound = "", StarSound = "", MusicClip = "";

    /// <summary>The show of this display has begun.</summary>
    private bool hasShowBegun;

    protected MapReturn Return { get; set; } = new();

    bool IWindow.EndsLevel => true;

    MapReturn? IWindow.Return => Return;

    public bool OnBackButton() => true;

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void OnRateClick(Button button) => this.Tap(button, nameof(OnRate));

    public void OnRate() => UserProfile.Instance.OpenApplicationReviewPage(() =>
    {
        if (this != null) OnRated();
    });

    /// <summary>Nobody is asked twice.</summary>
    protected abstract void OnRated();

    protected void ShowResult()
    {
        hasShowBegun = false;
        // Turned during the celebration: the window opens in its new shape.
        OrientationDetector.Instance.UnlockOrientation(true);
        OrientationDetector.Instance.CheckOrientation();
        CountScore();
        SetTitleText();
        ShowTournaments();
        ShowConfetti();
        TakeMusicOver();
        ClearBoard();
        CallLater(nameof(UnlockOrientation), TurnDelay);
    }

    /// <summary>It is there as the window opens, and counts up to itself while the stars land.</summary>
    private void CountScore()
    {
        if (ScoreText == null) return;
        var score = Win?.Score ?? 0;
        ScoreText.Text = score.ToString("##,0", CultureInfo.InvariantCulture);
        if (ScoreText.Object.Get<ScoreCountUp>() is { } counting) counting.CountUpTo(score);
    }

    protected void EndShow()
    {
        StopRoutine(nameof(ShowStars));
        CancelCalls();
        if (LevelScreen.Instance != null) LevelScreen.Instance.ShowSettingsPanel();
        if (Confetti != null) Confetti.SetActive(false);
        ResetStars();
    }

    public virtual void SetTitleText()
    {
        if (TitleText != null)
            TitleText.SetFormattedTextById("txt_levelComplete", new TextPlaceholder("###", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture)));
        if (ScoreTitleText != null) ScoreTitleText.SetTextById("txt_score");
        if (NewBest != null) NewBest.SetActive(Win is { IsHighScore: true });
        StartRoutine(nameof(ShowStars));
    }

    /// <summary>Confetti, once a display.</summary>
    public void ShowConfetti()
    {
        if (hasShowBegun) return;
        hasShowBegun = true;
        Object.PlaySound(ConfettiSound);
        if (Confetti != null) Confetti.SetActive(true);
    }

    public void UnlockOrientation()
    {
        if (LevelScreen.Instance != null) LevelScreen.Instance.OpenPowers();
        OrientationDetector.Instance.UnlockOrientation(true);
    }

    private void TakeMusicOver()
    {
        var screen = LevelScreen.Instance;
        if (screen != null && screen.Music != null) screen.Music.Stop();
        if (Object.GetSoundSource() is not { } music || !AudioManager.IsMusicOn) return;
        music.Clip = MusicClip;
        music.Play();
    }

    /// <summary>The celebration's darkness goes as that of the window comes.</summary>
    private static void ClearBoard()
    {
        var screen = LevelScreen.Instance;
        if (screen != null && screen.DarkLayer != null && screen.DarkLayer.ActiveSelf) screen.DarkLayer.FadeOutAlpha(DimmerTime, 0, destroys: false);
    }

    /// <summary>An ad follows this level whatever the count says.</summary>
    protected virtual bool IsAdFixedHere => false;

    /// <summary>After every few ends of a level; not for those who have just watched one for a rescue.</summary>
    protected void ShowAdBetweenLevels()
    {
        var clips = AdMobInterstitial.Instance;
        var isDue = AdsAttemptCounter.TryTakeTurn() && clips.IsAdAvailable() && Win is not { HasBeenRescued: true };
        // The game's time stands still below the clip: after it, this window would still be on its way out.
        if ((IsAdFixedHere || isDue) && clips.ShowInterstitial()) Object.Require<WindowTransition>().RemoveScreen();
    }

    // ---- Tournaments ----

    private void ShowTournaments()
    {
        var isOnRoad = MapController.Instance != null && !LevelScreen.IsThemeLevel;
        var (stars, blasts, sweets) = (StarTournamentController.Instance, BlastTournamentController.Instance, GhostTournamentController.Instance);
        ShowScore(StarTournamentContainer, isOnRoad && stars.IsRunning && StarTournamentClock.Instance.RemainingTime > 0,
            stars.OwnScore);
        ShowScore(BlastTournamentContainer, isOnRoad && blasts.IsRunning && BlastTournamentClock.Instance.RemainingTime > 0,
            blasts.OwnScore);
        ShowScore(GhostTournamentContainer, sweets.IsRunning && GhostTournamentClock.Instance.RemainingTime > 0,
            sweets.OwnScore);
    }

    private static void ShowScore(SceneObject? box, bool isShown, int score)
    {
        if (box == null) return;
        box.SetActive(isShown);
        if (isShown) box.Require("Text-Score").Require<TextView>().Text = score.ToString(CultureInfo.InvariantCulture);
    }

    // ---- Stars ----

    /// <summary>The stars land one after the other; the window feels each of them.</summary>
    public IEnumerator<Wait> ShowStars()
    {
        ResetStars();
        yield return Wait.Seconds(BeforeStars);
        SceneObject?[] places = [Star1, Star2, Star3];
        foreach (var place in places.Take(Math.Clamp(Win?.Stars ?? 1, 1, places.Length)))
        {
            if (StarOf(place) is not { } star) continue;
            star.FadeIn(0.15f);
            star.LocalScale = new Vector3(2.2f, 2.2f, 1);
            star.DoScale(1, StarTime).SetEase(Ease.InQuad).OnComplete(() => Land(place!));
            yield return Wait.Seconds(BetweenStars);
        }

        yield return Wait.Seconds(StarTime + TimeToRead);
        TellOfPassedFriend();
    }

    /// <summary>The stars have landed and the result has been read: time to tell of a friend who has been passed.</summary>
    public virtual void TellOfPassedFriend()
    {
    }

    public void ResetStars()
    {
        foreach (var place in (SceneObject?[])[Star1, Star2, Star3])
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
        Object.PlaySound(BoardClips.Rising(StarSound, place == Star3 ? 3 : place == Star2 ? 2 : 1, 3));
        Tween.RestartAll(Object, ScaleTrigger);
    }

    private static SceneObject? StarOf(SceneObject? place) => place == null || place.Children.Count < 3 ? null : place.Children[2];
}
