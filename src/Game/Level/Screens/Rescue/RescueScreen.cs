using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// After a loss: more moves, or seconds in a level against the clock, for coins, a clip or a turn of the wheel. Closing it gives
/// the level up. Every other way out settles the offer first, renames the window, or takes it off the stack.
/// </summary>
public sealed partial class RescueScreen : Component, IWindow
{
    private const int FirstPrice = 12, PriceStep = 3;
    private const float PayTime = 2, CompleteDelay = 0.5f, OpeningTime = 0.5f, ShortPause = 0.5f;

    public int coinsToRescue = FirstPrice;
    public TextView? txtCoinValue;

    /// <summary>Shown to those who play with their last life.</summary>
    public SceneObject? LifeButton;

    public bool isMinimizaPressed;

    /// <summary>The player has chosen, and the offer is being settled: no timer, key or clip may touch it.</summary>
    public bool IsBeingSettled;

    private static GamePlayUI Screen => GamePlayUI.instance!;

    bool IWindow.HoldsLevel => true;

    bool IWindow.AllowsBackKey(bool isOnTop) => !isOnTop || !isVideoAwaited;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    /// <summary>An offer that was taken is settled by then.</summary>
    void IWindow.OnClosed()
    {
        if (!isMinimizaPressed && GamePlayUI.instance != null) Screen.OnGameRescueFinished(rescueStatus: false, HasWatchedVideoAd: false, isFromSpin: false);
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName(ScreenName);
        AdMobController.OnAdVideoCompleted += AdMobController_OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += AdMobController_OnAdVideoFailed;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Spin_Timer.Ticked += OnSpinTimer;
        Screen.isRescueDone = false;
        InputController.instance.DisableInputForDelay(OpeningTime);
        if (LifeButton != null) LifeButton.SetActive(LifeController.instance != null && LifeController.instance.livesCount < 1);
        SetEventData();
        SetContent();
        Girl_Character.HideFor(Object);
        SetSpinUI();
        SetPosition();
        StartRoutine(ChangeMusic());
    }

    protected override void OnStart()
    {
        if (GamePlay.instance != null) coinsToRescue += PriceStep * GamePlay.instance.RescueUseCountInLevel;
        if (txtCoinValue != null) txtCoinValue.Text = coinsToRescue.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnDisable()
    {
        AdMobController.OnAdVideoCompleted -= AdMobController_OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= AdMobController_OnAdVideoFailed;
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Spin_Timer.Ticked -= OnSpinTimer;
    }

    private static string ScreenName => TournamentManager.Instance.CurrentActiveTournaments is var running && UserProfile.RunningEvent.Length == 0 ? "rescue"
        : running.Contains(TournamentTypes.Level_10) ? "level_10_rescue" : "level_5_rescue";

    private IEnumerator<Wait> ChangeMusic()
    {
        const float quiet = 0.3f, fading = 0.5f;
        var level = Screen.gameplayBG;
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
                // Also when the window closes before: the next level has the same source.
                level.Volume = full;
            }
        }

        if (AudioManager.MusicStatus && Object.audioSource() is { } own) own.Play();
    }

    // ---- For coins ----

    public void OnPlayOnButtonPress(Button button)
    {
        if (IsTaken || !this.TryTap(button, GameUIController.ButtonTypes.None, PayTime)) return;
        CheckForCoinValue();
    }

    public void CheckForCoinValue()
    {
        if (UserProfile.CurrencyBalance < coinsToRescue)
        {
            MakeRoom();
            StackManager.instance.OpenShopScreen(ScreenNames.RescueScreen);
            return;
        }

        IsBeingSettled = true;
        CallLater(nameof(RescueComplete), CompleteDelay);
    }

    /// <summary>For reports: the rescue, and the events that may have moved the player to take it.</summary>
    private static string PlaceName => TournamentManager.Instance.IsTournamentLevelRunning
        ? FirebaseController.Instance.CurrentRunningTournaments_LevelEvent("rescue")
        : FirebaseController.Instance.CurrentRunningTournaments("rescue");

    /// <summary>The coins go in the frame that gives the moves.</summary>
    public void RescueComplete()
    {
        if (!UserProfile.DeductCurrency(coinsToRescue, enableLoading: true))
        {
            IsBeingSettled = false;
            return;
        }

        UserProfile.instance.UpdateLevelField(UserProfile.UpdatedLevelDataField.TotalCoinsSpend, coinsToRescue);
        Analytics.Instance.LogVirtualCurrencySpent(VirtualCurrency.Coin, PlaceName, coinsToRescue);
        const string countKey = "RescueUsingGems";
        Settings.CountUp(countKey);
        if (Settings.GetInt(countKey) > 2) Analytics.Instance.SetUserProperty(UserProperty.RescueUser, ">2");
        GameProcess.instance!.isRescueUsed = true;
        Screen.GoOnAfterRescue(isFromVideo: false, isFromSpin: false, Object);
    }

    // ---- Giving up ----

    public void OnCloseButtonPress(Button button)
    {
        if (IsTaken || !this.TryTap(button, GameUIController.ButtonTypes.None, shutFor: null)) return;
        IsBeingSettled = true;
        StartRoutine(OnCloseOnFail());
    }

    /// <summary>What was at stake bursts, one after the other.</summary>
    public IEnumerator<Wait> OnCloseOnFail()
    {
        if (DestroyCollection.Count > 0)
        {
            this.SetAllUsable(false);
            yield return Wait.Seconds(0.4f);
            foreach (var row in DestroyCollection)
            {
                Tween.RestartAll(row, "LooseEvent");
                yield return Wait.Seconds(0.2f);
                Object.audio_playOneShot(icon_Puff_Sound);
            }

            SinkStrip();
            yield return Wait.Seconds(1);
        }

        OnClose();
    }

    public void OnClose() => StackManager.instance.Close(Object);

    // ---- A look at the board ----

    public void OnMinimizeButtonPress(Button button)
    {
        if (IsTaken || !this.TryTap(button, GameUIController.ButtonTypes.None, 1)) return;
        isMinimizaPressed = IsBeingSettled = true;
        CallLater(nameof(Minimize), ShortPause);
    }

    public void Minimize()
    {
        Object.Name = nameof(RescueMinimize);
        StackManager.instance.Close(Object);
        StackManager.instance.SpawnUIScreen(nameof(RescueMinimize));
        Girl_Character.SetHidden(false);
    }

    // ---- Making room for another window ----

    /// <summary>The offer comes back when the player does, if nothing has settled it meanwhile.</summary>
    private static void MakeRoom() => StackManager.instance.StepAside(
        () =>
        {
            if (GamePlay.instance != null) Screen.OpenRescueScreen();
        },
        () => Screen.isRescueDone);
}
