namespace Pelloria.Platform;

/// <summary>An event that a <see cref="SeasonPlan"/> brings.</summary>
/// <param name="Turn">
/// Counts the events of the plan: 0 for its first one, and for all that are read back from their rows.
/// </param>
internal sealed record PlannedEvent(SeasonPlan Plan, int Turn, DateTime Start, DateTime End)
{
    private static readonly DateTime Beginning = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Hours from the beginning of 2024 to that of the event: it grows from event to event, whatever becomes of the
    /// plan. Events of one table never run together, so no two have the same, unless a tester starts both in one hour;
    /// those of different tables may.
    /// </summary>
    internal long Id => (long)(Start - Beginning).TotalHours;
}
