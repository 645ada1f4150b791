using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Announces the offer that is made to this player alone, or goes on with it where it was when the game was closed.
/// </summary>
internal static class OfferStart
{
    /// <summary>Saves when selling begins, and starts the countdown to it.</summary>
    /// <param name="isNew">The player has no row of this offer yet.</param>
    internal static void Announce(OfferRow offer, bool isNew, DateTime now)
    {
        var start = now.AddHours(offer.CountdownHours);
        var row = new Row(CloudOffer.PlayerRowKey) { ["OfferStartDate"] = WorldTime.Write(start) };
        if (isNew)
        {
            row["OfferId"] = CloudOffer.Current.Id;
            // The same in all rows that the game writes.
            row["OfferByModule"] = 1;
            // Most counters are raised by Change.Increment, which fails if the row lacks them.
            SharedCounters.AddZeros(row, PlayerOfferRow.Counters);
        }

        Online.Send(
            "announce the offer",
            services => services.Tables.Save(OfferCounts.PlayerOfferTable, row),
            DeviceHandover.OnlyForSamePlayer<Answer<bool>>(answer =>
            {
                if (answer.IsDone)
                    StartCountdown(start - now);
            })
        );
    }

    private static void StartCountdown(TimeSpan timeLeft)
    {
        OfferPhases.AnnounceFor(timeLeft);
        // The player's row names their offer, too.
        ProfileUpload.Update();
        OfferCounts.CountAnnouncement(CloudOffer.CountKey);
    }

    /// <summary>Goes on with an offer that was announced earlier, maybe before the game was started.</summary>
    internal static void Resume(PlayerOfferRow own, DateTime now)
    {
        var saleStart = DateText.Read(own.OfferStartDate);
        if (saleStart > now)
        {
            OfferPhases.AnnounceFor(saleStart - now);
            return;
        }

        if (OfferController.Instance.IsSoldOut)
            OfferPhases.EndSale();
        else
            OfferPhases.SellFor(SaleTimeLeft(saleStart, now));
    }

    /// <param name="saleStart">When selling begins by the player's row.</param>
    private static TimeSpan SaleTimeLeft(DateTime saleStart, DateTime now)
    {
        // An offer that is being sold keeps its own time: it may have begun later than the row says.
        if (OfferController.Instance.IsOfferOnSale)
            return TimeSpan.FromSeconds(OfferClock.Instance.RemainingTime);
        return saleStart + OfferController.Instance.Goods.SaleLength - now;
    }
}
