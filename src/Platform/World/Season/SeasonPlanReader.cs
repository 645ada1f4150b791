using System.Globalization;
using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>
/// Reads the plan of an event from a file of "content/online/season", and checks what designers have written there.
/// </summary>
internal static class SeasonPlanReader
{
    /// <summary>
    /// Hours that an event lasts at least. The game begins none with less than EventTime.MinTimeLeft. The page of
    /// content/online names these hours, too.
    /// </summary>
    private const int MinHours = 3;

    /// <summary>How many players a slot takes. The cloud spells it so.</summary>
    private const string SlotLimitColumn = "SloatLimit";

    /// <summary>
    /// Throws a <see cref="FormatException"/> that names the mistake, or another exception if an entry is of the wrong
    /// kind.
    /// </summary>
    internal static SeasonPlan Read(string file, JsonElement root)
    {
        var name = ContentFiles.Require(root, "table", value => value.GetString()!);
        var table = EventTable.All.GetValueOrDefault(name)
            ?? throw new FormatException($"\"{name}\" is no table for events");
        var (everyDays, lastsHours) = ReadTimes(root);

        var turns = root.TryGetProperty("turns", out _)
            ? ContentFiles.Require(root, "turns", value => value.EnumerateArray()).Select(ContentFiles.ToRow).ToList()
            : [];
        var row = ContentFiles.ToRow(ContentFiles.Require(root, "row"));
        CheckAttributes(table, [row, .. turns]);

        var rivals = root.TryGetProperty("rivals", out var others) ? ReadRivals(others) : null;
        // A slot is a group of players who compete with each other: the player needs a place in it, too.
        if (rivals is not null && Math.Max(rivals.PerLeague, rivals.InSlot) >= row.Number(SlotLimitColumn))
            throw new FormatException("the rivals fill a slot");

        var first = ReadFirst(ContentFiles.Require(root, "begins", value => value.GetString()!));
        var (every, lasts) = (TimeSpan.FromDays(everyDays), TimeSpan.FromHours(lastsHours));
        return new SeasonPlan(file, table, first, every, lasts, row, turns, rivals);
    }

    private static (double EveryDays, double LastsHours) ReadTimes(JsonElement root)
    {
        var everyDays = ContentFiles.Require(root, "everyDays", value => value.GetDouble());
        var lastsHours = ContentFiles.Require(root, "lastsHours", value => value.GetDouble());
        if (everyDays <= 0)
            throw new FormatException("everyDays is 0");
        if (lastsHours is < MinHours or > SeasonPlans.MaxHours)
            throw new FormatException($"lastsHours is {lastsHours}: {MinHours} to {SeasonPlans.MaxHours} are allowed");
        if (lastsHours >= everyDays * 24)
            throw new FormatException("it would still run when the next one begins");
        return (everyDays, lastsHours);
    }

    private static void CheckAttributes(EventTable table, IEnumerable<Row> rows)
    {
        foreach (var (attribute, value) in rows.SelectMany(row => row))
        {
            if (table.Knows(attribute, value.IsNumber))
                continue;
            var kind = value.IsNumber ? "number" : "text";
            throw new FormatException($"{table.Name} has no {kind} \"{attribute}\"");
        }
    }

    private static RivalPlan ReadRivals(JsonElement from)
    {
        return new RivalPlan(Number("perLeague"), Number("inSlot"), Range("winsADay"), Range("pointsAWin"));

        int Number(string name) =>
            from.TryGetProperty(name, out _) ? ContentFiles.Require(from, name, value => value.GetInt32()) : 0;

        (int, int) Range(string name)
        {
            var range = ContentFiles.Require(from, name, ReadNumbers);
            return range is [var low, var high] && low >= 0 && low <= high
                ? (low, high)
                : throw new FormatException($"{name} is written like [1, 14]");
        }

        static int[] ReadNumbers(JsonElement list) => list.EnumerateArray().Select(one => one.GetInt32()).ToArray();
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
        var monday = new DateTime(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        // DayOfWeek counts from Sunday.
        var daysAfterMonday = ((int)day + 6) % 7;
        return monday.AddDays(daysAfterMonday) + time;
    }
}
