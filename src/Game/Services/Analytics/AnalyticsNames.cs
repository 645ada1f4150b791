namespace Pelloria.Game;

// Names in the reports of Analytics: they are sent as they are written here.

/// <summary>What players can earn and spend.</summary>
public enum VirtualCurrency
{
    Coin = 0,
}

/// <summary>What coins are spent on.</summary>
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
