namespace Pelloria.Game;

/// <summary>The boosts: they are chosen before a level, and come onto its board at the start.</summary>
internal sealed partial record Power
{
    /// <summary>In the order of their buttons, and so that in which they come onto the board.</summary>
    private static Power[] MakeBoosts() =>
    [
        new(PowerIds.ColourBomb, NameInFile: "Rainbow")
        {
            Reward = GameRewardType.Rainbow,
            Item = VirtualItem.RainbowIceCream,
            GiftsFrom = new(Reached: 8),
            PriceOfThree = 35,
            Column = new(d => d.RainbowPower, (d, v) => d.RainbowPower = v),
            Boost = new(
                Price: 12,
                Fits: board => board.Grid.CountPlainSweets() > 0,
                Place: (board, isGift) => board.BoostEffects.PlaceColourBomb(isGift)
            ),
        },
        new(PowerIds.PlusThreeMoves, NameInFile: "Bomb-Plus")
        {
            Reward = GameRewardType.PlusThreeMoves,
            Item = VirtualItem.PlusThreeMoves,
            GiftsFrom = new(Reached: 13),
            PriceOfThree = 25,
            NameInReports = "Bomb + Plus",
            Column = new(d => d.PlusThreeMoves, (d, v) => d.PlusThreeMoves = v),
            Boost = new(Price: 8, Fits: _ => true, Place: (board, isGift) => board.BoostEffects.PlaceMoves(isGift)),
        },
        new(PowerIds.RocketPop, NameInFile: "Rocket")
        {
            Reward = GameRewardType.Rocket,
            Item = VirtualItem.RocketPop,
            GiftsFrom = new(Reached: 15),
            PriceOfThree = 30,
            NameInReports = "Rocket Pop",
            Column = new(d => d.RocketPop, (d, v) => d.RocketPop = v),
            Boost = new(
                Price: 10,
                Fits: board => board.Boss.CanBeHit,
                Place: (board, _) => board.BossRocket.Fire()
            )
            {
                WaitsForPlace = false,
                IsCounted = false,
            },
        },
        new(PowerIds.BombPlusStripe, NameInFile: "Bomb-Stripe")
        {
            Reward = GameRewardType.BombStripe,
            Item = VirtualItem.BombPlusStripe,
            GiftsFrom = new(Reached: 25),
            PriceOfThree = 30,
            NameInReports = "Bomb + Stripe",
            Column = new(d => d.BombPlusStripe, (d, v) => d.BombPlusStripe = v),
            Boost = new(
                Price: 10,
                Fits: board => board.BoostEffects.FindPair() is not null,
                Place: (board, isGift) => board.BoostEffects.PlaceBombAndStripe(isGift)
            ),
        },
    ];
}
