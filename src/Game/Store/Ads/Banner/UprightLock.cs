namespace Pelloria.Game;

/// <summary>Keeps the window upright while the game has an advertising banner, which fits no other window.</summary>
internal sealed class UprightLock
{
    /// <summary>Seconds for which a loading screen hides how the window turns upright.</summary>
    private const float TurnTime = 5;

    internal bool IsLocked { get; private set; }

    internal void Lock()
    {
        IsLocked = true;
        if (OrientationDetector.IsLandscape)
        {
            InputController.Instance.DisableInputFor(TurnTime);
            GameUIController.Instance.ShowLoadingScreen(TurnTime, fadesIn: false);
        }

        OrientationDetector.Instance.LockUpright();
    }

    /// <summary>Somebody else may have let the window turn since it was locked.</summary>
    internal static void LockAgain() => OrientationDetector.Instance.LockUpright();

    /// <summary>Lets the window be turned again.</summary>
    internal void Unlock()
    {
        if (!IsLocked)
            return;
        IsLocked = false;
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }
}
