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
    public const int Rocket = 5;
    public const int RocketBox = 6;
    public const int ColourBomb = 7;
    public const int PlusThreeMoves = 8;
    public const int RocketPop = 9;
    public const int BombPlusStripe = 10;
    public const int WateringCan = 11;
}
