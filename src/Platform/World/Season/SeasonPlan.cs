using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Says when events of one kind come, and what is in their rows. Designers write it as a file of
/// "content/online/season".
/// </summary>
/// <param name="File">The name of that file.</param>
/// <param name="First">When its first event begins.</param>
/// <param name="Interval">From the beginning of one event to that of the next.</param>
/// <param name="Length">How long each event runs.</param>
/// <param name="CommonValues">What the rows of all its events have in common.</param>
/// <param name="ValuesByTurn">What differs from event to event; empty if nothing does.</param>
/// <param name="Rivals">The neighbours who compete in its events; null if none do.</param>
internal sealed record SeasonPlan(
    string File,
    EventTable Table,
    DateTime First,
    TimeSpan Interval,
    TimeSpan Length,
    Row CommonValues,
    IReadOnlyList<Row> ValuesByTurn,
    RivalPlan? Rivals
)
{
    /// <summary>From the lowest to the highest.</summary>
    internal static readonly string[] Leagues = ["Bronze", "Silver", "Gold", "Emerald", "Ruby"];

    /// <summary>The event that runs now or has ended last, or one that comes later.</summary>
    /// <param name="later">1 for the next one, 2 for the one after that.</param>
    internal PlannedEvent EventAt(DateTime now, int later = 0)
    {
        var turn = (int)Math.Floor((now - First) / Interval) + later;
        var start = First + turn * Interval;
        return new PlannedEvent(this, turn, start, start + Length);
    }

    /// <summary>The row as the game reads it.</summary>
    internal Row RowOf(PlannedEvent planned)
    {
        var row = new Row(CommonValues);
        foreach (var (name, value) in ValuesOf(planned.Turn))
            row[name] = value;

        row[Table.Id.Name] = new Value(planned.Id.ToString(CultureInfo.InvariantCulture), Table.Id.IsNumber);
        row[EventTable.StartColumn] = WorldTime.Write(planned.Start);
        row[EventTable.EndColumn] = WorldTime.Write(planned.End);
        foreach (var counter in Table.Counters)
            row[counter] = 0;
        if (Rivals is not null)
            AddRivals(row, Rivals);
        return row;
    }

    /// <summary>What differs from event to event. The list starts over when its end is reached.</summary>
    /// <param name="turn">Also events before the first one have turns: -1 is the last of the list.</param>
    private Row ValuesOf(int turn)
    {
        var count = ValuesByTurn.Count;
        return count == 0 ? [] : ValuesByTurn[(turn % count + count) % count];
    }

    /// <summary>Rivals take part from the beginning, and are counted like players.</summary>
    private void AddRivals(Row row, RivalPlan rivals)
    {
        rivals.WriteTo(row);
        foreach (var counter in Table.LeagueCounters)
            row[counter] = rivals.PerLeague;
        var hasLeagues = rivals.PerLeague > 0;
        row["UserCount"] = hasLeagues ? rivals.PerLeague * Leagues.Length : rivals.InSlot;
    }
}
