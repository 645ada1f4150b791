using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the makers' own package for telephones can do. Where there is none, nobody answers.</summary>
public sealed class UtilityPack : Component
{
    public enum ToastGravity
    {
        Default = 0,
        TopLeft = 1,
        TopCenter = 2,
        TopRight = 3,
        CenterLeft = 4,
        Center = 5,
        CenterRight = 6,
        BottomLeft = 7,
        BottomCenter = 8,
        BottomRight = 9,
    }

    public enum PreferenceType
    {
        TypeInteger = 1,
        TypeFloat = 2,
        TypeLong = 3,
        TypeString = 4,
        TypeBoolean = 5,
    }

    public enum Duration
    {
        LengthLong = 1,
        LengthShort = 2,
    }

    private const string Package = "com.talmesh.utilitypack.UtilityPack", NoButton = "null";

    private static UtilityPack? instance;

    /// <summary>Calls a method of a class of the system. Set by an edition that has the package; without a class it is asked for what the system shows now.</summary>
    public static Func<string, string, object?[], object?> Native = static (_, _, _) => null;

    /// <summary>Their classes: the package's, and that of the button with which players recommend the game.</summary>
    public string plugin = "", pluginPlusOne = "";

    /// <summary>What the system shows now; nearly every method wants it.</summary>
    public object? activity;

    /// <summary>The page that is recommended.</summary>
    public string plusOneUrl = "";

    /// <summary>How the button looks, by the package's own numbers.</summary>
    public int annotation, size;

    public static UtilityPack getInstance() => instance == null ? instance = new SceneObject(nameof(UtilityPack)).Add<UtilityPack>() : instance;

    protected override void OnCreate() => init();

    public void init()
    {
        if (plugin.Length > 0) return;
        plugin = Package;
        activity = Native("", "currentActivity", []);
    }

    // ---- The device ----

    public int getOsVersion() => Ask(nameof(getOsVersion)) as int? ?? 0;

    public string getDeviceWidth() => Text(nameof(getDeviceWidth), activity);

    public string getDeviceHeight() => Text(nameof(getDeviceHeight), activity);

    public string getDeviceDpi() => Text(nameof(getDeviceDpi), activity);

    /// <summary>What the package answers is not passed on.</summary>
    public string getCountryCode()
    {
        Ask(nameof(getCountryCode), activity);
        return "NA";
    }

    public string getCurrentTimeZone() => Text("getTimeZone");

    public string GetDeviceID() => Text(nameof(GetDeviceID), activity);

    public string GetSharedPreference(string key, PreferenceType type) => Text(nameof(GetSharedPreference), activity, key, (int)type);

    public bool isAppInstalled(string packageName) => Ask(nameof(isAppInstalled), packageName) is true;

    // ---- What the player sees ----

    public void rateUs(string url) => Ask("showRateUs", url, activity);

    public void ShowToast(string message, Duration length, ToastGravity gravity) => Ask("showToast", activity, message, (int)length, (int)gravity);

    /// <summary>With one, two or three buttons: "null" leaves out the second or the third.</summary>
    public void ShowDialog(string title, string message, bool allowBack, string positive, string negative, string neutral)
    {
        if (negative == NoButton) Ask("showSingleButtonNativePopup", activity, title, message, positive, allowBack);
        else if (neutral == NoButton) Ask("showDoubleButtonNativePopup", activity, title, message, positive, negative, allowBack);
        else Ask("showTripleButtonNativePopup", activity, title, message, positive, negative, neutral, allowBack);
    }

    public void shareOnTwitter(string message) => Ask("twitterShareIntent", activity, message);

    public void shareImageOnFacebook(string imagePath) => Ask("ShareImageOnFacebook", activity, imagePath);

    public void shareLinkOnFacebook(string link) => Ask("sharingLinkOnFacebook", activity, link);

    // ---- The button with which players recommend the game ----

    public void initializePlusOne(bool showLog) => AskButton("initialize", activity, plusOneUrl, showLog);

    public void showGooglePlusOneButton(int x, int y)
    {
        foreach (var step in new[] { "onCreated", "onStarted", "onResumed" }) AskButton(step);
        AskButton("GooglePlusOneButtonShown", x, y, annotation, size);
    }

    public void removeGooglePlusOneButton()
    {
        AskButton("onStopped");
        AskButton("removePlus", activity);
    }

    public void resumed() => AskButton("onResumed");

    public bool liked() => AskButton("liked", activity) is true;

    public void setAnnotation(int value) => annotation = value;

    public void setSize(int value) => size = value;

    private string Text(string method, params object?[] arguments) => Ask(method, arguments) as string ?? "";

    private object? Ask(string method, params object?[] arguments) => Native(plugin, method, arguments);

    private object? AskButton(string method, params object?[] arguments) => Native(pluginPlusOne, method, arguments);
}

/// <summary>The package calls these by their names, and the game hears of it.</summary>
public sealed class UtilityPackEventListener : Component
{
    public static event Action<string>? PositiveButtonClicked, NegativeButtonClicked, NeutralButtonClicked, PlusOneClicked;

    public void OnPlusOneButtonClicked(string text) => Listeners.Call(PlusOneClicked, text);

    public void onPositiveButtonClicked(string text) => Listeners.Call(PositiveButtonClicked, text);

    public void onNegativeButtonClicked(string text) => Listeners.Call(NegativeButtonClicked, text);

    public void onNeutralButtonClicked(string text) => Listeners.Call(NeutralButtonClicked, text);
}

/// <summary>How the package is set up in an edition.</summary>
public sealed class UtilityPackData
{
    public string className = "", plusOneLink = "";
    public int annotation, size, currentPlatformIndex;
}
