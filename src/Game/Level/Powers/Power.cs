using Pelloria.Engine;
using Field = Pelloria.Game.UserProfile.LevelCounter;

namespace Pelloria.Game;

/// <summary>
/// What the player can have in stock to make a level easier: a power of the bar strikes while it is played, a boost is chosen before it.
/// Boosts come onto the board in the order of these rows, and the bar and all draws go by it.
/// </summary>
/// <param name="Id">From <see cref="PowerIds"/>. The button is called "Power-" and this.</param>
/// <param name="Label">For people who read the player's file.</param>
internal sealed record Power(int Id, string Label)
{
    /// <summary>What three of one cost while no level is played.</summary>
    internal const int DefaultPriceOfThree = 50;

    /// <summary>Flowers bring the watering can, except on this level.</summary>
    private const int LevelWithoutWateringCan = 81;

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
            // It needs no cell: LevelController lets it fly at the boss.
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

    /// <summary>None for a number that is no power's: some windows ask before they know one.</summary>
    internal static Power? Of(int id) => Array.Find(All, power => power.Id == id);

    // ---- Its facts ----

    /// <summary>The prize that brings it; null if none does.</summary>
    internal required GameRewardType? Reward { get; init; }

    /// <summary>What reports call it when it is bought in a level; null if they don't speak of it.</summary>
    internal required VirtualItem? Item { get; init; }

    /// <summary>Gifts may hold it once the newest level is Newest, or level Played is played (0 for no such level); null for never.</summary>
    internal required (int Newest, int Played)? Met { get; init; }

    /// <summary>In coins, outside of levels. While one is played, PowerPurchase_Gameplay.tpl says the price.</summary>
    internal int PriceOfThree { get; private init; } = DefaultPriceOfThree;

    /// <summary>What reports call it when the shop was opened for it.</summary>
    internal string ShopName { get => field ?? Label; private init; }

    /// <summary>Where levels' records count it. Most need none: all uses are counted together, too.</summary>
    internal LevelColumn? Column { get; private init; }

    internal bool IsInTotals { get; private init; } = true;

    /// <summary>Whether a level has it in the bar; null for boosts.</summary>
    internal Func<Board, bool>? IsInBar { get; private init; }

    /// <summary>What it does to a cell that the player taps.</summary>
    internal Strike? Strike { get; private init; }

    /// <summary>What it does before the first move.</summary>
    internal Boost? Boost { get; private init; }

    // ---- Flowers take the watering can instead of the bomb ----

    private static bool HasFlowers(Board board) => board.Goals.IsOpen(Objective.Flowers) && UserProfile.CurrentLevel != LevelWithoutWateringCan;

    private static bool HoldsFlower(Cell cell) => cell.IsPlayable && Board.HoldsKind(cell, PieceKind.Flower);
}

/// <summary>A column of the levels' records: "2_1" for two in stock, and one used.</summary>
internal sealed record LevelColumn(Field Field, Func<LevelRecord, string> Get, Action<LevelRecord, string> Set);

/// <param name="Price">In coins. A window can have prices of its own.</param>
/// <param name="Fits">Whether this board has a place for it now.</param>
/// <param name="Place">Puts it there; a gift (true) comes out of a box.</param>
internal sealed record Boost(int Price, Func<Board, bool> Fits, Func<Board, bool, IEnumerator<Wait>> Place)
{
    /// <summary>The next moves may make a place for it. A boss comes with the level or not at all.</summary>
    internal bool WaitsForPlace { get; init; } = true;

    /// <summary>In the levels' records, which have never counted the rocket.</summary>
    internal bool IsCounted { get; init; } = true;
}

/// <param name="Fits">Cells that it can be used on.</param>
/// <param name="Play">What it does there. The end of the move follows by itself.</param>
internal sealed record Strike(Func<Cell, bool> Fits, Func<Board, Cell, IEnumerator<Wait>> Play)
{
    /// <summary>Whether it is of any use in this level, or on this board.</summary>
    internal Func<Board, bool>? Helps { get; init; }

    /// <summary>Cells that light up while the player aims.</summary>
    internal Func<Cell, bool> Lights { get => field ?? Fits; init; }

    /// <summary>What wobbles on a cell that lights up, if anything does.</summary>
    internal Func<Cell, SceneObject?> Wobbles { get; init; } = Aim.SweetToStrike;

    internal bool IsHeard { get; init; }

    /// <summary>A second tap on its button puts it back.</summary>
    internal bool CanBePutBack { get; init; } = true;

    /// <summary>The board stays dark until the blow has fallen.</summary>
    internal bool StrikesInTheDark { get; init; }

    /// <summary>Whether uses count. What a lesson gives away does not.</summary>
    internal bool IsCounted { get; init; } = true;

    internal static bool IsOnBoard(Cell cell) => cell.Code >= CellCode.FirstCell;
}
