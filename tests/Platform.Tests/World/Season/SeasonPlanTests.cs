using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>Mistakes in the plans of the season are named, so that whoever edits them finds them.</summary>
public sealed class SeasonPlanTests : SeasonTest
{
    [Fact]
    public void The_plans_have_no_faults() =>
        // The game's own tests check which rewards it pays.
        Assert.Equal([], SeasonPlans.Check(Content, (_, _) => true));

    /// <param name="good">A part of the plan for blasts.</param>
    /// <param name="bad">What stands there instead.</param>
    /// <param name="named">A part of the message.</param>
    [Theory]
    // The next tournament would begin before this one ends.
    [InlineData("\"everyDays\": 7", "\"everyDays\": 3", "still run")]
    [InlineData("\"everyDays\": 7,", "", "needs \"everyDays\"")]
    [InlineData("\"everyDays\": 7", "\"everyDays\": \"7\"", "\"everyDays\" cannot be")]
    // No event lasts so long, or only two hours.
    [InlineData("\"lastsHours\": 76", "\"lastsHours\": 999", "lastsHours")]
    [InlineData("\"lastsHours\": 76", "\"lastsHours\": 2", "lastsHours")]
    // No place would be left for players.
    [InlineData("\"perLeague\": 40", "\"perLeague\": 50", "fill")]
    // There are not so many people for the five leagues.
    [InlineData("\"perLeague\": 40", "\"perLeague\": 45", "neighbours.json")]
    // The game knows no such column. Its name for the limit is "SloatLimit".
    [InlineData("\"SloatLimit\": 50", "\"SlotLimit\": 50", "SlotLimit")]
    [InlineData("Monday 06:00", "Monday 6", "Monday 6")]
    // The tournament for stars would still run.
    [InlineData("Monday 06:00", "Wednesday 06:00", "begins while")]
    // That tournament has just ended.
    [InlineData("Monday 06:00", "Monday 04:00", "begins less than")]
    [InlineData("PL_Tournaments", "PL_UserProfile", "no table for events")]
    // Nothing of the file can be read.
    [InlineData("{", "[", "blast.json")]
    public void Each_fault_of_a_plan_is_named_with_its_file(string good, string bad, string named)
    {
        var folder = MakeContentFolder();
        Directory.CreateDirectory(Path.Combine(folder.FullName, "season"));
        foreach (var file in new[] { "blast.json", "star.json" })
            File.Copy(Path.Combine(Plans, file), Path.Combine(folder.FullName, "season", file));
        var blast = Path.Combine(folder.FullName, "season", "blast.json");
        var plan = File.ReadAllText(blast);
        Assert.Contains(good, plan);
        File.WriteAllText(blast, plan.Replace(good, bad));
        var faults = SeasonPlans.Check(folder.FullName, (_, _) => true);
        Assert.Contains(faults, fault => fault.Contains(named) && fault.Contains("blast.json"));
        folder.Delete(true);
    }

    /// <summary>The last of them begins when the one before it is over, but the longest still runs.</summary>
    [Fact]
    public void Every_event_that_a_long_one_covers_is_named()
    {
        var folder = MakeContentFolder();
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
            var plan = File.ReadAllText(Path.Combine(Plans, "blast.json"));
            plan = plan.Replace("Monday 06:00", begins).Replace("\"lastsHours\": 76", $"\"lastsHours\": {hours}");
            File.WriteAllText(Path.Combine(folder.CreateSubdirectory("season").FullName, name), plan);
        }
    }

    /// <summary>Has the neighbours, who are the rivals of all plans.</summary>
    private static DirectoryInfo MakeContentFolder()
    {
        var folder = Directory.CreateTempSubdirectory("pelloria-plans-");
        File.Copy(Path.Combine(Content, "neighbours.json"), Path.Combine(folder.FullName, "neighbours.json"));
        return folder;
    }

    [Fact]
    public void Unknown_rewards_are_named() =>
        Assert.Contains(SeasonPlans.Check(Content, (_, reward) => reward.StartsWith("Coin_")), fault =>
            fault.Contains("HammerPower_1")
        );
}
