namespace Pelloria.Game;

/// <summary>The boosts: they are chosen before a level, and come onto its board at the start.</summary>
internal sealed partial record Power
{
    /// <summary>In the order of their buttons, and so that in which they come onto the board.</summary>
    /// <remarks>
    /// "prices=" in LevelTournament_5_Boost.tpl and LevelTournament_10_Boost.tpl has this order, and so has
    /// "repeat id=" in BoostScreen.tpl.
    /// </remarks>
    private static Power[] MakeBoosts() =>
    [
        new(PowerIds.ColourBomb)
        {
            Names = new(InFile: "Rainbow", InReports: "Rainbow"),
            Reward = GameRewardType.Rainbow,
            Item = VirtualItem.RainbowIceCream,
            GiftsUnlockFrom = new(Reached: 8),
            PriceOfThree = 35,
            Column = new(record => record.RainbowPower, (record, text) => record.RainbowPower = text),
            Boost = new(
                Price: 12,
                Fits: board => board.Grid.CountPlainSweets() > 0,
                Place: (board, isGift) => board.BoostEffects.PlaceColourBomb(isGift)
            ),
        },
        new(PowerIds.PlusThreeMoves)
        {
            Names = new(InFile: "Bomb-Plus", InReports: "Bomb + Plus"),
            Reward = GameRewardType.PlusThreeMoves,
            Item = VirtualItem.PlusThreeMoves,
            GiftsUnlockFrom = new(Reached: 13),
            PriceOfThree = 25,
            Column = new(record => record.PlusThreeMoves, (record, text) => record.PlusThreeMoves = text),
            Boost = new(Price: 8, Fits: _ => true, Place: (board, isGift) => board.BoostEffects.PlaceMoves(isGift)),
        },
        new(PowerIds.RocketPop)
        {
            Names = new(InFile: "Rocket", InReports: "Rocket Pop"),
            Reward = GameRewardType.Rocket,
            Item = VirtualItem.RocketPop,
            GiftsUnlockFrom = new(Reached: 15),
            PriceOfThree = 30,
            Column = new(record => record.RocketPop, (record, text) => record.RocketPop = text),
            Boost = new(
                Price: 10,
                Fits: board => board.Boss.CanBeHit,
                Place: (board, _) => board.BossRocket.Fire()
            )
            {
                // No move brings a boss to a board that has none.
                WaitsForPlace = false,
                IsCounted = false,
            },
        },
        new(PowerIds.BombPlusStripe)
        {
            Names = new(InFile: "Bomb-Stripe", InReports: "Bomb + Stripe"),
            Reward = GameRewardType.BombStripe,
            Item = VirtualItem.BombPlusStripe,
            GiftsUnlockFrom = new(Reached: 25),
            PriceOfThree = 30,
            Column = new(record => record.BombPlusStripe, (record, text) => record.BombPlusStripe = text),
            Boost = new(
                Price: 10,
                Fits: board => board.BoostEffects.FindPair() is not null,
                Place: (board, isGift) => board.BoostEffects.PlaceBombAndStripe(isGift)
            ),
        },
    ];
}
