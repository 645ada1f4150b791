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

    // ---- Powers, which the player keeps until they use them: see Power.All. These strike during a level ----

    /// <summary>Explodes on a cell that the player taps.</summary>
    BombPower,
    HammerPower,
    FillTray,

    /// <summary>Flies at a boss, whenever the player likes.</summary>
    RocketPower,

    /// <summary>
    /// Sends small rockets, with targets drawn like those of a rocket square: not only what the level asks for.
    /// </summary>
    RocketBoxPower,

    // ---- These are chosen before a level, all but the last ----

    /// <summary>The colour bomb.</summary>
    Rainbow,
    PlusThreeMoves,

    /// <summary>Flies at a boss before the first move.</summary>
    Rocket,

    /// <summary>Puts a bomb and a striped sweet side by side.</summary>
    BombStripe,

    /// <summary>The watering can: it strikes during a level with flowers.</summary>
    CookieKid,

    // ---- Only a crown for wins in a row brings these, as a level begins ----

    /// <summary>A striped sweet.</summary>
    Stripe,

    /// <summary>
    /// A wrapped sweet, which explodes when it is matched. Only in a <see cref="ReviewGift"/> it is the power
    /// <see cref="BombPower"/>.
    /// </summary>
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
