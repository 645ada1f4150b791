namespace Pelloria.Game;

/// <summary>One kind of thing that a purchase brings, and how many of it.</summary>
public sealed class PurchaseReward
{
    /// <summary>Values of <see cref="Kind"/>, as the file of the catalogue has them.</summary>
    public const string Coins = "coin",
        HoursOfLives = "power-20",
        NoAds = "AdRemove";

    /// <summary>One of the constants above, or a power: "power-1" and so on.</summary>
    public string Kind { get; init; } = "";

    /// <summary>
    /// With <see cref="HoursOfLives"/> this is hours; with <see cref="NoAds"/> it is coins that come with the game
    /// without advertising.
    /// </summary>
    public int Count { get; init; }
}
