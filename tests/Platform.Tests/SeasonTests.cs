using System.Globalization;
using Xunit;

namespace Pelloria.Platform.Tests;

public sealed class SeasonTests
{
    private static readonly string Content = Path.Combine(Sources.Root, "content", "online");

    private static readonly DateTime NewYear = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void The_plans_have_no_faults() =>
        // Which rewards the game pays it tests itself.
        Assert.Equal([], SeasonPlans.Check(Content, (_, _) => true));

    [Theory]
    [InlineData("\"everyDays\": 7", "\"everyDays\": 3", "still run")]
    [InlineData("\"lastsHours\": 76", "\"lastsHours\": 97", "lastsHours")]
    [InlineData("\"lastsHours\": 76", "\"lastsHours\": 2", "lastsHours")]
    [InlineData("\"perLeague\": 40", "\"perLeague\": 50", "fill")]
    [InlineData("\"SloatLimit\": 50", "\"SlotLimit\": 50", "SlotLimit")]
    [InlineData("Monday 06:00", "Monday 6", "Monday 6")]
    [InlineData("Monday 06:00", "Wednesday 06:00", "begins while")]
    [InlineData("PL_Tournaments", "PL_UserProfile", "no table for events")]
    [InlineData("{", "[", "blast.json")]
    public void Each_fault_of_a_plan_is_named_with_its_file(string good, string bad, string named)
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-plans-");
        Directory.CreateDirectory(Path.Combine(folder.FullName, "season"));
        foreach (var file in new[] { "blast.json", "star.json" })
            File.Copy(Path.Combine(Content, "season", file), Path.Combine(folder.FullName, "season", file));
        var blast = Path.Combine(folder.FullName, "season", "blast.json");
        File.WriteAllText(blast, File.ReadAllText(blast).Replace(good, bad));
        var faults = SeasonPlans.Check(folder.FullName, (_, _) => true);
        Assert.Contains(faults, fault => fault.Contains(named) && fault.Contains(".json"));
        folder.Delete(true);
    }

    [Fact]
    public void Unknown_rewards_are_named() =>
        Assert.Contains(SeasonPlans.Check(Content, (_, reward) => reward.StartsWith("Coin_")), fault => fault.Contains("HammerPower_1"));

    [Fact]
    public async Task Through_a_year_never_two_events_of_a_kind_run_and_ids_grow()
    {
        var now = NewYear;
        using var world = new World(new WorldOptions { Content = Content, Clock = () => now });
        var last = new Dictionary<string, long>();
        var quiet = new Dictionary<string, int>();
        for (var hour = 0; hour < 365 * 24; hour++, now = now.AddHours(1))
            foreach (var table in EventTable.All.Values)
            {
                var time = WorldTime.Write(now);
                var running = (await world.Tables.Scan(table.Name, null, new Test("StartDate", Sign.AtMost, time), new Test("EndDate", Sign.Above, time))).Rows;
                Assert.True(running.Count <= 1, $"{running.Count} in {table.Name} at {time}");
                quiet[table.Name] = running.Count == 0 ? quiet.GetValueOrDefault(table.Name) + 1 : 0;
                Assert.True(quiet[table.Name] < 24 * 5, $"nothing in {table.Name} at {time}");
                if (running.Count == 0) continue;
                var id = long.Parse(running[0][table.Id.Name].Text, CultureInfo.InvariantCulture);
                Assert.True(id >= last.GetValueOrDefault(table.Name));
                last[table.Name] = id;
            }

        // Ended ones go after a month.
        Assert.InRange((await world.Tables.Scan("PL_Tournaments")).Rows.Count, 2, 12);
    }

    [Fact]
    public async Task Rivals_gain_and_never_lose_and_every_program_sees_the_same()
    {
        var now = NewYear.AddDays(4).AddHours(7);
        using var one = new World(new WorldOptions { Content = Content, Clock = () => now });
        Dictionary<string, int>? before = null;
        for (var hour = 0; hour < 90; hour += 3, now = now.AddHours(3))
        {
            var board = await Board(one, "Gold");
            Assert.Equal(40, board.Count);
            if (before is not null) Assert.All(board, rival => Assert.True(rival.Value >= before[rival.Key]));
            before = board;
        }

        Assert.True(before!.Values.Max() > 100);
        using var other = new World(new WorldOptions { Content = Content, Clock = () => now });
        // The event has ended: who is born later does not know it, who was there sees its last state.
        Assert.Empty(await Board(other, "Gold"));
        now = NewYear.AddDays(6);
        using var third = new World(new WorldOptions { Content = Content, Clock = () => now });
        using var fourth = new World(new WorldOptions { Content = Content, Clock = () => now });
        Assert.Equal(await Board(third, "Ruby"), await Board(fourth, "Ruby"));
        // A clock that was set back takes nothing away.
        Assert.Equal(before, await Board(one, "Gold"));
    }

    [Fact]
    public async Task Testers_begin_and_end_events_when_they_like()
    {
        var now = NewYear.AddDays(2);
        using var world = new World(new WorldOptions { Content = Content, Clock = () => now });
        async Task<Row?> Running()
        {
            var time = WorldTime.Write(now);
            return (await world.Tables.Scan("PL_Tournaments", null, new Test("StartDate", Sign.AtMost, time), new Test("EndDate", Sign.Above, time))).Rows.SingleOrDefault();
        }

        Assert.Equal("Star", (await Running())!.Text("TournamentName"));
        world.StartNow("PL_Tournaments", "blast.json");
        var blast = (await Running())!;
        Assert.Equal("Blast", blast.Text("TournamentName"));
        now = now.AddHours(20);
        var key = new Row { ["SlotTime"] = "1" + blast.Text("StartDate"), ["League"] = "Bronze" };
        var board = (await world.Tables.Query("PL_Tournamentslot", "SlotTime-League-index", key)).Rows;
        Assert.True(board.Count == 40 && board.Any(row => row.Number("Score") > 0));
        world.EndSoon("PL_Tournaments");
        Assert.Equal(WorldTime.Write(now.AddMinutes(1)), (await world.Tables.Query("PL_Tournamentslot", "SlotTime-League-index", key)).Rows[0].Text("EndTime"));
        now = now.AddMinutes(2);
        Assert.Null(await Running());
    }

    /// <summary>The first Monday of 2026.</summary>
    private static async Task<Dictionary<string, int>> Board(World world, string league)
    {
        var page = await world.Tables.Query("PL_Tournamentslot", "SlotTime-League-index", new Row { ["SlotTime"] = "12026-01-05 06:00:00", ["League"] = league });
        return page.Rows.ToDictionary(row => row.Text("Unique_Id"), row => row.Number("Score"));
    }

    [Theory]
    [InlineData(10, 4, 13)]
    [InlineData(3, 18, 32)]
    public void A_player_finds_a_place_among_the_rivals(int levelsADay, int best, int worst)
    {
        var plan = SeasonPlans.Read(Content, _ => { }).Single(one => one.File == "blast.json");
        var neighbours = new Neighbourhood(new WorldOptions { Content = Content }).All;
        var ranks = new List<double>();
        for (var week = 0; week < 20; week++)
        {
            var planned = plan.At(NewYear, week);
            var player = levelsADay * plan.Lasts.TotalDays * (plan.Rivals!.Points.Low + plan.Rivals.Points.High) / 2;
            ranks.Add(1 + Rivals.Of(planned, neighbours).Count(rival => rival.League == "Silver" && Rivals.Score(rival, planned, planned.End) > player));
        }

        Assert.InRange(ranks.Average(), best, worst);
    }
}
