using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows whether the offer that is made to this player alone is announced or sold right now, and how often it was
/// bought. <see cref="OfferPhases"/> decides when these phases begin and end, and says so here.
/// </summary>
public sealed class OfferController : Singleton<OfferController>
{
    private enum Phase
    {
        /// <summary>There is no offer, or the moment between its countdown and its sale.</summary>
        None,

        /// <summary>The countdown to the sale is running.</summary>
        Announced,
        OnSale,
    }

    /// <summary>The id of every product that only personal offers sell contains this.</summary>
    private const string OfferSkuPart = "spuseroffer";

    /// <summary>After so many purchases the offer is over.</summary>
    public const int MaxOfferPurchaseCount = 5;

    private Phase phase;

    /// <summary>The session in which listeners last heard that the offer is announced.</summary>
    private int sessionOfAnnouncement;

    /// <summary>What the offer sells.</summary>
    public OfferGoods Goods { get; } = new();

    // ---- Phases ----

    /// <summary>The countdown to the offer is running.</summary>
    public bool IsOfferAnnounced => phase == Phase.Announced;

    /// <summary>The offer is being sold.</summary>
    public bool IsOfferOnSale => phase == Phase.OnSale;

    public bool HasOffer => IsOfferAnnounced || IsOfferOnSale;

    /// <summary>The present phase has begun, and no window has told the player yet.</summary>
    public bool IsPhaseUnseen { get; private set; }

    /// <summary>The offer is announced or sold from now on, or no longer.</summary>
    public static event Action? OnPhaseChanged;

    private void Enter(Phase next)
    {
        phase = next;
        IsPhaseUnseen = HasOffer;
        Listeners.Call(OnPhaseChanged);
    }

    /// <summary>Called whenever the cloud has answered, but listeners hear of it only once a session.</summary>
    public void MarkAsAnnounced()
    {
        var session = CloudGateway.Instance.CatchUp.Sessions;
        if (IsOfferAnnounced && sessionOfAnnouncement == session)
            return;
        sessionOfAnnouncement = session;
        Enter(Phase.Announced);
    }

    /// <summary>Selling begins.</summary>
    public void MarkAsOnSale()
    {
        OneTimeOfferManager.CancelForPersonalOffer();
        Enter(Phase.OnSale);
    }

    /// <summary>The offer is neither announced nor sold any more.</summary>
    public void ClearPhase() => Enter(Phase.None);

    /// <summary>Called by the window that tells the player of the present phase.</summary>
    public void MarkPhaseSeen() => IsPhaseUnseen = false;

    // ---- Purchases ----

    /// <summary>How often the player has bought the offer, on any device.</summary>
    public int PurchaseCount { get; private set; }

    public bool IsSoldOut => PurchaseCount >= MaxOfferPurchaseCount;

    /// <summary>The offer's window may open without a tap of the player.</summary>
    public bool CanOpenByItself => IsOfferOnSale && !IsSoldOut && !OfferPopups.IsLimitReached;

    /// <summary>Whether only personal offers sell this product.</summary>
    public static bool IsOfferSku(string sku) => sku.Contains(OfferSkuPart, StringComparison.Ordinal);

    /// <summary>Called after every purchase, whatever was bought.</summary>
    public static void OnBought(BoughtProduct purchase)
    {
        if (IsOfferSku(purchase.Product.Sku))
            Instance.CountPurchase();
    }

    /// <summary>One of the offer's products has been bought.</summary>
    public void CountPurchase()
    {
        // A purchase may be completed only after the offer's end.
        if (!IsOfferOnSale)
            return;
        PurchaseCount++;
        // This also calls ClearPhase.
        if (IsSoldOut)
            OfferPhases.EndPhase();
    }

    /// <summary>Takes over the count of the player's row, which includes purchases on other devices.</summary>
    public void SetPurchaseCount(int count) => PurchaseCount = count;
}
