using System.Text.Json;
using System.Text.Json.Serialization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The store's receipt for one purchase.</summary>
public sealed record PurchaseReceipt(
    [property: JsonPropertyName("orderId")] string OrderId,
    [property: JsonPropertyName("packageName")] string PackageName,
    [property: JsonPropertyName("productId")] string ProductId,
    [property: JsonPropertyName("purchaseTime")] long Time,
    [property: JsonPropertyName("purchaseState")] int State,
    [property: JsonPropertyName("purchaseToken")] string Token
)
{
    private const int PaidState = 0;

    /// <summary>A receipt without all its parts cannot be read.</summary>
    private static readonly JsonSerializerOptions AllParts = new()
    {
        RespectRequiredConstructorParameters = true,
        RespectNullableAnnotations = true,
    };

    [JsonIgnore]
    public bool IsPaid => State == PaidState;

    /// <param name="text">The receipt with its signature, as the store sends it.</param>
    /// <param name="publicKey">The store's key, with which the signature is checked.</param>
    /// <returns>Null if the store has not signed the receipt, or if a part of it is missing.</returns>
    internal static PurchaseReceipt? Read(string text, string publicKey)
    {
        if (Receipts.Verify(text, publicKey) is not { } json)
            return null;
        try
        {
            return JsonSerializer.Deserialize<PurchaseReceipt>(json, AllParts);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
