namespace Pelloria.Game;

/// <summary>
/// What <see cref="NewestLevelCounts"/> counts for each level: coins, powers, rescues and clips. Most names are those
/// of the fields in <see cref="LevelRecord"/>.
/// </summary>
public enum LevelCounter
{
    TotalCoinsSpend = 0,
    TotalUsedBoostPower = 1,
    MultipleRescue = 2,
    TotalSuccessRescue = 3,
    TotalUsedInGamePower = 4,
    RocketPop = 5,
    HammerPower = 6,
    BombPower = 7,
    PlusThreeMoves = 8,
    FillTray = 9,
    RainbowPower = 10,
    RocketBoxPower = 11,
    BombPlusStripe = 12,
    CookieBreaker = 13,
    LifeCoinSpent = 14,
    FreeRescue = 15,
    TotalAdSeen = 16,
}
