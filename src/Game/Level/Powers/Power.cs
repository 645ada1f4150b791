using Pelloria.Engine;
using Field = Pelloria.Game.UserProfile.LevelCounter;

namespace Pelloria.Game;

/// <summary>
/// A help that the player keeps in stock and can use in a level: powers strike during the level, boosts are chosen
/// before it. The list <see cref="All"/> has them all. Its order is that of the buttons, and that in which boosts come
/// onto the board.
/// </summary>
/// <param name="Id">From <see cref="PowerIds"/>. Buttons and pictures are called after it, such as "Power-2".</param>
/// <param name="Label">Its name in the player's file, for people who read that. Players see names from the game's
/// texts.</param>
internal sealed record Power(int Id, string Label)
{
    /// <summary>The price of three pieces in coins, outside of levels.</summary>
    internal const int DefaultPriceOfThree = 50;

    /// <summary>Levels with flowers have the watering can in the bar, except this one.</summary>
    internal const int LevelWithoutWateringCan = 81;

    internal static readonly Power[] All =
    [
        new(PowerIds.Bomb, "Plus One Power")
        {
            Reward = GameRewardType.BombPower, Item = VirtualItem.BombPower, Met = (11, 10), PriceOfThree = 42, ShopName = "Sugar Surge",
            Column = new(Field.BombPower, d => d.BombPower, (d, v) => d.BombPower = v),
            IsInBar = board => !HasFlowers(board),
            Strike = new(PowerEffects.TakesBomb, (board, cell) => board.PowerEffects.UseBomb(cell)) { Lights = Strike.IsOnBoard, IsHeard = true },
        },
        new(PowerIds.Hammer, "Hammer Power")
        {
            Reward = GameRewardType.HammerPower, Item = VirtualItem.Scoop, Met = (17, 16), PriceOfThree = 30, ShopName = "Scoop Power",
            Column = new(Field.HammerPower, d => d.HammerPower, (d, v) => d.HammerPower = v),
            IsInBar = _ => true,
            Strike = new(PowerEffects.TakesHammer, (board, cell) => board.PowerEffects.UseHammer(cell))
            {
                // Jelly is also seen where nothing lies on it.
                Lights = cell => PowerEffects.TakesHammer(cell) || CellCode.IsVacant(cell.Code), StrikesInTheDark = true,
            },
        },
        new(PowerIds.Swap, "Swap Power") { Reward = null, Item = null, Met = null },
        new(PowerIds.FillTray, "Fill Tray Power")
        {
            Reward = GameRewardType.FillTray, Item = VirtualItem.FillTray, Met = (23, 22), PriceOfThree = 44, ShopName = "Glacier Maker",
            Column = new(Field.FillTray, d => d.FillTray, (d, v) => d.FillTray = v),
            IsInBar = board => board.Goals.IsOpen(Objective.Tray),
            Strike = new(PowerEffects.IsTray, (board, cell) => board.PowerEffects.FillTray(cell))
            {
                Helps = board => board.Trays.TraysToFill.Count > 0, Wobbles = cell => cell.Tile.Find("root"),
            },
        },
        new(PowerIds.Rocket, "Rocket Power")
        {
            // It strikes no cell: PowerUse lets it fly at the boss.
            Reward = GameRewardType.RocketPower, Item = null, Met = (14, 14), PriceOfThree = 44,
            IsInBar = board => board.Goals.IsOpen(Objective.BossHealth),
        },
        new(PowerIds.RocketBox, "Bomb Power")
        {
            Reward = GameRewardType.RocketBoxPower, Item = VirtualItem.RocketBoxPower, Met = (28, 27), PriceOfThree = 36, ShopName = "Plus Power",
            Column = new(Field.RocketBoxPower, d => d.RocketBoxPower, (d, v) => d.RocketBoxPower = v),
            IsInBar = _ => true,
            Strike = new(Strike.IsOnBoard, (board, cell) => board.PowerEffects.UseRocketBox(cell)) { IsHeard = true },
        },
        new(PowerIds.ColourBomb, "Rainbow")
        {
            Reward = GameRewardType.Rainbow, Item = VirtualItem.RainbowIceCream, Met = (8, 0), PriceOfThree = 35,
            Column = new(Field.RainbowPower, d => d.RainbowPower, (d, v) => d.RainbowPower = v),
            Boost = new(12, board => board.Grid.CountPlainSweets() > 0, (board, isGift) => board.Boosts.PlaceColourBomb(isGift)),
        },
        new(PowerIds.PlusThreeMoves, "Bomb-Plus")
        {
            Reward = GameRewardType.PlusThreeMoves, Item = VirtualItem.PlusThreeMoves, Met = (13, 0), PriceOfThree = 25, ShopName = "Bomb + Plus",
            Column = new(Field.PlusThreeMoves, d => d.PlusThreeMoves, (d, v) => d.PlusThreeMoves = v),
            Boost = new(8, _ => true, (board, isGift) => board.Boosts.PlaceMoves(isGift)),
        },
        new(PowerIds.RocketPop, "Rocket")
        {
            Reward = GameRewardType.Rocket, Item = VirtualItem.RocketPop, Met = (15, 0), PriceOfThree = 30, ShopName = "Rocket Pop",
            Column = new(Field.RocketPop, d => d.RocketPop, (d, v) => d.RocketPop = v),
            Boost = new(10, board => board.Boss.CanHitBoss, (board, _) => board.Boss.FireRocket()) { WaitsForPlace = false, IsCounted = false },
        },
        new(PowerIds.BombPlusStripe, "Bomb-Stripe")
        {
            Reward = GameRewardType.BombStripe, Item = VirtualItem.BombPlusStripe, Met = (25, 0), PriceOfThree = 30, ShopName = "Bomb + Stripe",
            Column = new(Field.BombPlusStripe, d => d.BombPlusStripe, (d, v) => d.BombPlusStripe = v),
            Boost = new(10, board => board.Boosts.FindPair() is not null, (board, isGift) => board.Boosts.PlaceBombAndStripe(isGift)),
        },
        new(PowerIds.WateringCan, "Rorevu Zizoz Power")
        {
            Reward = GameRewardType.CookieKid, Item = null, Met = null, ShopName = "Cookie Breaker Power", IsInTotals = false,
            IsInBar = HasFlowers,
            Strike = new(HoldsFlower, (board, cell) => board.PowerEffects.UseWateringCan(cell)) { Helps = board => board.Goals.IsOpen(Objective.Flowers) },
        },
    ];

    internal static readonly Power[] Boosts = Array.FindAll(All, power => power.Boost is not null);

    /// <summary>Null for a number that no power has: some windows ask before they have been told a power.</summary>
    internal static Power? Of(int id) => Array.Find(All, power => power.Id == id);

    // ---- Its facts ----

    /// <summary>The prize that brings this power; null if none does.</summary>
    internal required GameRewardType? Reward { get; init; }

    /// <summary>What reports call the power when it is bought in a level; null if they don't tell it.</summary>
    internal required VirtualItem? Item { get; init; }

    /// <summary>
    /// From when on gifts may hold the power: (11, 10) means once the player has reached level 11, or while level 10 is
    /// played. Played is 0 for no such level. Null for never.
    /// </summary>
    internal required (int Newest, int Played)? Met { get; init; }

    /// <summary>In coins, outside of levels. During a level the prices in PowerPurchase_Gameplay.tpl count.</summary>
    internal int PriceOfThree { get; private init; } = DefaultPriceOfThree;

    /// <summary>What reports call the power when the shop was opened to buy it.</summary>
    internal string ShopName
    {
        get => field ?? Label;
        private init;
    }

    /// <summary>
    /// Where the record of a level keeps the count of this power; null if it has no count of its own.
    /// </summary>
    internal LevelColumn? Column { get; private init; }

    /// <summary>The record of a level counts the power among all that were used.</summary>
    internal bool IsInTotals { get; private init; } = true;

    /// <summary>Whether the power is in the bar on this board; null for boosts.</summary>
    internal Func<Board, bool>? IsInBar { get; private init; }

    /// <summary>What the power does to a cell that the player taps; null for boosts, and for the rocket.</summary>
    internal Strike? Strike { get; private init; }

    /// <summary>What the boost does before the first move; null for powers of the bar.</summary>
    internal Boost? Boost { get; private init; }

    // ---- Where there are flowers, the watering can takes the place of the bomb ----

    private static bool HasFlowers(Board board) =>
        board.Goals.IsOpen(Objective.Flowers) && UserProfile.CurrentLevel != LevelWithoutWateringCan;

    private static bool HoldsFlower(Cell cell) => cell.IsPlayable && Board.HoldsKind(cell, PieceKind.Flower);
}

/// <summary>A field of a level's record that counts one power. It reads "2_1" for two in stock and one used.</summary>
internal sealed record LevelColumn(Field Field, Func<LevelRecord, string> Get, Action<LevelRecord, string> Set);

/// <summary>What a boost does on a board before the first move.</summary>
/// <param name="Price">In coins, unless the window that sells it has prices of its own.</param>
/// <param name="Fits">Whether this board has a place for it now.</param>
/// <param name="Place">Puts it there. It comes out of a box if the second argument says that it is a gift.</param>
internal sealed record Boost(int Price, Func<Board, bool> Fits, Func<Board, bool, IEnumerator<Wait>> Place)
{
    /// <summary>
    /// If the boost fits nowhere, it comes as soon as a move has made a place for it. The rocket needs a boss, whom no
    /// move can bring.
    /// </summary>
    internal bool WaitsForPlace { get; init; } = true;

    /// <summary>The record of a level counts the boost. It has never counted the rocket.</summary>
    internal bool IsCounted { get; init; } = true;
}
