namespace Pelloria.Game;

/// <summary>
/// Counts down the present phase of the personal offer: first the time until it is sold, then the time for which it is
/// sold.
/// </summary>
public sealed class OfferClock : DeadlineClock<OfferClock>
{
    protected override void OnTick(TimeSpan left)
    {
        if (left <= TimeSpan.Zero)
            OfferPhases.EndPhase();
    }
}
