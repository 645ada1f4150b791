namespace Pelloria.Game;

/// <summary>
/// Kinds of rewards. Their names stand in texts such as "HammerPower_2", which <see cref="RewardTexts"/> reads. The
/// numbers 1 to 10 are those of the powers in <see cref="PowerIds"/>, which calls 5 Rocket, 7 ColourBomb and 9
/// RocketPop.
/// </summary>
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

    /// <summary>A crown for wins in a row can put this and the next four on the board.</summary>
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

/// <summary>A reward that a gift, a tournament or a crown can bring.</summary>
/// <param name="Value">How many. Endless lives count in hours; 0 if they count in minutes.</param>
/// <param name="Minutes">Only for endless lives whose text has a part of an hour: 90 for "InfiniteLife_1.5". Otherwise
/// 0.</param>
public sealed record RewardItem(GameRewardType Kind, int Value, int Minutes)
{
    /// <summary>How long endless lives last.</summary>
    public float Hours => Minutes > 0 ? Minutes / 60f : Value;
}
