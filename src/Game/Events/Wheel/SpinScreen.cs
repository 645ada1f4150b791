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
    public SceneObject? Wheels;

    public SceneObject? CloseButton, FreeStopButton, PaidStopButton, Purse;

    /// <summary>What a turn costs.</summary>
    public List<TextView> PriceTexts = [];

    public int Price = 10;

    /// <summary>Moves by the text of their sector, as the template has them.</summary>
    private readonly Dictionary<TextView, int> prizes = [];

    private SceneObject? stopButton;
    private bool isFreeSpin, isSpinning, isStopPressed;
    private float speed;

    /// <summary>The drawn sector, 1 to 8.</summary>
    public int DrawnSector { get; private set; }

    /// <summary>The wheel that turns.</summary>
    public SceneObject? Wheel { get; private set; }

    BannerChange IWindow.BannerWhenOpened => BannerChange.Show;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("spin_screen");
        Price = FirebaseController.Instance.Config.spin_purchase_coin;
        isFreeSpin = !SpinClock.IsPaid;
        isSpinning = isStopPressed = false;
        speed = 0;
        Wheels!.ShowPart("FreeSpin", isFreeSpin);
        Wheels!.ShowPart("PaidSpin", !isFreeSpin);
        Wheel = Wheels!.Require(isFreeSpin ? "FreeSpin" : "PaidSpin");
        Wheel.LocalAngle = 0;
        foreach (var (button, isUsed) in new[] { (FreeStopButton, isFreeSpin), (PaidStopButton, !isFreeSpin) })
        {
            if (button == null) continue;
            button.SetActive(isUsed);
            if (isUsed) stopButton = button;
        }

        ShowPrizes();
        foreach (var text in PriceTexts) text.Text = Price.ToString(CultureInfo.InvariantCulture);
        if (Purse != null) Purse.SetActive(!isFreeSpin);
        SetStopButtonStatus(false);
        ShowClose(true);
        DrawnSector = Draw(isFreeSpin);
        ShowBoard(false);
        CallLater(nameof(StartSpin), StartDelay);
    }

    protected override void OnDisable()
    {
        CancelCalls(nameof(StartSpin));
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

        return Board.PickWeighted([.. Enumerable.Range(1, Sectors)], isFree ? FreeWeights : PaidWeights)!.Value;
    }

    // ---- Turning ----

    public void StartSpin()
    {
        isSpinning = true;
        StartRoutine(Turn());
    }

    private IEnumerator<Wait> Turn()
    {
        for (var time = 0f; time < StartTime + 1 || !isStopPressed; time += Clock.Step)
        {
            speed = Math.Min(speed + Speed / StartTime * Clock.Step, Speed);
            Wheel!.LocalAngle -= speed * Clock.Step;
            if (time < StartTime + 1 && time + Clock.Step >= StartTime + 1) SetStopButtonStatus(!isStopPressed);
            yield return Wait.Frame;
        }

        yield return StartRoutine(Stop());
        OpenRewardScreen();
    }

    /// <summary>Slows down evenly, from the speed that it has, into the drawn sector; somewhere in it, not always in its middle.</summary>
    private IEnumerator<Wait> Stop()
    {
        const float least = 360;
        var (from, aim) = (Wheel!.LocalAngle, -SectorAngle * (DrawnSector - 1) + Chance.Range(-15f, 15f));
        var way = least + Positive(from - least - aim);
        var time = way * MathF.PI / 2 / Speed;
        ShowLights();
        for (var passed = 0f; passed < time; passed += Clock.Step)
        {
            Wheel.LocalAngle = from - way * MathF.Sin(passed / time * MathF.PI / 2);
            yield return Wait.Frame;
        }

        Wheel.LocalAngle = from - way;
    }

    private static float Positive(float angle) => (angle % 360 + 360) % 360;

    /// <summary>The sector that lies under the pointer at an angle of the wheel.</summary>
    public static int SectorAt(float angle) => (int)MathF.Round(Positive(-angle) / SectorAngle) % Sectors + 1;

    // ---- Stopping ----

    public void OnStopButtonPressed(Button button)
    {
        if (isStopPressed || !isSpinning || !InputController.IsInputEnabled) return;
        if (!isFreeSpin && UserProfile.CoinBalance < Price)
        {
            if (WindowTaps.TryTap(button)) GoToShop();
            return;
        }

        // From here until the prize is shown nothing else can be pressed.
        if (!WindowTaps.TryTap(button, null)) return;
        if (!isFreeSpin)
        {
            if (!UserProfile.SpendCoins(Price, showsWait: true))
            {
                InputController.Instance.EnableInput();
                return;
            }

            Analytics.Instance.LogCoinsSpent(VirtualCurrency.Coin, VirtualItem.Spin, Price);
        }

        isStopPressed = true;
        ShowClose(false);
        SetStopButtonStatus(false);
    }

    /// <summary>The wheel waits, hidden, and is a fresh one when the player is back.</summary>
    private void GoToShop()
    {
        var stack = ScreenStack.Instance;
        Object.SetActive(false);
        ShopScreen.Open(nameof(SpinScreen));
        stack.StartRoutine(ComeBack(Object));
    }

    private static IEnumerator<Wait> ComeBack(SceneObject screen)
    {
        while (screen != null && ScreenStack.Instance.PeekScreen() != screen) yield return Wait.Frame;
        if (screen != null) screen.SetActive(true);
    }

    // ---- The prize ----

    private void OpenRewardScreen()
    {
        isSpinning = false;
        InputController.Instance.EnableInput();
        if (isFreeSpin) SpinClock.Instance.BeginPaidTime();
        var window = ScreenStack.Instance.OpenScreen("Spin_Reward");
        if (window == null) return;
        window.Tag = prizes[PrizeText(DrawnSector)].ToString(CultureInfo.InvariantCulture);
    }

    public void OnCloseButtonPressed(Button button)
    {
        if (isStopPressed) return;
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
        InputController.Instance.DisableInputFor(CloseDelay);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    bool IWindow.OnBackKey(bool isOnTop) => !isOnTop || !isStopPressed;

    /// <summary>The board is there while the wheel fades, not only after it.</summary>
    void IWindow.OnClosed() => ShowBoard(true);

    // ---- What is seen ----

    private TextView PrizeText(int sector) => Wheel!.Require(sector.ToString(CultureInfo.InvariantCulture) + "/Reward/Text").Require<TextView>();

    /// <summary>Against the clock it turns for seconds.</summary>
    private void ShowPrizes()
    {
        const float smallerSize = 40;
        if (Object.Find("title/txt-title") is { } title)
            title.Require<TextView>().SetTextById(LevelScreen.IsTimed ? "txt_spinTitleSeconds" : "txt_spinTitle");
        for (var sector = 1; sector <= Sectors; sector++)
        {
            var text = PrizeText(sector);
            prizes.TryAdd(text, text.Text.ToIntOrDefault(0));
            text.Text = LevelScreen.TextOfMoves(prizes[text]);
            // "+18 s" has to fit into the sector, too.
            if (LevelScreen.IsTimed) text.FontSize = smallerSize;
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
        if (CloseButton != null) CloseButton.SetActive(isOpen);
    }

    private void ShowLights()
    {
        for (var i = 1; i <= Sectors; i++)
            if (Wheel!.Find("Dots/" + i.ToString(CultureInfo.InvariantCulture)) is { } dot) Tween.RestartAll(dot, "Light");
    }

    /// <summary>Cells and sweets step aside; switched off, some would not go on shining and moving afterwards.</summary>
    private static void ShowBoard(bool isShown)
    {
        if (Board.Instance == null) return;
        foreach (var part in (string[])["Board/_BlockRoot", "Board/_CandyRoot"])
            if (Board.Instance.Object.Find(part) is { } root) root.LocalPosition = new Vector3(isShown ? 0 : 1000, 0, 0);
    }
}

/// <summary>The pointer of the wheel: it ticks at each peg that passes, and springs back.</summary>
public sealed class WheelPointer : Component
{
    private const int Pegs = 8;

    public SceneObject? Wheels;
    public string TickSound = "";

    private int last;

    protected override void OnFrame()
    {
        var wheel = Wheels == null ? null : Wheels.Children.FirstOrDefault(one => one.ActiveSelf);
        if (wheel == null) return;
        var peg = (int)MathF.Floor((wheel.LocalAngle + 180f / Pegs) * Pegs / 360) % Pegs;
        if (peg == last) return;
        last = peg;
        Object.PlaySound(TickSound);
        Tween.RestartAll(Object, "Tick");
    }
}
