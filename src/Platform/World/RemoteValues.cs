using System.Globalization;
using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>
/// Values with which the running game is tuned: those of "remote.json", and over them a file of the same name beside
/// the world. The two dates of the common sale are filled in.
/// </summary>
public static class RemoteValues
{
    private const string FileName = "remote.json";

    private const int SaleEveryDays = 28,
        SaleHours = 72;

    /// <param name="content">The folder "content/online".</param>
    /// <param name="worldFolder">Where the world's file lies; null for a world in memory.</param>
    public static IReadOnlyDictionary<string, string> Read(
        string content,
        string? worldFolder,
        DateTime now,
        Action<string> fault
    )
    {
        var sale = FindSaleStart(now);
        var values = new Dictionary<string, string>(StringComparer.Ordinal)
        {
            ["CommonSaleStartDate"] = WorldTime.Write(sale),
            ["CommonSaleEndDate"] = WorldTime.Write(sale.AddHours(SaleHours)),
        };
        AddFrom(Path.Combine(content, FileName), values, fault);
        if (worldFolder is not null)
            AddFrom(Path.Combine(worldFolder, FileName), values, fault);
        return values;
    }

    /// <summary>When the running sale has begun; without one, when the next one begins.</summary>
    private static DateTime FindSaleStart(DateTime now)
    {
        var first = new DateTime(2024, 1, 5, 6, 0, 0, DateTimeKind.Utc);
        var earlierSales = Math.Floor((now - first).TotalDays / SaleEveryDays);
        var last = first.AddDays(earlierSales * SaleEveryDays);
        var isOver = now >= last.AddHours(SaleHours);
        return isOver ? last.AddDays(SaleEveryDays) : last;
    }

    /// <summary>Adds the values of a file, over those that are there already.</summary>
    private static void AddFrom(string path, Dictionary<string, string> values, Action<string> fault)
    {
        if (ContentFiles.Read(path, fault) is not { } root)
            return;
        if (root.ValueKind != JsonValueKind.Object)
        {
            fault($"{ContentFiles.Short(path)}: is no list of names and values");
            return;
        }

        foreach (var entry in root.EnumerateObject())
            if (TextOf(entry.Value) is { } text)
                values[entry.Name] = text;
            else
                fault($"{ContentFiles.Short(path)}: \"{entry.Name}\" is neither text, number, true nor false");
    }

    private static string? TextOf(JsonElement value) =>
        value.ValueKind switch
        {
            JsonValueKind.String => value.GetString(),
            JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False => value.GetRawText(),
            _ => null,
        };
}
