using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// The rivals in the tournaments of the season: they win points while the player is awake, and everybody sees the same
/// places.
/// </summary>
public sealed class RivalTests : SeasonTest, IDisposable
{
    /// <summary>How far the clocks of two places are ahead of UTC.</summary>
    private static readonly TimeSpan West = TimeSpan.FromHours(-8),
        East = TimeSpan.FromHours(9);

    /// <summary>A change of the plan for blasts: rivals get ten times as many points for a win.</summary>
    private static readonly (string Old, string New) MorePoints = (
        "\"pointsAWin\": [3, 13]",
        "\"pointsAWin\": [30, 130]"
    );

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("pelloria-rivals-");

    /// <summary>What all worlds here take for the present time, and for the player's place.</summary>
    private DateTime now = NewYear;

    private TimeSpan offset;

    /// <summary>The world of a player who flies from west to east.</summary>
    private string TravellersFile => Path.Combine(folder.FullName, "world.db");

    public void Dispose() => folder.Delete(true);

    [Fact]
    public async Task Rivals_gain_and_never_lose_and_every_program_sees_the_same()
    {
        now = BlastBegins.AddHours(1);
        using var one = OpenWorld(file: null, Plans);
        Dictionary<string, int>? before = null;
        for (var hour = 0; hour < 90; hour += 3, now = now.AddHours(3))
        {
            var scores = await ReadScores(one, "Gold");
            Assert.Equal(40, scores.Count);
            if (before is not null)
                Assert.All(scores, rival => Assert.True(rival.Value >= before[rival.Key]));
            before = scores;
        }

        Assert.True(before!.Values.Max() > 100);

        // The event has ended. A world that begins later does not know it; the first one keeps its last state.
        using var other = OpenWorld(file: null, Plans);
        Assert.Empty(await ReadScores(other, "Gold"));

        // In the middle of it all worlds agree.
        now = NewYear.AddDays(6);
        using var third = OpenWorld(file: null, Plans);
        using var fourth = OpenWorld(file: null, Plans);
        Assert.Equal(await ReadScores(third, "Ruby"), await ReadScores(fourth, "Ruby"));

        // A clock that was set back takes nothing away.
        Assert.Equal(before, await ReadScores(one, "Gold"));
    }

    /// <summary>
    /// Rivals win while the player is awake, by the clock at the place where the tournament began. The player flies
    /// from west to east in the middle of it, and sees the same result at the end, and from then on, as somebody who
    /// has stayed at home.
    /// </summary>
    [Fact]
    public async Task No_place_changes_after_the_end_or_with_a_journey()
    {
        (now, offset) = (BlastBegins.AddHours(24), West);
        Dictionary<string, int> first;
        using (var world = OpenTravellersWorld())
            first = await ReadScores(world, "Ruby");

        offset = East;
        var last = await ReadScoresAroundTheEnd();
        Assert.True(last.Values.Sum() > first.Values.Sum());

        (now, offset) = (BlastBegins.AddHours(24), West);
        using var home = OpenWorld(file: null, Plans);
        await ReadScores(home, "Ruby");
        now = NewYear.AddDays(8);
        Assert.Equal(last, await ReadScores(home, "Ruby"));
    }

    /// <summary>That version did not note by which clock the rivals live.</summary>
    [Fact]
    public async Task Scores_of_a_tournament_that_began_in_an_older_version_stay_as_they_are()
    {
        (now, offset) = (BlastBegins.AddHours(24), West);
        Dictionary<string, int> first;
        using (var world = OpenTravellersWorld())
        {
            first = await ReadScores(world, "Ruby");
            world.Write("PL_Tournamentslot", file => file.Execute("DELETE FROM meta WHERE name LIKE 'ahead%'"));
        }

        offset = East;
        Assert.Equal(first, await ReadScoresAroundTheEnd());
    }

    /// <summary>The player updates the game in the middle of a tournament.</summary>
    [Fact]
    public async Task Other_rivals_are_for_the_next_event()
    {
        WriteBlastPlan(folder, MorePoints, ("\"perLeague\": 40", "\"perLeague\": 20"));
        now = BlastBegins.AddHours(24);
        await Look("same.db", Plans);
        await Look("updated.db", Plans);

        now = now.AddHours(30);
        Assert.Equal(await Look("same.db", Plans), await Look("updated.db", folder.FullName));

        async Task<Dictionary<string, int>> Look(string file, string plans)
        {
            using var world = OpenWorld(Path.Combine(folder.FullName, file), plans);
            return await ReadScores(world, "Gold");
        }
    }

    /// <param name="hoursAhead">The player's time of day, from UTC.</param>
    [Theory]
    [InlineData(-8)]
    [InlineData(0)]
    [InlineData(10)]
    public void Rivals_win_one_level_after_the_other_and_mostly_while_the_player_is_awake(int hoursAhead)
    {
        var plan = SeasonPlans.ReadFolder(Plans, _ => { }).Single(one => one.File == "blast.json");
        offset = TimeSpan.FromHours(hoursAhead);
        var neighbours = new Neighbourhood(new WorldOptions { Content = Content }).All;
        const int mostLevelsAnHour = 11;
        var pointsByHour = new int[24];
        for (var week = 0; week < 4; week++)
        {
            var planned = plan.EventAt(NewYear, week);
            foreach (var rival in Rival.DrawFor(planned, neighbours))
            {
                var before = 0;
                for (var hour = planned.Start; hour <= planned.End; hour = hour.AddHours(1))
                {
                    var score = rival.ScoreAt(hour, offset);
                    Assert.InRange(score - before, 0, mostLevelsAnHour * plan.Rivals!.Points.High);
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
    /// Looks at the tournament just before its end, just after it, and days later, also with a plan that has become
    /// harder. The scores must always be the same.
    /// </summary>
    private async Task<Dictionary<string, int>> ReadScoresAroundTheEnd()
    {
        Dictionary<string, int> last;
        using (var world = OpenTravellersWorld())
        {
            now = BlastEnds.AddSeconds(-20);
            last = await ReadScores(world, "Ruby");
            foreach (var hours in new[] { 0.01, 1, 90 })
            {
                now = now.AddHours(hours);
                Assert.Equal(last, await ReadScores(world, "Ruby"));
            }
        }

        WriteBlastPlan(folder, MorePoints);
        using (var world = OpenWorld(TravellersFile, folder.FullName))
            Assert.Equal(last, await ReadScores(world, "Ruby"));
        return last;
    }

    private World OpenTravellersWorld() => OpenWorld(TravellersFile, Plans);

    private World OpenWorld(string? file, string plans) =>
        new(
            new WorldOptions
            {
                File = file,
                Content = Content,
                Plans = plans,
                Clock = () => now,
                UtcOffset = () => offset,
            }
        );
}
