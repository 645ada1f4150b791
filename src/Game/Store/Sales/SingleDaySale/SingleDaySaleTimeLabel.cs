namespace Pelloria.Game;

/// <summary>
/// Shows the time that is left of the sale of a day in the calendar: "2 days", and "47:59:59" when less than two days
/// are left.
/// </summary>
public sealed class SingleDaySaleTimeLabel : TimeLabel
{
    /// <summary>From so many days on, only the days are shown. txtDays speaks of several.</summary>
    private const int MinDays = 2;

    protected override double SecondsLeft => SingleDaySaleClock.Instance.RemainingTime;

    protected override string Format(TimeSpan left)
    {
        if (left.Days < MinDays)
            return base.Format(left);
        return LocaleManager.Instance.GetFormattedText(
            "txtDays",
            new TextPlaceholder("###", ProductTexts.FormatCount(left.Days))
        );
    }
}
