using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The offer made to this player: what it is, and whether it is announced or sold right now. The cloud's gateway leads it from one to the other.</summary>
public sealed class OfferController : Singleton<OfferController>
{
    /// <summary>Purchases after which it is over.</summary>
    public const int MaxOfferPurchaseCount = 5;

    /// <summary>What is offered, as it was when it was announced. None before the first offer.</summary>
    private OfferRow? offer;

    private int showCount;

    /// <summary>How often its window opens by itself in a session.</summary>
    public int MaxOfferPopupShowCount { get; private set; } = 2;

    public bool IsOfferAvailable { get; private set; }

    public bool IsOfferAnnounced { get; private set; }

    /// <summary>The player has not been shown yet that this phase has begun.</summary>
    public bool IsNews { get; private set; }

    public int CurrentPurchaseCount { get; private set; }

    public bool IsSoldOut => CurrentPurchaseCount >= MaxOfferPurchaseCount;

    /// <summary>Its window may open by itself.</summary>
    public bool CanShowItself => IsOfferAvailable && showCount < MaxOfferPopupShowCount && !IsSoldOut;

    /// <summary>The offer, or the time until it, begins or is over.</summary>
    public static event Action? OnOfferStarted, OnOfferCompleted, OnOfferCountdownStarted, OnOfferCountdownCompleted;

    /// <summary>In the maker's words, which are English.</summary>
    public string OfferTitle => offer?.Title ?? "";

    /// <summary>In the player's language.</summary>
    public string LocalTitle => LocaleManager.Instance.IsEnglish ? OfferTitle : LocaleManager.Instance.GetText("txtOfferTitle");

    /// <summary>By this name the cloud counts it.</summary>
    public string OfferCloudName => offer?.DynamoDBName ?? "";

    public string[] OfferInAppSkus => offer?.Sku.Split(',') ?? [];

    public string? BundleSku => OfferRow.Shown(offer?.Type ?? "", OfferInAppSkus).Bundle;

    public string? CoinSku => OfferRow.Shown(offer?.Type ?? "", OfferInAppSkus).Coins;

    /// <summary>How long it is sold.</summary>
    public TimeSpan Length => TimeSpan.FromHours(offer?.Hours ?? 0);

    /// <summary>Learns what the offer is, and tells the catalogue what its products hold.</summary>
    public void Take(OfferRow offer)
    {
        this.offer = offer;
        foreach (var sku in OfferInAppSkus) PurchaseManager.Instance.FindProduct(sku)?.TakeOffer(offer);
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

    /// <summary>A window has told the player of the present phase.</summary>
    public void NoteSeen() => IsNews = false;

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
        if (IsSoldOut) CloudGateway.Instance.EndOfferPhase();
    }

    /// <summary>The player's row in the cloud tells what was bought of this offer. What was bought of the one before no longer counts.</summary>
    public void TakePurchaseCount(int count) => CurrentPurchaseCount = count;

    public void CountShow() => showCount++;

    /// <summary>A new session may see the offer again.</summary>
    public void ResetPopupShowCount() => showCount = 0;

    public void LimitShows(int perSession) => MaxOfferPopupShowCount = perSession;
}
