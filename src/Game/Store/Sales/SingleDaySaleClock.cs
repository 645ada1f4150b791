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

/// <summary>
/// Shows the time that is left on this clock: "2 days", and "47:59:59" when less than two days are left.
/// </summary>
public sealed class SingleDaySaleTimer : TimeLabel
{
    private const int ShownInDays = 2;

    protected override double Left => SingleDaySaleClock.Instance.RemainingTime;

    protected override string Write(TimeSpan left)
    {
        if (left.Days < ShownInDays)
            return base.Write(left);
        return LocaleManager.Instance.GetFormattedText(
            "txtDays",
            new TextPlaceholder("###", Selling.FormatCount(left.Days))
        );
    }
}
