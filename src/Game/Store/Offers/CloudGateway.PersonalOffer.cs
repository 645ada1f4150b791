using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds out which offer the makers have for this player alone, and how far it has come: first it is announced for some
/// time, then it is sold. The player's own row of the offer in the cloud has the time at which selling begins, so the
/// next start of the game goes on with it. CloudGateway.OfferPhases.cs leads the offer from one phase to the next.
/// </summary>
public sealed partial class CloudGateway
{
    private const string AllOffers = "PL_DynamicOffers",
        TimePath = "/vovavazu/talapi/GetServerTime.php";

    internal OwnOffer OwnOffer { get; } = new();

    /// <summary>The title of the row that counts this offer over all players.</summary>
    public string OfferCondition => $"Offer_{OwnOffer.Id}_{Offers.OfferCloudName}";

    private static OfferController Offers => OfferController.Instance;

    private Row OwnOfferKey => new() { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = OwnOffer.Date };

    /// <param name="offerId">Below 1 the player gets no offer.</param>
    public void GiveOffer(int offerId)
    {
        OwnOffer.Give(offerId, Today);
        if (offerId > 0)
            ContinueOffer();
    }

    /// <summary>
    /// Loads the offer and the player's own row of it, and goes on with the phase that it has reached.
    /// </summary>
    public void ContinueOffer()
    {
        if (!IsCloudAvailable)
            return;
        OwnOffer.DateFrom(Today);
        var (id, ownKey) = (OwnOffer.Id, OwnOfferKey);
        Online.Ask(
            "load the offer",
            services => LoadOffer(services, id, ownKey),
            answer =>
            {
                // Another offer may have been given meanwhile.
                if (this == null || id != OwnOffer.Id || !answer.IsDone)
                    return;
                if (ReadOffer(id, answer.Value.Offer) is { } offer)
                    ContinueWith(offer, answer.Value.Own);
                else
                    OwnOffer.StopAwaiting();
            }
        );
    }

    private static async Task<(Row? Offer, Row? Own)> LoadOffer(Services services, int id, Row ownKey)
    {
        var offer = await services.Tables.Load(AllOffers, new Row { ["OfferId"] = id }).ConfigureAwait(false);
        return (offer, offer is null ? null : await services.Tables.Load(OwnOfferTable, ownKey).ConfigureAwait(false));
    }

    /// <returns>Null if the makers have withdrawn the offer, or have mistyped it so that nobody could buy it.</returns>
    private static OfferRow? ReadOffer(int id, Row? row)
    {
        if (row is null)
            return null;
        var offer = RowMapper.FromRow<OfferRow>(row);
        // An offer that is being sold already goes on as it was when it was announced.
        if (Offers.IsOfferAvailable || offer.FindFault() is not { } fault)
            return offer;
        Log.WarnOnce($"{AllOffers}: offer {id} does not begin, because {fault}");
        return null;
    }

    /// <param name="ownRow">None if the player has not been told of this offer yet.</param>
    private void ContinueWith(OfferRow offer, Row? ownRow)
    {
        // A player who looks at the offer gets what they see, although the makers may have changed it since.
        if (!Offers.IsOfferAvailable)
            Offers.Take(offer);
        var (id, own) = (OwnOffer.Id, RowMapper.FromRow<OwnOfferRow>(ownRow ?? []));
        AskOfferTime(now =>
        {
            if (id != OwnOffer.Id)
                return;
            Offers.TakePurchaseCount(own.TotalSalePurchases);
            if (own.HasStart)
                Resume(own, now);
            else
                Announce(offer, ownRow is null, now);
        });
    }

    /// <summary>
    /// Asks the makers' clock, as players can change that of their device. Without an answer <paramref name="told"/> is
    /// never called.
    /// </summary>
    public void AskOfferTime(Action<DateTime> told) => AskTime(answer =>
    {
        if (this != null && answer is { } now) told(now);
    });

    /// <summary>Asks the makers' clock. Without an answer <paramref name="told"/> gets null.</summary>
    internal static void AskTime(Action<DateTime?> told) =>
        Online.Ask(
            "ask for the time",
            services => services.Web.Get(WebHost.Time, TimePath),
            answer => told(DateText.Read(answer.Value) is var now && now > DateTime.MinValue ? now : null),
            RequestTimeout.Quick
        );
}
