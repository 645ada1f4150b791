using Pelloria.Platform;

namespace Pelloria.Game.Tests;

/// <summary>Base of tests that set up the cloud's tables and look into them.</summary>
public abstract class CloudTest : ProfileTest
{
    protected static ITables Tables => Online.Current.Services.Tables;

    /// <summary>Writes a row, in place of the one with the same key if there is one.</summary>
    protected static void Put(string table, Row row) => Tables.ReplaceRows(table, [row]).Wait();

    protected static Row? Load(string table, Row key) => Tables.Load(table, key).Result;

    protected static IReadOnlyList<Row> Rows(string table) => Tables.Scan(table).Result.Rows;

    protected static void Empty(string table)
    {
        foreach (var row in Rows(table))
            Tables.Delete(table, CloudTables.Find(table).KeyOf(row)).Wait();
    }

    /// <summary>
    /// Events come as the game plans them, not by "tests/plans". To be called before the first request.
    /// </summary>
    protected static void PlanAsInGame() => InventedWorld.Plans = null;

    /// <summary>Sets the clock to an hour after the beginning of the next event of this table.</summary>
    /// <returns>The event's row.</returns>
    protected Row GoToNextEvent(string table)
    {
        var next = Rows(table)
            .Where(row => DateText.Read(row.Text("StartDate")) > Time.UtcNow)
            .MinBy(row => row.Text("StartDate"), StringComparer.Ordinal)!;
        Time.SetDeviceTime(DateText.Read(next.Text("StartDate")).AddHours(1));
        return next;
    }

    /// <summary>Everything that a row has counted, but for zeros: "Name 1, Other 2".</summary>
    protected static string Counts(string table, Row key) =>
        Load(table, key) is not { } row
            ? "no row"
            : string.Join(
                ", ",
                row.Where(one => one.Value is { IsNumber: true, Text: not "0" } && !key.ContainsKey(one.Key))
                    .OrderBy(one => one.Key, StringComparer.Ordinal)
                    .Select(one => $"{one.Key} {one.Value.Text}")
            );

    /// <summary>The player becomes known to the cloud.</summary>
    protected void LearnId()
    {
        PlayerIdentity.Fetch(_ => { });
        Stage.Step();
    }
}
