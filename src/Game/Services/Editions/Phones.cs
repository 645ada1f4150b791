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
        if (message is Low or CriticallyLow && UserProfile.Instance != null) UserProfile.Instance.ReleaseMemory();
    }

    /// <summary>Always true, because nothing here measures it.</summary>
    public bool IsMemoryAvailable() => true;
}

/// <summary>Knows very long screens, whose status bar may cover the game.</summary>
public sealed class StatusBarWatcher : Component
{
    private const float VeryLong = 2.05f, Period = 0.5f;

    protected override void OnStart()
    {
        if (OrientationDetector.Instance.ScreenAspectRatio > VeryLong) CallRepeating(nameof(ObserveStatusBar), Period, Period);
    }

    /// <summary>Nothing covers a window.</summary>
    public void ObserveStatusBar()
    {
    }
}

/// <summary>Whether the device is one of the maker's own.</summary>
public sealed class DeviceController : Component
{
    public static DeviceController? Instance;

    /// <summary>Numbers of their devices.</summary>
    public List<string> TestDevices = [];

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
    }

    public bool IsTestDevice => TestDevices.Contains(DeviceScreen.DeviceId);
}

/// <summary>Another way to log in takes room on the start screen: while it is shown, the buttons there move up.</summary>
public sealed class ButtonsAboveAppleLogin : Component
{
    public SceneObject? PlayButton, GiftEventButton;

    protected override void OnEnable() => Place(LevelGiftEventClock.Instance.RemainingTime > 0 ? 375 : 315, 292);

    protected override void OnDisable() => Place(283, 200);

    private void Place(float play, float giftEvent)
    {
        if (PlayButton != null) PlayButton.AnchoredPosition = new Vector2(0, play);
        if (GiftEventButton != null) GiftEventButton.AnchoredPosition = new Vector2(0, giftEvent);
    }
}
