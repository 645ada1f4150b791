using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Judges whether the player lives in Europe, where the law asks for more questions before their data may be used. A
/// currency decides: that of their country while the questions are asked, later the one in which they pay.
/// </summary>
public static class ConsentRegion
{
    private static readonly string[] EuropeCurrencies =
    [
        "EUR", "BGN", "CZK", "DKK", "HRK", "HUF", "PLN", "RON", "SEK", "GBP",
    ];

    /// <summary>
    /// The currency of the country that the player's system names, such as "EUR". It decides which questions are asked:
    /// the store tells only later in which currency the player pays. Only tests change it.
    /// </summary>
    public static string DeviceCurrency = SystemRegion.Currency;

    /// <summary>The player lives where the law demands a separate question about the use of their data.</summary>
    public static bool IsInEurope => ConsentController.Consent.IsInEurope;

    /// <summary>Judges by a currency whether the player lives where the law asks for more questions.</summary>
    public static void SetByCurrency(string currency)
    {
        var isInEurope = EuropeCurrencies.Contains(currency);
        ConsentController.Consent.IsInEurope = isInEurope;
        Settings.SetInt(ConsentData.EuropeKey, isInEurope ? 1 : 0);
    }
}
