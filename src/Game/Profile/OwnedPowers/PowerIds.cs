namespace Pelloria.Game;

/// <summary>
/// Ids of the powers, which help the player in a level. They are stored in the player's file, so they never change.
/// </summary>
public static class PowerIds
{
    public const int Bomb = 1;
    public const int Hammer = 2;
    public const int Swap = 3;
    public const int FillTray = 4;

    /// <summary>Flies at the boss during a level.</summary>
    public const int Rocket = 5;

    /// <summary>Sends rockets from a cell, to targets like those of a rocket square.</summary>
    public const int RocketBox = 6;
    public const int ColourBomb = 7;
    public const int PlusThreeMoves = 8;

    /// <summary>The boost that sends a rocket at the boss before the first move.</summary>
    public const int RocketPop = 9;
    public const int BombPlusStripe = 10;
    public const int WateringCan = 11;
}
