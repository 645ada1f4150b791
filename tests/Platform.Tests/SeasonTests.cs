using System.Globalization;
using Xunit;

namespace Pelloria.Platform.Tests;

public sealed class SeasonTests
{
    private static readonly string Content = Path.Combine(Sources.Root, "content", "online");

    private static readonly DateTime NewYear = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void The_plans_have_no_faults() =>
        // The game's own tests check which rewards it pays.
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
        Assert.Contains(SeasonPlans.Check(Content, (_, reward) => reward.StartsWith("Coin_")), fault =>
            fault.Contains("HammerPower_1")
        );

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
                var running = (
                    await world.Tables.Scan(
                        table.Name,
                        null,
                        new Test("StartDate", Comparison.AtMost, time),
                        new Test("EndDate", Comparison.Above, time)
                    )
                ).Rows;
                Assert.True(running.Count <= 1, $"{running.Count} in {table.Name} at {time}");
                quiet[table.Name] = running.Count == 0 ? quiet.GetValueOrDefault(table.Name) + 1 : 0;
                Assert.True(quiet[table.Name] < 24 * 5, $"nothing in {table.Name} at {time}");
                if (running.Count == 0)
                    continue;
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
            if (before is not null)
                Assert.All(board, rival => Assert.True(rival.Value >= before[rival.Key]));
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
            return (
                await world.Tables.Scan(
                    "PL_Tournaments",
                    null,
                    new Test("StartDate", Comparison.AtMost, time),
                    new Test("EndDate", Comparison.Above, time)
                )
            ).Rows.SingleOrDefault();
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
        Assert.Equal(
            WorldTime.Write(now.AddMinutes(1)),
            (await world.Tables.Query("PL_Tournamentslot", "SlotTime-League-index", key)).Rows[0].Text("EndTime")
        );
        now = now.AddMinutes(2);
        Assert.Null(await Running());
    }

    /// <summary>The first Monday of 2026.</summary>
    private static async Task<Dictionary<string, int>> Board(World world, string league)
    {
        var page = await world.Tables.Query(
            "PL_Tournamentslot",
            "SlotTime-League-index",
            new Row { ["SlotTime"] = "12026-01-05 06:00:00", ["League"] = league }
        );
        return page.Rows.ToDictionary(row => row.Text("Unique_Id"), row => row.Number("Score"));
    }

    /// <summary>Players keep their places when they travel, and when their world began with other rivals.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task No_place_changes_after_the_end(bool isOlder)
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-season-");
        var (now, ahead) = (NewYear.AddDays(4).AddHours(30), TimeSpan.FromHours(-8));
        Dictionary<string, int> first,
            last;
        using (var world = Open(folder.FullName))
        {
            first = await Board(world, "Ruby");
            if (isOlder)
                world.Write("PL_Tournamentslot", file => file.Execute("DELETE FROM meta WHERE name LIKE 'ahead%'"));
        }

        ahead = TimeSpan.FromHours(9);
        using (var world = Open(folder.FullName))
        {
            // Just before the end, just after it, and from then on.
            now = NewYear.AddDays(7).AddHours(10).AddSeconds(-20);
            last = await Board(world, "Ruby");
            foreach (var hours in new[] { 0.01, 1, 90 })
            {
                now = now.AddHours(hours);
                Assert.Equal(last, await Board(world, "Ruby"));
            }
        }

        // A plan that has become harder since.
        var changed = folder.CreateSubdirectory("season");
        File.Copy(Path.Combine(Content, "neighbours.json"), Path.Combine(folder.FullName, "neighbours.json"));
        File.WriteAllText(
            Path.Combine(changed.FullName, "blast.json"),
            File.ReadAllText(Path.Combine(Content, "season", "blast.json")).Replace("[3, 13]", "[30, 130]")
        );
        using (var world = Open(folder.FullName, folder.FullName))
            Assert.Equal(last, await Board(world, "Ruby"));
        Assert.Equal(isOlder, first.Values.Sum() == last.Values.Sum());
        (now, ahead) = (NewYear.AddDays(4).AddHours(30), TimeSpan.FromHours(-8));
        using var home = Open(null);
        await Board(home, "Ruby");
        now = NewYear.AddDays(8);
        if (!isOlder)
            Assert.Equal(last, await Board(home, "Ruby"));
        folder.Delete(true);

        World Open(string? place, string? content = null) =>
            new(
                new WorldOptions
                {
                    File = place is null ? null : Path.Combine(place, "world.db"),
                    Content = content ?? Content,
                    Clock = () => now,
                    UtcOffset = () => ahead,
                }
            );
    }

    /// <summary>The player updates the game in the middle of a tournament.</summary>
    [Fact]
    public async Task Other_rivals_are_for_the_next_event()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-rivals-");
        var now = NewYear.AddDays(4).AddHours(30);
        var content = folder.CreateSubdirectory("season").Parent!.FullName;
        File.Copy(Path.Combine(Content, "neighbours.json"), Path.Combine(content, "neighbours.json"));
        File.WriteAllText(
            Path.Combine(content, "season", "blast.json"),
            File.ReadAllText(Path.Combine(Content, "season", "blast.json"))
                .Replace("[3, 13]", "[30, 130]")
                .Replace("\"perLeague\": 40", "\"perLeague\": 20")
        );
        async Task<Dictionary<string, int>> Look(string source, string name)
        {
            using var world = new World(
                new WorldOptions
                {
                    File = Path.Combine(folder.FullName, name),
                    Content = source,
                    Clock = () => now,
                }
            );
            return await Board(world, "Gold");
        }

        await Look(Content, "a.db");
        await Look(Content, "b.db");
        now = now.AddHours(30);
        Assert.Equal(await Look(Content, "a.db"), await Look(content, "b.db"));
        folder.Delete(true);
    }

    [Theory]
    [InlineData(-8)]
    [InlineData(0)]
    [InlineData(10)]
    public void Rivals_win_one_level_after_the_other_and_mostly_while_the_player_is_awake(int ahead)
    {
        var (plan, neighbours, offset) = (
            Blast,
            new Neighbourhood(new WorldOptions { Content = Content }).All,
            TimeSpan.FromHours(ahead)
        );
        var byHour = new int[24];
        for (var week = 0; week < 4; week++)
        {
            var planned = plan.At(NewYear, week);
            foreach (var (who, league) in Rivals.Of(planned, neighbours))
            {
                var before = 0;
                for (var hour = planned.Start; hour <= planned.End; hour = hour.AddHours(1))
                {
                    var score = Rivals.Score(who, league, planned, offset, hour);
                    Assert.InRange(score - before, 0, 11 * plan.Rivals!.Points.High);
                    byHour[(hour + offset).Hour] += score - before;
                    before = score;
                }

                // Whoever looked in the last minute has seen the end.
                Assert.Equal(
                    Rivals.Score(who, league, planned, offset, planned.End.AddMinutes(-1)),
                    Rivals.Score(who, league, planned, offset, planned.End.AddDays(1))
                );
            }
        }

        // What was won from six in the evening until midnight, and from then until six.
        Assert.True(byHour[19..].Sum() + byHour[0] > 4 * byHour[1..7].Sum());
    }

    /// <summary>
    /// Who plays more comes into higher leagues, and is beaten there as well. Each evening so many levels are won.
    /// </summary>
    [Theory]
    [InlineData(5, "Silver", "Gold", 0, 8, 10, 30)]
    [InlineData(20, "Emerald", "Ruby", 5, 16, 30, 50)]
    public void The_leagues_are_a_match_for_everybody(
        int levels,
        string low,
        string high,
        int leastFirst,
        int mostFirst,
        int leastPrizes,
        int mostPrizes
    )
    {
        const int evening = 20,
            prizes = 10,
            settled = 20;
        var neighbours = new Neighbourhood(new WorldOptions { Content = Content }).All;
        var plans = SeasonPlans.Read(Content, _ => { }).Where(one => one.Table.Name == "PL_Tournaments").ToArray();
        var (league, places, leagues, falls) = (0, new List<int>(), new List<string>(), 0);
        for (var week = 0; week < 150; week++)
            foreach (var plan in plans)
            {
                var planned = plan.At(NewYear, week);
                var evenings = Enumerable
                    .Range(0, 5)
                    .Count(day =>
                        planned.Start.Date.AddDays(day).AddHours(evening) is var time
                        && time > planned.Start
                        && time < planned.End
                    );
                var points = evenings * levels * (plan.Rivals!.Points.Low + plan.Rivals.Points.High) / 2;
                var scores = Rivals
                    .Of(planned, neighbours)
                    .Where(rival => rival.League == league)
                    .Select(rival => Rivals.Score(rival.Who, league, planned, TimeSpan.Zero, planned.End))
                    .ToArray();
                var place = 1 + scores.Count(score => score > points);
                if (week >= settled)
                {
                    places.Add(place);
                    leagues.Add(SeasonPlan.Leagues[league]);
                }

                var all = scores.Length + 1;
                var isFalling = place >= all * (100 - Share("DegradeValue")) / 100 && league > 0;
                if (place <= all * Share("UpgradeValue") / 100)
                    league = Math.Min(league + 1, SeasonPlan.Leagues.Length - 1);
                else if (isFalling)
                    (league, falls) = (league - 1, falls + 1);

                int Share(string change) =>
                    int.Parse(plan.Row.Text(change).Split(';')[league].Split('_')[1], CultureInfo.InvariantCulture);
            }

        Assert.True(leagues.Count(one => one == low || one == high) > 0.9 * leagues.Count);
        Assert.InRange(Percent(place => place == 1), leastFirst, mostFirst);
        Assert.InRange(Percent(place => place <= prizes), leastPrizes, mostPrizes);
        Assert.True(falls > 5);

        int Percent(Func<int, bool> isMeant) => 100 * places.Count(isMeant) / places.Count;
    }

    private static SeasonPlan Blast => SeasonPlans.Read(Content, _ => { }).Single(one => one.File == "blast.json");
}
