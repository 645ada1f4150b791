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

    public static string DeviceId => Call("GetDeviceID", Activity) as string ?? "";

    /// <summary>Such as "DK"; empty if nobody answers, or if the telephone doesn't know it.</summary>
    public static string Country => Call("getCountryCode", Activity) is string code and not "0" ? code : "";

    public static bool IsInstalled(string program) => Call("isAppInstalled", program) is true;

    // ---- Messages ----

    /// <summary>Shows a message for a moment.</summary>
    public static void ShowToast(string message)
    {
        const int shortly = 2,
            usualPlace = 0;
        Call("showToast", Activity, message, shortly, usualPlace);
    }

    /// <summary>Shows a message that stays until the player presses a button or the back key.</summary>
    /// <param name="buttons">What stands on them. There can be one, two or three. <see cref="PhoneSignals"/> hears
    /// which was pressed.</param>
    public static void ShowMessage(string title, string message, params string[] buttons)
    {
        const bool closesWithBackKey = true;
        var method = buttons.Length switch
        {
            1 => "showSingleButtonNativePopup",
            2 => "showDoubleButtonNativePopup",
            3 => "showTripleButtonNativePopup",
            _ => throw new ArgumentException("A message has one, two or three buttons", nameof(buttons)),
        };
        Call(method, [Activity, title, message, .. buttons, closesWithBackKey]);
    }

    public static void ShareLink(string link) => Call("sharingLinkOnFacebook", Activity, link);
}
