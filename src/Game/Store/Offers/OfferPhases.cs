using Pelloria.Engine;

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

    /// <param name="timeLeft">Until the end of the phase. If there is none, the phase ends without having
    /// begun.</param>
    /// <param name="begin">Tells <see cref="OfferController"/> which phase begins.</param>
    internal static void BeginPhase(TimeSpan timeLeft, Action begin)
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
        BeginPhase(OfferController.Instance.Goods.SaleLength, OfferController.Instance.BeginOffer);
    }

    internal static void EndSale()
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
