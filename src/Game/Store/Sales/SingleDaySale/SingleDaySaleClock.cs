namespace Pelloria.Game;

/// <summary>Counts down the sale of a day in the calendar, and ends it.</summary>
public sealed class SingleDaySaleClock : DeadlineClock<SingleDaySaleClock>
{
    protected override void OnTick(TimeSpan left)
    {
        if (left <= TimeSpan.Zero)
            SingleDaySaleController.Instance.StopSale();
    }
}
