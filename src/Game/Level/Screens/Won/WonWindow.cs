using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The base of the windows that show the result of a won level: its stars and score, and the player's points in the
/// tournaments that are running. When such a window closes, the player is back on the map.
/// </summary>
public abstract partial class WonWindow : Component, IBackKeyHandler, IWindow
{
    private const float UnlockDelay = 1,
        DimmerTime = 0.3f;

    /// <summary>
    /// The newest win, which these windows show. It is kept here because the board is removed before they open.
    /// </summary>
    public static WonLevel? Win { get; private set; }

    public static void TellOf(WonLevel win) => Win = win;

    public TextView? TitleText,
        ScoreTitleText,
        ScoreText;

    public SceneObject? Confetti;

    /// <summary>Shown if the player has never had so many points in this level.</summary>
    public SceneObject? NewBest;

    [Names(NameOf.Sound)]
    public string ConfettiSound = "",
        MusicClip = "";

    /// <summary>What the map is told when the window has closed.</summary>
    protected MapReturn Return { get; set; } = new();

    bool IWindow.EndsLevel => true;

    MapReturn? IWindow.Return => Return;

    public bool OnBackButton() => true;

    public void OnClose() => ScreenStack.Instance.Close(Object);

    protected void ShowResult()
    {
        FollowDevice();
        ShowScore();
        ShowTexts();
        StartRoutine(nameof(ShowStars));
        ShowTournaments();
        ShowConfetti();
        ChangeMusic();
        FadeOutDarkness();
        CallLater(nameof(ReleaseLocks), UnlockDelay);
    }

    /// <summary>
    /// The layout was locked while the win was celebrated. If the device has been turned since, the window opens in the
    /// new layout.
    /// </summary>
    private static void FollowDevice()
    {
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
        OrientationDetector.Instance.CheckOrientation();
    }

    /// <summary>
    /// The score is there at once. Where the template has a <see cref="ScoreCountUp"/>, it counts up to the score while
    /// the stars land.
    /// </summary>
    private void ShowScore()
    {
        if (ScoreText == null)
            return;
        var score = Win?.Score ?? 0;
        ScoreText.Text = score.ToString("##,0", CultureInfo.InvariantCulture);
        if (ScoreText.Object.Get<ScoreCountUp>() is { } counting)
            counting.CountUpTo(score);
    }

    protected void EndShow()
    {
        StopRoutine(nameof(ShowStars));
        CancelCalls();
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.ShowSettingsPanel();
        if (Confetti != null)
            Confetti.SetActive(false);
        ResetStars();
    }

    private void ShowTexts()
    {
        if (TitleText != null)
            TitleText.SetFormattedTextById(
                "txt_levelComplete",
                new TextPlaceholder("###", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture))
            );
        if (ScoreTitleText != null)
            ScoreTitleText.SetTextById("txt_score");
        if (NewBest != null)
            NewBest.SetActive(Win is { IsHighScore: true });
    }

    private void ShowConfetti()
    {
        Object.PlaySound(ConfettiSound);
        if (Confetti != null)
            Confetti.SetActive(true);
    }

    /// <summary>
    /// The window has opened: it follows the device from now on, and the level's screen below no longer keeps the back
    /// key from it.
    /// </summary>
    public void ReleaseLocks()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.OpenPowers();
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    private void ChangeMusic()
    {
        var screen = LevelScreen.Instance;
        if (screen != null && screen.Music != null)
            screen.Music.Stop();
        if (Object.GetSoundSource() is not { } music || !AudioManager.IsMusicOn)
            return;
        music.Clip = MusicClip;
        music.Play();
    }

    /// <summary>The board was darkened for the celebration. The window brings a darkness of its own.</summary>
    private static void FadeOutDarkness()
    {
        var screen = LevelScreen.Instance;
        if (screen != null && screen.DarkLayer != null && screen.DarkLayer.ActiveSelf)
            screen.DarkLayer.FadeOutAlpha(DimmerTime);
    }

    // ---- Rating ----

    public void OnRateClick(Button button) => this.Tap(button, nameof(OnRate));

    public void OnRate() =>
        PlayerFeedback.AskForRating(() =>
        {
            if (this != null)
                OnRated();
        });

    /// <summary>The player comes back from rating the game. The button for it has to go.</summary>
    protected abstract void OnRated();
}
