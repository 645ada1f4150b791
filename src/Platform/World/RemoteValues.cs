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

    public static IReadOnlyDictionary<string, string> Read(
        string content,
        string? beside,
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
        Take(Path.Combine(content, FileName), values, fault);
        if (beside is not null)
            Take(Path.Combine(beside, FileName), values, fault);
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
    private static void Take(string path, Dictionary<string, string> values, Action<string> fault)
    {
        if (ContentFiles.Read(path, fault) is not { } root)
            return;
        if (root.ValueKind != JsonValueKind.Object)
        {
            fault($"{ContentFiles.Short(path)}: is no list of names and values");
            return;
        }

        foreach (var entry in root.EnumerateObject())
            switch (entry.Value.ValueKind)
            {
                case JsonValueKind.String:
                    values[entry.Name] = entry.Value.GetString()!;
                    break;
                case JsonValueKind.Number:
                    values[entry.Name] = entry.Value.GetRawText();
                    break;
                case JsonValueKind.True or JsonValueKind.False:
                    values[entry.Name] = entry
                        .Value.GetBoolean()
                        .ToString(CultureInfo.InvariantCulture)
                        .ToLowerInvariant();
                    break;
                default:
                    fault($"{ContentFiles.Short(path)}: \"{entry.Name}\" is neither text, number, true nor false");
                    break;
            }
    }
}
