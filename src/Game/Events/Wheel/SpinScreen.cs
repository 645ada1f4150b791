using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The wheel that can save a lost level: it gives more moves. Which sector wins is drawn before the wheel turns; the
/// movement only arrives there. The first turn is free, the next ones cost coins for some hours. The wheel opens in
/// place of the offer to play on, which comes back when the player closes the wheel without a prize. The file Look has
/// what is seen around the wheel.
/// </summary>
public sealed partial class SpinScreen : Component, IWindow
{
    private enum Phase
    {
        /// <summary>The wheel stands still, and will begin to turn by itself.</summary>
        Waiting,

        Turning,

        /// <summary>The player has pressed the stop button. Now only the prize can follow.</summary>
        Stopping,
    }

    /// <summary>Seconds until the wheel begins to turn.</summary>
    private const float StartDelay = 1;

    /// <summary>Seconds for which it turns before the stop button can be pressed.</summary>
    private const float EarliestStop = WheelMotion.SpeedUpTime + 1;

    private const float CloseDelay = 0.3f;

    private Phase phase;

    private bool isFreeSpin;

    /// <summary>The sector that wins, 1 to 8.</summary>
    public int PickedSector { get; private set; }

    BannerChange IWindow.BannerWhenOpened => BannerChange.Show;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("spin_screen");
        isFreeSpin = !SpinClock.IsPaid;
        phase = Phase.Waiting;
        ShowWheel();
        ShowTitle();
        ShowPrice();
        ShownWheel.SetStopEnabled(isAllowed: false);
        CloseButton.SetShown(true);
        PickedSector = SpinOdds.PickSector(isFreeSpin);
        BoardBehindWheel.Hide();
        CallLater(nameof(StartSpin), StartDelay);
    }

    protected override void OnDisable()
    {
        CancelCalls(nameof(StartSpin));
        BoardBehindWheel.Show();
    }

    // ---- Turning ----

    public void StartSpin()
    {
        phase = Phase.Turning;
        StartRoutine(Turn(new WheelMotion(ShownWheel.Object)));
    }

    private IEnumerator<Wait> Turn(WheelMotion motion)
    {
        for (var time = 0f; time < EarliestStop; time += Clock.StepTime)
        {
            motion.Turn();
            yield return Wait.Frame;
        }

        ShownWheel.SetStopEnabled(isAllowed: true);
        while (phase == Phase.Turning)
        {
            motion.Turn();
            yield return Wait.Frame;
        }

        ShownWheel.Prizes.FlashLights();
        yield return StartRoutine(motion.StopIn(PickedSector));
        OpenRewardScreen();
    }

    private void OpenRewardScreen()
    {
        InputController.Instance.EnableInput();
        if (isFreeSpin)
            SpinClock.Instance.StartPaidTime();
        SpinReward.Open(ShownWheel.Prizes.MovesOf(PickedSector));
    }

    // ---- The player stops it ----

    public void OnStopButtonPressed(Button button)
    {
        if (phase != Phase.Turning)
            return;
        var hasTooFewCoins = !isFreeSpin && Wallet.Balance < price;
        if (hasTooFewCoins)
            OpenShop(button);
        else if (ButtonTaps.TryTap(button, inputPause: null))
            Stop();
    }

    /// <summary>The wheel comes back after the shop, and starts over.</summary>
    private void OpenShop(Button button)
    {
        if (ButtonTaps.TryTap(button))
            WindowBehindShop.HideDuringShop(Object, nameof(SpinScreen));
    }

    /// <summary>
    /// From now on nothing can be pressed, until <see cref="OpenRewardScreen"/> opens the input again.
    /// </summary>
    private void Stop()
    {
        if (!isFreeSpin)
        {
            Wallet.Spend(price);
            Analytics.Instance.LogCoinsSpent(VirtualItem.Spin, price);
        }

        phase = Phase.Stopping;
        CloseButton.SetShown(false);
        ShownWheel.SetStopEnabled(isAllowed: false);
    }

    // ---- Leaving without a prize ----

    public void OnCloseButtonPressed(Button button)
    {
        if (phase == Phase.Stopping)
            return;
        GameUIController.Instance.PlayTapSound();
        InputController.Instance.DisableInputFor(CloseDelay);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>Once the player has stopped the wheel, the back key does nothing until the prize is shown.</summary>
    bool IWindow.OnBackKey(bool isOnTop)
    {
        var awaitsPrize = isOnTop && phase == Phase.Stopping;
        return !awaitsPrize;
    }

    /// <summary>The board is there while the wheel fades, not only after it.</summary>
    void IWindow.OnClosed() => BoardBehindWheel.Show();
}
