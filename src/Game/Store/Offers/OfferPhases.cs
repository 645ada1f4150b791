using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Begins and ends the two phases of the offer that is made to this player alone: it is announced with a countdown, and
/// then sold. <see cref="OfferClock"/> counts down the time of the present phase, and then calls
/// <see cref="EndPhase"/>.
/// </summary>
internal static class OfferPhases
{
    /// <summary>Seconds between the end of the countdown and the beginning of the sale.</summary>
    private const float PauseBeforeSale = 0.5f;

    private static Routine? pause;

    /// <summary>Saves when selling begins, and starts the countdown to it.</summary>
    /// <param name="isNew">The player has no row of this offer yet.</param>
    internal static void Announce(OfferRow offer, bool isNew, DateTime now)
    {
        var start = now.AddHours(offer.CountdownHours);
        var row = new Row(CloudOffer.OwnKey) { ["OfferStartDate"] = WorldTime.Write(start) };
        if (isNew)
        {
            row["OfferId"] = CloudOffer.Own.Id;
            row["OfferByModule"] = 1;
            // The cloud can only raise counters that the row already has.
            SharedCounters.AddZeros(row, OwnOfferRow.Counters);
        }

        Online.Ask(
            "announce the offer",
            services => services.Tables.Save(OfferCounts.OwnOfferTable, row),
            answer =>
            {
                if (!answer.IsDone)
                    return;
                BeginPhase(start - now, OfferController.Instance.BeginCountdown);
                ProfileUpload.Update();
                OfferCounts.CountPlayer(CloudOffer.CountKey);
            }
        );
    }

    /// <summary>Goes on with an offer that was announced earlier, maybe before the game was started.</summary>
    internal static void Resume(OwnOfferRow own, DateTime now)
    {
        var saleStart = DateText.Read(own.OfferStartDate);
        if (saleStart > now)
        {
            BeginPhase(saleStart - now, OfferController.Instance.BeginCountdown);
            return;
        }

        OfferController.Instance.EndCountdown();
        if (OfferController.Instance.IsSoldOut)
            EndSale();
        else
            BeginPhase(SaleTimeLeft(saleStart, now), OfferController.Instance.BeginOffer);
    }

    /// <param name="saleStart">When selling begins by the player's row.</param>
    private static TimeSpan SaleTimeLeft(DateTime saleStart, DateTime now)
    {
        // If the device slept while the offer was announced, selling began later than the row says.
        if (OfferController.Instance.IsOfferAvailable)
            return TimeSpan.FromSeconds(OfferClock.Instance.RemainingTime);
        return saleStart + OfferController.Instance.Length - now;
    }

    /// <param name="timeLeft">Until the end of the phase. If there is none, the phase ends without having
    /// begun.</param>
    /// <param name="begin">Tells <see cref="OfferController"/> which phase begins.</param>
    private static void BeginPhase(TimeSpan timeLeft, Action begin)
    {
        if (timeLeft <= TimeSpan.Zero)
        {
            EndPhase();
            return;
        }

        OfferClock.Instance.StartTimer(timeLeft);
        begin();
    }

    /// <summary>
    /// Ends the announcement, after which selling begins, or the sale, after which the offer is over.
    /// </summary>
    internal static void EndPhase()
    {
        if (OfferController.Instance.IsOfferAnnounced)
            EndAnnouncement();
        else
            EndSale();
    }

    private static void EndAnnouncement()
    {
        OfferClock.Instance.StopTimer();
        OfferController.Instance.EndCountdown();
        pause = CloudGateway.Instance.StartRoutine(BeginSaleAfterPause());
    }

    private static IEnumerator<Wait> BeginSaleAfterPause()
    {
        yield return Wait.Seconds(PauseBeforeSale);
        BeginPhase(OfferController.Instance.Length, OfferController.Instance.BeginOffer);
    }

    private static void EndSale()
    {
        OfferClock.Instance.StopTimer();
        OfferController.Instance.EndOffer();
        CloudOffer.Own.MarkAsOver();
    }

    /// <summary>
    /// Another player has logged in: ends the offer of the player before them. If it was only announced, it is not sold
    /// any more.
    /// </summary>
    internal static void EndOfferOfLastPlayer()
    {
        EndPhase();
        CloudGateway.Instance.StopRoutine(pause);
        CloudOffer.Own.ForgetId();
    }
}
