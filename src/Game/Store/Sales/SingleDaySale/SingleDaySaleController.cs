using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins and ends the sale of a day in the calendar, such as <see cref="SaleDay.Spring"/>. It sells one of three
/// boxes, by what the player has paid before.
/// </summary>
public sealed class SingleDaySaleController : Singleton<SingleDaySaleController>
{
    /// <summary>Dollars. Players who have paid so much at once are offered the largest box.</summary>
    private const float HighPrice = 9.99f;

    /// <summary>Seconds from <see cref="ShowSale"/> to the window, and without input.</summary>
    private const float OpenDelay = 0.3f,
        InputPause = 1;

    /// <summary>The sale is over for a player who has bought so often in it.</summary>
    public const int MaxPurchases = 5;

    /// <summary>The boxes of the running sale, the smallest first.</summary>
    private List<CatalogueProduct> bundles = [];

    /// <summary>When the sale began, by the device's clock.</summary>
    private DateTime start;

    /// <summary>
    /// <see cref="SaleDay.None"/> for players: at present only those who make the game can begin a sale.
    /// </summary>
    public SaleDay RunningSale { get; private set; }

    public bool IsSaleAvailable => RunningSale != SaleDay.None;

    public static event Action? OnSaleEnded;

    // ---- Beginning and end ----

    /// <summary>Begins a sale, unless it has nothing to sell or the player has bought enough in it.</summary>
    public void StartSale(SaleDay sale, TimeSpan length)
    {
        RunningSale = sale;
        start = Clock.LocalNow;
        bundles = BundlesOf(sale);
        var mayBuyMore = Settings.GetInt(CountKeyOf(sale, start)) < MaxPurchases;
        if (bundles.Count > 0 && mayBuyMore)
            SingleDaySaleClock.Instance.StartTimer(length);
        else
            // Also closes the window of a sale that ran until now.
            StopSale();
    }

    public void StopSale()
    {
        RunningSale = SaleDay.None;
        Listeners.Call(OnSaleEnded);
    }

    // ---- The window ----

    public string GetScreenName() => IsSaleAvailable ? RunningSale + "_SaleScreen" : "";

    public void ShowSale()
    {
        if (!IsSaleAvailable)
            return;
        InputController.Instance.DisableInputFor(InputPause);
        StartRoutine(OpenAfterDelay());
    }

    private IEnumerator<Wait> OpenAfterDelay()
    {
        yield return Wait.Seconds(OpenDelay);
        if (IsSaleAvailable)
            ScreenStack.Instance.OpenScreen(GetScreenName());
    }

    // ---- What it sells ----

    /// <summary>
    /// The boxes of a sale are named after it: "springbundle1" to "springbundle3". The catalogue has them in this
    /// order.
    /// </summary>
    private static List<CatalogueProduct> BundlesOf(SaleDay sale)
    {
        var name = sale.ToString().ToLowerInvariant() + "bundle";
        return ProductCatalogue.All.FindAll(one => one.Sku.Contains(name, StringComparison.Ordinal));
    }

    /// <summary>What the sale offers to this player; null if there is no box for them.</summary>
    public CatalogueProduct? GetProductToShow()
    {
        const int smallest = 0;
        const int middle = 1;
        const int largest = 2;

        var hasNeverPaid = HighestPaidPrice == 0;
        if (hasNeverPaid)
            return bundles.ElementAtOrDefault(smallest);
        return bundles.ElementAtOrDefault(HighestPaidPrice < HighPrice ? middle : largest);
    }

    // ---- What the player has bought ----

    /// <summary>In dollars; 0 for players who have never paid.</summary>
    private static float HighestPaidPrice =>
        Math.Max(HighestPriceOnDevice.Dollars, PayingPlayers.Instance.HighestPaidPrice);

    private string CountKey => CountKeyOf(RunningSale, start);

    /// <summary>
    /// Settings key: how often the player has bought in the sale of this year, such as "Spring_InAppCount_2026".
    /// </summary>
    internal static string CountKeyOf(SaleDay sale, DateTime start) =>
        string.Create(CultureInfo.InvariantCulture, $"{sale}_InAppCount_{start.Year}");

    /// <summary>The player has bought something in the sale.</summary>
    public void CountPurchase()
    {
        Settings.Increment(CountKey);
        if (Settings.GetInt(CountKey) >= MaxPurchases)
            StopSale();
    }
}
