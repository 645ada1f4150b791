using System.Runtime.InteropServices;
using System.Text;

namespace Pelloria.Game;

/// <summary>
/// Finds out in which country the player's system says it is, and what people pay with there. The game asks for consent
/// accordingly. The runtime comes without data on countries, so only the currencies that change a question are known.
/// </summary>
public static class SystemRegion
{
    private const string CoreFoundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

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

    /// <summary>Two letters such as "AT"; empty if the system does not say.</summary>
    private static string Country
    {
        get
        {
            try
            {
                if (OperatingSystem.IsWindows())
                    return AskWindows();
                if (OperatingSystem.IsMacOS())
                    return CountryOf(AskMacForLocale());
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

    private static string AskWindows()
    {
        var name = new char[16];
        return GetUserDefaultGeoName(name, name.Length) > 0 ? new string(name).Split('\0')[0] : "";
    }

    private static string AskMacForLocale()
    {
        const uint utf8 = 0x08000100;
        var name = new byte[64];
        var locale = CFLocaleCopyCurrent();
        if (locale == 0)
            return "";
        var found = CFStringGetCString(CFLocaleGetIdentifier(locale), name, name.Length, utf8);
        CFRelease(locale);
        return found ? Encoding.UTF8.GetString(name, 0, Array.IndexOf(name, (byte)0)) : "";
    }

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultGeoName([Out] char[] name, int length);

    [DllImport(CoreFoundation)]
    private static extern nint CFLocaleCopyCurrent();

    [DllImport(CoreFoundation)]
    private static extern nint CFLocaleGetIdentifier(nint locale);

    [DllImport(CoreFoundation)]
    [return: MarshalAs(UnmanagedType.I1)]
    private static extern bool CFStringGetCString(nint text, [Out] byte[] buffer, nint size, uint encoding);

    [DllImport(CoreFoundation)]
    private static extern void CFRelease(nint thing);
}
