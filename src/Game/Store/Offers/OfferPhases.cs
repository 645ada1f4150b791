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

    /// <summary>Runs on the <see cref="CloudGateway"/>, as the offer goes on whatever scene is shown.</summary>
    private static Routine? pause;

    /// <param name="timeLeft">Until selling begins. If the makers have set none, it begins at once.</param>
    internal static void AnnounceFor(TimeSpan timeLeft)
    {
        if (timeLeft <= TimeSpan.Zero)
        {
            SellFor(OfferController.Instance.Goods.SaleLength);
            return;
        }

        OfferClock.Instance.StartTimer(timeLeft);
        OfferController.Instance.MarkAsAnnounced();
    }

    /// <param name="timeLeft">Until the offer is over. If there is none, it is over without being sold.</param>
    internal static void SellFor(TimeSpan timeLeft)
    {
        if (timeLeft <= TimeSpan.Zero)
        {
            EndSale();
            return;
        }

        OfferClock.Instance.StartTimer(timeLeft);
        OfferController.Instance.MarkAsOnSale();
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
        LeavePhase();
        pause = CloudGateway.Instance.StartRoutine(StartSaleAfterPause());
    }

    private static IEnumerator<Wait> StartSaleAfterPause()
    {
        yield return Wait.Seconds(PauseBeforeSale);
        SellFor(OfferController.Instance.Goods.SaleLength);
    }

    internal static void EndSale()
    {
        LeavePhase();
        CloudOffer.Current.MarkAsOver();
    }

    private static void LeavePhase()
    {
        OfferClock.Instance.StopCountdown();
        OfferController.Instance.ClearPhase();
    }

    /// <summary>
    /// Another player takes over the device: ends the offer of the player before them, even if it was only announced,
    /// or was just to be sold.
    /// </summary>
    internal static void EndOfferOfLastPlayer()
    {
        LeavePhase();
        CloudGateway.Instance.StopRoutine(pause);
        CloudOffer.Current.Clear();
    }
}
