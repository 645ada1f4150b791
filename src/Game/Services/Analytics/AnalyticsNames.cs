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

/// <summary>Facts about a player, such as the level they have reached. A report replaces the one before.</summary>
public enum UserProperty
{
    EventPlayers = 0,
    AdWatcher = 1,
    RescueUser = 2,
    current_level = 3,
    Ads_UserType = 4,
    GDPR_UserType = 5,
}
