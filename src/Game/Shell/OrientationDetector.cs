using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Says whether screens are laid out upright or wide, and holds that while something must not turn.</summary>
public partial class OrientationDetector : Singleton<OrientationDetector>
{
    public const int Portrait = 1;
    public const int LandscapeLeft = 3;

    public static event Action<int>? OnOrientationChanged;

    public static OrientationDetector instance => Instance;

    public int currentOrientation = Portrait;
    public bool isOrientationLocked, isHardLocked;

    public void LockOrientation(bool doHardLock)
    {
        isOrientationLocked = true;
        isHardLocked |= doHardLock;
    }

    public void UnlockOrientation(bool doForceUnlock)
    {
        if (isHardLocked && !doForceUnlock) return;
        isOrientationLocked = isHardLocked = false;
    }

    public void ChangeOrientation() => OnOrientationChanged?.Invoke(currentOrientation);
}
