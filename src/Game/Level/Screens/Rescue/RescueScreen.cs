using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers the player to play on after a loss: with more moves, or seconds in a level against the clock, for coins, a
/// clip or a turn of the wheel. If the window is closed before the offer has been taken, the level is lost for good.
/// </summary>
public sealed partial class RescueScreen : Component, IWindow
{
    private const float OpeningTime = 0.5f,
        ShortPause = 0.5f;

    // What happens when the player gives up: seconds until the first thing bursts, from one to the next, and until the
    // window closes.
    private const float BeforeBursts = 0.4f,
        BetweenBursts = 0.2f,
        AfterBursts = 1;

    /// <summary>What the player has answered to the offer.</summary>
    private enum Answer
    {
        None,

        /// <summary>The player watches a clip. What it brings comes a moment after it has closed.</summary>
        WatchesClip,

        /// <summary>What the player has chosen is on its way: the moves, or the loss.</summary>
        Given,

        /// <summary>
        /// The player has gone to look at the board. The offer comes back, so this window closes without a loss.
        /// </summary>
        Postponed,
    }

    private Answer answer;

    /// <summary>Other buttons do nothing then.</summary>
    private bool IsAnswered => answer != Answer.None;

    /// <summary>Shown to those who play with their last life.</summary>
    public SceneObject? LifeButton;

    private static LevelScreen Screen => LevelScreen.Instance!;

    bool IWindow.HoldsLevel => true;

    bool IWindow.OnBackKey(bool isOnTop) => !isOnTop || answer != Answer.WatchesClip;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    /// <summary>Does nothing if the offer was taken: then it is settled before the window closes.</summary>
    void IWindow.OnClosed()
    {
        if (answer != Answer.Postponed && LevelScreen.Instance != null)
            Screen.Rescue.Decline();
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ReportedName);
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        SpinClock.Ticked += OnSpinTimer;
        Screen.Rescue.Begin();
        InputController.Instance.DisableInputFor(OpeningTime);
        if (LifeButton != null)
            LifeButton.SetActive(LifeController.Instance != null && LifeController.Instance.LivesCount < 1);
        ShowEvents();
        SetContent();
        GirlCharacter.HideFor(Object);
        ShowSpin();
        PlaceParts();
        StartRoutine(ChangeMusic());
    }

    protected override void OnStart() => ShowPrice();

    protected override void OnDisable()
    {
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        SpinClock.Ticked -= OnSpinTimer;
    }

    /// <summary>The name of this window in reports.</summary>
    private static string ReportedName
    {
        get
        {
            if (UserProfile.PlayedEventName.Length == 0)
                return "rescue";
            return TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_10)
                ? "level_10_rescue"
                : "level_5_rescue";
        }
    }

    /// <summary>Fades out the music of the level, and plays that of this window.</summary>
    private IEnumerator<Wait> ChangeMusic()
    {
        const float quiet = 0.3f,
            fading = 0.5f;
        var music = Screen.Music;
        if (music != null)
        {
            var fullVolume = music.Volume;
            try
            {
                for (var timeLeft = fading; timeLeft > 0; timeLeft -= Clock.Step)
                {
                    music.Volume = fullVolume * (quiet + (1 - quiet) * timeLeft / fading);
                    yield return Wait.Frame;
                }

                music.Stop();
            }
            finally
            {
                // Also if this window closes meanwhile: the music of the next level is played by the same source.
                music.Volume = fullVolume;
            }
        }

        if (AudioManager.IsMusicOn && Object.GetSoundSource() is { } own)
            own.Play();
    }

    // ---- Giving up ----

    public void OnCloseButtonPress(Button button)
    {
        if (IsAnswered || !WindowTaps.TryTap(button, shutFor: null))
            return;
        answer = Answer.Given;
        StartRoutine(GiveUp());
    }

    /// <summary>What the player loses with this level bursts, one after the other. Then the window closes.</summary>
    public IEnumerator<Wait> GiveUp()
    {
        if (HasEvents)
        {
            this.SetAllUsable(false);
            yield return Wait.Seconds(BeforeBursts);
            foreach (var row in EventRows)
            {
                Tween.RestartAll(row, "LooseEvent");
                yield return Wait.Seconds(BetweenBursts);
                Object.PlaySound(PuffSound);
            }

            SinkStrip();
            yield return Wait.Seconds(AfterBursts);
        }

        OnClose();
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    // ---- Making room ----

    /// <summary>For a look at the board. A tap there brings the offer back.</summary>
    public void OnMinimizeButtonPress(Button button)
    {
        if (IsAnswered || !WindowTaps.TryTap(button, shutFor: 1))
            return;
        answer = Answer.Postponed;
        CallLater(nameof(Minimize), ShortPause);
    }

    public void Minimize()
    {
        Object.Name = "RescueMinimize";
        ScreenStack.Instance.Close(Object);
        ScreenStack.Instance.OpenScreen("RescueMinimize");
        GirlCharacter.SetHidden(false);
    }

    /// <summary>
    /// For the shop, the wheel or a notice. The offer comes back once they have closed, unless the wheel has rescued
    /// the level.
    /// </summary>
    private static void MakeRoom() =>
        ScreenStack.Instance.StepAside(
            () =>
            {
                if (Board.Instance != null)
                    Screen.Rescue.Open();
            },
            () => Screen.Rescue.IsAnswered
        );
}
