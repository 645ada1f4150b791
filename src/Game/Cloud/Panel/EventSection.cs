using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Lists the events that run or come in the world on this machine. Any of them can begin now, or end in a minute.
/// </summary>
public sealed class EventSection : DeveloperSection
{
    /// <summary>By the names of their tables.</summary>
    private readonly SortedDictionary<string, IReadOnlyList<Row>> rows = new(StringComparer.Ordinal);

    /// <summary>For those who count down to the end of an event: table and new end.</summary>
    public static event Action<string, DateTime>? EndChanged;

    public override string Title => "Events";

    public override int SortOrder => 2;

    public override void Refresh()
    {
        foreach (var table in Platform.EventStarter.Tables)
            Online.Send(
                $"look at {table}",
                services => services.Tables.Scan(table),
                answer =>
                {
                    rows[table] = answer.Value?.Rows ?? [];
                    NotifyChanged();
                }
            );
    }

    public override IEnumerable<DeveloperLine> Lines()
    {
        var now = Clock.UtcNow;
        yield return new DeveloperLine($"It is {WorldTime.Write(now)} (UTC)");
        foreach (var (table, events) in rows)
        {
            foreach (var row in events.OrderBy(row => row.Text("StartDate"), StringComparer.Ordinal))
                if (LineFor(table, row, now) is { } line)
                    yield return line;

            foreach (var plan in World.Events.PlansOf(table))
                yield return new DeveloperLine($"      {plan}", "start now", () => StartNow(table, plan));
        }
    }

    private static World World => Online.Current.World;

    /// <returns>None for an event that has ended.</returns>
    private static DeveloperLine? LineFor(string table, Row row, DateTime now)
    {
        var name = NameOf(table, row);
        var (start, end) = (row.Text("StartDate"), row.Text("EndDate"));
        // Times are written so that the order of the texts is that of the times.
        var time = WorldTime.Write(now);
        var hasEnded = string.CompareOrdinal(end, time) <= 0;
        var hasBegun = string.CompareOrdinal(start, time) <= 0;
        if (hasEnded)
            return null;
        if (!hasBegun)
            return new DeveloperLine($"{name}: from {start}");
        return new DeveloperLine($"{name}: runs until {end}, {PlayersIn(row)} players", "end", () =>
            EndSoon(table, now)
        );
    }

    /// <summary>
    /// Such as "Tournaments Blast". Some tables name their events in one column, and some in the other.
    /// </summary>
    private static string NameOf(string table, Row row)
    {
        const string startOfTables = "PL_";
        return $"{table[startOfTables.Length..]} {row.Text("TournamentName")}{row.Text("EventType")}";
    }

    /// <summary>Some tables count them in one column, and some in the other.</summary>
    private static int PlayersIn(Row row) => row.Number("UserCount") + row.Number("TotalUsers");

    private static void StartNow(string table, string plan) =>
        ChangeWorld("start an event", () => World.Events.StartNow(table, plan));

    private static void EndSoon(string table, DateTime now) =>
        ChangeWorld(
            "end an event",
            () => World.Events.EndSoon(table),
            answer =>
            {
                if (answer.IsDone)
                    Listeners.Call(EndChanged, table, now.AddMinutes(1));
            }
        );

    /// <summary>Changes the world in a request, so that it happens in turn with all others.</summary>
    private static void ChangeWorld(string what, Action change, Action<Answer<bool>>? answer = null)
    {
        Online.Send(what, Change, answer);

        Task Change(Services services)
        {
            change();
            return Task.CompletedTask;
        }
    }
}
