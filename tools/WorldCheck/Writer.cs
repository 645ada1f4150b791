using Pelloria.Platform;

namespace Pelloria.Tools.WorldCheck;

/// <summary>
/// Writes into a world until its process is killed, for tests that then look at what is left. A count goes up in two
/// rows that are written together: both must always have the same one. A row that all writers share adds up the counts.
/// </summary>
public static class Writer
{
    /// <summary>The table with the two rows. Their key is the writer's name.</summary>
    public const string Table = "PL_LevelData";

    /// <summary>The key of the shared row, in the table of profiles.</summary>
    public const string Shared = "shared";

    /// <summary>The first writes may take long, while the world is made. The test waits for this line.</summary>
    private const string BegunLine = "writing";

    public static async Task Run(World world, string name)
    {
        for (var count = 1; ; count++)
        {
            await world.Tables.ReplaceRows(Table, [MakeRow(name, 1, count), MakeRow(name, 2, count)]);
            await world.Tables.Update(
                "PL_UserProfile",
                new Row { ["Unique_Id"] = Shared },
                [Change.AddOrCreate("Gold"), Change.AddOrCreate(name)]
            );
            if (count == 1)
                Console.WriteLine(BegunLine);
        }
    }

    private static Row MakeRow(string name, int level, int count) =>
        new()
        {
            ["Unique_Id"] = name,
            ["LevelNo"] = level,
            ["LevelScore"] = count,
            // A larger row takes longer, so that a kill falls into its writing more often.
            ["Filling"] = new string('x', 2000),
        };
}
