using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>What the store sells.</summary>
/// <param name="Id">As the game's catalogue names it.</param>
/// <param name="Name">What the till shows.</param>
/// <param name="Price">With its sign.</param>
/// <param name="Currency">Three letters.</param>
/// <param name="Picture">Of the game.</param>
/// <param name="IsKept">Bought once and for all.</param>
public sealed record StoreProduct(string Id, string Name, string Price, string Currency, string Picture, bool IsKept);

/// <summary>The file "products.json".</summary>
public static class ProductList
{
    public static IReadOnlyList<StoreProduct> Read(string content, Action<string> fault) =>
        [.. ContentFiles.Entries(Path.Combine(content, "products.json"), fault, Read).DistinctBy(product => product.Id)];

    private static StoreProduct Read(JsonElement entry)
    {
        return new StoreProduct(Text("id"), Text("name"), Text("price"), Text("currency"), Text("picture"), entry.TryGetProperty("keeps", out var keeps) && keeps.GetBoolean());

        string Text(string name) => entry.GetProperty(name).GetString() is { Length: > 0 } text ? text : throw new FormatException($"{name} is empty");
    }
}
