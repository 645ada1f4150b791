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

    /// <summary>Shown to those who play with their last life.</summary>
    public SceneObject? LifeButton;

    /// <summary>
    /// The player has gone to look at the board. The offer comes back, so this window closes without a loss.
    /// </summary>
    private bool isMinimized;

    /// <summary>
    /// The player has chosen, and what was chosen is on its way. Until then nothing else may take the offer or decline
    /// it.
    /// </summary>
    private bool isBeingSettled;

    /// <summary>
    /// The player has chosen, or watches a clip. What a clip brings comes a moment after it has closed.
    /// </summary>
    private bool IsTaken => isBeingSettled || isVideoAwaited;

    private static LevelScreen Screen => LevelScreen.Instance!;

    bool IWindow.HoldsLevel => true;

    bool IWindow.OnBackKey(bool isOnTop) => !isOnTop || !isVideoAwaited;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    /// <summary>Does nothing if the offer was taken: then it is settled before the window closes.</summary>
    void IWindow.OnClosed()
    {
        if (!isMinimized && LevelScreen.Instance != null)
            Screen.DeclineRescue();
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ReportedName);
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        SpinClock.Ticked += OnSpinTimer;
        Screen.BeginRescueOffer();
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
        var level = Screen.Music;
        if (level != null)
        {
            var full = level.Volume;
            try
            {
                for (var left = fading; left > 0; left -= Clock.Step)
                {
                    level.Volume = full * (quiet + (1 - quiet) * left / fading);
                    yield return Wait.Frame;
                }

                level.Stop();
            }
            finally
            {
                // Also if this window closes meanwhile: the music of the next level is played by the same source.
                level.Volume = full;
            }
        }

        if (AudioManager.IsMusicOn && Object.GetSoundSource() is { } own)
            own.Play();
    }

    // ---- Giving up ----

    public void OnCloseButtonPress(Button button)
    {
        if (IsTaken || !WindowTaps.TryTap(button, shutFor: null))
            return;
        isBeingSettled = true;
        StartRoutine(GiveUp());
    }

    /// <summary>What the player loses with this level bursts, one after the other. Then the window closes.</summary>
    public IEnumerator<Wait> GiveUp()
    {
        if (EventRows.Count > 0)
        {
            this.SetAllUsable(false);
            yield return Wait.Seconds(0.4f);
            foreach (var row in EventRows)
            {
                Tween.RestartAll(row, "LooseEvent");
                yield return Wait.Seconds(0.2f);
                Object.PlaySound(PuffSound);
            }

            SinkStrip();
            yield return Wait.Seconds(1);
        }

        OnClose();
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    // ---- Making room ----

    /// <summary>For a look at the board. A tap there brings the offer back.</summary>
    public void OnMinimizeButtonPress(Button button)
    {
        if (IsTaken || !WindowTaps.TryTap(button, 1))
            return;
        isMinimized = isBeingSettled = true;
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
                    Screen.OpenRescueScreen();
            },
            () => Screen.IsRescueDone
        );
}
