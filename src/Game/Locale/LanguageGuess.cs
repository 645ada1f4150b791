namespace Pelloria.Game;

/// <summary>
/// Guesses a player's language from the currency of the store's prices or from their country. In most places where
/// people speak several languages, it does not try. The developer panel offers the language that it finds ("Services").
/// </summary>
public static class LanguageGuess
{
    private static readonly Dictionary<string, string> LanguageByCurrency = new()
    {
        ["CNY"] = "ZHsi",
        ["CZK"] = "CS",
        ["DKK"] = "DA",
        ["HUF"] = "HU",
        ["IDR"] = "IN",
        ["JPY"] = "JA",
        ["KRW"] = "KO",
        ["MYR"] = "MS",
        ["NOK"] = "NO",
        ["PLN"] = "PL",
        ["RON"] = "RO",
        ["RUB"] = "RU",
        ["SEK"] = "SV",
        ["TRY"] = "TR",
        ["VND"] = "VN",
    };

    private static readonly Dictionary<string, string> LanguageByCountry = new()
    {
        ["CN"] = "ZHsi",
        ["CZ"] = "CS",
        ["DK"] = "DA",
        ["GR"] = "EL",
        ["JP"] = "JA",
        ["KR"] = "KO",
        ["MY"] = "MS",
        ["SE"] = "SV",
        ["SG"] = "MS",
    };

    /// <summary>For these countries, the code of the country itself is returned.</summary>
    private static readonly string[] CountriesLikeLanguages =
    [
        "DE", "ES", "FI", "FR", "HU", "ID", "IT", "NL", "NO", "PL", "PT", "RO", "RU", "SK", "TR", "VN",
    ];

    /// <param name="currency">Such as "DKK".</param>
    /// <returns>A code such as "DA"; empty if the currency tells none. Not each of them is a <see cref="Locale.Code"/>
    /// of this edition.</returns>
    public static string FromCurrency(string currency) => LanguageByCurrency.GetValueOrDefault(currency, "");

    /// <param name="country">Such as "DK"; null if nobody knows it.</param>
    /// <returns>As <see cref="FromCurrency"/>.</returns>
    public static string FromCountry(string? country)
    {
        if (country is null)
            return "";
        var hasOwnCode = CountriesLikeLanguages.Contains(country);
        return hasOwnCode ? country : LanguageByCountry.GetValueOrDefault(country, "");
    }
}
