namespace Pelloria.Game;

/// <summary>The time until the personal offer, then the time it is sold.</summary>
public sealed class OfferClock : DeadlineClock<OfferClock>
{
    public void StopTimer() => StopCountdown();

    protected override void OnTick(TimeSpan left)
    {
        if (left <= TimeSpan.Zero) CloudGateway.Instance.EndOfferPhase();
    }
}

/// <summary>Shows it.</summary>
public sealed class OfferTimer : TimeLabel
{
    protected override double Left => OfferClock.Instance.RemainingTime;
}
