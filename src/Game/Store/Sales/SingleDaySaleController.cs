using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Days that have a sale of their own. The window of one is "(name)_SaleScreen".</summary>
public enum RunnungSale
{
    None = 0,
    BlackFriday = 1,
    CyberMonday = 2,
    Spring = 3,
    Ultimate = 4,
    SingleDay = 5,
    CountDown = 6,
    Shocktober = 7,
}

/// <summary>What it sells to a group of players: 1 those who have never paid, 2 little, 3 more.</summary>
public sealed record SingleDaySaleInfo(int ID, string sku);

/// <summary>The sale of a day in the calendar: which one runs, for how long, and what it sells to whom.</summary>
public sealed class SingleDaySaleController : Singleton<SingleDaySaleController>
{
    internal const string HighestKey = "HighestInAppAmountValue";
    private const float ShutTime = 1, Pause = 0.3f, HighPrice = 9.99f;

    public bool isSingleDaySaleAvailable;

    public List<SingleDaySaleInfo> listSaleInfo = [];

    public DateTime OfferStartDate, OfferEndDateSale;

    public RunnungSale runnungSale;

    /// <summary>Purchases of one player after which it is over.</summary>
    public int SaleMaxInAppCount = 5;

    /// <summary>False: it is over.</summary>
    public static event Action<bool>? OnSingleDaySaleResponse;

    /// <summary>The highest price that the player has paid, in dollars.</summary>
    public float HighestInAppAmount => Math.Max(Settings.GetText(HighestKey, "0").TryParseFloat(0), Paying_NonPayingMangaer.instance.HighestPayAmount);

    private string CountKey => CountKeyOf(runnungSale, OfferStartDate);

    /// <summary>The setting for what the player has bought in a sale.</summary>
    internal static string CountKeyOf(RunnungSale sale, DateTime start) => string.Create(CultureInfo.InvariantCulture, $"{sale}_InAppCount_{start.Year}");

    public string getCurrentSaleScreenName() => runnungSale == RunnungSale.None ? "" : runnungSale + "_SaleScreen";

    /// <summary>Its boxes are named after it in the catalogue.</summary>
    public void StartSale(RunnungSale sale, TimeSpan length)
    {
        (runnungSale, OfferStartDate, OfferEndDateSale) = (sale, Clock.Local, Clock.Local + length);
        var name = sale.ToString().ToLowerInvariant() + "bundle";
        listSaleInfo = [.. InAppDataManager.Instance.InAppData.Where(one => one.sku.Contains(name, StringComparison.Ordinal)).Select((one, i) => new SingleDaySaleInfo(i + 1, one.sku))];
        isSingleDaySaleAvailable = listSaleInfo.Count > 0 && Settings.GetInt(CountKey) < SaleMaxInAppCount;
        if (!isSingleDaySaleAvailable)
        {
            StopSingleDaySale();
            return;
        }

        SingleDaySale_TimerController.Instance.OfferRemainingTime = length.TotalSeconds;
        SingleDaySale_TimerController.Instance.StartTimer();
    }

    public void StopSingleDaySale()
    {
        (isSingleDaySaleAvailable, runnungSale) = (false, RunnungSale.None);
        Listeners.Call(OnSingleDaySaleResponse, false);
        var map = EpisodeScreenManager.instance;
        if (map != null && map.btnSingleDaySale != null) map.btnSingleDaySale.SetActive(false);
    }

    public void ShowSingleDaySale(string lastScreen, bool isPopup)
    {
        if (!isSingleDaySaleAvailable) return;
        InputController.instance.DisableInputForDelay(ShutTime);
        StartRoutine(Show(lastScreen));
    }

    private IEnumerator<Wait> Show(string lastScreen)
    {
        yield return Wait.Seconds(Pause);
        if (runnungSale == RunnungSale.None) yield break;
        if (StackManager.instance.SpawnUIScreen(getCurrentSaleScreenName()) is { } window && window.Get<SingleDaySaleScreen>() is { } screen && lastScreen.Length > 0) screen.lastScreen = lastScreen;
    }

    public SingleDaySaleInfo? GetOfferToDisplay()
    {
        var tier = HighestInAppAmount switch { 0 => 1, < HighPrice => 2, _ => 3 };
        return listSaleInfo.Find(one => one.ID == tier);
    }

    /// <summary>Something was bought in the sale.</summary>
    public void UpdateInappCountAfterPurchase()
    {
        Settings.CountUp(CountKey);
        if (Settings.GetInt(CountKey) >= SaleMaxInAppCount) StopSingleDaySale();
    }

    public static void Bought(BoughtProduct purchase) => Instance.setHightestInAppAmount(purchase.Product.baseprice);

    /// <param name="basePrice">Dollars.</param>
    public void setHightestInAppAmount(string basePrice)
    {
        if (basePrice.Trim().TryParseFloat(0) > Settings.GetText(HighestKey, "0").TryParseFloat(0)) Settings.SetText(HighestKey, basePrice.Trim());
    }
}

/// <summary>The time that is left of it.</summary>
public sealed class SingleDaySale_TimerController : DeadlineTimer<SingleDaySale_TimerController>
{
    /// <summary>Seconds.</summary>
    public double OfferRemainingTime
    {
        get => SecondsLeft;
        set => SecondsLeft = value;
    }

    public void StartTimer() => StartCountdown();

    protected override void OnTick(TimeSpan left)
    {
        if (left <= TimeSpan.Zero) SingleDaySaleController.Instance.StopSingleDaySale();
    }
}

/// <summary>Shows it, in days as long as there are two.</summary>
public sealed class SingleDaySaleTimer : TimeLabel
{
    private const int ShownInDays = 2;

    protected override double Left => SingleDaySale_TimerController.Instance.OfferRemainingTime;

    protected override string Write(TimeSpan left) => left.Days < ShownInDays ? base.Write(left) : LocaleManager.instance.GetFormattedTextFromID("txtDays", new TextFormation("###", Selling.Count(left.Days)));
}

/// <summary>What the running sale is decorated with: its child "(name)_Content".</summary>
public sealed class SaleContainer : Component
{
    protected override void OnEnable()
    {
        var shown = SingleDaySaleController.Instance.runnungSale + "_Content";
        foreach (var child in Object.Children.ToList()) child.SetActive(child.Name == shown);
    }
}
