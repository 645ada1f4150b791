using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Calls the makers' own package for telephones, which knows the device and shows the system's own messages. This
/// edition has no such package: all questions get an empty answer.
/// </summary>
public sealed class UtilityPack : Component
{
    /// <summary>The package's word for a button that a message does not have.</summary>
    public const string NoButton = "null";

    private const string PackageClass = "com.talmesh.utilitypack.UtilityPack";

    private static UtilityPack? instance;

    /// <summary>
    /// Calls a method of the package: takes the class, the method and its arguments. Set by an edition that has the
    /// package. Without a class, "currentActivity" gives what the system shows now.
    /// </summary>
    public static Func<string, string, object?[], object?> Native = static (type, method, arguments) => null;

    /// <summary>What the system shows now; nearly every method wants it.</summary>
    public object? Activity { get; private set; }

    public PlusOneButton PlusOne { get; }

    public UtilityPack() => PlusOne = new PlusOneButton(this);

    public static UtilityPack GetInstance() =>
        instance == null ? instance = new SceneObject(nameof(UtilityPack)).Add<UtilityPack>() : instance;

    protected override void OnCreate() => Activity = Native("", "currentActivity", []);

    // ---- The device ----

    public int GetOsVersion() => Call("getOsVersion") as int? ?? 0;

    public string GetDeviceWidth() => AskText("getDeviceWidth", Activity);

    public string GetDeviceHeight() => AskText("getDeviceHeight", Activity);

    public string GetDeviceDpi() => AskText("getDeviceDpi", Activity);

    /// <summary>Always "NA": what the package answers is not passed on.</summary>
    public string GetCountryCode()
    {
        Call("getCountryCode", Activity);
        return "NA";
    }

    public string GetCurrentTimeZone() => AskText("getTimeZone");

    public string GetDeviceId() => AskText("GetDeviceID", Activity);

    public string GetSharedPreference(string key, PreferenceType type) =>
        AskText("GetSharedPreference", Activity, key, (int)type);

    public bool IsAppInstalled(string packageName) => Call("isAppInstalled", packageName) is true;

    // ---- What the player sees ----

    public void ShowRateUs(string url) => Call("showRateUs", url, Activity);

    public void ShowToast(string message, ToastDuration length, ToastGravity gravity) =>
        Call("showToast", Activity, message, (int)length, (int)gravity);

    /// <summary>Shows a message with one, two or three buttons, which say what the last three texts name.</summary>
    /// <param name="allowBack">The back key closes it.</param>
    public void ShowDialog(
        string title,
        string message,
        bool allowBack,
        string positive,
        string negative = NoButton,
        string neutral = NoButton
    )
    {
        if (negative == NoButton)
            Call("showSingleButtonNativePopup", Activity, title, message, positive, allowBack);
        else if (neutral == NoButton)
            Call("showDoubleButtonNativePopup", Activity, title, message, positive, negative, allowBack);
        else
            Call("showTripleButtonNativePopup", Activity, title, message, positive, negative, neutral, allowBack);
    }

    public void ShareOnTwitter(string message) => Call("twitterShareIntent", Activity, message);

    public void ShareImageOnFacebook(string imagePath) => Call("ShareImageOnFacebook", Activity, imagePath);

    public void ShareLinkOnFacebook(string link) => Call("sharingLinkOnFacebook", Activity, link);

    // ---- Calling the package ----

    private static object? Call(string method, params object?[] arguments) => Native(PackageClass, method, arguments);

    private static string AskText(string method, params object?[] arguments) => Call(method, arguments) as string ?? "";
}
