/*
 * Checks how a world copes with faulty lists of content and with a clock that jumps. The first
 * test writes its own small content folder and compares the log, entry by entry, with the mistakes
 * it planted. The second uses the real content and moves a captured time, which the world reads
 * through its clock. Both use the folder and the log of the base class.
 */
using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>
/// The world as its lists and plans make it: with mistakes in the lists, and with a clock that jumps.
/// </summary>
public sealed class WorldContentTests : WorldFaultTest
{
    [Fact]
    public async Task Mistakes_in_the_worlds_lists_are_named_and_the_rest_counts()
    {
        var content = Directory.CreateDirectory(Path.Combine(Folder, "content")).FullName;
        Directory.CreateDirectory(Path.Combine(content, "tables"));
        File.WriteAllText(
            Path.Combine(content, "tables", "PL_ConstantsData.json"),
            """[{ "ConstantName": "Good", "ConstantValue": 1 }, { "ConstantValue": 2 }, { "ConstantName": "Bad", "ConstantValue": [] }, 5]"""
        );
        File.WriteAllText(Path.Combine(content, "remote.json"), """{ "good": 2.5, "bad": [] }""");
        // This text breaks off, so its 3 does not count and the 2.5 from the content folder stays.
        File.WriteAllText(Path.Combine(Folder, "remote.json"), """{ "good": 3, """);

        using var world = new World(new WorldOptions { Content = content, Log = Log.Add });
        Assert.Equal("Good", Assert.Single((await world.Tables.Scan("PL_ConstantsData")).Rows).Text("ConstantName"));
        Assert.Equal("2.5", RemoteValues.Read(content, Folder, DateTime.UtcNow, Log.Add)["good"]);
        string[] named =
        [
            "PL_ConstantsData.json, entry 2",
            "PL_ConstantsData.json, entry 3",
            "PL_ConstantsData.json, entry 4",
            "content/remote.json: \"bad\"",
            "remote.json: ",
        ];
        // Zip stops at the shorter list, so the counts are compared first. The messages must also
        // come in the order of the names.
        Assert.Equal(named.Length, Log.Count);
        Assert.All(named.Zip(Log), pair => Assert.Contains(pair.First, pair.Second));
    }

    [Fact]
    public async Task A_clock_set_forward_and_back_leaves_one_event_of_a_kind_and_takes_no_level()
    {
        var now = new DateTime(2026, 1, 7, 12, 0, 0, DateTimeKind.Utc);
        using var world = new World(
            new WorldOptions
            {
                Content = Path.Combine(Sources.Root, "content", "online"),
                Clock = () => now,
                Log = Log.Add,
            }
        );
        var levelsBefore = 0;
        // A year ahead and back again, a month back, and forth to a few days after today.
        foreach (var step in new[] { 0, 400, -400, -30, 33, 0 })
        {
            // The steps add up: 7 January 2026, 11 February 2027, 7 January 2026, 8 December 2025,
            // and 10 January 2026 twice.
            now = now.AddDays(step);
            var time = WorldTime.Write(now);
            var hasBegun = new Test("StartDate", Comparison.AtMost, time);
            var hasNotEnded = new Test("EndDate", Comparison.Above, time);
            foreach (var table in EventTable.All.Values)
            {
                var running = (await world.Tables.Scan(table.Name, null, hasBegun, hasNotEnded)).Rows;
                Assert.True(running.Count <= 1, $"{table.Name} at {time}");
            }

            // One that is still to come is enough here, as its start is not asked for.
            Assert.NotEmpty((await world.Tables.Scan("PL_Tournaments", null, hasNotEnded)).Rows);

            // All that the other players have won.
            var levels = (await world.Tables.Scan(Table)).Rows.Sum(row => row.Number("LastUnlockedLevel"));
            Assert.True(levels >= levelsBefore);
            // The sum reached 400 days ahead thus stays the least that is allowed after the clock
            // goes back.
            levelsBefore = levels;
        }

        Assert.Empty(Log);
    }
}
