using System.Globalization;
using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>One event of a plan.</summary>
internal sealed record PlannedEvent(SeasonPlan Plan, int Turn, DateTime Start, DateTime End)
{
    private static readonly DateTime Beginning = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>Grows from event to event, whatever becomes of the plan.</summary>
    internal long Id => (long)(Start - Beginning).TotalHours;
}

/// <summary>When a kind of event comes and what is in its row; a file of "season".</summary>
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
    internal const int Shortest = 3,
        Longest = 96;

    /// <summary>From the lowest to the highest.</summary>
    internal static readonly string[] Leagues = ["Bronze", "Silver", "Gold", "Emerald", "Ruby"];

    /// <summary>The event that began last, and those behind it.</summary>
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
        if (Turns.Count > 0)
            foreach (var (name, value) in Turns[(planned.Turn % Turns.Count + Turns.Count) % Turns.Count])
                row[name] = value;
        row[Table.Id.Name] = new Value(planned.Id.ToString(CultureInfo.InvariantCulture), Table.Id.IsNumber);
        row[EventTable.Starts] = WorldTime.Write(planned.Start);
        row[EventTable.Ends] = WorldTime.Write(planned.End);
        foreach (var counter in Table.Counters)
            row[counter] = 0;
        if (Rivals is null)
            return row;
        Rivals.WriteTo(row);
        foreach (var counter in Table.Counters.Where(name => name.StartsWith("League", StringComparison.Ordinal)))
            row[counter] = Rivals.PerLeague;
        row["UserCount"] = Rivals.PerLeague > 0 ? Rivals.PerLeague * Leagues.Length : Rivals.InSlot;
        return row;
    }

    /// <summary>Throws a <see cref="FormatException"/> that names the mistake.</summary>
    internal static SeasonPlan Read(string file, JsonElement root)
    {
        var name = root.GetProperty("table").GetString()!;
        var table = EventTable.All.GetValueOrDefault(name)
            ?? throw new FormatException($"\"{name}\" is no table for events");
        var every = root.GetProperty("everyDays").GetDouble();
        var lasts = root.GetProperty("lastsHours").GetDouble();
        if (every <= 0)
            throw new FormatException("everyDays is 0");
        if (lasts is < Shortest or > Longest)
            throw new FormatException($"lastsHours is {lasts}: {Shortest} to {Longest} are allowed");
        if (lasts >= every * 24)
            throw new FormatException("it would still run when the next one begins");
        var turns = root.TryGetProperty("turns", out var list)
            ? list.EnumerateArray().Select(ContentFiles.ToRow).ToList()
            : [];
        var row = ContentFiles.ToRow(root.GetProperty("row"));
        foreach (var (attribute, value) in turns.Prepend(row).SelectMany(one => one))
            if (!table.Knows(attribute, value.IsNumber))
                throw new FormatException(
                    $"{table.Name} has no {(value.IsNumber ? "number" : "text")} \"{attribute}\""
                );
        var rivals = root.TryGetProperty("rivals", out var others) ? ReadRivals(others) : null;
        if (rivals is not null && Math.Max(rivals.PerLeague, rivals.InSlot) >= row.Number("SloatLimit"))
            throw new FormatException("the rivals fill a slot");
        return new SeasonPlan(
            file,
            table,
            ReadFirst(root.GetProperty("begins").GetString()!),
            TimeSpan.FromDays(every),
            TimeSpan.FromHours(lasts),
            row,
            turns,
            rivals
        );
    }

    private static RivalPlan ReadRivals(JsonElement from)
    {
        return new RivalPlan(Number("perLeague"), Number("inSlot"), Range("winsADay"), Range("pointsAWin"));

        int Number(string name) => from.TryGetProperty(name, out var value) ? value.GetInt32() : 0;

        (int, int) Range(string name) =>
            from.GetProperty(name) is var range
            && range.GetArrayLength() == 2
            && range[0].GetInt32() <= range[1].GetInt32()
            && range[0].GetInt32() >= 0
                ? (range[0].GetInt32(), range[1].GetInt32())
                : throw new FormatException($"{name} is written like [1, 14]");
    }

    /// <summary>"Monday 06:00": the first such time of 2024, which began on a Monday.</summary>
    private static DateTime ReadFirst(string text)
    {
        var parts = text.Split(' ');
        if (
            parts.Length != 2
            || !Enum.TryParse<DayOfWeek>(parts[0], out var day)
            || !Enum.IsDefined(day)
            || !TimeSpan.TryParseExact(parts[1], "hh\\:mm", CultureInfo.InvariantCulture, out var time)
        )
            throw new FormatException($"\"{text}\" is written like \"Monday 06:00\"");
        return new DateTime(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddDays(((int)day + 6) % 7) + time;
    }
}
