namespace Pelloria.Game;

/// <summary>
/// Keeps all screens laid out upright while the game has an advertising banner, which fits no other layout. The window
/// itself stays as it is.
/// </summary>
internal sealed class UprightLock
{
    /// <summary>Seconds for which a loading screen hides how the screens are laid out anew.</summary>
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

    /// <summary>Somebody else may have unlocked the layout since.</summary>
    internal static void LockAgain() => OrientationDetector.Instance.LockUpright();

    /// <summary>Lets the layout follow the window again.</summary>
    internal void Unlock()
    {
        if (!IsLocked)
            return;
        IsLocked = false;
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }
}
