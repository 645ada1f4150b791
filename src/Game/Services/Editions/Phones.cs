using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// What only telephones have: little memory, bars over the picture, numbers that name a device, one more way to log in.

/// <summary>Gives memory back when the system asks for it.</summary>
public sealed class TrimMemoryController : Component
{
    private const string Low = "10", CriticallyLow = "15";

    public static TrimMemoryController? Instance;

    protected override void OnCreate()
    {
        Object.OutlivesScenes = true;
        if (Instance == null) Instance = this;
    }

    /// <param name="message">How urgent it is, as a number.</param>
    public void OnTrimMemory(string message)
    {
        if (message is Low or CriticallyLow && UserProfile.instance != null) UserProfile.instance.ReleaseAllMemeory();
    }

    /// <summary>Always true, because nothing here measures it.</summary>
    public bool IsMemoryAvailable() => true;
}

/// <summary>Knows very long screens, whose status bar may cover the game.</summary>
public sealed class ScreenManager : Component
{
    private const float VeryLong = 2.05f, Period = 0.5f;

    public bool doObserverStatusBar;

    protected override void OnStart()
    {
        if (OrientationDetector.instance.screenAspectRatio <= VeryLong) return;
        doObserverStatusBar = true;
        CallRepeating(nameof(ObserveStatuBar), Period, Period);
    }

    /// <summary>Nothing covers a window.</summary>
    public void ObserveStatuBar()
    {
    }
}

/// <summary>Whether the device is one of the maker's own.</summary>
public sealed class DeviceController : Component
{
    public static DeviceController? instance;

    /// <summary>Numbers of their devices.</summary>
    public List<string> lstTestingDevice = [];

    public bool isTestingDevice;

    protected override void OnCreate()
    {
        if (instance == null) instance = this;
    }

    protected override void OnEnable() => isTestingDevice = lstTestingDevice.Contains(DeviceScreen.DeviceId);
}

/// <summary>Another way to log in takes room on the start screen: while it is shown, the buttons there move up.</summary>
public sealed class ManageOtherButtonsPosForSIWA : Component
{
    public SceneObject? BtnPlayRect, BtnGiftEventRect;

    protected override void OnEnable() => Place(LevelGiftEventTimerController.Instance.RemainingTime > 0 ? 375 : 315, 292);

    protected override void OnDisable() => Place(283, 200);

    private void Place(float play, float giftEvent)
    {
        if (BtnPlayRect != null) BtnPlayRect.AnchoredPosition = new Vector2(0, play);
        if (BtnGiftEventRect != null) BtnGiftEventRect.AnchoredPosition = new Vector2(0, giftEvent);
    }
}
