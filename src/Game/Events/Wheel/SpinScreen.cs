using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The wheel that can save a lost level: it gives more moves. Which sector wins is drawn before the wheel turns; the
/// movement only arrives there. The first turn is free, the next ones cost coins for some hours. The wheel opens in
/// place of the offer to play on, which comes back when the player closes the wheel without a prize.
/// </summary>
public sealed class SpinScreen : Component, IWindow
{
    private const int Sectors = 8;

    /// <summary>Degrees.</summary>
    private const float SectorAngle = 360f / Sectors;

    /// <summary>Degrees a second.</summary>
    private const float FullSpeed = 180;

    /// <summary>
    /// Seconds: until the wheel begins to turn, until it has its full speed, and until it can be stopped.
    /// </summary>
    private const float StartDelay = 1,
        SpeedUpTime = 1.5f,
        EarliestStop = SpeedUpTime + 1;

    private const float CloseDelay = 0.3f;

    /// <summary>
    /// How often each sector wins, of a hundred turns. The template of this window has what stands on them.
    /// </summary>
    private static readonly List<float> FreeWeights = [12, 13, 13, 10, 12, 15, 13, 12],
        PaidWeights = [2, 30, 1, 10, 1, 25, 1, 30];

    /// <summary>Holds "FreeSpin" and "PaidSpin", each with its sectors "1" to "8" and "Dots/1" to "Dots/8".</summary>
    public SceneObject? Wheels;

    public SceneObject? CloseButton,
        FreeStopButton,
        PaidStopButton;

    /// <summary>The player's coins, shown while a turn costs some.</summary>
    public SceneObject? Purse;

    public List<TextView> PriceTexts = [];

    /// <summary>Coins for a turn.</summary>
    public int Price = 10;

    /// <summary>
    /// Moves that each sector gives, by its text. They are read from the template once, as the texts may be written as
    /// seconds later.
    /// </summary>
    private readonly Dictionary<TextView, int> prizes = [];

    private bool isFreeSpin,
        isSpinning,
        isStopPressed;

    private float speed;

    /// <summary>The sector that wins, 1 to 8.</summary>
    public int DrawnSector { get; private set; }

    /// <summary>The wheel that turns: the free one or the paid one.</summary>
    public SceneObject? Wheel { get; private set; }

    private SceneObject? StopButton => isFreeSpin ? FreeStopButton : PaidStopButton;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Show;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("spin_screen");
        isFreeSpin = !SpinClock.IsPaid;
        isSpinning = isStopPressed = false;
        speed = 0;
        ShowWheel();
        ShowPrizes();
        ShowPrice();
        AllowStop(false);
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

    /// <summary>Draws the sector that wins. The first time in a player's life it is one that gives much.</summary>
    public static int Draw(bool isFree)
    {
        const string hasDrawnKey = "isFirstSpin";
        const int goodSector = 6;
        if (Settings.GetInt(hasDrawnKey) == 0)
        {
            Settings.SetInt(hasDrawnKey, 1);
            return goodSector;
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
        for (var time = 0f; time < EarliestStop || !isStopPressed; time += Clock.Step)
        {
            speed = Math.Min(speed + FullSpeed / SpeedUpTime * Clock.Step, FullSpeed);
            Wheel!.LocalAngle -= speed * Clock.Step;
            var canStopFromNowOn = time < EarliestStop && time + Clock.Step >= EarliestStop;
            if (canStopFromNowOn)
                AllowStop(!isStopPressed);
            yield return Wait.Frame;
        }

        yield return StartRoutine(Stop());
        OpenRewardScreen();
    }

    /// <summary>
    /// Slows the wheel down evenly until it stands in the drawn sector; somewhere in it, not always in its middle.
    /// </summary>
    private IEnumerator<Wait> Stop()
    {
        const float leastWay = 360,
            farthestFromMiddle = 15;
        var from = Wheel!.LocalAngle;
        var aim = -SectorAngle * (DrawnSector - 1) + Chance.Range(-farthestFromMiddle, farthestFromMiddle);
        var way = leastWay + Positive(from - leastWay - aim);
        // A sine that begins with the speed of the wheel.
        var time = way * MathF.PI / 2 / FullSpeed;
        ShowLights();
        for (var passed = 0f; passed < time; passed += Clock.Step)
        {
            Wheel.LocalAngle = from - way * MathF.Sin(passed / time * MathF.PI / 2);
            yield return Wait.Frame;
        }

        Wheel.LocalAngle = from - way;
    }

    /// <summary>The same angle, from 0 to 360 degrees.</summary>
    private static float Positive(float angle) => (angle % 360 + 360) % 360;

    /// <summary>The sector that lies under the pointer at an angle of the wheel.</summary>
    public static int SectorAt(float angle) => (int)MathF.Round(Positive(-angle) / SectorAngle) % Sectors + 1;

    // ---- The player stops it ----

    public void OnStopButtonPressed(Button button)
    {
        if (isStopPressed || !isSpinning || !InputController.IsInputEnabled)
            return;
        if (!isFreeSpin && UserProfile.CoinBalance < Price)
        {
            if (WindowTaps.TryTap(button))
                GoToShop();
            return;
        }

        // Shuts the input. OpenRewardScreen opens it again: until then nothing else can be pressed.
        if (!WindowTaps.TryTap(button, null))
            return;
        if (!isFreeSpin && !TryPay())
        {
            InputController.Instance.EnableInput();
            return;
        }

        isStopPressed = true;
        ShowClose(false);
        AllowStop(false);
    }

    private bool TryPay()
    {
        if (!UserProfile.SpendCoins(Price))
            return false;
        Analytics.Instance.LogCoinsSpent(VirtualCurrency.Coin, VirtualItem.Spin, Price);
        return true;
    }

    /// <summary>Hides the wheel until the player is back from the shop. Then it begins anew.</summary>
    private void GoToShop()
    {
        Object.SetActive(false);
        ShopScreen.Open(nameof(SpinScreen));
        // A routine of this window would end while it is hidden.
        ScreenStack.Instance.StartRoutine(ComeBack(Object));
    }

    private static IEnumerator<Wait> ComeBack(SceneObject screen)
    {
        while (screen != null && ScreenStack.Instance.PeekScreen() != screen)
            yield return Wait.Frame;
        if (screen != null)
            screen.SetActive(true);
    }

    // ---- The prize ----

    /// <summary>The prize's window finds the number of moves in its own tag.</summary>
    private void OpenRewardScreen()
    {
        isSpinning = false;
        InputController.Instance.EnableInput();
        if (isFreeSpin)
            SpinClock.Instance.BeginPaidTime();
        var window = ScreenStack.Instance.OpenScreen("Spin_Reward");
        if (window != null)
            window.Tag = prizes[PrizeText(DrawnSector)].ToString(CultureInfo.InvariantCulture);
    }

    // ---- Leaving without one ----

    public void OnCloseButtonPressed(Button button)
    {
        if (isStopPressed)
            return;
        GameUIController.Instance.PlayTapSound();
        InputController.Instance.DisableInputFor(CloseDelay);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>Once the player has stopped the wheel, the back key does nothing until the prize is shown.</summary>
    bool IWindow.OnBackKey(bool isOnTop) => !isOnTop || !isStopPressed;

    /// <summary>The board is there while the wheel fades, not only after it.</summary>
    void IWindow.OnClosed() => ShowBoard(true);

    // ---- What is seen ----

    private void ShowWheel()
    {
        Wheels!.ShowPart("FreeSpin", isFreeSpin);
        Wheels!.ShowPart("PaidSpin", !isFreeSpin);
        Wheel = Wheels!.Require(isFreeSpin ? "FreeSpin" : "PaidSpin");
        Wheel.LocalAngle = 0;
        if (FreeStopButton != null)
            FreeStopButton.SetActive(isFreeSpin);
        if (PaidStopButton != null)
            PaidStopButton.SetActive(!isFreeSpin);
    }

    private void ShowPrice()
    {
        Price = FirebaseController.Instance.Config.SpinPrice;
        foreach (var text in PriceTexts)
            text.Text = Price.ToString(CultureInfo.InvariantCulture);
        if (Purse != null)
            Purse.SetActive(!isFreeSpin);
    }

    /// <summary>In a level against the clock the wheel gives seconds.</summary>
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
            if (LevelScreen.IsTimed)
                text.FontSize = smallerSize;
        }
    }

    private TextView PrizeText(int sector) =>
        Wheel!.Require(sector.ToString(CultureInfo.InvariantCulture) + "/Reward/Text").Require<TextView>();

    /// <summary>The stop button is green while it can be pressed, otherwise grey.</summary>
    private void AllowStop(bool isAllowed)
    {
        if (StopButton == null)
            return;
        StopButton.ShowPart("Green-Stop", isAllowed);
        StopButton.ShowPart("Gray_Stop", !isAllowed);
    }

    private void ShowClose(bool isShown)
    {
        if (CloseButton != null)
            CloseButton.SetActive(isShown);
    }

    private void ShowLights()
    {
        for (var i = 1; i <= Sectors; i++)
            if (Wheel!.Find("Dots/" + i.ToString(CultureInfo.InvariantCulture)) is { } dot)
                Tween.RestartAll(dot, "Light");
    }

    /// <summary>
    /// While the wheel is open, cells and sweets stand far aside. If they were switched off, some would not go on
    /// shining and moving afterwards.
    /// </summary>
    private static void ShowBoard(bool isShown)
    {
        if (Board.Instance == null)
            return;
        foreach (var part in (string[])["Board/_BlockRoot", "Board/_CandyRoot"])
            if (Board.Instance.Object.Find(part) is { } root)
                root.LocalPosition = new Vector3(isShown ? 0 : 1000, 0, 0);
    }
}
