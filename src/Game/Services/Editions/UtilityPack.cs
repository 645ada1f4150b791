using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Calls the makers' own package for telephones, which knows the device and shows the system's own messages. Without
/// the package all questions get an empty answer.
/// </summary>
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

    private const string Package = "com.talmesh.utilitypack.UtilityPack";

    /// <summary>Stands for a button that a message does not have.</summary>
    private const string NoButton = "null";

    private static UtilityPack? instance;

    /// <summary>
    /// Calls a method of the package: takes the class, the method and its arguments. Set by an edition that has the
    /// package. Without a class, "currentActivity" gives what the system shows now.
    /// </summary>
    public static Func<string, string, object?[], object?> Native = static (type, method, arguments) => null;

    /// <summary>
    /// Names of classes: of the package itself, and of the button with which players recommend the game.
    /// </summary>
    public string PackageClass = "",
        PlusOneClass = "";

    /// <summary>What the system shows now; nearly every method wants it.</summary>
    public object? Activity;

    /// <summary>The page that is recommended.</summary>
    public string PlusOneUrl = "";

    /// <summary>How the button looks, by the package's own numbers.</summary>
    public int Annotation,
        Size;

    public static UtilityPack GetInstance() =>
        instance == null ? instance = new SceneObject(nameof(UtilityPack)).Add<UtilityPack>() : instance;

    protected override void OnCreate() => Initialize();

    public void Initialize()
    {
        if (PackageClass.Length > 0)
            return;
        PackageClass = Package;
        Activity = Native("", "currentActivity", []);
    }

    // ---- The device ----

    public int GetOsVersion() => Ask("getOsVersion") as int? ?? 0;

    public string GetDeviceWidth() => AskText("getDeviceWidth", Activity);

    public string GetDeviceHeight() => AskText("getDeviceHeight", Activity);

    public string GetDeviceDpi() => AskText("getDeviceDpi", Activity);

    /// <summary>Always "NA": what the package answers is not passed on.</summary>
    public string GetCountryCode()
    {
        Ask("getCountryCode", Activity);
        return "NA";
    }

    public string GetCurrentTimeZone() => AskText("getTimeZone");

    public string GetDeviceId() => AskText("GetDeviceID", Activity);

    public string GetSharedPreference(string key, PreferenceType type) =>
        AskText(nameof(GetSharedPreference), Activity, key, (int)type);

    public bool IsAppInstalled(string packageName) => Ask("isAppInstalled", packageName) is true;

    // ---- What the player sees ----

    public void ShowRateUs(string url) => Ask("showRateUs", url, Activity);

    public void ShowToast(string message, Duration length, ToastGravity gravity) =>
        Ask("showToast", Activity, message, (int)length, (int)gravity);

    /// <summary>Shows a message with one, two or three buttons.</summary>
    /// <param name="allowBack">The back key closes it.</param>
    /// <param name="positive">What the first button says.</param>
    /// <param name="negative">The second one; "null" for a message with one button.</param>
    /// <param name="neutral">The third one; "null" for a message with two buttons.</param>
    public void ShowDialog(
        string title,
        string message,
        bool allowBack,
        string positive,
        string negative,
        string neutral
    )
    {
        if (negative == NoButton)
            Ask("showSingleButtonNativePopup", Activity, title, message, positive, allowBack);
        else if (neutral == NoButton)
            Ask("showDoubleButtonNativePopup", Activity, title, message, positive, negative, allowBack);
        else
            Ask("showTripleButtonNativePopup", Activity, title, message, positive, negative, neutral, allowBack);
    }

    public void ShareOnTwitter(string message) => Ask("twitterShareIntent", Activity, message);

    public void ShareImageOnFacebook(string imagePath) => Ask("ShareImageOnFacebook", Activity, imagePath);

    public void ShareLinkOnFacebook(string link) => Ask("sharingLinkOnFacebook", Activity, link);

    // ---- The button with which players recommend the game ----

    public void InitializePlusOne(bool showLog) => AskButton("initialize", Activity, PlusOneUrl, showLog);

    public void ShowPlusOneButton(int x, int y)
    {
        foreach (var step in new[] { "onCreated", "onStarted", "onResumed" })
            AskButton(step);
        AskButton("GooglePlusOneButtonShown", x, y, Annotation, Size);
    }

    public void RemovePlusOneButton()
    {
        AskButton("onStopped");
        AskButton("removePlus", Activity);
    }

    public void ResumePlusOne() => AskButton("onResumed");

    public bool IsLiked() => AskButton("liked", Activity) is true;

    public void SetAnnotation(int value) => Annotation = value;

    public void SetSize(int value) => Size = value;

    private string AskText(string method, params object?[] arguments) => Ask(method, arguments) as string ?? "";

    private object? Ask(string method, params object?[] arguments) => Native(PackageClass, method, arguments);

    private object? AskButton(string method, params object?[] arguments) => Native(PlusOneClass, method, arguments);
}
