using System.Runtime.InteropServices;

namespace Pelloria.Game;

/// <summary>
/// Finds out in which country the player's system says it is, and which currency people use there. The game asks for
/// consent accordingly. The runtime comes without data on countries, so only the currencies that change a question are
/// known.
/// </summary>
public static class SystemRegion
{
    private static readonly string[] EuroCountries =
    [
        "AT", "BE", "CY", "DE", "EE", "ES", "FI", "FR", "GR", "HR", "IE", "IT", "LT", "LU", "LV", "MT", "NL", "PT", "SI", "SK",
    ];

    /// <summary>Currencies of other countries where the law asks for more questions.</summary>
    private static readonly Dictionary<string, string> OwnCurrencies = new()
    {
        ["BG"] = "BGN",
        ["CZ"] = "CZK",
        ["DK"] = "DKK",
        ["GB"] = "GBP",
        ["HU"] = "HUF",
        ["PL"] = "PLN",
        ["RO"] = "RON",
        ["SE"] = "SEK",
    };

    /// <summary>Three letters; "USD" for every country that needs no question of its own.</summary>
    public static string Currency => CurrencyOf(Country);

    public static string CurrencyOf(string country) =>
        EuroCountries.Contains(country) ? "EUR" : OwnCurrencies.GetValueOrDefault(country, "USD");

    /// <summary>The country in a name such as "de_AT.UTF-8".</summary>
    public static string CountryOf(string locale) =>
        locale.Split('.', '@')[0].Split('_', '-') is [_, .., { Length: 2 } country] ? country.ToUpperInvariant() : "";

    /// <summary>
    /// Two letters such as "AT"; empty if the system does not say. Windows may give the number of a whole continent.
    /// </summary>
    private static string Country
    {
        get
        {
            try
            {
                if (OperatingSystem.IsWindows())
                    return ReadWindowsCountry();
                if (OperatingSystem.IsMacOS())
                    return CountryOf(MacLocale.Name);
                return CountryOf(ReadLocaleVariable());
            }
            catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
            {
                return "";
            }
        }
    }

    private static string ReadLocaleVariable() =>
        new[] { "LC_ALL", "LC_MONETARY", "LANG" }
            .Select(Environment.GetEnvironmentVariable)
            .FirstOrDefault(value => !string.IsNullOrEmpty(value))
        ?? "";

    private static string ReadWindowsCountry()
    {
        var name = new char[16];
        return GetUserDefaultGeoName(name, name.Length) > 0 ? new string(name).Split('\0')[0] : "";
    }

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultGeoName([Out] char[] name, int length);
}
