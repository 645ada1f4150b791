using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The one authority for whether screens are laid out upright or wide. It follows the window's shape while nothing has
/// locked it. A soft lock lasts as long as the input is shut; a hard one until somebody lifts it by force.
/// </summary>
public partial class OrientationDetector : Singleton<OrientationDetector>
{
    public const int Portrait = 1;
    public const int LandscapeLeft = 3;

    private const float TallRatio = 1.8f, ExtraTallRatio = 2, RotationTime = 0.15f;

    /// <summary>The way in which all screens are laid out: <see cref="Portrait"/> or <see cref="LandscapeLeft"/>.</summary>
    public int currentOrientation = Portrait;

    /// <summary>Tells the layout. Also raised when it is the same as before.</summary>
    public static event Action<int>? OnOrientationChanged;

    /// <summary>Once when the game is left (true), once when the player is back.</summary>
    public static event Action<bool>? OnAppPauseResumeHandle;

    public bool isOrientationLocked, isHardLocked;

    /// <summary>0 normal, 1 tall, 2 extra tall.</summary>
    public int isExtraTallResolutionDetected => screenAspectRatio >= ExtraTallRatio ? 2 : screenAspectRatio > TallRatio ? 1 : 0;

    /// <summary>Longer side by the shorter one.</summary>
    public float screenAspectRatio
    {
        get
        {
            var size = Stage.Current.View.Pixels;
            return MathF.Max(size.X, size.Y) / MathF.Min(size.X, size.Y);
        }
    }

    public bool isPauseCalled;

    public static OrientationDetector instance => Instance;

    /// <summary>Screens are laid out for a wide window. A locked layout stays as it is when the window changes.</summary>
    public static bool IsLandscape => Instance.currentOrientation == LandscapeLeft;

    public bool IsAutoRotationActivated => DeviceScreen.IsAutoRotationOn;

    public string DeviceDefaultOrientation => DeviceScreen.DefaultOrientation;

    public bool isChromeOS => isChromeBook();

    public bool isChromeBook() => DeviceScreen.IsFixedPortrait;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Object == null) return;
        // Screens that open in the same frame already ask for it.
        currentOrientation = Decide();
    }

    /// <summary>Keeps the layout as it is.</summary>
    public void LockOrientation(bool doHardLock)
    {
        if (KeepPortraitForBanner() || isChromeOS) return;
        isHardLocked |= doHardLock;
        isOrientationLocked = true;
    }

    /// <summary>Makes the layout upright and locks it hard. Without <paramref name="doHardLock"/> it locks the present layout, also hard.</summary>
    public void LockOrientationToPortrait(bool doHardLock, bool isScreenRefresh)
    {
        if (!doHardLock)
        {
            LockOrientation(true);
            return;
        }

        isHardLocked = isOrientationLocked = true;
        currentOrientation = Portrait;
        if (isScreenRefresh) ChangeOrientation();
    }

    public void UnlockOrientation(bool doForceUnlock)
    {
        if (KeepPortraitForBanner() || isChromeOS) return;
        if (doForceUnlock) isHardLocked = false;
        if (!IsAutoRotationActivated || isHardLocked) return;
        isOrientationLocked = false;
        // The window may have been turned meanwhile, and says so only once.
        if (Measure() != currentOrientation && !IsCallPending(nameof(CheckOrientation)))
            CallLater(nameof(CheckOrientation), RotationTime);
    }

    /// <summary>Looks at the window again and tells everybody when it has been turned.</summary>
    public void CheckOrientation()
    {
        if (KeepPortraitForBanner() || isChromeOS) return;
        var measured = Measure();
        if (measured == currentOrientation || isOrientationLocked) return;
        currentOrientation = measured;
        ChangeOrientation();
    }

    public void ChangeOrientation() => Listeners.Call(OnOrientationChanged, currentOrientation);

    /// <summary>Decides anew, even while locked, and tells everybody in any case.</summary>
    public IEnumerator<Wait> callOrientationChangedEvent(float delay)
    {
        if (delay > 0) yield return Wait.Seconds(delay);
        currentOrientation = Decide();
        ChangeOrientation();
        yield return Wait.Frame;
    }

    public void CallFromPause(bool IsPaused) => Listeners.Call(OnAppPauseResumeHandle, IsPaused);

    /// <summary>A note for those who look for faults on a device; writes nothing.</summary>
    public void DebugLogError(string msg)
    {
    }

    protected override void OnPause(bool paused)
    {
        if (paused != isPauseCalled)
        {
            isPauseCalled = paused;
            CallFromPause(paused);
        }

        if (!paused) TakeUpDeviceSettings();
    }

    /// <summary>The player may have changed the device's settings while the game was away.</summary>
    private void TakeUpDeviceSettings()
    {
        if (KeepPortraitForBanner()) return;
        if (IsAutoRotationActivated)
        {
            UnlockOrientation(false);
            return;
        }

        currentOrientation = Decide();
        CallLater(nameof(ChangeOrientation), 0.2f);
    }

    private int Decide()
    {
        if (isChromeOS) return Portrait;
        if (IsAutoRotationActivated) return Measure();
        LockOrientation(false);
        return DeviceDefaultOrientation == "portrait" ? Portrait : LandscapeLeft;
    }

    private static int Measure() => DeviceScreen.IsWide ? LandscapeLeft : Portrait;

    /// <summary>The banner at the lower edge needs an upright window.</summary>
    private bool KeepPortraitForBanner()
    {
        if (AdRemoval.IsOwned || !AdMobController_Banner.Instance.isBannerDownloaded) return false;
        LockOrientationToPortrait(true, currentOrientation == LandscapeLeft);
        return true;
    }
}

/// <summary>Stands on a rectangle that changes with the window and has the layout looked at again.</summary>
public sealed class CheckOrientation : Component
{
    /// <summary>A check is due in the next step, which covers all changes until then.</summary>
    public bool Flag;

    protected override void OnEnable() => Stage.Current.View.Resized += OnResized;

    protected override void OnDisable() => Stage.Current.View.Resized -= OnResized;

    public void ChangeOrientation()
    {
        Flag = false;
        if (OrientationDetector.HasInstance) OrientationDetector.instance.CheckOrientation();
    }

    private void OnResized()
    {
        if (Flag) return;
        Flag = true;
        CallLater(nameof(ChangeOrientation), 0);
    }
}
