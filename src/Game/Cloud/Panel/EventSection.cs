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

    public override int Place => 2;

    public override void Look()
    {
        foreach (var table in World.EventTables)
            Online.Ask(
                $"look at {table}",
                services => services.Tables.Scan(table),
                answer =>
                {
                    rows[table] = answer.Value?.Rows ?? [];
                    Changed();
                }
            );
    }

    public override IEnumerable<DeveloperLine> Lines()
    {
        var now = CloudSession.GetUtcNow();
        var time = WorldTime.Write(now);
        yield return new DeveloperLine($"It is {time} (UTC)");
        foreach (var (table, all) in rows)
        {
            foreach (var row in all.OrderBy(row => row.Text("StartDate"), StringComparer.Ordinal))
            {
                var (start, end) = (row.Text("StartDate"), row.Text("EndDate"));
                // Without "PL_".
                var name = $"{table[3..]} {row.Text("TournamentName")}{row.Text("EventType")}";
                if (string.CompareOrdinal(end, time) <= 0)
                    continue;
                if (string.CompareOrdinal(start, time) > 0)
                    yield return new DeveloperLine($"{name}: from {start}");
                else
                    yield return new DeveloperLine(
                        $"{name}: runs until {end}, {row.Number("UserCount") + row.Number("TotalUsers")} players",
                        "end",
                        () => EndSoon(table, now)
                    );
            }

            foreach (var plan in Online.Current.World.PlansOf(table))
                yield return new DeveloperLine($"      {plan}", "start now", () =>
                    Online.Ask("start an event", _ => Do(() => Online.Current.World.StartNow(table, plan)))
                );
        }
    }

    private static void EndSoon(string table, DateTime now) => Online.Ask("end an event", _ => Do(() => Online.Current.World.EndSoon(table)), answer =>
    {
        if (answer.IsDone) Engine.Listeners.Call(EndChanged, table, now.AddMinutes(1));
    });

    private static Task Do(Action action)
    {
        action();
        return Task.CompletedTask;
    }
}
