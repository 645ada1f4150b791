using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Loads the offer that the makers have for this player alone. It is announced for some time, and then sold. The
/// player's own row of the offer in the cloud says when selling begins, so the offer goes on after a restart of the
/// game. <see cref="OfferPhases"/> begins and ends the two phases.
/// </summary>
internal static class CloudOffer
{
    /// <summary>The table with all offers, as the makers have written them.</summary>
    private const string AllOffers = "PL_DynamicOffers";

    /// <summary>Days between two offers.</summary>
    internal static int PauseDays => Settings.GetInt(nameof(ConstantRow.LimitedOfferCapLimit), 14);

    /// <summary>Which offer the player has by their row in the cloud.</summary>
    internal static OwnOffer Own { get; } = new();

    /// <summary>The key of the row that counts this offer over all players.</summary>
    internal static string CountKey => $"Offer_{Own.Id}_{OfferController.Instance.OfferCloudName}";

    /// <summary>The key of the player's own row of the offer.</summary>
    internal static Row OwnKey => new() { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = Own.Date };

    /// <summary>Gives the player a new offer, from today on.</summary>
    /// <param name="offerId">Below 1 the player gets no offer.</param>
    internal static void Give(int offerId)
    {
        Own.Give(offerId, CloudSession.Today);
        if (offerId > 0)
            Continue();
    }

    /// <summary>
    /// Loads the offer and the player's own row of it. Then it is announced, or goes on where it was.
    /// </summary>
    internal static void Continue()
    {
        if (!CloudAccess.IsAvailable)
            return;
        Own.SetMissingDate(CloudSession.Today);
        var id = Own.Id;
        var ownKey = OwnKey;
        Online.Ask(
            "load the offer",
            services => Load(services, id, ownKey),
            answer =>
            {
                if (!answer.IsDone || !Own.IsStill(id))
                    return;
                var (offerRow, ownRow) = answer.Value;
                if (Read(id, offerRow) is { } offer)
                    AnnounceOrResume(offer, ownRow);
                else
                    Own.MarkAsOver();
            }
        );
    }

    /// <summary>
    /// Goes on with the player's own offer if it still runs. If not, the next one may be chosen once the last one is
    /// long enough ago.
    /// </summary>
    internal static void TakeFromRow(ProfileRow row)
    {
        Own.Restore(row.OfferId, row.OfferDate);
        if (Own.IsRunning)
        {
            Continue();
            return;
        }

        var now = CloudSession.GetUtcNow();
        var start = ReadDate(Own.Date) ?? now;
        var isPauseOver = (now - start).TotalDays > PauseDays;
        Own.IsChoiceDue = !Own.HasDate || isPauseOver;
    }

    /// <returns>None if the text is no date.</returns>
    private static DateTime? ReadDate(string text)
    {
        const DateTimeStyles utc = DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal;
        return DateTime.TryParse(text, CultureInfo.InvariantCulture, utc, out var date) ? date : null;
    }

    private static async Task<(Row? Offer, Row? Own)> Load(Services services, int id, Row ownKey)
    {
        var offer = await services.Tables.Load(AllOffers, new Row { ["OfferId"] = id }).ConfigureAwait(false);
        if (offer is null)
            return (null, null);
        return (offer, await services.Tables.Load(OfferCounts.OwnOfferTable, ownKey).ConfigureAwait(false));
    }

    /// <returns>Null if the makers have withdrawn the offer, or have mistyped it so that nobody could buy it.</returns>
    private static OfferRow? Read(int id, Row? row)
    {
        if (row is null)
            return null;
        var offer = RowMapper.FromRow<OfferRow>(row);
        // An offer that is being sold goes on, whatever the makers have changed since.
        if (OfferController.Instance.IsOfferAvailable)
            return offer;
        var fault = offer.FindFault();
        if (fault is null)
            return offer;
        Log.WarnOnce($"{AllOffers}: offer {id} does not begin, because {fault}");
        return null;
    }

    /// <param name="offer">The offer, as the makers have written it.</param>
    /// <param name="ownRow">The player's own row of the offer; null if it has not been announced yet.</param>
    private static void AnnounceOrResume(OfferRow offer, Row? ownRow)
    {
        // While an offer is sold, players must get what they see, so later changes of the makers don't count.
        if (!OfferController.Instance.IsOfferAvailable)
            OfferController.Instance.SetOffer(offer);
        var id = Own.Id;
        var own = RowMapper.FromRow<OwnOfferRow>(ownRow ?? []);
        ServerTime.AskIfReachable(now =>
        {
            if (!Own.IsStill(id))
                return;
            OfferController.Instance.SetPurchaseCount(own.TotalSalePurchases);
            if (own.HasStart)
                OfferPhases.Resume(own, now);
            else
                OfferPhases.Announce(offer, isNew: ownRow is null, now);
        });
    }
}
