using System.Globalization;
using System.Security.Cryptography;

namespace Pelloria.Platform;

/// <summary>One thing that was bought, as the ledger's file keeps it.</summary>
public sealed class StoreOrder
{
    /// <summary>In the form that stores of phones use, such as "GPA.3345-1021-48812-90417".</summary>
    public string Id { get; set; } = "";

    public string Product { get; set; } = "";

    /// <summary>Who has paid, by their id then; empty if they had none yet.</summary>
    public string Player { get; set; } = "";

    /// <summary>Milliseconds since 1970.</summary>
    public long Time { get; set; }

    /// <summary>The store's own mark of the purchase, which its receipt repeats.</summary>
    public string Token { get; set; } = "";

    /// <summary>The game has granted it.</summary>
    public bool IsFinished { get; set; }

    internal static StoreOrder Make(string product, string player, DateTime now) => new()
    {
        Id = $"GPA.{Digits(4)}-{Digits(4)}-{Digits(5)}-{Digits(5)}",
        Product = product,
        Player = player,
        Time = new DateTimeOffset(now, TimeSpan.Zero).ToUnixTimeMilliseconds(),
        Token = Convert.ToHexString(RandomNumberGenerator.GetBytes(12)).ToLowerInvariant(),
    };

    /// <summary>A random number of so many digits, of which the first is no 0.</summary>
    private static string Digits(int count)
    {
        var lowest = (int)Math.Pow(10, count - 1);
        return RandomNumberGenerator.GetInt32(lowest, lowest * 10).ToString(CultureInfo.InvariantCulture);
    }
}
