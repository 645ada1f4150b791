using Pelloria.Platform;

namespace Pelloria.Tools.WorldCheck;

/// <summary>
/// Counts up in two rows at once and in a shared one, for ever. Whoever stops it must find both of its rows alike.
/// </summary>
public static class Writer
{
    public const string Table = "PL_LevelData",
        Shared = "shared";

    public static async Task Run(World world, string name)
    {
        for (var count = 1; ; count++)
        {
            await world.Tables.ReplaceRows(Table, [Row(name, 1, count), Row(name, 2, count)]);
            await world.Tables.Update(
                "PL_UserProfile",
                new Row { ["Unique_Id"] = Shared },
                [Change.AddOrCreate("Gold"), Change.AddOrCreate(name)]
            );
            // Whoever started it waits for this.
            if (count == 1)
                Console.WriteLine("writing");
        }
    }

    private static Row Row(string name, int level, int count) =>
        new()
        {
            ["Unique_Id"] = name,
            ["LevelNo"] = level,
            ["LevelScore"] = count,
            ["Filling"] = new string('x', 2000),
        };
}
