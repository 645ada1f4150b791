using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Leads the offer that is made to this player alone through its two phases: it is announced with a countdown, and then
/// sold. <see cref="OfferClock"/> has the time that is left of the present phase, and calls <see cref="EndOfferPhase"/>
/// when it is over.
/// </summary>
public sealed partial class CloudGateway
{
    private const float PauseBeforeOffer = 0.5f;

    /// <summary>Writes down when selling begins, and shows the countdown to it.</summary>
    /// <param name="isNew">The player has no row of this offer yet.</param>
    private void Announce(OfferRow offer, bool isNew, DateTime now)
    {
        var start = now.AddHours(offer.CountdownHours);
        var row = new Row(OwnOfferKey) { ["OfferStartDate"] = WorldTime.Write(start) };
        if (isNew)
        {
            row["OfferId"] = OwnOffer.Id;
            row["OfferByModule"] = 1;
            // A counter can only be raised if the row has it.
            Zeros(row, OwnOfferRow.Counters);
        }

        Online.Ask(
            "announce the offer",
            services => services.Tables.Save(OwnOfferTable, row),
            answer =>
            {
                if (this == null || !answer.IsDone)
                    return;
                RunPhase(start - now, Offers.BeginCountdown);
                UpdateProfile();
                CountPlayerWithOffer(OfferCondition);
            }
        );
    }

    /// <summary>Goes on with an offer that was announced earlier, maybe before the game was started.</summary>
    private void Resume(OwnOfferRow own, DateTime now)
    {
        var start = DateText.Read(own.OfferStartDate);
        if (start > now)
        {
            RunPhase(start - now, Offers.BeginCountdown);
            return;
        }

        // If the machine slept while the offer was announced, selling began later than the row says.
        var left = Offers.IsOfferAvailable
            ? TimeSpan.FromSeconds(OfferClock.Instance.RemainingTime)
            : start + Offers.Length - now;
        Offers.EndCountdown();
        if (Offers.IsSoldOut)
            EndOfferPhase();
        else
            RunPhase(left, Offers.BeginOffer);
    }

    /// <param name="length">How much time is left of the phase. Without any it is over at once, and never
    /// begins.</param>
    /// <param name="begun">Tells <see cref="OfferController"/> that the phase has begun.</param>
    private void RunPhase(TimeSpan length, Action begun)
    {
        if (length <= TimeSpan.Zero)
        {
            EndOfferPhase();
            return;
        }

        OfferClock.Instance.StartTimer(length);
        begun();
    }

    /// <summary>
    /// Ends the present phase. Selling begins after the announcement; after the sale the offer is over.
    /// </summary>
    public void EndOfferPhase()
    {
        OfferClock.Instance.StopTimer();
        if (Offers.IsOfferAnnounced)
        {
            Offers.EndCountdown();
            StartRoutine(nameof(BeginOfferAfterPause));
            return;
        }

        Offers.EndOffer();
        OwnOffer.StopAwaiting();
    }

    /// <summary>
    /// Another player has logged in: ends the offer of the one before, also if selling had not begun yet.
    /// </summary>
    private void EndOfferOfAnother()
    {
        EndOfferPhase();
        StopRoutine(nameof(BeginOfferAfterPause));
        OwnOffer.ForgetId();
    }

    public IEnumerator<Wait> BeginOfferAfterPause()
    {
        yield return Wait.Seconds(PauseBeforeOffer);
        RunPhase(Offers.Length, Offers.BeginOffer);
    }
}
