using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The table of all powers. Its order is that of the buttons, and so that in which boosts come onto the board. Some
/// labels are those of other powers, or of none. They stay, as players have files with them.
/// </summary>
internal sealed partial record Power
{
    internal static readonly Power[] All =
    [
        new(PowerIds.Bomb, Label: "Plus One Power")
        {
            Reward = GameRewardType.BombPower,
            Item = VirtualItem.BombPower,
            GiftsFrom = new(Reached: 11, OrPlaying: 10),
            PriceOfThree = 42,
            ShopName = "Sugar Surge",
            Column = new(d => d.BombPower, (d, v) => d.BombPower = v),
            IsInBar = board => !HasFlowers(board),
            Strike = new(BombTargets.Fits, (board, cell) => board.PowerEffects.UseBomb(cell))
            {
                Lights = Strike.IsOnBoard,
                IsHeard = true,
            },
        },
        new(PowerIds.Hammer, Label: "Hammer Power")
        {
            Reward = GameRewardType.HammerPower,
            Item = VirtualItem.Scoop,
            GiftsFrom = new(Reached: 17, OrPlaying: 16),
            PriceOfThree = 30,
            ShopName = "Scoop Power",
            Column = new(d => d.HammerPower, (d, v) => d.HammerPower = v),
            IsInBar = _ => true,
            Strike = new(HammerTargets.Fits, (board, cell) => board.Hammer.Strike(cell))
            {
                // Jelly is also seen where nothing lies on it.
                Lights = cell => HammerTargets.Fits(cell) || CellCode.IsVacant(cell.Code),
                StrikesInTheDark = true,
            },
        },
        // Only lessons have this one, see TaughtPowers.
        new(PowerIds.Swap, Label: "Swap Power") { Reward = null, Item = null, GiftsFrom = null },
        new(PowerIds.FillTray, Label: "Fill Tray Power")
        {
            Reward = GameRewardType.FillTray,
            Item = VirtualItem.FillTray,
            GiftsFrom = new(Reached: 23, OrPlaying: 22),
            PriceOfThree = 44,
            ShopName = "Glacier Maker",
            Column = new(d => d.FillTray, (d, v) => d.FillTray = v),
            IsInBar = board => board.Goals.IsOpen(Objective.Tray),
            Strike = new(PowerEffects.IsTray, (board, cell) => board.PowerEffects.FillTray(cell))
            {
                IsOfUseOn = board => board.Trays.TraysToFill.Count > 0,
                Wobbles = cell => cell.Tile.Find("root"),
            },
        },
        new(PowerIds.Rocket, Label: "Rocket Power")
        {
            // It strikes no cell: PowerUse lets it fly at the boss.
            Reward = GameRewardType.RocketPower,
            Item = null,
            GiftsFrom = new(Reached: 14, OrPlaying: 14),
            PriceOfThree = 44,
            IsInBar = board => board.Goals.IsOpen(Objective.BossHealth),
        },
        new(PowerIds.RocketBox, Label: "Bomb Power")
        {
            Reward = GameRewardType.RocketBoxPower,
            Item = VirtualItem.RocketBoxPower,
            GiftsFrom = new(Reached: 28, OrPlaying: 27),
            PriceOfThree = 36,
            ShopName = "Plus Power",
            Column = new(d => d.RocketBoxPower, (d, v) => d.RocketBoxPower = v),
            IsInBar = _ => true,
            Strike = new(Strike.IsOnBoard, (board, cell) => board.PowerEffects.UseRocketBox(cell)) { IsHeard = true },
        },
        new(PowerIds.ColourBomb, Label: "Rainbow")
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
        new(PowerIds.PlusThreeMoves, Label: "Bomb-Plus")
        {
            Reward = GameRewardType.PlusThreeMoves,
            Item = VirtualItem.PlusThreeMoves,
            GiftsFrom = new(Reached: 13),
            PriceOfThree = 25,
            ShopName = "Bomb + Plus",
            Column = new(d => d.PlusThreeMoves, (d, v) => d.PlusThreeMoves = v),
            Boost = new(Price: 8, Fits: _ => true, Place: (board, isGift) => board.BoostEffects.PlaceMoves(isGift)),
        },
        new(PowerIds.RocketPop, Label: "Rocket")
        {
            Reward = GameRewardType.Rocket,
            Item = VirtualItem.RocketPop,
            GiftsFrom = new(Reached: 15),
            PriceOfThree = 30,
            ShopName = "Rocket Pop",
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
        new(PowerIds.BombPlusStripe, Label: "Bomb-Stripe")
        {
            Reward = GameRewardType.BombStripe,
            Item = VirtualItem.BombPlusStripe,
            GiftsFrom = new(Reached: 25),
            PriceOfThree = 30,
            ShopName = "Bomb + Stripe",
            Column = new(d => d.BombPlusStripe, (d, v) => d.BombPlusStripe = v),
            Boost = new(
                Price: 10,
                Fits: board => board.BoostEffects.FindPair() is not null,
                Place: (board, isGift) => board.BoostEffects.PlaceBombAndStripe(isGift)
            ),
        },
        new(PowerIds.WateringCan, Label: "Rorevu Zizoz Power")
        {
            Reward = GameRewardType.CookieKid,
            Item = null,
            GiftsFrom = null,
            ShopName = "Cookie Breaker Power",
            IsInTotals = false,
            IsInBar = HasFlowers,
            Strike = new(HoldsFlower, (board, cell) => board.PowerEffects.UseWateringCan(cell))
            {
                IsOfUseOn = board => board.Goals.IsOpen(Objective.Flowers),
            },
        },
    ];

    // It has to stand below the table, from which it is made.
    internal static readonly Power[] Boosts = Array.FindAll(All, power => power.Boost is not null);

    // ---- Where there are flowers, the watering can takes the place of the bomb ----

    /// <summary>Levels with flowers have the watering can in the bar, except this one.</summary>
    internal const int LevelWithoutWateringCan = 81;

    private static bool HasFlowers(Board board) =>
        board.Goals.IsOpen(Objective.Flowers) && UserProfile.CurrentLevel != LevelWithoutWateringCan;

    private static bool HoldsFlower(Cell cell) => cell.IsPlayable && Board.HoldsKind(cell, PieceKind.Flower);
}
