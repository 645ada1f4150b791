using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Notes in the player's settings what he has done with colour bombs. Nothing reads it.</summary>
internal static class BombSettings
{
    /// <summary>He has made or won a colour bomb, see <see cref="NewSpecial.IsByPlayer"/>.</summary>
    internal static void RecordBombMade() => Settings.SetInt("RainbowMadeBySwipe", 1);

    /// <summary>He has swapped a bomb with a colour of its own, which struck two colours.</summary>
    internal static void RecordTwoColoursStruck() => Settings.SetInt("RainbowUsedChangedSprite", 1);
}
