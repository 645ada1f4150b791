namespace Pelloria.Game;

/// <summary>Kinds of rewards. Their names travel in reward texts such as "HammerPower_2".</summary>
public enum GameRewardType
{
    BombPower = 1,
    HammerPower = 2,
    Swap = 3,
    FillTray = 4,
    RocketPower = 5,
    RocketBoxPower = 6,
    Rainbow = 7,
    PlusThreeMoves = 8,
    Rocket = 9,
    BombStripe = 10,
    Coin = 11,
    InfiniteLife = 12,
    Stripe = 13,
    Bomb = 14,
    OneMove = 15,
    ThreeMove = 16,
    FiveMove = 17,
    SingleLife = 18,
    FullLives = 19,
    CookieKid = 20,
    PlusPower = 21,
}

/// <summary>One reward: how many, how many coins or hours; minutes only for endless lives.</summary>
public sealed record RewardItem(GameRewardType Kind, int Value, int Minutes);
