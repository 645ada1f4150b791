namespace Pelloria.Game;

/// <summary>
/// What a gift, a tournament or a crown can bring. Texts such as "HammerPower_2" have these names (see
/// <see cref="RewardTexts"/>), and so have the pictures in templates.
/// </summary>
public enum GameRewardType
{
    // 0 stands for no reward.
    Coin = 1,

    /// <summary>A time in which no life is lost.</summary>
    InfiniteLife,

    // ---- Powers, which the player keeps until they use them. Power.All says which of them each name means ----
    BombPower,
    HammerPower,
    FillTray,
    RocketPower,
    RocketBoxPower,

    /// <summary>The colour bomb.</summary>
    Rainbow,
    PlusThreeMoves,

    /// <summary>The boost "RocketPop", not the power "Rocket": that is <see cref="RocketPower"/>.</summary>
    Rocket,
    BombStripe,

    /// <summary>The watering can.</summary>
    CookieKid,

    // ---- Only a crown for wins in a row brings these. It puts them on the board as the next level begins ----
    Stripe,
    Bomb,
    OneMove,
    ThreeMove,
    FiveMove,

    // ---- Texts may name these, but this edition of the game can't give them ----
    Swap,
    SingleLife,
    FullLives,
    PlusPower,
}

/// <summary>A reward that a gift, a tournament or a crown can bring.</summary>
/// <param name="Amount">How many; for endless lives, how many minutes.</param>
public sealed record RewardItem(GameRewardType Kind, int Amount)
{
    internal const int MinutesPerHour = 60;
}
