using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Loads the offer that the makers have for this player alone, and the player's own row of it. That row says when
/// selling begins, so the offer goes on after a restart of the game. <see cref="OfferStart"/> then begins or resumes
/// it.
/// </summary>
internal static class OfferLoading
{
    /// <summary>The table with all offers, as the makers have written them.</summary>
    internal const string AllOffersTable = "PL_DynamicOffers";

    /// <summary>Called once <see cref="CloudOffer"/> knows which offer the player has.</summary>
    internal static void LoadOffer()
    {
        if (!CloudAccess.IsAvailable)
            return;
        CloudOffer.Current.SetDateIfMissing(CloudRow.Today);
        var id = CloudOffer.Current.Id;
        var ownKey = CloudOffer.PlayerRowKey;
        Online.Send(
            "load the offer",
            services => Load(services, id, ownKey),
            // The next player may have an offer of the same number.
            DeviceHandover.OnlyForSamePlayer<Answer<(Row? Offer, Row? Own)>>(answer =>
            {
                if (answer.IsDone && CloudOffer.Current.IsStillOpen(id))
                    ApplyLoadedOffer(id, answer.Value.Offer, answer.Value.Own);
            })
        );
    }

    private static async Task<(Row? Offer, Row? Own)> Load(Services services, int id, Row ownKey)
    {
        var offer = await services.Tables.Load(AllOffersTable, new Row { ["OfferId"] = id }).ConfigureAwait(false);
        if (offer is null)
            return (null, null);
        return (offer, await services.Tables.Load(OfferCounts.PlayerOfferTable, ownKey).ConfigureAwait(false));
    }

    /// <param name="ownRow">The player's own row of the offer; null if it has not been announced yet.</param>
    private static void ApplyLoadedOffer(int id, Row? offerRow, Row? ownRow)
    {
        var isWithdrawn = offerRow is null;
        var offer = RowMapper.FromRow<OfferRow>(offerRow ?? []);
        // While an offer is sold, players must get what they see, so later changes of the makers don't count.
        if (isWithdrawn || (!OfferController.Instance.IsOfferOnSale && !TrySetOffer(id, offer)))
        {
            CloudOffer.Current.MarkAsOver();
            return;
        }

        ServerTime.FetchIfReachable(
            DeviceHandover.OnlyForSamePlayer<DateTime>(now =>
            {
                if (CloudOffer.Current.IsStillOpen(id))
                    AnnounceOrResume(offer, ownRow, now);
            })
        );
    }

    /// <returns>False if the makers have mistyped the offer so that nobody could buy it.</returns>
    private static bool TrySetOffer(int id, OfferRow offer)
    {
        if (offer.FindError() is { } error)
        {
            Log.WarnOnce($"{AllOffersTable}: offer {id} does not begin, because {error}");
            return false;
        }

        OfferController.Instance.Goods.SetOffer(offer);
        return true;
    }

    private static void AnnounceOrResume(OfferRow offer, Row? ownRow, DateTime now)
    {
        var own = RowMapper.FromRow<PlayerOfferRow>(ownRow ?? []);
        OfferController.Instance.SetPurchaseCount(own.TotalSalePurchases);
        if (own.HasStart)
            OfferStart.Resume(own, now);
        else
            OfferStart.Announce(offer, isNew: ownRow is null, now);
    }
}
