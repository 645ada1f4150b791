using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows the offer that is made to this player alone: what it sells, and whether it is announced or sold right now.
/// CloudGateway.OfferPhases.cs begins and ends these phases.
/// </summary>
public sealed class OfferController : Singleton<OfferController>
{
    /// <summary>Is a part of the id of every product that only personal offers sell.</summary>
    private const string OfferSkuPart = "spuseroffer";

    /// <summary>The offer is over when the player has bought so often in it.</summary>
    public const int MaxOfferPurchaseCount = 5;

    /// <summary>The offer as it was when it was announced. Null before the first one, and kept after its end.</summary>
    private OfferRow? offer;

    /// <summary>How often the offer's window has been shown on the map in this session.</summary>
    private int showCount;

    /// <summary>How often the offer's window opens by itself in a session. The makers can change it.</summary>
    public int MaxOfferPopupShowCount { get; private set; } = 2;

    /// <summary>The offer is being sold.</summary>
    public bool IsOfferAvailable { get; private set; }

    /// <summary>The countdown to the offer is running.</summary>
    public bool IsOfferAnnounced { get; private set; }

    /// <summary>No window has told the player yet that the present phase has begun.</summary>
    public bool IsNews { get; private set; }

    public int CurrentPurchaseCount { get; private set; }

    public bool IsSoldOut => CurrentPurchaseCount >= MaxOfferPurchaseCount;

    /// <summary>The offer's window may open by itself.</summary>
    public bool CanShowItself => IsOfferAvailable && showCount < MaxOfferPopupShowCount && !IsSoldOut;

    /// <summary>Selling begins or is over.</summary>
    public static event Action? OnOfferStarted,
        OnOfferCompleted;

    /// <summary>The countdown to the offer begins or is over.</summary>
    public static event Action? OnOfferCountdownStarted,
        OnOfferCountdownCompleted;

    /// <summary>The title that the makers have given the offer, in English.</summary>
    public string OfferTitle => offer?.Title ?? "";

    /// <summary>A title for players: the makers' own one in English, a general one in other languages.</summary>
    public string LocalTitle =>
        LocaleManager.Instance.IsEnglish ? OfferTitle : LocaleManager.Instance.GetText("txtOfferTitle");

    /// <summary>The last part of the title under which the cloud counts the offer.</summary>
    public string OfferCloudName => offer?.DynamoDBName ?? "";

    public string[] OfferInAppSkus => offer?.Sku.Split(',') ?? [];

    /// <summary>The box of coins and powers; null if the offer has none.</summary>
    public string? BundleSku => OfferRow.Shown(offer?.Type ?? "", OfferInAppSkus).Bundle;

    /// <summary>The product that brings only coins; null if the offer has none.</summary>
    public string? CoinSku => OfferRow.Shown(offer?.Type ?? "", OfferInAppSkus).Coins;

    /// <summary>How long it is sold.</summary>
    public TimeSpan Length => TimeSpan.FromHours(offer?.Hours ?? 0);

    /// <summary>An offer is about to be announced: keeps it, and tells the catalogue what its products bring.</summary>
    public void Take(OfferRow offer)
    {
        this.offer = offer;
        foreach (var sku in OfferInAppSkus)
            PurchaseManager.Instance.FindProduct(sku)?.TakeOffer(offer);
    }

    // ---- Its phases ----

    /// <summary>The session in which the player was last told that the offer is announced.</summary>
    private int sessionOfAnnouncement;

    /// <summary>
    /// The countdown to the offer runs. This is called again whenever the cloud answers, but the player is told once a
    /// session.
    /// </summary>
    public void BeginCountdown()
    {
        var session = CloudGateway.Instance.CatchUp.Sessions;
        if (IsOfferAnnounced && sessionOfAnnouncement == session)
            return;
        sessionOfAnnouncement = session;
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
        OneTimeOfferManager.GiveWayToPersonalOffer();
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

    /// <summary>Whether only personal offers sell this product.</summary>
    public static bool IsOfferSku(string sku) => sku.Contains(OfferSkuPart, StringComparison.Ordinal);

    public static void Bought(BoughtProduct purchase)
    {
        if (IsOfferSku(purchase.Product.Sku))
            Instance.CountPurchase();
    }

    /// <summary>One of the offer's products has been bought.</summary>
    public void CountPurchase()
    {
        // The purchase may have taken longer than the offer lasted.
        if (!IsOfferAvailable)
            return;
        CurrentPurchaseCount++;
        if (IsSoldOut)
            CloudGateway.Instance.EndOfferPhase();
    }

    /// <summary>
    /// The player's row of this offer has been read: it knows how often they have bought in it, on any device.
    /// </summary>
    public void TakePurchaseCount(int count) => CurrentPurchaseCount = count;

    public void CountShow() => showCount++;

    /// <summary>A new session begins: the offer's window may open by itself again.</summary>
    public void ResetPopupShowCount() => showCount = 0;

    public void LimitShows(int perSession) => MaxOfferPopupShowCount = perSession;
}
