using System.Globalization;

namespace Pelloria.Game;

/// <summary>One kind of thing that a purchase brings, and how many of it.</summary>
public sealed class PurchaseReward
{
    /// <summary>
    /// Values of <see cref="Kind"/>, as the file of the catalogue has them. It counts hours of lives among the powers,
    /// and the game does not.
    /// </summary>
    public const string Coins = "coin",
        HoursOfLives = "power-20",
        NoAds = "AdRemove";

    private const string PowerStart = "power-";

    /// <summary>One of the constants above, or that of a power: see <see cref="KindOfPower"/>.</summary>
    public string Kind { get; init; } = "";

    /// <summary>
    /// With <see cref="HoursOfLives"/> this is hours; with <see cref="NoAds"/> it is coins that come with the game
    /// without advertising. The player gets as many as the remote configuration says.
    /// </summary>
    public int Count { get; init; }

    /// <summary>2 for "power-2"; null for what is no power.</summary>
    internal int? PowerId
    {
        get
        {
            if (Kind == HoursOfLives || !Kind.StartsWith(PowerStart, StringComparison.Ordinal))
                return null;
            var digits = Kind.AsSpan(PowerStart.Length);
            return int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : null;
        }
    }

    /// <summary>The kind of a power, such as "power-2". Its picture has the same name.</summary>
    /// <param name="powerId">One of <see cref="PowerIds"/>.</param>
    internal static string KindOfPower(int powerId) => PowerStart + powerId.ToString(CultureInfo.InvariantCulture);
}
