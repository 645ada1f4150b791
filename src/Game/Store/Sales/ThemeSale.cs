using System.Globalization;
using Pelloria.Engine;
using PurchaseType = Pelloria.Game.DataBaseManager.PurchaseType;

namespace Pelloria.Game;

/// <summary>A sale of the season. Each player can buy in it a few times.</summary>
public abstract class ThemeSale : SaleScreen
{
    /// <summary>Where two products are sold.</summary>
    public ProductView? coins, bundle;

    internal static string CountKey => "ThemeSpecialSale_" + UserProfile.CurrentTheme;

    /// <summary>There is a season, and the player may still buy in its sale.</summary>
    public static bool IsOpen => UserProfile.ThemeAvailble && !UserProfile.CurrentTheme.Contains("Easter", StringComparison.Ordinal) && HasMore;

    /// <summary>The player may still buy in the sale.</summary>
    public static bool HasMore => Settings.GetInt(CountKey) < UserProfile.instance.TotalRequiredSalesCount;

    protected override void OnEnable()
    {
        base.OnEnable();
        UserProfile.instance.UpdateShopOpenCount();
    }

    protected override void OnBought(string sku)
    {
        Settings.CountUp(CountKey);
        var map = EpisodeScreenManager.instance;
        if (map != null) map.SetStatusForSaleButton();
    }
}

/// <summary>Its products follow from the highest price that the player has paid. How each group of players sees it and buys is counted.</summary>
public abstract class TieredSale : ThemeSale
{
    private string condition = "";
    private PurchaseType bought;

    protected static Paying_NonPayingMangaer Tiers => Paying_NonPayingMangaer.instance;

    /// <summary>It opens by itself, not by a button.</summary>
    protected abstract bool IsPopup { get; }

    /// <summary>What is sold to this player: coins and a box.</summary>
    protected List<SkuData> Products { get; private set; } = [];

    protected override void OnEnable()
    {
        base.OnEnable();
        Products = Tiers.GetNextHighestSku();
        condition = Tiers.isPayingUser
            ? "Paying_" + Tiers.HighestNextAmount.ToString(CultureInfo.InvariantCulture).Replace('.', '_')
            : nameof(DataBaseManager.ThemeSaleConditions.Non_Paying);
        if (Settings.GetInt(condition) == 0) DataBaseManager.instance.CheckThemeSaleConditionsTable(condition);
    }

    protected override void OnBought(string sku)
    {
        base.OnBought(sku);
        bought = SkuData.IsBundleSku(sku) ? PurchaseType.Bundle : PurchaseType.Coins;
        if (IsPopup && condition != nameof(DataBaseManager.ThemeSaleConditions.Non_Paying)) DataBaseManager.instance.UpdateThemeSaleUserPlatform(condition);
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        DataBaseManager.instance.UpdateThemeSaleConditionalUsersData(condition, bought, IsPopup, false);
    }
}

/// <summary>Opens by itself with one product, coins or a box by chance.</summary>
public sealed class ThemeSale_Single : TieredSale
{
    private const int TopOrder = -3000;

    private bool isBunldeContent;

    protected override bool IsPopup => true;

    /// <summary>A few times in a run.</summary>
    public static bool IsDue => IsOpen && UserProfile.instance.DisplaySessioncount < UserProfile.instance.TotalDisplaySessionCount;

    public static void OpenOver(string place)
    {
        if (StackManager.instance.SpawnUIScreen("ThemeSale_nonPaying_1") is not { } window) return;
        window.AnchoredPosition3 = new System.Numerics.Vector3(0, 0, TopOrder);
        if (window.Get<ThemeSale_Single>() is { } sale) sale.lastScreen = place;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        UserProfile.instance.DisplaySessioncount++;
        isBunldeContent = Paying_NonPayingMangaer.isDisplayResult();
        Show(Products.Find(one => one.IsBundle == isBunldeContent));
    }

    protected override void OnBought(string sku)
    {
        base.OnBought(sku);
        if (EpisodeScreen.instance != null)
            EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(nameof(EpisodeScreenManager.ManagePopupFlow), false, PopupPriority.RuntimeCondition, typeof(EpisodeScreenManager), []));
    }

    protected override void Report() => ReportVisit(OpenedFrom, boughtType, $"ThemeSale {(Tiers.isPayingUser ? "Paying" : "NonPaying")} {(isBunldeContent ? "Bundle" : "Coin")}");
}

/// <summary>Both products, by a button.</summary>
public sealed class ThemeSale_paying_nonpaying : TieredSale
{
    protected override bool IsPopup => false;

    protected override bool ClosesAfterFailure => true;

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var product in Products) Show(product.IsBundle ? bundle : coins, product);
    }

    protected override void Report() => ReportVisit(OpenedFrom, boughtType, Tiers.isPayingUser ? "ThemeSale Paying" : "ThemeSale NonPaying");
}

/// <summary>The same for everybody who has never paid.</summary>
public sealed class ThemeSale_nonPaying : ThemeSale
{
    /// <summary>How it tells of the coins.</summary>
    public string coinText = "txt_coins_TB";

    protected override bool ClosesAfterFailure => true;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (InAppDataManager.Instance.GetSkuDataForKey("com.talmesh.pelloria.specialthemenonpaying") is not { } product) return;
        Show(product);
        if (view != null && view.txtCoins != null) view.txtCoins.setFormattedTextWithID(coinText, new TextFormation("###", Selling.Count(product.Coins)));
    }

    protected override void Report() => ReportVisit(OpenedFrom, boughtType, "ThemeSale NonPaying");
}

/// <summary>Coins and a box, the same for everybody who has paid before.</summary>
public sealed class ThemeSale_paying : ThemeSale
{
    protected override bool ClosesAfterFailure => true;

    protected override void OnEnable()
    {
        base.OnEnable();
        var purchases = InAppDataManager.Instance;
        Show(coins, purchases.GetSkuDataForKey("com.talmesh.pelloria.specialthemepaying"));
        Show(bundle, purchases.GetSkuDataForKey("com.talmesh.pelloria.specialthemebundle"));
    }

    protected override void Report() => ReportVisit(OpenedFrom, boughtType, "ThemeSale Paying");
}

/// <summary>What the season takes off: most from a first purchase.</summary>
public sealed class ThemeOfferText : Component
{
    public TextView? offerValue;

    protected override void OnEnable()
    {
        InAppDataManager.OnPurchaseCompleted += OnPurchaseCompletedEvent;
        OnPurchaseCompletedEvent("", false);
    }

    protected override void OnDisable() => InAppDataManager.OnPurchaseCompleted -= OnPurchaseCompletedEvent;

    public void OnPurchaseCompletedEvent(string ProductId, bool didSucceded)
    {
        if (offerValue != null) offerValue.Text = didSucceded || UserProfile.GetTotalInAppCount() > 0 ? "50%" : "60%";
    }
}
