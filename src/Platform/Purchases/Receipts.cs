using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Pelloria.Platform;

/// <summary>
/// Writes and checks the receipts of purchases. They have the form that stores of phones use: JSON with a "Payload",
/// which is JSON, too, and holds the purchase with its signature. The key for that is made at each start and never
/// stored, so nobody can forge a receipt. But whatever order stands in the file of the ledger gets one.
/// </summary>
public static class Receipts
{
    private const string Store = "GooglePlay";

    private static readonly Lazy<ECDsa> SigningKey = new(() => ECDsa.Create(ECCurve.NamedCurves.nistP256));

    public static string Write(StoreOrder order, string package)
    {
        const int bought = 0;
        var json = JsonSerializer.Serialize(
            new Dictionary<string, object>
            {
                ["orderId"] = order.Id,
                ["packageName"] = package,
                ["productId"] = order.Product,
                ["purchaseTime"] = order.Time,
                ["purchaseState"] = bought,
                ["purchaseToken"] = order.Token,
            }
        );
        byte[] signature;
        lock (SigningKey)
            signature = SigningKey.Value.SignData(Encoding.UTF8.GetBytes(json), HashAlgorithmName.SHA256);
        var payload = JsonSerializer.Serialize(
            new Dictionary<string, string> { ["json"] = json, ["signature"] = Convert.ToBase64String(signature) }
        );
        return JsonSerializer.Serialize(new Dictionary<string, string> { ["Store"] = Store, ["Payload"] = payload });
    }

    /// <summary>With it the game knows the receipts of this run of the store from others.</summary>
    public static string PublicKey
    {
        get
        {
            lock (SigningKey)
                return Convert.ToBase64String(SigningKey.Value.ExportSubjectPublicKeyInfo());
        }
    }

    /// <summary>What the store says of the purchase; null if the key does not fit the signature.</summary>
    public static string? Verify(string receipt, string publicKey)
    {
        try
        {
            using var whole = JsonDocument.Parse(receipt);
            using var payload = JsonDocument.Parse(whole.RootElement.GetProperty("Payload").GetString()!);
            var json = payload.RootElement.GetProperty("json").GetString()!;
            var signature = Convert.FromBase64String(payload.RootElement.GetProperty("signature").GetString()!);
            return IsSigned(Encoding.UTF8.GetBytes(json), signature, Convert.FromBase64String(publicKey)) ? json : null;
        }
        catch (Exception e) when (IsUnreadable(e))
        {
            return null;
        }
    }

    /// <summary>A text that is no receipt, or no key, fails in one of these ways.</summary>
    private static bool IsUnreadable(Exception e)
    {
        var isNoReceipt =
            e is JsonException or KeyNotFoundException or InvalidOperationException or ArgumentNullException;
        var isNoKeyOrSignature = e is FormatException or CryptographicException;
        return isNoReceipt || isNoKeyOrSignature;
    }

    private static bool IsSigned(byte[] text, byte[] signature, byte[] key)
    {
        using var curve = ECDsa.Create();
        try
        {
            curve.ImportSubjectPublicKeyInfo(key, out _);
            return curve.VerifyData(text, signature, HashAlgorithmName.SHA256);
        }
        catch (CryptographicException)
        {
            // It is no key for a curve. Stores of phones sign with keys of the older kind, and with its digest.
            using var older = RSA.Create();
            older.ImportSubjectPublicKeyInfo(key, out _);
            return older.VerifyData(text, signature, HashAlgorithmName.SHA1, RSASignaturePadding.Pkcs1);
        }
    }
}
