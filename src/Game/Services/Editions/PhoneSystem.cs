using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks a telephone's system about the device, and lets it show messages. Editions for telephones set
/// <see cref="CallPackage"/>, which leads to the makers' package there.
/// </summary>
public static class PhoneSystem
{
    /// <summary>
    /// Calls a method of the package by its name, with its arguments. Where there is no package, nobody answers.
    /// </summary>
    public static Func<string, object?[], object?> CallPackage = static (method, arguments) => null;

    /// <summary>What the system shows now. The package wants to know it for nearly everything.</summary>
    internal static object? Activity => Call("currentActivity");

    internal static object? Call(string method, params object?[] arguments) => CallPackage(method, arguments);

    // ---- The device ----

    /// <summary>0 if nobody answers.</summary>
    public static int SystemVersion => Call("getOsVersion") as int? ?? 0;

    /// <summary>Such as "CET"; empty if nobody answers.</summary>
    public static string TimeZone => Call("getTimeZone") as string ?? "";

    public static string DeviceId => AskAboutDevice("GetDeviceID");

    /// <summary>Pixels as text, such as "1080"; empty if nobody answers.</summary>
    public static string ScreenWidth => AskAboutDevice("getDeviceWidth");

    public static string ScreenHeight => AskAboutDevice("getDeviceHeight");

    /// <summary>Dots per inch, as text, too.</summary>
    public static string ScreenDensity => AskAboutDevice("getDeviceDpi");

    /// <summary>Such as "DK"; empty if nobody answers, or if the telephone doesn't know it.</summary>
    public static string Country => Call("getCountryCode", Activity) is string code and not "0" ? code : "";

    public static bool IsInstalled(string program) => Call("isAppInstalled", program) is true;

    /// <summary>Reads a value that the telephone's system keeps for the game.</summary>
    /// <returns>The value as text, whatever its kind; empty if nobody answers.</returns>
    public static string ReadSharedValue(string key, SharedValueKind kind) =>
        Call("GetSharedPreference", Activity, key, (int)kind) as string ?? "";

    private static string AskAboutDevice(string method) => Call(method, Activity) as string ?? "";

    // ---- Messages ----

    /// <summary>Shows a message for a moment.</summary>
    public static void ShowToast(
        string message,
        ToastLength length = ToastLength.Short,
        ToastPlace place = ToastPlace.Default
    ) => Call("showToast", Activity, message, (int)length, (int)place);

    /// <summary>Shows a message that stays until the player presses a button.</summary>
    /// <param name="closesWithBackKey">The back key closes it, too.</param>
    /// <param name="buttons">What stands on them. There can be one, two or three. <see cref="PhoneSignals"/> hears
    /// which was pressed.</param>
    public static void ShowMessage(string title, string message, bool closesWithBackKey, params string[] buttons)
    {
        var method = buttons.Length switch
        {
            1 => "showSingleButtonNativePopup",
            2 => "showDoubleButtonNativePopup",
            3 => "showTripleButtonNativePopup",
            _ => throw new ArgumentException("A message has one, two or three buttons", nameof(buttons)),
        };
        Call(method, [Activity, title, message, .. buttons, closesWithBackKey]);
    }

    /// <summary>Asks the player to rate the game on this page of the store.</summary>
    public static void AskForRating(string page) => Call("showRateUs", page, Activity);

    // ---- Sharing with friends ----

    public static void ShareText(string text) => Call("twitterShareIntent", Activity, text);

    /// <param name="path">The picture's file on the telephone.</param>
    public static void SharePicture(string path) => Call("ShareImageOnFacebook", Activity, path);

    public static void ShareLink(string link) => Call("sharingLinkOnFacebook", Activity, link);
}
