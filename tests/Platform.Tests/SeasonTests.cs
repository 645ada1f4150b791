using System.Globalization;
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// The season: plans from which the world makes an event of each kind after the other, and the rivals in them.
/// </summary>
public sealed class SeasonTests
{
    private static readonly string Content = Path.Combine(Sources.Root, "content", "online");

    private static readonly DateTime NewYear = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>The first tournament for blasts in 2026.</summary>
    private static readonly DateTime BlastBegins = new(2026, 1, 5, 6, 0, 0, DateTimeKind.Utc),
        BlastEnds = BlastBegins.AddHours(76);

    private static SeasonPlan Blast => SeasonPlans.Read(Content, _ => { }).Single(one => one.File == "blast.json");

    [Fact]
    public void The_plans_have_no_faults() =>
        // The game's own tests check which rewards it pays.
        Assert.Equal([], SeasonPlans.Check(Content, (_, _) => true));

    /// <param name="good">A part of the plan for blasts.</param>
    /// <param name="bad">What stands there instead.</param>
    /// <param name="named">A part of the message.</param>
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

    /// <summary>The last of them begins when the one before it is over, but the longest still runs.</summary>
    [Fact]
    public void Every_event_that_a_long_one_covers_is_named()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-plans-");
        WritePlan("long.json", "Monday 06:00", hours: 96);
        WritePlan("first.json", "Monday 12:00", hours: 3);
        WritePlan("last.json", "Tuesday 12:00", hours: 3);
        Assert.Equal(
            ["first.json: begins while long.json runs", "last.json: begins while long.json runs"],
            SeasonPlans.Check(folder.FullName, (_, _) => true)
        );
        folder.Delete(true);

        void WritePlan(string name, string begins, int hours)
        {
            var plan = File.ReadAllText(Path.Combine(Content, "season", "blast.json"));
            plan = plan.Replace("Monday 06:00", begins).Replace("\"lastsHours\": 76", $"\"lastsHours\": {hours}");
            File.WriteAllText(Path.Combine(folder.CreateSubdirectory("season").FullName, name), plan);
        }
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
        var lastIds = new Dictionary<string, long>();
        var quietHours = new Dictionary<string, int>();
        for (var hour = 0; hour < 365 * 24; hour++, now = now.AddHours(1))
            foreach (var table in EventTable.All.Values)
            {
                var running = await FindRunning(world, table.Name, now);
                Assert.True(running.Count <= 1, $"{running.Count} in {table.Name} at {now:O}");
                quietHours[table.Name] = running.Count == 0 ? quietHours.GetValueOrDefault(table.Name) + 1 : 0;
                Assert.True(quietHours[table.Name] < 24 * 5, $"nothing in {table.Name} at {now:O}");
                if (running.Count == 0)
                    continue;

                var id = long.Parse(running[0][table.Id.Name].Text, CultureInfo.InvariantCulture);
                Assert.True(id >= lastIds.GetValueOrDefault(table.Name));
                lastIds[table.Name] = id;
            }

        // Ended ones go after a month.
        Assert.InRange((await world.Tables.Scan("PL_Tournaments")).Rows.Count, 2, 12);
    }

    /// <summary>Rows of a table whose events have begun and not ended.</summary>
    private static async Task<IReadOnlyList<Row>> FindRunning(World world, string table, DateTime now)
    {
        var time = WorldTime.Write(now);
        var page = await world.Tables.Scan(
            table,
            null,
            new Test("StartDate", Comparison.AtMost, time),
            new Test("EndDate", Comparison.Above, time)
        );
        return page.Rows;
    }

    [Fact]
    public async Task Rivals_gain_and_never_lose_and_every_program_sees_the_same()
    {
        var now = BlastBegins.AddHours(1);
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

        // The event has ended. A world that begins later does not know it; the first one keeps its last state.
        using var other = new World(new WorldOptions { Content = Content, Clock = () => now });
        Assert.Empty(await Board(other, "Gold"));

        // In the middle of it all worlds agree.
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
        Assert.Equal("Star", (await Running())!.Text("TournamentName"));

        // The one for blasts begins now in its place, with rivals who gain.
        world.Events.StartNow("PL_Tournaments", "blast.json");
        var blast = (await Running())!;
        Assert.Equal("Blast", blast.Text("TournamentName"));
        now = now.AddHours(20);
        var key = new Row { ["SlotTime"] = "1" + blast.Text("StartDate"), ["League"] = "Bronze" };
        var board = (await world.Tables.Query("PL_Tournamentslot", "SlotTime-League-index", key)).Rows;
        Assert.True(board.Count == 40 && board.Any(row => row.Number("Score") > 0));

        // It ends in a minute, for them as well.
        world.Events.EndSoon("PL_Tournaments");
        Assert.Equal(
            WorldTime.Write(now.AddMinutes(1)),
            (await world.Tables.Query("PL_Tournamentslot", "SlotTime-League-index", key)).Rows[0].Text("EndTime")
        );
        now = now.AddMinutes(2);
        Assert.Null(await Running());

        async Task<Row?> Running() => (await FindRunning(world, "PL_Tournaments", now)).SingleOrDefault();
    }

    /// <summary>Scores of all rivals in the first tournament for blasts of 2026.</summary>
    private static async Task<Dictionary<string, int>> Board(World world, string league)
    {
        const string firstSlot = "1";
        var page = await world.Tables.Query(
            "PL_Tournamentslot",
            "SlotTime-League-index",
            new Row { ["SlotTime"] = firstSlot + WorldTime.Write(BlastBegins), ["League"] = league }
        );
        return page.Rows.ToDictionary(row => row.Text("Unique_Id"), row => row.Number("Score"));
    }

    /// <summary>
    /// Rivals win while the player is awake, wherever that is. The player flies from west to east in the middle of the
    /// tournament, and all see the same result at the end and from then on.
    /// </summary>
    /// <param name="isOlder">The world was made by a version that did not note where the player was.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task No_place_changes_after_the_end(bool isOlder)
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-season-");
        var (west, east) = (TimeSpan.FromHours(-8), TimeSpan.FromHours(9));
        var (now, offset) = (BlastBegins.AddHours(24), west);
        Dictionary<string, int> first,
            last;
        using (var world = Open(folder.FullName))
        {
            first = await Board(world, "Ruby");
            if (isOlder)
                world.Write("PL_Tournamentslot", file => file.Execute("DELETE FROM meta WHERE name LIKE 'ahead%'"));
        }

        offset = east;
        using (var world = Open(folder.FullName))
        {
            // Just before the end, just after it, and from then on.
            now = BlastEnds.AddSeconds(-20);
            last = await Board(world, "Ruby");
            foreach (var hours in new[] { 0.01, 1, 90 })
            {
                now = now.AddHours(hours);
                Assert.Equal(last, await Board(world, "Ruby"));
            }
        }

        // A plan that has become harder since changes nothing.
        WriteBlastPlan(folder, ("[3, 13]", "[30, 130]"));
        using (var world = Open(folder.FullName, folder.FullName))
            Assert.Equal(last, await Board(world, "Ruby"));
        Assert.Equal(isOlder, first.Values.Sum() == last.Values.Sum());

        // Somebody who stays at home sees the same.
        (now, offset) = (BlastBegins.AddHours(24), west);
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
                    UtcOffset = () => offset,
                }
            );
    }

    /// <summary>Makes a season with the plan for blasts alone, in which some texts are replaced.</summary>
    private static void WriteBlastPlan(DirectoryInfo content, params (string Old, string New)[] changes)
    {
        File.Copy(Path.Combine(Content, "neighbours.json"), Path.Combine(content.FullName, "neighbours.json"));
        var plan = File.ReadAllText(Path.Combine(Content, "season", "blast.json"));
        foreach (var (old, changed) in changes)
            plan = plan.Replace(old, changed);
        var season = content.CreateSubdirectory("season");
        File.WriteAllText(Path.Combine(season.FullName, "blast.json"), plan);
    }

    /// <summary>The player updates the game in the middle of a tournament.</summary>
    [Fact]
    public async Task Other_rivals_are_for_the_next_event()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-rivals-");
        WriteBlastPlan(folder, ("[3, 13]", "[30, 130]"), ("\"perLeague\": 40", "\"perLeague\": 20"));
        var now = BlastBegins.AddHours(24);
        await Look("same.db", Content);
        await Look("updated.db", Content);

        now = now.AddHours(30);
        Assert.Equal(await Look("same.db", Content), await Look("updated.db", folder.FullName));
        folder.Delete(true);

        async Task<Dictionary<string, int>> Look(string file, string content)
        {
            using var world = new World(
                new WorldOptions
                {
                    File = Path.Combine(folder.FullName, file),
                    Content = content,
                    Clock = () => now,
                }
            );
            return await Board(world, "Gold");
        }
    }

    /// <param name="hoursAhead">The player's time of day, from UTC.</param>
    [Theory]
    [InlineData(-8)]
    [InlineData(0)]
    [InlineData(10)]
    public void Rivals_win_one_level_after_the_other_and_mostly_while_the_player_is_awake(int hoursAhead)
    {
        var (plan, offset) = (Blast, TimeSpan.FromHours(hoursAhead));
        var neighbours = new Neighbourhood(new WorldOptions { Content = Content }).All;
        var pointsByHour = new int[24];
        for (var week = 0; week < 4; week++)
        {
            var planned = plan.At(NewYear, week);
            foreach (var rival in Rival.Of(planned, neighbours))
            {
                var before = 0;
                for (var hour = planned.Start; hour <= planned.End; hour = hour.AddHours(1))
                {
                    var score = rival.ScoreAt(hour, offset);
                    Assert.InRange(score - before, 0, 11 * plan.Rivals!.Points.High);
                    pointsByHour[(hour + offset).Hour] += score - before;
                    before = score;
                }

                // Whoever looked in the last minute has seen the end.
                Assert.Equal(
                    rival.ScoreAt(planned.End.AddMinutes(-1), offset),
                    rival.ScoreAt(planned.End.AddDays(1), offset)
                );
            }
        }

        // The number of an hour stands for the one before it: 19 for what was won from six until seven in the evening.
        var evening = pointsByHour[19..].Sum() + pointsByHour[0];
        var night = pointsByHour[1..7].Sum();
        Assert.True(evening > 4 * night);
    }

    /// <summary>
    /// Who plays more comes into higher leagues, and is beaten there as well. The shares are percents of all
    /// tournaments.
    /// </summary>
    /// <param name="levels">How many the player wins each evening.</param>
    /// <param name="low">The two leagues in which they nearly always are.</param>
    /// <param name="leastFirst">Least share in which they are first.</param>
    /// <param name="leastPrizes">Least share in which they get a prize.</param>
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
        // Hour of the day, places that win a prize, and weeks in which the player finds their league.
        const int evening = 20,
            prizes = 10,
            settled = 20;
        var neighbours = new Neighbourhood(new WorldOptions { Content = Content }).All;
        var plans = SeasonPlans.Read(Content, _ => { }).Where(one => one.Table.Name == "PL_Tournaments").ToArray();
        var (league, falls) = (0, 0);
        List<int> places = [];
        List<string> leagues = [];
        for (var week = 0; week < 150; week++)
            foreach (var plan in plans)
            {
                var planned = plan.At(NewYear, week);
                var evenings = Enumerable
                    .Range(0, 5)
                    .Select(day => planned.Start.Date.AddDays(day).AddHours(evening))
                    .Count(time => time > planned.Start && time < planned.End);
                var points = evenings * levels * (plan.Rivals!.Points.Low + plan.Rivals.Points.High) / 2;
                var scores = Rival
                    .Of(planned, neighbours)
                    .Where(rival => rival.League == league)
                    .Select(rival => rival.ScoreAt(planned.End, TimeSpan.Zero))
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
                    int.Parse(
                        plan.CommonValues.Text(change).Split(';')[league].Split('_')[1],
                        CultureInfo.InvariantCulture
                    );
            }

        Assert.True(leagues.Count(one => one == low || one == high) > 0.9 * leagues.Count);
        Assert.InRange(Percent(place => place == 1), leastFirst, mostFirst);
        Assert.InRange(Percent(place => place <= prizes), leastPrizes, mostPrizes);
        Assert.True(falls > 5);

        int Percent(Func<int, bool> isMeant) => 100 * places.Count(isMeant) / places.Count;
    }
}
