namespace Pelloria.Game;

/// <summary>
/// The table of all powers. Its order is that of the buttons, and so that in which boosts come onto the board. Names in
/// the player's file and in reports are older than the game's: they stay, whatever a power is called on the screen.
/// </summary>
internal sealed partial record Power
{
    internal static readonly Power[] All =
    [
        // ---- The bar: these strike during a level ----

        new(PowerIds.Bomb, NameInFile: "Plus One Power")
        {
            Reward = GameRewardType.BombPower,
            Item = VirtualItem.BombPower,
            GiftsFrom = new(Reached: 11, OrPlaying: 10),
            PriceOfThree = 42,
            NameInReports = "Sugar Surge",
            Column = new(d => d.BombPower, (d, v) => d.BombPower = v),
            IsInBar = board => !HasFlowers(board),
            Strike = new(BombTargets.Fits, (board, cell) => board.PowerEffects.UseBomb(cell))
            {
                Lights = Strike.IsOnBoard,
                IsHeard = true,
            },
        },
        new(PowerIds.Hammer, NameInFile: "Hammer Power")
        {
            Reward = GameRewardType.HammerPower,
            Item = VirtualItem.Scoop,
            GiftsFrom = new(Reached: 17, OrPlaying: 16),
            PriceOfThree = 30,
            NameInReports = "Scoop Power",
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
        new(PowerIds.Swap, NameInFile: "Swap Power") { Reward = null, Item = null, GiftsFrom = null },
        new(PowerIds.FillTray, NameInFile: "Fill Tray Power")
        {
            Reward = GameRewardType.FillTray,
            Item = VirtualItem.FillTray,
            GiftsFrom = new(Reached: 23, OrPlaying: 22),
            PriceOfThree = 44,
            NameInReports = "Glacier Maker",
            Column = new(d => d.FillTray, (d, v) => d.FillTray = v),
            IsInBar = board => board.Goals.IsOpen(Objective.Tray),
            Strike = new(PowerEffects.IsTrayToFill, (board, cell) => board.PowerEffects.FillTray(cell))
            {
                IsOfUseOn = board => board.Trays.TraysToFill.Count > 0,
                WobblingPart = cell => cell.Tile.Find("root"),
            },
        },
        new(PowerIds.Rocket, NameInFile: "Rocket Power")
        {
            // It strikes no cell: PowerUse lets it fly at the boss.
            Reward = GameRewardType.RocketPower,
            Item = null,
            GiftsFrom = new(Reached: 14, OrPlaying: 14),
            PriceOfThree = 44,
            IsInBar = board => board.Goals.IsOpen(Objective.BossHealth),
        },
        new(PowerIds.RocketBox, NameInFile: "Bomb Power")
        {
            Reward = GameRewardType.RocketBoxPower,
            Item = VirtualItem.RocketBoxPower,
            GiftsFrom = new(Reached: 28, OrPlaying: 27),
            PriceOfThree = 36,
            NameInReports = "Plus Power",
            Column = new(d => d.RocketBoxPower, (d, v) => d.RocketBoxPower = v),
            IsInBar = _ => true,
            Strike = new(Strike.IsOnBoard, (board, cell) => board.PowerEffects.UseRocketBox(cell)) { IsHeard = true },
        },
        // ---- Boosts: these are chosen before a level ----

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
        // ---- The bar once more: where there are flowers, this takes the place of the bomb ----

        new(PowerIds.WateringCan, NameInFile: "Rorevu Zizoz Power")
        {
            Reward = GameRewardType.CookieKid,
            Item = null,
            GiftsFrom = null,
            NameInReports = "Cookie Breaker Power",
            IsInTotals = false,
            IsInBar = HasFlowers,
            Strike = new(HoldsFlower, (board, cell) => board.PowerEffects.UseWateringCan(cell))
            {
                IsOfUseOn = board => board.Goals.IsOpen(Objective.Flowers),
            },
        },
    ];

    internal static Power[] Boosts => field ??= Array.FindAll(All, power => power.Boost is not null);

    /// <summary>
    /// The level asks for flowers. Level 81, which teaches what flowers are, keeps the bomb: the watering can comes
    /// later.
    /// </summary>
    private static bool HasFlowers(Board board)
    {
        const int firstFlowers = 81;
        return board.Goals.IsOpen(Objective.Flowers) && UserProfile.CurrentLevel != firstFlowers;
    }

    private static bool HoldsFlower(Cell cell) => cell.IsPlayable && Board.HoldsKind(cell, PieceKind.Flower);
}
