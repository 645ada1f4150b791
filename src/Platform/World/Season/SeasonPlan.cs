using System.Globalization;

namespace Pelloria.Platform;

/// <summary>An event that a plan brings.</summary>
/// <param name="Turn">Counts the events of the plan: 0 for its first one.</param>
internal sealed record PlannedEvent(SeasonPlan Plan, int Turn, DateTime Start, DateTime End)
{
    private static readonly DateTime Beginning = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Hours from the beginning of 2024 to that of the event: it grows from event to event, whatever becomes of the
    /// plan.
    /// </summary>
    internal long Id => (long)(Start - Beginning).TotalHours;
}

/// <summary>
/// Says when events of one kind come, and what is in their rows. Designers write it as a file of
/// "content/online/season".
/// </summary>
/// <param name="File">The name of that file.</param>
/// <param name="First">When its first event begins.</param>
/// <param name="Every">From the beginning of one event to that of the next.</param>
/// <param name="Lasts">How long each event runs.</param>
/// <param name="Row">What the rows of all its events have in common.</param>
/// <param name="Turns">What differs from event to event; empty if nothing does.</param>
/// <param name="Rivals">The neighbours who compete in its events; null if none do.</param>
internal sealed record SeasonPlan(
    string File,
    EventTable Table,
    DateTime First,
    TimeSpan Every,
    TimeSpan Lasts,
    Row Row,
    IReadOnlyList<Row> Turns,
    RivalPlan? Rivals
)
{
    /// <summary>From the lowest to the highest.</summary>
    internal static readonly string[] Leagues = ["Bronze", "Silver", "Gold", "Emerald", "Ruby"];

    /// <summary>The event that runs now or has ended last, or one that comes later.</summary>
    /// <param name="later">1 for the next one, 2 for the one after that.</param>
    internal PlannedEvent At(DateTime now, int later = 0)
    {
        var turn = (int)Math.Floor((now - First) / Every) + later;
        var start = First + turn * Every;
        return new PlannedEvent(this, turn, start, start + Lasts);
    }

    /// <summary>The row as the game reads it.</summary>
    internal Row RowOf(PlannedEvent planned)
    {
        var row = new Row(Row);
        foreach (var (name, value) in ValuesOfTurn(planned.Turn))
            row[name] = value;

        row[Table.Id.Name] = new Value(planned.Id.ToString(CultureInfo.InvariantCulture), Table.Id.IsNumber);
        row[EventTable.Starts] = WorldTime.Write(planned.Start);
        row[EventTable.Ends] = WorldTime.Write(planned.End);
        foreach (var counter in Table.Counters)
            row[counter] = 0;
        if (Rivals is not null)
            AddRivals(row, Rivals);
        return row;
    }

    /// <summary>What differs from event to event. The list starts over when its end is reached.</summary>
    /// <param name="turn">Also events before the first one have turns: -1 is the last of the list.</param>
    private Row ValuesOfTurn(int turn)
    {
        if (Turns.Count == 0)
            return [];
        return Turns[(turn % Turns.Count + Turns.Count) % Turns.Count];
    }

    /// <summary>Rivals take part from the beginning, and are counted like players.</summary>
    private void AddRivals(Row row, RivalPlan rivals)
    {
        rivals.WriteTo(row);
        var leagueCounters = Table.Counters.Where(name => name.StartsWith("League", StringComparison.Ordinal));
        foreach (var counter in leagueCounters)
            row[counter] = rivals.PerLeague;
        row["UserCount"] = rivals.PerLeague > 0 ? rivals.PerLeague * Leagues.Length : rivals.InSlot;
    }
}
