using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The base of the windows that show the result of a won level: its stars and score, and the player's points in the
/// tournaments that are running. When such a window closes, the player is back on the map.
/// </summary>
public abstract class WonWindow : Component, ICloseHandler, IWindow
{
    /// <summary>Seconds until the level below allows powers again.</summary>
    private const float PowersDelay = 1;

    public TextView? TitleText,
        ScoreTitleText,
        ScoreText;

    public SceneObject? Confetti;

    /// <summary>Shown if the player has never had more points in this level.</summary>
    public SceneObject? NewBest;

    /// <summary>The places of the stars, see <see cref="ResultStars"/>.</summary>
    public SceneObject? Star1,
        Star2,
        Star3;

    /// <summary>A box for each tournament, see <see cref="TournamentPoints"/>.</summary>
    public SceneObject? StarTournamentContainer,
        BlastTournamentContainer,
        GhostTournamentContainer;

    [Names(NameOf.Sound)]
    public string ConfettiSound = "",
        StarSound = "",
        MusicClip = "";

    private Routine? starRoutine;

    private ResultStars Stars => field ??= new ResultStars(Object, [Star1, Star2, Star3], StarSound);

    /// <summary>What the map is told when the window has closed.</summary>
    protected FinishedLevel ResultForMap { get; set; } = new();

    bool IWindow.EndsLevel => true;

    FinishedLevel? IWindow.ResultForMap => ResultForMap;

    public bool OnCloseRequested() => true;

    public void OnClose() => ScreenStack.Instance.Close(Object);

    // ---- The result ----

    protected void ShowResult()
    {
        FollowDevice();
        ShowScore();
        ShowTexts();
        starRoutine = StartRoutine(Stars.Show(won: LatestWin.Win?.Stars ?? 1, whenRead: ShowPassedFriend));
        TournamentPoints.Show(StarTournamentContainer, BlastTournamentContainer, GhostTournamentContainer);
        ShowConfetti();
        PlayMusic();
        CelebrationCleanup.FadeOutDarkness();
        CallLater(nameof(EnablePowers), PowersDelay);
    }

    protected void ClearResult()
    {
        StopRoutine(starRoutine);
        CancelCalls();
        CelebrationCleanup.ShowPauseButton();
        Confetti.SetShown(false);
        Stars.Reset();
    }

    /// <summary>
    /// The layout was locked while the win was celebrated. If the device has been turned since, the window opens in the
    /// new layout.
    /// </summary>
    private static void FollowDevice()
    {
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
        OrientationDetector.Instance.FollowWindow();
    }

    /// <summary>
    /// The score is there at once. Where the template has a <see cref="ScoreCountUp"/>, it counts up to the score while
    /// the stars land.
    /// </summary>
    private void ShowScore()
    {
        if (ScoreText == null)
            return;
        var score = LatestWin.Win?.Score ?? 0;
        ScoreText.Text = score.ToString("##,0", CultureInfo.InvariantCulture);
        if (ScoreText.Object.Get<ScoreCountUp>() is { } counting)
            counting.CountUpTo(score);
    }

    private void ShowTexts()
    {
        if (TitleText != null)
            TitleText.SetFormattedTextById("txt_levelComplete", UserProfile.CurrentLevel);
        if (ScoreTitleText != null)
            ScoreTitleText.SetTextById("txt_score");
        NewBest.SetShown(LatestWin.Win is { IsHighScore: true });
    }

    private void ShowConfetti()
    {
        Object.PlaySound(ConfettiSound);
        Confetti.SetShown(true);
    }

    private void PlayMusic()
    {
        CelebrationCleanup.StopMusic();
        if (Object.GetSoundSource() is not { } music || !AudioManager.IsMusicOn)
            return;
        music.Clip = MusicClip;
        music.Play();
    }

    public void EnablePowers() => CelebrationCleanup.EnablePowers();

    /// <summary>
    /// Called when the player has had time to read the result. A window may tell then that the player has passed a
    /// friend on the road.
    /// </summary>
    public virtual void ShowPassedFriend() { }

    // ---- Rating ----

    public void OnRateClick(Button button) => this.Tap(button, nameof(OnRate));

    public void OnRate() =>
        PlayerFeedback.RequestRating(() =>
        {
            // This window may have been closed while the player was away.
            if (this != null)
                OnRated();
        });

    /// <summary>
    /// The player has rated the game, or its page in the store is open for that. The button has to go.
    /// </summary>
    protected abstract void OnRated();
}
