using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Begins and ends the two phases of the offer that is made to this player alone: it is announced with a countdown, and
/// then sold. <see cref="OfferClock"/> counts down the time of the present phase, and then calls
/// <see cref="EndOfferPhase"/>.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Seconds between the end of the countdown and the beginning of the sale.</summary>
    private const float PauseBeforeSale = 0.5f;

    /// <summary>Saves when selling begins, and starts the countdown to it.</summary>
    /// <param name="isNew">The player has no row of this offer yet.</param>
    private void Announce(OfferRow offer, bool isNew, DateTime now)
    {
        var start = now.AddHours(offer.CountdownHours);
        var row = new Row(OwnOfferKey) { ["OfferStartDate"] = WorldTime.Write(start) };
        if (isNew)
        {
            row["OfferId"] = OwnOffer.Id;
            row["OfferByModule"] = 1;
            // The cloud can only raise counters that the row already has.
            Zeros(row, OwnOfferRow.Counters);
        }

        Online.Ask(
            "announce the offer",
            services => services.Tables.Save(OwnOfferTable, row),
            answer =>
            {
                if (this == null || !answer.IsDone)
                    return;
                BeginPhase(start - now, CurrentOffer.BeginCountdown);
                UpdateProfile();
                CountPlayerWithOffer(OfferCondition);
            }
        );
    }

    /// <summary>Goes on with an offer that was announced earlier, maybe before the game was started.</summary>
    private void Resume(OwnOfferRow own, DateTime now)
    {
        var saleStart = DateText.Read(own.OfferStartDate);
        if (saleStart > now)
        {
            BeginPhase(saleStart - now, CurrentOffer.BeginCountdown);
            return;
        }

        CurrentOffer.EndCountdown();
        if (CurrentOffer.IsSoldOut)
            EndSale();
        else
            BeginPhase(SaleTimeLeft(saleStart, now), CurrentOffer.BeginOffer);
    }

    /// <param name="saleStart">When selling begins by the player's row.</param>
    private static TimeSpan SaleTimeLeft(DateTime saleStart, DateTime now)
    {
        // If the device slept while the offer was announced, selling began later than the row says.
        if (CurrentOffer.IsOfferAvailable)
            return TimeSpan.FromSeconds(OfferClock.Instance.RemainingTime);
        return saleStart + CurrentOffer.Length - now;
    }

    /// <param name="timeLeft">Until the end of the phase. If there is none, the phase ends without having
    /// begun.</param>
    /// <param name="begin">Tells <see cref="OfferController"/> which phase begins.</param>
    private void BeginPhase(TimeSpan timeLeft, Action begin)
    {
        if (timeLeft <= TimeSpan.Zero)
        {
            EndOfferPhase();
            return;
        }

        OfferClock.Instance.StartTimer(timeLeft);
        begin();
    }

    /// <summary>
    /// Ends the announcement, after which selling begins, or the sale, after which the offer is over.
    /// </summary>
    public void EndOfferPhase()
    {
        if (CurrentOffer.IsOfferAnnounced)
            EndAnnouncement();
        else
            EndSale();
    }

    private void EndAnnouncement()
    {
        OfferClock.Instance.StopTimer();
        CurrentOffer.EndCountdown();
        StartRoutine(nameof(BeginSaleAfterPause));
    }

    public IEnumerator<Wait> BeginSaleAfterPause()
    {
        yield return Wait.Seconds(PauseBeforeSale);
        BeginPhase(CurrentOffer.Length, CurrentOffer.BeginOffer);
    }

    private void EndSale()
    {
        OfferClock.Instance.StopTimer();
        CurrentOffer.EndOffer();
        OwnOffer.MarkAsOver();
    }

    /// <summary>
    /// Another player has logged in: ends the offer of the player before them. If it was only announced, it is not sold
    /// any more.
    /// </summary>
    private void EndOfferOfLastPlayer()
    {
        EndOfferPhase();
        StopRoutine(nameof(BeginSaleAfterPause));
        OwnOffer.ForgetId();
    }
}
