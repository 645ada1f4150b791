using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// Base of tests of the season: plans from which the world makes events, one of each kind after the other, with rivals
/// for the player.
/// </summary>
public abstract class SeasonTest
{
    /// <summary>The folder with the game's plans, and with all else that the world is made from.</summary>
    protected static readonly string Content = Path.Combine(Sources.Root, "content", "online");

    /// <summary>
    /// Plans of the tests alone. The game's own may get other days, hours and rivals; some tests look after those.
    /// </summary>
    protected static readonly string Plans = Path.Combine(Sources.Root, "tests", "plans");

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

    /// <summary>Writes the plan for blasts into this folder, with some texts replaced.</summary>
    protected static void WriteBlastPlan(DirectoryInfo plans, params (string Old, string New)[] changes)
    {
        var plan = File.ReadAllText(Path.Combine(Plans, "blast.json"));
        foreach (var (old, changed) in changes)
        {
            Assert.Contains(old, plan);
            plan = plan.Replace(old, changed);
        }

        File.WriteAllText(Path.Combine(plans.FullName, "blast.json"), plan);
    }
}
