namespace Pelloria.Game;

/// <summary>What the store tells of the player's language.</summary>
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

    private static readonly string[] CountriesWithOwnLanguage = ["PL", "ES", "TR", "DE", "PT", "NL", "NO", "ID", "SK", "VN", "IT", "RU", "HU", "FR", "FI", "RO"];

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

    /// <returns>Empty for a currency of several languages.</returns>
    public string GetLanguageOfCurrency() => LanguageOfCurrency.GetValueOrDefault(CurrencyCode, "");

    /// <param name="alpha2Code">Two capitals.</param>
    public static string GetLanguageOfCountry(string? alpha2Code) =>
        alpha2Code is null ? "" : CountriesWithOwnLanguage.Contains(alpha2Code) ? alpha2Code : LanguageOfCountry.GetValueOrDefault(alpha2Code, "");
}
