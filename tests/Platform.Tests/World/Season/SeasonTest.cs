using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// Base of tests of the season: plans from which the world makes events, one of each kind after the other, with rivals
/// for the player.
/// </summary>
public abstract class SeasonTest
{
    /// <summary>The folder with the plans, and with all else that the world is made from.</summary>
    protected static readonly string Content = Path.Combine(Sources.Root, "content", "online");

    protected static readonly DateTime NewYear = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>The first tournament for blasts in 2026.</summary>
    protected static readonly DateTime BlastBegins = new(2026, 1, 5, 6, 0, 0, DateTimeKind.Utc),
        BlastEnds = BlastBegins.AddHours(76);

    /// <summary>Rows of a table whose events have begun and not ended.</summary>
    protected static async Task<IReadOnlyList<Row>> FindRunning(World world, string table, DateTime now)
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

    /// <summary>Scores of all rivals of a league in the first tournament for blasts of 2026, by their ids.</summary>
    protected static async Task<Dictionary<string, int>> ReadScores(World world, string league)
    {
        var rivals = await FindRivals(world, WorldTime.Write(BlastBegins), league);
        return rivals.ToDictionary(row => row.Text("Unique_Id"), row => row.Number("Score"));
    }

    /// <summary>Players of a league in the tournament that has begun at this time.</summary>
    protected static async Task<IReadOnlyList<Row>> FindRivals(World world, string begun, string league)
    {
        // Players of a league are divided into slots: number 1, 2 and so on, each followed by the time.
        const string firstSlot = "1";
        var key = new Row { ["SlotTime"] = firstSlot + begun, ["League"] = league };
        return (await world.Tables.Query("PL_Tournamentslot", "SlotTime-League-index", key)).Rows;
    }

    /// <summary>Makes a season with the plan for blasts alone, in which some texts are replaced.</summary>
    protected static void WriteBlastPlan(DirectoryInfo content, params (string Old, string New)[] changes)
    {
        File.Copy(Path.Combine(Content, "neighbours.json"), Path.Combine(content.FullName, "neighbours.json"));
        var plan = File.ReadAllText(Path.Combine(Content, "season", "blast.json"));
        foreach (var (old, changed) in changes)
        {
            Assert.Contains(old, plan);
            plan = plan.Replace(old, changed);
        }

        var season = content.CreateSubdirectory("season");
        File.WriteAllText(Path.Combine(season.FullName, "blast.json"), plan);
    }
}
