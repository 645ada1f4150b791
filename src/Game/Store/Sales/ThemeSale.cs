using System.Globalization;
using Pelloria.Engine;
using PurchaseType = Pelloria.Game.CloudGateway.PurchaseType;

namespace Pelloria.Game;

/// <summary>A sale of the season. Each player can buy in it a few times.</summary>
public abstract class ThemeSale : SaleScreen
{
    /// <summary>Where two products are sold.</summary>
    public ProductView? CoinsView, BundleView;

    internal static string CountKey => "ThemeSpecialSale_" + UserProfile.CurrentTheme;

    /// <summary>There is a season, and the player may still buy in its sale.</summary>
    public static bool IsOpen => UserProfile.IsThemeAvailable && !UserProfile.CurrentTheme.Contains("Easter", StringComparison.Ordinal) && HasMore;

    /// <summary>The player may still buy in the sale.</summary>
    public static bool HasMore => Settings.GetInt(CountKey) < UserProfile.MaxSeasonPurchases;

    protected override void OnEnable()
    {
        base.OnEnable();
        UserProfile.Instance.CountShopVisit();
    }

    protected override void OnBought(string sku)
    {
        Settings.CountUp(CountKey);
        var map = MapController.Instance;
        if (map != null) map.UpdateSaleButton();
    }
}

/// <summary>Its products follow from the highest price that the player has paid. How each group of players sees it and buys is counted.</summary>
public abstract class TieredSale : ThemeSale
{
    private string condition = "";
    private PurchaseType bought;

    protected static PayingPlayers Tiers => PayingPlayers.Instance;

    /// <summary>It opens by itself, not by a button.</summary>
    protected abstract bool IsPopup { get; }

    /// <summary>What is sold to this player: coins and a box.</summary>
    protected List<CatalogueProduct> Products { get; private set; } = [];

    protected override void OnEnable()
    {
        base.OnEnable();
        Products = Tiers.GetSaleProducts();
        condition = Tiers.IsPayingUser
            ? "Paying_" + (Products.FirstOrDefault()?.BasePrice ?? 0).ToString(CultureInfo.InvariantCulture).Replace('.', '_')
            : nameof(CloudGateway.ThemeSaleCondition.Non_Paying);
        if (Settings.GetInt(condition) == 0) CloudGateway.Instance.CountPlayerInSale(condition);
    }

    protected override void OnBought(string sku)
    {
        base.OnBought(sku);
        bought = CatalogueProduct.IsBundleSku(sku) ? PurchaseType.Bundle : PurchaseType.Coins;
        if (IsPopup && condition != nameof(CloudGateway.ThemeSaleCondition.Non_Paying)) CloudGateway.Instance.CountSaleStore(condition);
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        CloudGateway.Instance.CountSaleVisit(condition, bought, IsPopup);
    }
}

/// <summary>Opens by itself with one product, coins or a box by chance.</summary>
public sealed class ThemeSalePopup : TieredSale
{
    private const int TopOrder = -3000;

    private bool isBundle;

    protected override bool IsPopup => true;

    private static int shownSales;

    /// <summary>How many sales may open by themselves until the game is closed; the makers can change it.</summary>
    public static int MostShown { get; private set; } = 2;

    public static bool IsDue => IsOpen && shownSales < MostShown;

    public static void Limit(int mostShown) => MostShown = mostShown;

    /// <summary>Other offers count, too.</summary>
    public static void CountShown() => shownSales++;

    public static void OpenOver(string place)
    {
        if (ScreenStack.Instance.OpenScreen("ThemeSale_nonPaying_1") is not { } window) return;
        window.AnchoredPosition3 = new System.Numerics.Vector3(0, 0, TopOrder);
        if (window.Get<ThemeSalePopup>() is { } sale) sale.LastScreen = place;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        CountShown();
        isBundle = PayingPlayers.PicksBundle();
        Show(Products.Find(one => one.IsBundle == isBundle));
    }

    protected override void OnBought(string sku)
    {
        base.OnBought(sku);
        if (MapScreen.Instance != null)
            MapController.Enqueue(new MapQueueEntry(nameof(MapController.TakeTurn), false, PopupPriority.RuntimeCondition, typeof(MapController), []));
    }

    protected override void Report() => ReportVisit(OpenedFrom, BoughtType, $"ThemeSale {(Tiers.IsPayingUser ? "Paying" : "NonPaying")} {(isBundle ? "Bundle" : "Coin")}");
}

/// <summary>Both products, by a button.</summary>
public sealed class ThemeSaleForAll : TieredSale
{
    protected override bool IsPopup => false;

    protected override bool ClosesAfterFailure => true;

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var product in Products) Show(product.IsBundle ? BundleView : CoinsView, product);
    }

    protected override void Report() => ReportVisit(OpenedFrom, BoughtType, Tiers.IsPayingUser ? "ThemeSale Paying" : "ThemeSale NonPaying");
}

/// <summary>The same for everybody who has never paid.</summary>
public sealed class ThemeSaleForNonPayers : ThemeSale
{
    /// <summary>How it tells of the coins.</summary>
    public string CoinsTextId = "txt_coins_TB";

    protected override bool ClosesAfterFailure => true;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PurchaseManager.Instance.FindProduct("com.talmesh.pelloria.specialthemenonpaying") is not { } product) return;
        Show(product);
        if (View != null && View.CoinsText != null) View.CoinsText.SetFormattedTextById(CoinsTextId, new TextPlaceholder("###", Selling.FormatCount(product.Coins)));
    }

    protected override void Report() => ReportVisit(OpenedFrom, BoughtType, "ThemeSale NonPaying");
}

/// <summary>Coins and a box, the same for everybody who has paid before.</summary>
public sealed class ThemeSaleForPayers : ThemeSale
{
    protected override bool ClosesAfterFailure => true;

    protected override void OnEnable()
    {
        base.OnEnable();
        var purchases = PurchaseManager.Instance;
        Show(CoinsView, purchases.FindProduct("com.talmesh.pelloria.specialthemepaying"));
        Show(BundleView, purchases.FindProduct("com.talmesh.pelloria.specialthemebundle"));
    }

    protected override void Report() => ReportVisit(OpenedFrom, BoughtType, "ThemeSale Paying");
}

/// <summary>What the season takes off: most from a first purchase.</summary>
public sealed class ThemeOfferText : Component
{
    public TextView? DiscountText;

    protected override void OnEnable()
    {
        PurchaseManager.OnPurchaseCompleted += OnPurchaseCompleted;
        OnPurchaseCompleted("", false);
    }

    protected override void OnDisable() => PurchaseManager.OnPurchaseCompleted -= OnPurchaseCompleted;

    public void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        if (DiscountText != null) DiscountText.Text = hasSucceeded || UserProfile.GetPurchaseCount() > 0 ? "50%" : "60%";
    }
}
