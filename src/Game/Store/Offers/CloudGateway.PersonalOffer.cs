using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Loads the offer that the makers have for this player alone. It is announced for some time, and then sold. The
/// player's own row of the offer in the cloud says when selling begins, so the offer goes on after a restart of the
/// game. CloudGateway.OfferPhases.cs begins and ends the two phases.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>The table with all offers, as the makers have written them.</summary>
    private const string AllOffers = "PL_DynamicOffers";

    /// <summary>Which offer the player has by their row in the cloud.</summary>
    internal OwnOffer OwnOffer { get; } = new();

    /// <summary>The key of the row that counts this offer over all players.</summary>
    public string OfferCondition => $"Offer_{OwnOffer.Id}_{CurrentOffer.OfferCloudName}";

    /// <summary>What the offer sells, and whether it is announced or sold right now.</summary>
    private static OfferController CurrentOffer => OfferController.Instance;

    /// <summary>The key of the player's own row of the offer.</summary>
    private Row OwnOfferKey => new() { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = OwnOffer.Date };

    /// <summary>Gives the player a new offer, from today on.</summary>
    /// <param name="offerId">Below 1 the player gets no offer.</param>
    public void GiveOffer(int offerId)
    {
        OwnOffer.Give(offerId, Today);
        if (offerId > 0)
            ContinueOffer();
    }

    /// <summary>
    /// Loads the offer and the player's own row of it. Then it is announced, or goes on where it was.
    /// </summary>
    public void ContinueOffer()
    {
        if (!IsCloudAvailable)
            return;
        OwnOffer.SetMissingDate(Today);
        var id = OwnOffer.Id;
        var ownKey = OwnOfferKey;
        Online.Ask(
            "load the offer",
            services => LoadOffer(services, id, ownKey),
            answer =>
            {
                if (this == null || !answer.IsDone || !OwnOffer.IsStill(id))
                    return;
                var (offerRow, ownRow) = answer.Value;
                if (ReadOffer(id, offerRow) is { } offer)
                    AnnounceOrResume(offer, ownRow);
                else
                    OwnOffer.MarkAsOver();
            }
        );
    }

    private static async Task<(Row? Offer, Row? Own)> LoadOffer(Services services, int id, Row ownKey)
    {
        var offer = await services.Tables.Load(AllOffers, new Row { ["OfferId"] = id }).ConfigureAwait(false);
        if (offer is null)
            return (null, null);
        return (offer, await services.Tables.Load(OwnOfferTable, ownKey).ConfigureAwait(false));
    }

    /// <returns>Null if the makers have withdrawn the offer, or have mistyped it so that nobody could buy it.</returns>
    private static OfferRow? ReadOffer(int id, Row? row)
    {
        if (row is null)
            return null;
        var offer = RowMapper.FromRow<OfferRow>(row);
        // An offer that is being sold goes on, whatever the makers have changed since.
        if (CurrentOffer.IsOfferAvailable)
            return offer;
        var fault = offer.FindFault();
        if (fault is null)
            return offer;
        Log.WarnOnce($"{AllOffers}: offer {id} does not begin, because {fault}");
        return null;
    }

    /// <param name="offer">The offer, as the makers have written it.</param>
    /// <param name="ownRow">The player's own row of the offer; null if it has not been announced yet.</param>
    private void AnnounceOrResume(OfferRow offer, Row? ownRow)
    {
        // While an offer is sold, players must get what they see, so later changes of the makers don't count.
        if (!CurrentOffer.IsOfferAvailable)
            CurrentOffer.SetOffer(offer);
        var id = OwnOffer.Id;
        var own = RowMapper.FromRow<OwnOfferRow>(ownRow ?? []);
        AskOfferTime(now =>
        {
            if (!OwnOffer.IsStill(id))
                return;
            CurrentOffer.SetPurchaseCount(own.TotalSalePurchases);
            if (own.HasStart)
                Resume(own, now);
            else
                Announce(offer, isNew: ownRow is null, now);
        });
    }
}
