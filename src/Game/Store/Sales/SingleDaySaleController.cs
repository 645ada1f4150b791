using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Days that have a sale of their own. The window of one is "(name)_SaleScreen".</summary>
public enum SaleDay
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
public sealed record SaleDayProduct(int Tier, string Sku);

/// <summary>The sale of a day in the calendar: which one runs, for how long, and what it sells to whom.</summary>
public sealed class SingleDaySaleController : Singleton<SingleDaySaleController>
{
    internal const string HighestKey = "HighestInAppAmountValue";
    private const float ShutTime = 1, Pause = 0.3f, HighPrice = 9.99f;

    /// <summary>Purchases of one player after which it is over.</summary>
    public const int MaxPurchases = 5;

    private List<SaleDayProduct> products = [];

    private DateTime start;

    public SaleDay RunningSale { get; private set; }

    public bool IsSaleAvailable => RunningSale != SaleDay.None;

    /// <summary>False: it is over.</summary>
    public static event Action<bool>? OnSaleStatus;

    /// <summary>The highest price that the player has paid, in dollars.</summary>
    public float HighestPaidPrice => Math.Max(Settings.GetText(HighestKey, "0").ToFloatOrDefault(0), PayingPlayers.Instance.HighestPaidPrice);

    private string CountKey => CountKeyOf(RunningSale, start);

    /// <summary>The setting for what the player has bought in a sale.</summary>
    internal static string CountKeyOf(SaleDay sale, DateTime start) => string.Create(CultureInfo.InvariantCulture, $"{sale}_InAppCount_{start.Year}");

    public string GetScreenName() => IsSaleAvailable ? RunningSale + "_SaleScreen" : "";

    /// <summary>Its boxes are named after it in the catalogue.</summary>
    public void StartSale(SaleDay sale, TimeSpan length)
    {
        (RunningSale, start) = (sale, Clock.Local);
        var name = sale.ToString().ToLowerInvariant() + "bundle";
        products = [.. PurchaseManager.Instance.Products.Where(one => one.Sku.Contains(name, StringComparison.Ordinal)).Select((one, i) => new SaleDayProduct(i + 1, one.Sku))];
        if (products.Count == 0 || Settings.GetInt(CountKey) >= MaxPurchases)
        {
            StopSale();
            return;
        }

        SingleDaySaleClock.Instance.StartTimer(length);
    }

    public void StopSale()
    {
        RunningSale = SaleDay.None;
        Listeners.Call(OnSaleStatus, false);
        var map = MapController.Instance;
        if (map != null && map.SingleDaySaleButton != null) map.SingleDaySaleButton.SetActive(false);
    }

    public void ShowSale(string lastScreen)
    {
        if (!IsSaleAvailable) return;
        InputController.Instance.DisableInputFor(ShutTime);
        StartRoutine(Show(lastScreen));
    }

    private IEnumerator<Wait> Show(string lastScreen)
    {
        yield return Wait.Seconds(Pause);
        if (!IsSaleAvailable) yield break;
        if (ScreenStack.Instance.OpenScreen(GetScreenName()) is { } window && window.Get<SingleDaySaleScreen>() is { } screen && lastScreen.Length > 0) screen.LastScreen = lastScreen;
    }

    public SaleDayProduct? GetProductToShow()
    {
        var tier = HighestPaidPrice switch { 0 => 1, < HighPrice => 2, _ => 3 };
        return products.Find(one => one.Tier == tier);
    }

    /// <summary>Something was bought in the sale.</summary>
    public void CountPurchase()
    {
        Settings.CountUp(CountKey);
        if (Settings.GetInt(CountKey) >= MaxPurchases) StopSale();
    }

    public static void Bought(BoughtProduct purchase) => Instance.NotePaidPrice(purchase.Product.BasePriceText);

    /// <param name="basePrice">Dollars.</param>
    public void NotePaidPrice(string basePrice)
    {
        if (basePrice.Trim().ToFloatOrDefault(0) > Settings.GetText(HighestKey, "0").ToFloatOrDefault(0)) Settings.SetText(HighestKey, basePrice.Trim());
    }
}

/// <summary>The time that is left of it.</summary>
public sealed class SingleDaySaleClock : DeadlineClock<SingleDaySaleClock>
{
    protected override void OnTick(TimeSpan left)
    {
        if (left <= TimeSpan.Zero) SingleDaySaleController.Instance.StopSale();
    }
}

/// <summary>Shows it, in days as long as there are two.</summary>
public sealed class SingleDaySaleTimer : TimeLabel
{
    private const int ShownInDays = 2;

    protected override double Left => SingleDaySaleClock.Instance.RemainingTime;

    protected override string Write(TimeSpan left) => left.Days < ShownInDays ? base.Write(left) : LocaleManager.Instance.GetFormattedText("txtDays", new TextPlaceholder("###", Selling.FormatCount(left.Days)));
}

/// <summary>What the running sale is decorated with: its child "(name)_Content".</summary>
public sealed class SaleContainer : Component
{
    protected override void OnEnable()
    {
        var shown = SingleDaySaleController.Instance.RunningSale + "_Content";
        foreach (var child in Object.Children.ToList()) child.SetActive(child.Name == shown);
    }
}
