namespace Pelloria.Game;

/// <summary>Shows the time that <see cref="OfferClock"/> has left.</summary>
public sealed class OfferTimeLabel : TimeLabel
{
    protected override double SecondsLeft => OfferClock.Instance.RemainingTime;
}
