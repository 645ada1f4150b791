using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The wheel that can save a lost level. Which sector wins is drawn before it turns; the movement only arrives there. The first
/// turn is free, the next ones cost coins until the time is over. It opens in place of the offer to play on, which comes back
/// when the wheel closes without a prize.
/// </summary>
public sealed class SpinScreen : Component, IWindow
{
    private const int Sectors = 8, FirstPrize = 6;
    private const float SectorAngle = 360f / Sectors, Speed = 180, StartDelay = 1, StartTime = 1.5f, CloseDelay = 0.3f;

    /// <summary>How often each sector wins, of a hundred.</summary>
    private static readonly List<float> FreeWeights = [12, 13, 13, 10, 12, 15, 13, 12], PaidWeights = [2, 30, 1, 10, 1, 25, 1, 30];

    /// <summary>Holds "FreeSpin" and "PaidSpin", each with its sectors "1" to "8" and "Dots/1" to "Dots/8".</summary>
    public SceneObject? MainSpin;

    public SceneObject? CloseBtn, btnFreeStop, btnPaidStop, Purse;

    /// <summary>What a turn costs.</summary>
    public List<TextView> PriceTexts = [];

    public int coinsforSpin = 10;

    /// <summary>Moves by the text of their sector, as the template has them.</summary>
    private readonly Dictionary<TextView, int> prizes = [];

    private SceneObject? stopButton;
    private bool isFreeSpin, isSpinning, isSpinStop;
    private float speed;

    /// <summary>The drawn sector, 1 to 8.</summary>
    public int ResultPower { get; private set; }

    /// <summary>The wheel that turns.</summary>
    public SceneObject? ActiveSpin { get; private set; }

    BannerChange IWindow.BannerWhenOpened => BannerChange.Show;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("spin_screen");
        coinsforSpin = FirebaseController.Instance.remoteConfig.spin_purchase_coin;
        isFreeSpin = !Spin_Timer.IsPaid;
        isSpinning = isSpinStop = false;
        speed = 0;
        MainSpin!.ShowPart("FreeSpin", isFreeSpin);
        MainSpin!.ShowPart("PaidSpin", !isFreeSpin);
        ActiveSpin = MainSpin!.Require(isFreeSpin ? "FreeSpin" : "PaidSpin");
        ActiveSpin.LocalAngle = 0;
        foreach (var (button, isUsed) in new[] { (btnFreeStop, isFreeSpin), (btnPaidStop, !isFreeSpin) })
        {
            if (button == null) continue;
            button.SetActive(isUsed);
            if (isUsed) stopButton = button;
        }

        ShowPrizes();
        foreach (var text in PriceTexts) text.Text = coinsforSpin.ToString(CultureInfo.InvariantCulture);
        if (Purse != null) Purse.SetActive(!isFreeSpin);
        SetStopButtonStatus(false);
        ShowClose(true);
        ResultPower = Draw(isFreeSpin);
        ShowBoard(false);
        CallLater(nameof(OnStartSpin), StartDelay);
    }

    protected override void OnDisable()
    {
        CancelCalls(nameof(OnStartSpin));
        ShowBoard(true);
    }

    /// <summary>The very first wheel ever shown stops at a good one.</summary>
    public static int Draw(bool isFree)
    {
        const string first = "isFirstSpin";
        if (Settings.GetInt(first) == 0)
        {
            Settings.SetInt(first, 1);
            return FirstPrize;
        }

        return GamePlay.PickWeighted([.. Enumerable.Range(1, Sectors)], isFree ? FreeWeights : PaidWeights)!.Value;
    }

    // ---- Turning ----

    public void OnStartSpin()
    {
        isSpinning = true;
        StartRoutine(Turn());
    }

    private IEnumerator<Wait> Turn()
    {
        for (var time = 0f; time < StartTime + 1 || !isSpinStop; time += Clock.Step)
        {
            speed = Math.Min(speed + Speed / StartTime * Clock.Step, Speed);
            ActiveSpin!.LocalAngle -= speed * Clock.Step;
            if (time < StartTime + 1 && time + Clock.Step >= StartTime + 1) SetStopButtonStatus(!isSpinStop);
            yield return Wait.Frame;
        }

        yield return StartRoutine(Stop());
        OpenRewardScreen();
    }

    /// <summary>Slows down evenly, from the speed that it has, into the drawn sector; somewhere in it, not always in its middle.</summary>
    private IEnumerator<Wait> Stop()
    {
        const float least = 360;
        var (from, aim) = (ActiveSpin!.LocalAngle, -SectorAngle * (ResultPower - 1) + Chance.Range(-15f, 15f));
        var way = least + Positive(from - least - aim);
        var time = way * MathF.PI / 2 / Speed;
        ShowLights();
        for (var passed = 0f; passed < time; passed += Clock.Step)
        {
            ActiveSpin.LocalAngle = from - way * MathF.Sin(passed / time * MathF.PI / 2);
            yield return Wait.Frame;
        }

        ActiveSpin.LocalAngle = from - way;
    }

    private static float Positive(float angle) => (angle % 360 + 360) % 360;

    /// <summary>The sector that lies under the pointer at an angle of the wheel.</summary>
    public static int SectorAt(float angle) => (int)MathF.Round(Positive(-angle) / SectorAngle) % Sectors + 1;

    // ---- Stopping ----

    public void OnStopButtonPressed(Button button)
    {
        if (isSpinStop || !isSpinning || !InputController.canInput) return;
        if (!isFreeSpin && UserProfile.CurrencyBalance < coinsforSpin)
        {
            if (this.TryTap(button, GameUIController.ButtonTypes.blue_button_type_1)) GoToShop();
            return;
        }

        // From here until the prize is shown nothing else can be pressed.
        if (!this.TryTap(button, GameUIController.ButtonTypes.blue_button_type_1, null)) return;
        if (!isFreeSpin)
        {
            if (!UserProfile.DeductCurrency(coinsforSpin, enableLoading: true))
            {
                InputController.instance.EnableInput();
                return;
            }

            Analytics.Instance.LogVirtualCurrencySpent(VirtualCurrency.Coin, VirtualItem.Spin, coinsforSpin);
        }

        isSpinStop = true;
        ShowClose(false);
        SetStopButtonStatus(false);
    }

    /// <summary>The wheel waits, hidden, and is a fresh one when the player is back.</summary>
    private void GoToShop()
    {
        var stack = StackManager.instance;
        Object.SetActive(false);
        stack.OpenShopScreen(nameof(SpinScreen));
        stack.StartRoutine(ComeBack(Object));
    }

    private static IEnumerator<Wait> ComeBack(SceneObject screen)
    {
        while (screen != null && StackManager.instance.PeekScreen() != screen) yield return Wait.Frame;
        if (screen != null) screen.SetActive(true);
    }

    // ---- The prize ----

    private void OpenRewardScreen()
    {
        isSpinning = false;
        InputController.instance.EnableInput();
        if (isFreeSpin) Spin_Timer.Instance.BeginPaidTime();
        var window = StackManager.instance.SpawnUIScreen(nameof(Spin_Reward));
        if (window == null) return;
        window.Tag = prizes[PrizeText(ResultPower)].ToString(CultureInfo.InvariantCulture);
    }

    public void OnCloseButtunPressed(Button button)
    {
        if (isSpinStop) return;
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        InputController.instance.DisableInputForDelay(CloseDelay);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => StackManager.instance.Close(Object);

    bool IWindow.AllowsBackKey(bool isOnTop) => !isOnTop || !isSpinStop;

    /// <summary>The board is there while the wheel fades, not only after it.</summary>
    void IWindow.OnClosed() => ShowBoard(true);

    // ---- What is seen ----

    private TextView PrizeText(int sector) => ActiveSpin!.Require(sector.ToString(CultureInfo.InvariantCulture) + "/Reward/Text").Require<TextView>();

    /// <summary>Against the clock it turns for seconds.</summary>
    private void ShowPrizes()
    {
        const float smallerSize = 40;
        if (Object.Find("title/txt-title") is { } title)
            title.Require<TextView>().setTextWithID(GamePlayUI.IsTimed ? "txt_spinTitleSeconds" : "txt_spinTitle", false);
        for (var sector = 1; sector <= Sectors; sector++)
        {
            var text = PrizeText(sector);
            prizes.TryAdd(text, text.Text.TryParseInt(0));
            text.Text = GamePlayUI.TextOfMoves(prizes[text]);
            // "+18 s" has to fit into the sector, too.
            if (GamePlayUI.IsTimed) text.FontSize = smallerSize;
        }
    }

    private void SetStopButtonStatus(bool isActive)
    {
        if (stopButton == null) return;
        stopButton.ShowPart("Green-Stop", isActive);
        stopButton.ShowPart("Gray_Stop", !isActive);
    }

    private void ShowClose(bool isOpen)
    {
        if (CloseBtn != null) CloseBtn.SetActive(isOpen);
    }

    private void ShowLights()
    {
        for (var i = 1; i <= Sectors; i++)
            if (ActiveSpin!.Find("Dots/" + i.ToString(CultureInfo.InvariantCulture)) is { } dot) Tween.RestartAll(dot, "Light");
    }

    /// <summary>Cells and sweets step aside; switched off, some would not go on shining and moving afterwards.</summary>
    private static void ShowBoard(bool isShown)
    {
        if (GamePlay.instance == null) return;
        foreach (var part in (string[])["Board/_BlockRoot", "Board/_CandyRoot"])
            if (GamePlay.instance.Object.Find(part) is { } root) root.LocalPosition = new Vector3(isShown ? 0 : 1000, 0, 0);
    }
}

/// <summary>The pointer of the wheel: it ticks at each peg that passes, and springs back.</summary>
public sealed class SpinTikSound : Component
{
    private const int Pegs = 8;

    public SceneObject? MainSpin;
    public string collisionSound = "";

    private int last;

    protected override void OnFrame()
    {
        var wheel = MainSpin == null ? null : MainSpin.Children.FirstOrDefault(one => one.ActiveSelf);
        if (wheel == null) return;
        var peg = (int)MathF.Floor((wheel.LocalAngle + 180f / Pegs) * Pegs / 360) % Pegs;
        if (peg == last) return;
        last = peg;
        Object.audio_playOneShot(collisionSound);
        Tween.RestartAll(Object, "Tick");
    }
}
