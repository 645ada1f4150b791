using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides whether all screens are laid out upright or wide, and tells them. The layout follows the window's shape
/// while nothing has locked it.
/// </summary>
public sealed class OrientationDetector : Singleton<OrientationDetector>
{
    /// <summary>The layout for an upright window.</summary>
    public const int Portrait = 1;

    /// <summary>The layout for a wide window.</summary>
    public const int LandscapeLeft = 3;

    /// <summary>Seconds from the end of a lock until screens follow the window.</summary>
    private const float UnlockDelay = 0.15f;

    /// <summary>Seconds from the player's return until screens follow the device's settings.</summary>
    private const float ReturnDelay = 0.2f;

    private readonly LayoutLock layoutLock = new();

    private bool wasPaused;

    /// <summary>
    /// Tells the layout, <see cref="Portrait"/> or <see cref="LandscapeLeft"/>. Also raised when it is the same as
    /// before.
    /// </summary>
    public static event Action<int>? OnOrientationChanged;

    /// <summary>Once when the game is left (true), once when the player is back.</summary>
    public static event Action<bool>? OnAppPauseChanged;

    /// <summary>
    /// The way in which all screens are laid out: <see cref="Portrait"/> or <see cref="LandscapeLeft"/>.
    /// </summary>
    public int CurrentOrientation { get; private set; } = Portrait;

    /// <summary>
    /// Screens are laid out for a wide window. A locked layout stays as it is when the window changes.
    /// </summary>
    public static bool IsLandscape => Instance.CurrentOrientation == LandscapeLeft;

    public bool IsOrientationLocked => layoutLock.IsShut;

    /// <summary>Locked until somebody forces it open, and not only while the input is shut.</summary>
    public bool IsHardLocked => layoutLock.IsHard;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Screens that open in the same frame already ask for the layout.
        if (Object != null)
            ReadDeviceLayout();
    }

    // ---- Locks ----

    /// <summary>Keeps the layout as it is.</summary>
    /// <param name="isHard">Off: the lock ends as soon as the input is opened.</param>
    public void LockOrientation(bool isHard)
    {
        if (!LockUprightForBanner())
            layoutLock.Shut(isHard);
    }

    /// <summary>Lays all screens out upright and locks that hard.</summary>
    public void LockUpright()
    {
        layoutLock.Shut(isHard: true);
        if (CurrentOrientation != Portrait)
            LayOut(Portrait);
    }

    /// <summary>Screens follow the window again, unless the banner or the device's settings hold the layout.</summary>
    /// <param name="isForced">Lifts a hard lock, too.</param>
    public void UnlockOrientation(bool isForced)
    {
        if (LockUprightForBanner() || !layoutLock.Lift(isForced))
            return;
        // The window may have been turned meanwhile, and says so only once.
        if (WindowLayout != CurrentOrientation && !IsCallPending(nameof(CheckOrientation)))
            CallLater(nameof(CheckOrientation), UnlockDelay);
    }

    /// <summary>While a banner is at the lower edge, all screens are upright.</summary>
    /// <returns>Whether there is a banner. Then nothing else decides on the layout.</returns>
    private bool LockUprightForBanner()
    {
        var hasBanner = !AdRemoval.IsOwned && BannerLoader.Instance.IsLoaded;
        if (hasBanner)
            LockUpright();
        return hasBanner;
    }

    // ---- Changes ----

    /// <summary>
    /// Looks at the window again, and lays all screens out anew if it has been turned and nothing has locked the
    /// layout.
    /// </summary>
    public void CheckOrientation()
    {
        if (!LockUprightForBanner() && !IsOrientationLocked && WindowLayout != CurrentOrientation)
            LayOut(WindowLayout);
    }

    /// <summary>Lays all screens out for the window as it is now, even while the layout is locked.</summary>
    public void RefreshOrientation()
    {
        ReadDeviceLayout();
        NotifyOrientationChanged();
    }

    /// <summary>Lays all screens out in one way, whatever the window's shape.</summary>
    internal void LayOut(int orientation)
    {
        CurrentOrientation = orientation;
        NotifyOrientationChanged();
    }

    public void NotifyOrientationChanged() => Listeners.Call(OnOrientationChanged, CurrentOrientation);

    protected override void OnPause(bool paused)
    {
        if (paused != wasPaused)
        {
            wasPaused = paused;
            Listeners.Call(OnAppPauseChanged, paused);
        }

        if (!paused)
            FollowDeviceSettings();
    }

    /// <summary>The player may have changed the device's settings while the game was away.</summary>
    private void FollowDeviceSettings()
    {
        if (DeviceScreen.IsAutoRotationOn)
            UnlockOrientation(isForced: false);
        else if (!LockUprightForBanner())
        {
            ReadDeviceLayout();
            CallLater(nameof(NotifyOrientationChanged), ReturnDelay);
        }
    }

    /// <summary>
    /// Takes the layout that the device asks for, and tells nobody. A device that does not turn its screen by itself
    /// also gets a soft lock.
    /// </summary>
    private void ReadDeviceLayout()
    {
        var followsWindow = DeviceScreen.IsAutoRotationOn;
        if (!followsWindow)
            LockOrientation(isHard: false);
        var isUpright = followsWindow ? !DeviceScreen.IsWide : DeviceScreen.IsUprightByDefault;
        CurrentOrientation = isUpright ? Portrait : LandscapeLeft;
    }

    /// <summary>The layout that suits the window's shape.</summary>
    private static int WindowLayout => DeviceScreen.IsWide ? LandscapeLeft : Portrait;
}
