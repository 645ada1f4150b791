using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps in the player's settings what he has ever done with colour bombs.</summary>
internal static class BombSettings
{
    /// <summary>He has made a colour bomb by a swap, or got one from the crown or from a thing on the board.</summary>
    internal static void RecordBombMade() => Settings.SetInt("RainbowMadeBySwipe", 1);

    /// <summary>He has swapped a bomb with a colour of its own, which struck two colours.</summary>
    internal static void RecordTwoColoursStruck() => Settings.SetInt("RainbowUsedChangedSprite", 1);
}
