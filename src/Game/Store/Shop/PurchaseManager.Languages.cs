namespace Pelloria.Game;

/// <summary>
/// Guesses the player's language from the store's currency, or from the country. Countries and currencies where people
/// speak several languages are not listed.
/// </summary>
public sealed partial class PurchaseManager
{
    private static readonly Dictionary<string, string> LanguageOfCurrency = new()
    {
        ["IDR"] = "IN",
        ["DKK"] = "DA",
        ["MYR"] = "MS",
        ["HUF"] = "HU",
        ["SEK"] = "SV",
        ["JPY"] = "JA",
        ["RON"] = "RO",
        ["CNY"] = "ZHsi",
        ["CZK"] = "CS",
        ["RUB"] = "RU",
        ["NOK"] = "NO",
        ["KRW"] = "KO",
        ["TRY"] = "TR",
        ["VND"] = "VN",
        ["PLN"] = "PL",
    };

    /// <summary>Here the code of the language is that of the country.</summary>
    private static readonly string[] CountriesWithOwnLanguage =
    [
        "PL",
        "ES",
        "TR",
        "DE",
        "PT",
        "NL",
        "NO",
        "ID",
        "SK",
        "VN",
        "IT",
        "RU",
        "HU",
        "FR",
        "FI",
        "RO",
    ];

    private static readonly Dictionary<string, string> LanguageOfCountry = new()
    {
        ["MY"] = "MS",
        ["SG"] = "MS",
        ["KR"] = "KO",
        ["JP"] = "JA",
        ["DK"] = "DA",
        ["SE"] = "SV",
        ["GR"] = "EL",
        ["CZ"] = "CS",
        ["CN"] = "ZHsi",
    };

    /// <returns>Empty if the currency does not tell the language.</returns>
    public string GetLanguageOfCurrency() => LanguageOfCurrency.GetValueOrDefault(CurrencyCode, "");

    /// <param name="alpha2Code">The country in two capitals, such as "DE".</param>
    /// <returns>Empty if the country does not tell the language.</returns>
    public static string GetLanguageOfCountry(string? alpha2Code)
    {
        if (alpha2Code is null)
            return "";
        return CountriesWithOwnLanguage.Contains(alpha2Code)
            ? alpha2Code
            : LanguageOfCountry.GetValueOrDefault(alpha2Code, "");
    }
}
