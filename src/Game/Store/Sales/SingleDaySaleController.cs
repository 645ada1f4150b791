using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A box that is sold on a day of the calendar.</summary>
/// <param name="Tier">For whom: 1 players who have never paid, 2 those who have paid less than 9.99 dollars at once, 3
/// all others.</param>
public sealed record SaleDayProduct(int Tier, string Sku);

/// <summary>
/// Begins and ends the sale of a day in the calendar, such as <see cref="SaleDay.Spring"/>, and knows what it sells to
/// whom.
/// </summary>
public sealed class SingleDaySaleController : Singleton<SingleDaySaleController>
{
    /// <summary>
    /// Settings key: the highest price that the player has paid on this device, in dollars, as a text.
    /// </summary>
    internal const string HighestKey = "HighestInAppAmountValue";

    private const float ShutTime = 1,
        Pause = 0.3f,
        HighPrice = 9.99f;

    /// <summary>The sale is over for a player who has bought so often in it.</summary>
    public const int MaxPurchases = 5;

    private List<SaleDayProduct> products = [];

    /// <summary>When the sale began, by the device's clock.</summary>
    private DateTime start;

    /// <summary><see cref="SaleDay.None"/> most of the time.</summary>
    public SaleDay RunningSale { get; private set; }

    public bool IsSaleAvailable => RunningSale != SaleDay.None;

    public static event Action? OnSaleEnded;

    /// <summary>In dollars; 0 for players who have never paid.</summary>
    public float HighestPaidPrice =>
        Math.Max(Settings.GetText(HighestKey, "0").ToFloatOrDefault(0), PayingPlayers.Instance.HighestPaidPrice);

    private string CountKey => CountKeyOf(RunningSale, start);

    /// <summary>
    /// Settings key: how often the player has bought in the sale of this year, such as "Spring_InAppCount_2026".
    /// </summary>
    internal static string CountKeyOf(SaleDay sale, DateTime start) =>
        string.Create(CultureInfo.InvariantCulture, $"{sale}_InAppCount_{start.Year}");

    public string GetScreenName() => IsSaleAvailable ? RunningSale + "_SaleScreen" : "";

    public void StartSale(SaleDay sale, TimeSpan length)
    {
        (RunningSale, start) = (sale, Clock.Local);
        products = ProductsOf(sale);
        if (products.Count == 0 || Settings.GetInt(CountKey) >= MaxPurchases)
        {
            StopSale();
            return;
        }

        SingleDaySaleClock.Instance.StartTimer(length);
    }

    /// <summary>In the catalogue, the boxes are named after the sale: "springbundle1" is for tier 1.</summary>
    private static List<SaleDayProduct> ProductsOf(SaleDay sale)
    {
        var name = sale.ToString().ToLowerInvariant() + "bundle";
        var boxes = PurchaseManager.Instance.Products.Where(one => one.Sku.Contains(name, StringComparison.Ordinal));
        return [.. boxes.Select((box, index) => new SaleDayProduct(index + 1, box.Sku))];
    }

    public void StopSale()
    {
        RunningSale = SaleDay.None;
        Listeners.Call(OnSaleEnded);
        var map = MapController.Instance;
        if (map != null && map.SingleDaySaleButton != null)
            map.SingleDaySaleButton.SetActive(false);
    }

    public void ShowSale()
    {
        if (!IsSaleAvailable)
            return;
        InputController.Instance.DisableInputFor(ShutTime);
        StartRoutine(OpenAfterPause());
    }

    private IEnumerator<Wait> OpenAfterPause()
    {
        yield return Wait.Seconds(Pause);
        if (IsSaleAvailable)
            ScreenStack.Instance.OpenScreen(GetScreenName());
    }

    /// <summary>What the sale offers to this player; null if there is no box for them.</summary>
    public SaleDayProduct? GetProductToShow()
    {
        var tier = HighestPaidPrice switch
        {
            0 => 1,
            < HighPrice => 2,
            _ => 3,
        };
        return products.Find(one => one.Tier == tier);
    }

    /// <summary>The player has bought something in the sale.</summary>
    public void CountPurchase()
    {
        Settings.CountUp(CountKey);
        if (Settings.GetInt(CountKey) >= MaxPurchases)
            StopSale();
    }

    public static void Bought(BoughtProduct purchase) => Instance.NotePaidPrice(purchase.Product.BasePriceText);

    /// <param name="basePrice">Dollars.</param>
    public void NotePaidPrice(string basePrice)
    {
        var paid = basePrice.Trim();
        var highest = Settings.GetText(HighestKey, "0");
        if (paid.ToFloatOrDefault(0) > highest.ToFloatOrDefault(0))
            Settings.SetText(HighestKey, paid);
    }
}
