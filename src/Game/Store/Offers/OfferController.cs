using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The offer made to this player: what it is, and whether it is announced or sold right now. The cloud's gateway leads it from one to the other.</summary>
public sealed class OfferController : Singleton<OfferController>
{
    /// <summary>It can be bought, or is only announced.</summary>
    public bool isOfferAvailable, isOfferCountDownStarted;

    /// <summary>The player has not been shown yet that this phase has begun.</summary>
    public bool isNews;

    /// <summary>How often it opens by itself in a session, and how often it has.</summary>
    public int MaxOfferPopupShowCount = 2, CurrentOfferShowCount;

    /// <summary>Purchases after which it is over, and those so far.</summary>
    public int MaxOfferPurchaseCount = 5, CurrentPurchaseCount;

    /// <summary>The title is the server's, in English.</summary>
    public string OfferTitle = "", OfferDynamoDBName = "";

    /// <summary>Which of its products are shown.</summary>
    public string OfferPurchaseType = "";

    public string[] OfferInAppSkus = [];

    /// <summary>When it begins to be sold, and for how long.</summary>
    public string OfferStartDate = "";

    public float OfferHours;

    /// <summary>The offer, or the time until it, begins or is over.</summary>
    public static event Action? OnOfferStarted, OnOfferCompleted, OnOfferCountDownStarted, OnOfferCountDownCompleted;

    /// <summary>In the player's language.</summary>
    public string LocalTitle => LocaleManager.instance.IsEnglish ? OfferTitle : LocaleManager.instance.GetTextFromID("txtOfferTitle");

    public string? BundleSku => DynamicOfferDetails.Shown(OfferPurchaseType, OfferInAppSkus).Bundle;

    public string? CoinSku => DynamicOfferDetails.Shown(OfferPurchaseType, OfferInAppSkus).Coins;

    /// <summary>Learns what the offer is, and tells the catalogue what its products hold.</summary>
    public void Take(DynamicOfferDetails offer)
    {
        (OfferTitle, OfferDynamoDBName, OfferPurchaseType, OfferHours, OfferInAppSkus) = (offer.Title, offer.DynamoDBName, offer.Type, offer.Hours, offer.Sku.Split(','));
        foreach (var sku in OfferInAppSkus)
        {
            if (InAppDataManager.Instance.GetSkuDataForKey(sku) is not { } product) continue;
            product.purchaserewardsdata = offer.RewardsOf(sku);
            product.rewardtext = offer.CoinsOf(sku).ToString(CultureInfo.InvariantCulture);
            product.discount = offer.DiscountOf(sku);
            // These goods are sold nowhere else: there is no other price to cross out.
            product.actualprice = product.price;
        }
    }

    // ---- Its phases ----

    /// <summary>The session in which the player last heard that it is announced.</summary>
    private int announcedIn;

    /// <summary>Each synchronisation finds it announced; whoever plays on knows that.</summary>
    public void CallOfferCountDownStartedEvent()
    {
        var session = DataBaseManager.instance.CatchUp.Sessions;
        if (isOfferCountDownStarted && announcedIn == session) return;
        announcedIn = session;
        isOfferCountDownStarted = isNews = true;
        Listeners.Call(OnOfferCountDownStarted);
    }

    public void CallOfferCountDownCompletedEvent()
    {
        isOfferCountDownStarted = isNews = false;
        Listeners.Call(OnOfferCountDownCompleted);
    }

    public void CallOfferStartedEvent()
    {
        isOfferAvailable = isNews = true;
        // The offer for all players like this one is over for good.
        Settings.SetInt(InAppoffersManager.DoneKey, 2);
        if (EpisodeScreen.instance != null) EpisodeScreen.instance.Object.ShowPart("SafeArea/sale-container", false);
        Listeners.Call(OnOfferStarted);
    }

    public void CallOfferCompletedEvent()
    {
        isOfferAvailable = isNews = false;
        Listeners.Call(OnOfferCompleted);
    }

    // ---- Counts ----

    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.Product.sku.Contains("spuseroffer", StringComparison.Ordinal)) Instance.UpdateOfferPurchaseCount();
    }

    /// <summary>One of its products has been bought.</summary>
    public void UpdateOfferPurchaseCount()
    {
        if (!isOfferAvailable) return;
        CurrentPurchaseCount++;
        if (CurrentPurchaseCount >= MaxOfferPurchaseCount) DataBaseManager.instance.ResetOfferData();
    }

    /// <summary>A new session may see the offer again.</summary>
    public void ResetPopupShowCount() => CurrentOfferShowCount = 0;
}
