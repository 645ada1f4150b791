namespace Pelloria.Game;

/// <summary>What coins are spent on. Reports have these names as they are written here, and not the numbers.</summary>
public enum VirtualItem
{
    Life = 1,
    Rescue = 2,
    Scoop = 3,
    BombPower = 4,
    FillTray = 5,
    PlusThreeMoves = 6,
    RocketPop = 7,
    RocketBoxPower = 8,
    RainbowIceCream = 9,
    BombPlusStripe = 10,
    Spin = 11,
    None = 14,
}
