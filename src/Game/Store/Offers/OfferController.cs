using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The offer made to this player: what it is, and whether it is announced or sold right now. The cloud's gateway leads it from one to the other.</summary>
public sealed class OfferController : Singleton<OfferController>
{
    /// <summary>It can be bought, or is only announced.</summary>
    public bool IsOfferAvailable, IsOfferAnnounced;

    /// <summary>The player has not been shown yet that this phase has begun.</summary>
    public bool IsNews;

    /// <summary>How often it opens by itself in a session, and how often it has.</summary>
    public int MaxOfferPopupShowCount = 2, CurrentOfferShowCount;

    /// <summary>Purchases after which it is over, and those so far.</summary>
    public int MaxOfferPurchaseCount = 5, CurrentPurchaseCount;

    /// <summary>The title is the server's, in English.</summary>
    public string OfferTitle = "", OfferCloudName = "";

    /// <summary>Which of its products are shown.</summary>
    public string ShownProducts = "";

    public string[] OfferInAppSkus = [];

    /// <summary>When it begins to be sold, and for how long.</summary>
    public string OfferStartDate = "";

    public float OfferHours;

    /// <summary>The offer, or the time until it, begins or is over.</summary>
    public static event Action? OnOfferStarted, OnOfferCompleted, OnOfferCountdownStarted, OnOfferCountdownCompleted;

    /// <summary>In the player's language.</summary>
    public string LocalTitle => LocaleManager.Instance.IsEnglish ? OfferTitle : LocaleManager.Instance.GetText("txtOfferTitle");

    public string? BundleSku => OfferRow.Shown(ShownProducts, OfferInAppSkus).Bundle;

    public string? CoinSku => OfferRow.Shown(ShownProducts, OfferInAppSkus).Coins;

    /// <summary>Learns what the offer is, and tells the catalogue what its products hold.</summary>
    public void Take(OfferRow offer)
    {
        (OfferTitle, OfferCloudName, ShownProducts, OfferHours, OfferInAppSkus) = (offer.Title, offer.DynamoDBName, offer.Type, offer.Hours, offer.Sku.Split(','));
        foreach (var sku in OfferInAppSkus)
        {
            if (PurchaseManager.Instance.FindProduct(sku) is not { } product) continue;
            product.Rewards = offer.RewardsOf(sku);
            product.CoinsText = offer.CoinsOf(sku).ToString(CultureInfo.InvariantCulture);
            product.Discount = offer.DiscountOf(sku);
            // These goods are sold nowhere else: there is no other price to cross out.
            product.FullPrice = product.Price;
        }
    }

    // ---- Its phases ----

    /// <summary>The session in which the player last heard that it is announced.</summary>
    private int announcedIn;

    /// <summary>Each synchronisation finds it announced; whoever plays on knows that.</summary>
    public void BeginCountdown()
    {
        var session = CloudGateway.Instance.CatchUp.Sessions;
        if (IsOfferAnnounced && announcedIn == session) return;
        announcedIn = session;
        IsOfferAnnounced = IsNews = true;
        Listeners.Call(OnOfferCountdownStarted);
    }

    public void EndCountdown()
    {
        IsOfferAnnounced = IsNews = false;
        Listeners.Call(OnOfferCountdownCompleted);
    }

    public void BeginOffer()
    {
        IsOfferAvailable = IsNews = true;
        // The offer for all players like this one is over for good.
        Settings.SetInt(OneTimeOfferManager.DoneKey, 2);
        if (MapScreen.Instance != null) MapScreen.Instance.Object.ShowPart("SafeArea/sale-container", false);
        Listeners.Call(OnOfferStarted);
    }

    public void EndOffer()
    {
        IsOfferAvailable = IsNews = false;
        Listeners.Call(OnOfferCompleted);
    }

    // ---- Counts ----

    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.Product.Sku.Contains("spuseroffer", StringComparison.Ordinal)) Instance.CountPurchase();
    }

    /// <summary>One of its products has been bought.</summary>
    public void CountPurchase()
    {
        if (!IsOfferAvailable) return;
        CurrentPurchaseCount++;
        if (CurrentPurchaseCount >= MaxOfferPurchaseCount) CloudGateway.Instance.EndOfferPhase();
    }

    /// <summary>A new session may see the offer again.</summary>
    public void ResetPopupShowCount() => CurrentOfferShowCount = 0;
}
