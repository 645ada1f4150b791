using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Works out what a player's row in the cloud is to say when a device has reported to it. <see cref="ReportedCoins"/>
/// does so for their coins, and <see cref="AccountSync"/> writes the row.
/// </summary>
internal static class ReportedRow
{
    /// <summary>Makes the row of a player who has none.</summary>
    /// <returns>None if the report has no values for a new row.</returns>
    internal static Row? Make(DeviceReport report)
    {
        if (report.NewRow is not { } values)
            return null;
        var row = new Row(values);
        ReportedCoins.WriteToNewRow(row, report);
        return row;
    }

    /// <summary>Brings a row up to date.</summary>
    /// <param name="stored">The row as it is. It is not changed.</param>
    internal static Row Update(Row stored, DeviceReport report)
    {
        var row = new Row(stored);
        foreach (var (name, value) in report.GetUpdates?.Invoke(stored) ?? [])
            row[name] = value;

        // The player may have come further on another device: the higher level stays.
        var (reported, known) = (row.Number(AccountRow.LevelColumn), stored.Number(AccountRow.LevelColumn));
        row[AccountRow.LevelColumn] = Math.Max(reported, known);

        new ReportedCoins(stored, report).WriteTo(row);
        return row;
    }
}
