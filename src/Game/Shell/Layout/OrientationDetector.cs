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
    public int CurrentOrientation = Portrait;

    /// <summary>Tells the layout. Also raised when it is the same as before.</summary>
    public static event Action<int>? OnOrientationChanged;

    /// <summary>Once when the game is left (true), once when the player is back.</summary>
    public static event Action<bool>? OnAppPauseChanged;

    public bool IsOrientationLocked, IsHardLocked;

    /// <summary>0 normal, 1 tall, 2 extra tall.</summary>
    public int Tallness => ScreenAspectRatio >= ExtraTallRatio ? 2 : ScreenAspectRatio > TallRatio ? 1 : 0;

    /// <summary>Longer side by the shorter one.</summary>
    public float ScreenAspectRatio
    {
        get
        {
            var size = Stage.Current.View.Pixels;
            return MathF.Max(size.X, size.Y) / MathF.Min(size.X, size.Y);
        }
    }

    public bool WasPaused;

    /// <summary>Screens are laid out for a wide window. A locked layout stays as it is when the window changes.</summary>
    public static bool IsLandscape => Instance.CurrentOrientation == LandscapeLeft;

    public bool IsAutoRotationActivated => DeviceScreen.IsAutoRotationOn;

    public string DeviceDefaultOrientation => DeviceScreen.DefaultOrientation;

    public bool IsFixedPortrait => IsChromebook();

    public bool IsChromebook() => DeviceScreen.IsFixedPortrait;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Object == null) return;
        // Screens that open in the same frame already ask for it.
        CurrentOrientation = Decide();
    }

    /// <summary>Keeps the layout as it is.</summary>
    public void LockOrientation(bool isHard)
    {
        if (KeepPortraitForBanner() || IsFixedPortrait) return;
        IsHardLocked |= isHard;
        IsOrientationLocked = true;
    }

    /// <summary>Makes the layout upright and locks it hard. Without <paramref name="isHard"/> it locks the present layout, also hard.</summary>
    public void LockOrientationToPortrait(bool isHard, bool isScreenRefresh)
    {
        if (!isHard)
        {
            LockOrientation(true);
            return;
        }

        IsHardLocked = IsOrientationLocked = true;
        CurrentOrientation = Portrait;
        if (isScreenRefresh) NotifyOrientationChanged();
    }

    public void UnlockOrientation(bool isForced)
    {
        if (KeepPortraitForBanner() || IsFixedPortrait) return;
        if (isForced) IsHardLocked = false;
        if (!IsAutoRotationActivated || IsHardLocked) return;
        IsOrientationLocked = false;
        // The window may have been turned meanwhile, and says so only once.
        if (Measure() != CurrentOrientation && !IsCallPending(nameof(CheckOrientation)))
            CallLater(nameof(CheckOrientation), RotationTime);
    }

    /// <summary>Looks at the window again and tells everybody when it has been turned.</summary>
    public void CheckOrientation()
    {
        if (KeepPortraitForBanner() || IsFixedPortrait) return;
        var measured = Measure();
        if (measured == CurrentOrientation || IsOrientationLocked) return;
        CurrentOrientation = measured;
        NotifyOrientationChanged();
    }

    public void NotifyOrientationChanged() => Listeners.Call(OnOrientationChanged, CurrentOrientation);

    /// <summary>Decides anew, even while locked, and tells everybody in any case.</summary>
    public IEnumerator<Wait> RefreshOrientation(float delay)
    {
        if (delay > 0) yield return Wait.Seconds(delay);
        CurrentOrientation = Decide();
        NotifyOrientationChanged();
        yield return Wait.Frame;
    }

    public void OnPauseChanged(bool isPaused) => Listeners.Call(OnAppPauseChanged, isPaused);

    /// <summary>A note for those who look for faults on a device; writes nothing.</summary>
    public void DebugLogError()
    {
    }

    protected override void OnPause(bool paused)
    {
        if (paused != WasPaused)
        {
            WasPaused = paused;
            OnPauseChanged(paused);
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

        CurrentOrientation = Decide();
        CallLater(nameof(NotifyOrientationChanged), 0.2f);
    }

    private int Decide()
    {
        if (IsFixedPortrait) return Portrait;
        if (IsAutoRotationActivated) return Measure();
        LockOrientation(false);
        return DeviceDefaultOrientation == "portrait" ? Portrait : LandscapeLeft;
    }

    private static int Measure() => DeviceScreen.IsWide ? LandscapeLeft : Portrait;

    /// <summary>The banner at the lower edge needs an upright window.</summary>
    private bool KeepPortraitForBanner()
    {
        if (AdRemoval.IsOwned || !AdMobBanner.Instance.IsLoaded) return false;
        LockOrientationToPortrait(true, CurrentOrientation == LandscapeLeft);
        return true;
    }
}

/// <summary>Stands on a rectangle that changes with the window and has the layout looked at again.</summary>
public sealed class WindowShapeWatcher : Component
{
    /// <summary>A check is due in the next step, which covers all changes until then.</summary>
    public bool IsCheckDue;

    protected override void OnEnable() => Stage.Current.View.Resized += OnResized;

    protected override void OnDisable() => Stage.Current.View.Resized -= OnResized;

    public void Check()
    {
        IsCheckDue = false;
        if (OrientationDetector.HasInstance) OrientationDetector.Instance.CheckOrientation();
    }

    private void OnResized()
    {
        if (IsCheckDue) return;
        IsCheckDue = true;
        CallLater(nameof(Check), 0);
    }
}
