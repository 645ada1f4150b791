namespace Pelloria.Game;

/// <summary>
/// The player's own row of an offer in the cloud: when it is sold, and how often they have bought in it.
/// </summary>
public sealed class PlayerOfferRow
{
    /// <summary>
    /// Columns that are 0 in a new row. The game only raises most of them, and so has no fields for them.
    /// </summary>
    public static readonly string[] Counters =
    [
        .. OfferCounters.PlacesWithPurchases.SelectMany(place =>
            new[] { OfferCounters.CoinsFrom(place), OfferCounters.BundlesFrom(place) }
        ),
        OfferCounters.PopupsSeen,
        OfferCounters.PopupsOpenedByPlayer,
        nameof(TotalSalePurchases),
        OfferCounters.CountdownTaps,
        OfferCounters.ShopVisits,
    ];

    /// <summary>The time at which selling begins. Empty or "0" as long as the offer has not been announced.</summary>
    public string OfferStartDate = "";

    /// <summary>How often the player has bought in this offer.</summary>
    public int TotalSalePurchases;

    public bool HasStart => OfferStartDate is not ("" or "0");
}
