using System.Globalization;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>The events that the world makes from the plans of the season, and when they run.</summary>
public sealed class SeasonTests : SeasonTest
{
    /// <summary>Tables of the leagues' tournaments, and of the players in them with their scores.</summary>
    private const string Tournaments = "PL_Tournaments",
        TournamentPlayers = "PL_Tournamentslot";

    /// <summary>The same for the tournaments of ghosts.</summary>
    private const string GhostTournaments = "PL_Seasontournaments",
        GhostPlayers = "PL_SeasontournamentSlots";

    [Fact]
    public async Task Through_a_year_never_two_events_of_a_kind_run_and_ids_grow()
    {
        var now = NewYear;
        using var world = new World(new WorldOptions { Content = Content, Clock = () => now });
        var lastIds = new Dictionary<string, long>();
        var quietHours = new Dictionary<string, int>();
        for (var hour = 0; hour < 365 * 24; hour++, now = now.AddHours(1))
            foreach (var table in EventTable.All.Values)
            {
                var running = await FindRunning(world, table.Name, now);
                Assert.True(running.Count <= 1, $"{running.Count} in {table.Name} at {now:O}");
                quietHours[table.Name] = running.Count == 0 ? quietHours.GetValueOrDefault(table.Name) + 1 : 0;
                Assert.True(
                    quietHours[table.Name] < 24 * 5,
                    $"no plan brings anything to {table.Name} for five days, until {now:O}"
                );
                if (running.Count == 0)
                    continue;

                var id = long.Parse(running[0][table.Id.Name].Text, CultureInfo.InvariantCulture);
                Assert.True(id >= lastIds.GetValueOrDefault(table.Name));
                lastIds[table.Name] = id;
            }

        // Ended ones go after a month.
        Assert.InRange((await world.Tables.Scan(Tournaments)).Rows.Count, 2, 12);
    }

    /// <summary>Events of different tables have the same number if they begin in the same hour.</summary>
    [Fact]
    public async Task An_event_and_its_rivals_go_on_when_another_one_of_the_same_hour_ends()
    {
        var now = NewYear.AddDays(2);
        using var world = new World(new WorldOptions { Content = Content, Plans = Plans, Clock = () => now });
        world.Events.StartNow(Tournaments, "blast.json");
        world.Events.StartNow(GhostTournaments, "candy.json");
        now = now.AddHours(1);
        await SumOfScores(TournamentPlayers);
        await SumOfScores(GhostPlayers);
        var end = await FirstEnd(GhostPlayers);

        world.Events.EndSoon(Tournaments);
        Assert.Equal(end, await FirstEnd(GhostPlayers));
        now = now.AddMinutes(2);
        await SumOfScores(TournamentPlayers);
        var before = await SumOfScores(GhostPlayers);
        now = now.AddHours(20);
        Assert.True(await SumOfScores(GhostPlayers) > before);

        async Task<int> SumOfScores(string table) =>
            (await world.Tables.Scan(table)).Rows.Sum(row => row.Number("Score"));

        async Task<string> FirstEnd(string table) => (await world.Tables.Scan(table)).Rows[0].Text("EndTime");
    }

    [Fact]
    public async Task Testers_begin_and_end_events_when_they_like()
    {
        var now = NewYear.AddDays(2);
        using var world = new World(new WorldOptions { Content = Content, Plans = Plans, Clock = () => now });
        Assert.Equal("Star", (await Running())!.Text("TournamentName"));

        // The one for blasts begins now in its place, with rivals who gain.
        world.Events.StartNow(Tournaments, "blast.json");
        var blast = (await Running())!;
        Assert.Equal("Blast", blast.Text("TournamentName"));
        now = now.AddHours(20);
        var rivals = await Rivals();
        Assert.Equal(40, rivals.Count);
        Assert.Contains(rivals, row => row.Number("Score") > 0);

        // It ends in a minute, for them as well.
        world.Events.EndSoon(Tournaments);
        Assert.Equal(WorldTime.Write(now.AddMinutes(1)), (await Rivals())[0].Text("EndTime"));
        now = now.AddMinutes(2);
        Assert.Null(await Running());

        async Task<Row?> Running() => (await FindRunning(world, Tournaments, now)).SingleOrDefault();

        Task<IReadOnlyList<Row>> Rivals() => FindRivals(world, blast.Text("StartDate"), "Bronze");
    }
}
