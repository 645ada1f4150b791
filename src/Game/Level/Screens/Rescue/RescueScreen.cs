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

    private int price = FirstPrice;
    public TextView? PriceText;

    /// <summary>Shown to those who play with their last life.</summary>
    public SceneObject? LifeButton;

    private bool isMinimized;

    /// <summary>The player has chosen, and the offer is being settled: no timer, key or clip may touch it.</summary>
    private bool isBeingSettled;

    private static LevelScreen Screen => LevelScreen.Instance!;

    bool IWindow.HoldsLevel => true;

    bool IWindow.OnBackKey(bool isOnTop) => !isOnTop || !isVideoAwaited;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    /// <summary>An offer that was taken is settled by then.</summary>
    void IWindow.OnClosed()
    {
        if (!isMinimized && LevelScreen.Instance != null) Screen.DeclineRescue();
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ScreenName);
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        SpinClock.Ticked += OnSpinTimer;
        Screen.BeginRescueOffer();
        InputController.Instance.DisableInputFor(OpeningTime);
        if (LifeButton != null) LifeButton.SetActive(LifeController.Instance != null && LifeController.Instance.LivesCount < 1);
        ShowEvents();
        SetContent();
        GirlCharacter.HideFor(Object);
        ShowSpin();
        PlaceParts();
        StartRoutine(ChangeMusic());
    }

    protected override void OnStart()
    {
        if (Board.Instance != null) price += PriceStep * Board.Instance.RescueUseCountInLevel;
        if (PriceText != null) PriceText.Text = price.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnDisable()
    {
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        SpinClock.Ticked -= OnSpinTimer;
    }

    private static string ScreenName => TournamentManager.Instance.RunningEvents is var running && UserProfile.PlayedEventName.Length == 0 ? "rescue"
        : running.Contains(TournamentType.Level_10) ? "level_10_rescue" : "level_5_rescue";

    private IEnumerator<Wait> ChangeMusic()
    {
        const float quiet = 0.3f, fading = 0.5f;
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
                // Also when the window closes before: the next level has the same source.
                level.Volume = full;
            }
        }

        if (AudioManager.IsMusicOn && Object.GetSoundSource() is { } own) own.Play();
    }

    // ---- For coins ----

    public void OnPlayOnButtonPress(Button button)
    {
        if (IsTaken || !WindowTaps.TryTap(button, PayTime)) return;
        PayWithCoins();
    }

    public void PayWithCoins()
    {
        if (UserProfile.CoinBalance < price)
        {
            MakeRoom();
            ShopScreen.Open(ScreenNames.RescueScreen);
            return;
        }

        isBeingSettled = true;
        CallLater(nameof(CompleteRescue), CompleteDelay);
    }

    /// <summary>For reports: the rescue, and the events that may have moved the player to take it.</summary>
    private static string PlaceName => TournamentManager.Instance.IsInTournament
        ? RunningEvents.AppendToRounds("rescue")
        : RunningEvents.AppendTo("rescue");

    /// <summary>The coins go in the frame that gives the moves.</summary>
    public void CompleteRescue()
    {
        if (!UserProfile.SpendCoins(price, showsWait: true))
        {
            isBeingSettled = false;
            return;
        }

        UserProfile.Instance.AddToCounter(UserProfile.LevelCounter.TotalCoinsSpend, price);
        Analytics.Instance.LogCoinsSpent(VirtualCurrency.Coin, PlaceName, price);
        const string countKey = "RescueUsingGems";
        Settings.CountUp(countKey);
        if (Settings.GetInt(countKey) > 2) Analytics.Instance.SetUserProperty(UserProperty.RescueUser, ">2");
        Screen.GoOnAfterRescue(RescueWay.Coins, Object);
    }

    // ---- Giving up ----

    public void OnCloseButtonPress(Button button)
    {
        if (IsTaken || !WindowTaps.TryTap(button, shutFor: null)) return;
        isBeingSettled = true;
        StartRoutine(GiveUp());
    }

    /// <summary>What was at stake bursts, one after the other.</summary>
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

    // ---- A look at the board ----

    public void OnMinimizeButtonPress(Button button)
    {
        if (IsTaken || !WindowTaps.TryTap(button, 1)) return;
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

    // ---- Making room for another window ----

    /// <summary>The offer comes back when the player does, if nothing has settled it meanwhile.</summary>
    private static void MakeRoom() => ScreenStack.Instance.StepAside(
        () =>
        {
            if (Board.Instance != null) Screen.OpenRescueScreen();
        },
        () => Screen.IsRescueDone);
}
