namespace Pelloria.Game;

/// <summary>
/// Guesses the player's language from a currency or a country. Countries and currencies where people speak several
/// languages are not listed. Languages have the codes of <see cref="Locale.Code"/>: "IN" is Indonesian, and "ZHsi"
/// Chinese in simplified characters. The game does not ask at present: it starts in the language of the player's
/// system.
/// </summary>
public static class LanguageGuess
{
    private static readonly Dictionary<string, string> LanguageByCurrency = new()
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

    private static readonly Dictionary<string, string> LanguageByCountry = new()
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

    /// <summary>In these countries the language has the same code as the country.</summary>
    private static readonly string[] CountriesNamedLikeLanguage =
    [
        .. "DE ES FI FR HU ID IT NL NO PL PT RO RU SK TR VN".Split(' '),
    ];

    /// <param name="currency">Three capitals, such as "DKK".</param>
    /// <returns>Such as "DA"; empty if the currency does not tell the language.</returns>
    public static string FromCurrency(string currency) => LanguageByCurrency.GetValueOrDefault(currency, "");

    /// <param name="country">Two capitals, such as "DK".</param>
    /// <returns>Such as "DA"; empty if the country does not tell the language.</returns>
    public static string FromCountry(string? country)
    {
        if (country is null)
            return "";
        return CountriesNamedLikeLanguage.Contains(country)
            ? country
            : LanguageByCountry.GetValueOrDefault(country, "");
    }
}
