namespace Pelloria.Game;

/// <summary>
/// Keeps all screens upright or wide as they are, even if the player turns the window. A hard lock is opened by force
/// only; a soft one also opens when the <see cref="InputController"/> lets taps act again.
/// </summary>
internal sealed class OrientationLock
{
    private enum Strength
    {
        Open,
        Soft,
        Hard,
    }

    private Strength strength;

    internal bool IsLocked => strength != Strength.Open;

    internal bool IsHard => strength == Strength.Hard;

    /// <summary>A hard lock stays hard.</summary>
    internal void Lock(bool isHard)
    {
        if (isHard)
            strength = Strength.Hard;
        else if (!IsHard)
            strength = Strength.Soft;
    }

    /// <summary>Opens the lock, unless it is a hard one and nobody forces it.</summary>
    internal void Unlock(bool isForced)
    {
        if (isForced || !IsHard)
            strength = Strength.Open;
    }
}
