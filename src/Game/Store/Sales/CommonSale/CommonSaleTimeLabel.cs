namespace Pelloria.Game;

/// <summary>Shows the time that is left of the sale for everybody.</summary>
public sealed class CommonSaleTimeLabel : TimeLabel
{
    protected override double SecondsLeft => CommonSaleClock.Instance.RemainingTime;
}
