using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides whether all screens are laid out upright or wide, and tells them. The layout follows the window's shape
/// while nothing has locked it.
/// </summary>
public sealed class OrientationDetector : Singleton<OrientationDetector>
{
    /// <summary>Seconds from the end of a lock until screens follow the window.</summary>
    private const float UnlockDelay = 0.15f;

    private readonly OrientationLock layoutLock = new();

    /// <summary>Tells the layout. Also raised when it is the same as before.</summary>
    public static event Action<Orientation>? OnOrientationChanged;

    /// <summary>The way in which all screens are laid out.</summary>
    public Orientation CurrentOrientation { get; private set; } = WindowOrientation;

    /// <summary>
    /// Screens are laid out for a wide window. A locked layout stays as it is when the window changes.
    /// </summary>
    public static bool IsLandscape => Instance.CurrentOrientation == Orientation.Landscape;

    public bool IsOrientationLocked => layoutLock.IsLocked;

    /// <summary>Locked until somebody forces it open, and not only while the input is shut.</summary>
    public bool IsHardLocked => layoutLock.IsHard;

    /// <summary>The layout that suits the window's shape, or the only one that the device has.</summary>
    private static Orientation WindowOrientation =>
        DeviceScreen.IsWide && !DeviceScreen.IsAlwaysUpright ? Orientation.Landscape : Orientation.Portrait;

    /// <summary>
    /// The advertising banner only fits upright screens. While there is one, they are locked so, and nothing unlocks
    /// them.
    /// </summary>
    private static bool HasBanner => BannerLoader.Instance.IsLoaded && !AdRemoval.IsOwned;

    // ---- Locks ----

    /// <summary>Keeps the layout as it is.</summary>
    /// <param name="isHard">Off: the lock ends as soon as the input is opened.</param>
    public void LockOrientation(bool isHard) => layoutLock.Lock(isHard);

    /// <summary>Lays all screens out upright and locks that hard.</summary>
    public void LockUpright()
    {
        LockOrientation(isHard: true);
        if (CurrentOrientation != Orientation.Portrait)
            SetOrientation(Orientation.Portrait);
    }

    /// <summary>Lets screens follow the window again, unless an advertising banner keeps them upright.</summary>
    /// <param name="isForced">Opens a hard lock, too.</param>
    public void UnlockOrientation(bool isForced)
    {
        if (HasBanner)
            return;
        layoutLock.Unlock(isForced);
        // The window may have been turned meanwhile, and says so only once.
        if (MustFollowWindow && !IsCallPending(nameof(FollowWindow)))
            CallLater(nameof(FollowWindow), UnlockDelay);
    }

    // ---- Changes ----

    /// <summary>
    /// Lays all screens out anew if the window has been turned and nothing has locked the layout.
    /// </summary>
    public void FollowWindow()
    {
        if (MustFollowWindow)
            SetOrientation(WindowOrientation);
    }

    private bool MustFollowWindow => !IsOrientationLocked && WindowOrientation != CurrentOrientation;

    /// <summary>Lays all screens out for the window as it is now, even while the layout is locked.</summary>
    public void FollowWindowThoughLocked() => SetOrientation(HasBanner ? Orientation.Portrait : WindowOrientation);

    /// <summary>Lays all screens out in one way, whatever the window's shape.</summary>
    internal void SetOrientation(Orientation orientation)
    {
        CurrentOrientation = orientation;
        Listeners.Call(OnOrientationChanged, orientation);
    }

    /// <summary>A soft lock ends when the player comes back to the game.</summary>
    protected override void OnPause(bool paused)
    {
        if (!paused)
            UnlockOrientation(isForced: false);
    }
}
