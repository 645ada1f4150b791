using System.Globalization;
using System.Text.Json;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>New values for one row of the cloud, which have still to be written there.</summary>
/// <param name="Number">Tells the change from an older one with the same values.</param>
/// <param name="Table">Where the row stands.</param>
/// <param name="Key">The row's key, as <see cref="RowJson"/> writes it. The player's id in it is empty: it may change
/// until <see cref="PendingChangeWriter"/> fills it in.</param>
/// <param name="Values">The new values, written like the key.</param>
internal sealed record PendingChange(int Number, string Table, string Key, string Values)
{
    /// <summary>Reads what <see cref="ToString"/> has written; none if the line was damaged on disk.</summary>
    internal static PendingChange? Read(string line)
    {
        if (line.Split('\t') is not [var number, var table, var key, var values])
            return null;
        try
        {
            var isWhole = RowJson.Read(key).Count > 0 && RowJson.Read(values).Count > 0;
            return isWhole ? new PendingChange(number.ToIntOrDefault(0), table, key, values) : null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    /// <summary>
    /// Whether it changes the row with this key. Keys are compared as texts, so their columns must stand in one order.
    /// </summary>
    internal bool IsOf(string table, Row key) => Table == table && Key == RowJson.Write(key);

    /// <returns>The change without some columns; none if it has no others.</returns>
    internal PendingChange? Without(ICollection<string> columns)
    {
        var otherValues = new Row(RowJson.Read(Values).Where(one => !columns.Contains(one.Key)));
        return otherValues.Count > 0 ? this with { Values = RowJson.Write(otherValues) } : null;
    }

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{Number}\t{Table}\t{Key}\t{Values}");
}
