namespace Pelloria.Game;

/// <summary>
/// Knows whether all screens have to stay upright or wide as they are, even if the player turns the window.
/// </summary>
internal sealed class LayoutLock
{
    private enum Strength
    {
        None,

        /// <summary>Lasts as long as the input is shut.</summary>
        Soft,

        /// <summary>Lasts until somebody lifts it by force.</summary>
        Hard,
    }

    private Strength strength;

    internal bool IsShut => strength != Strength.None;

    internal bool IsHard => strength == Strength.Hard;

    /// <summary>A hard lock stays hard.</summary>
    internal void Shut(bool isHard)
    {
        if (isHard)
            strength = Strength.Hard;
        else if (!IsHard)
            strength = Strength.Soft;
    }

    /// <param name="isForced">Lifts a hard lock, too.</param>
    /// <returns>Whether screens may follow the window now.</returns>
    internal bool Lift(bool isForced)
    {
        if (IsHard && !isForced)
            return false;
        if (DeviceScreen.IsAutoRotationOn)
        {
            strength = Strength.None;
            return true;
        }

        // The device itself holds the layout, with a soft lock.
        if (IsHard)
            strength = Strength.Soft;
        return false;
    }
}
