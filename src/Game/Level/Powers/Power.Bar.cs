/*
 * Defines as data the powers used during a level; Power.All joins both results here with the
 * boosts into one table. The lambdas do not run while the table is built: IsInBar is asked with
 * the board when FillPowerBar chooses the buttons of a level, and a Strike pairs a test of a cell
 * with the action on it. A power whose IsInBar is null, such as the swap, is left out of BarPowers
 * altogether. The bomb and the watering can ask HasFlowers in opposite senses, so for a given
 * board one of the two is offered, never both.
 */
namespace Pelloria.Game;

/// <summary>The powers of the bar: they strike during a level.</summary>
internal sealed partial record Power
{
    /// <summary>In the order of their numbers.</summary>
    private static Power[] MakeBar() =>
    [
        new(PowerIds.Bomb)
        {
            // These texts do not follow the ids, so a power is best looked up by its PowerIds
            // value: the bomb is "Plus One Power" here, while "Bomb Power" is the InFile name of
            // the rocket box further down.
            Names = new(InFile: "Plus One Power", InReports: "Sugar Surge"),
            Reward = GameRewardType.BombPower,
            Item = VirtualItem.BombPower,
            GiftsUnlockFrom = new(Reached: 11, OrPlaying: 10),
            PriceOfThree = 42,
            Column = new(record => record.BombPower, (record, text) => record.BombPower = text),
            IsInBar = board => !HasFlowers(board),
            Strike = new(BombTargets.Fits, (board, cell) => board.PowerEffects.UseBomb(cell))
            {
                IsHighlighted = Strike.IsOnBoard,
                PlaysSound = true,
            },
        },
        new(PowerIds.Hammer)
        {
            Names = new(InFile: "Hammer Power", InReports: "Scoop Power"),
            Reward = GameRewardType.HammerPower,
            Item = VirtualItem.Scoop,
            GiftsUnlockFrom = new(Reached: 17, OrPlaying: 16),
            PriceOfThree = 30,
            Column = new(record => record.HammerPower, (record, text) => record.HammerPower = text),
            IsInBar = _ => true,
            Strike = new(HammerTargets.Fits, (board, cell) => board.Hammer.Strike(cell))
            {
                // Jelly is also seen where nothing lies on it.
                IsHighlighted = cell => HammerTargets.Fits(cell) || CellCode.IsVacant(cell.Code),
                StrikesInTheDark = true,
            },
        },
        // Only a lesson can bring this one, see LessonStrikes. None does at present.
        new(PowerIds.Swap)
        {
            Names = new(InFile: "Swap Power", InReports: "Swap Power"),
            Reward = null,
            Item = null,
            GiftsUnlockFrom = null,
        },
        new(PowerIds.FillTray)
        {
            Names = new(InFile: "Fill Tray Power", InReports: "Glacier Maker"),
            Reward = GameRewardType.FillTray,
            Item = VirtualItem.FillTray,
            GiftsUnlockFrom = new(Reached: 23, OrPlaying: 22),
            PriceOfThree = 44,
            Column = new(record => record.FillTray, (record, text) => record.FillTray = text),
            IsInBar = board => board.Goals.IsOpen(Objective.Tray),
            Strike = new(PowerEffects.IsTrayToFill, (board, cell) => board.PowerEffects.FillTray(cell))
            {
                IsUsefulOn = board => board.Trays.TraysToFill.Count > 0,
                WobblingPart = cell => cell.Tile.Find("root"),
            },
        },
        new(PowerIds.Rocket)
        {
            // It strikes no cell: PowerUse lets it fly at the boss.
            Names = new(InFile: "Rocket Power", InReports: "Rocket Power"),
            Reward = GameRewardType.RocketPower,
            Item = null,
            GiftsUnlockFrom = new(Reached: 14, OrPlaying: 14),
            PriceOfThree = 44,
            IsInBar = board => board.Goals.IsOpen(Objective.BossHealth),
        },
        new(PowerIds.RocketBox)
        {
            Names = new(InFile: "Bomb Power", InReports: "Plus Power"),
            Reward = GameRewardType.RocketBoxPower,
            Item = VirtualItem.RocketBoxPower,
            GiftsUnlockFrom = new(Reached: 28, OrPlaying: 27),
            PriceOfThree = 36,
            Column = new(record => record.RocketBoxPower, (record, text) => record.RocketBoxPower = text),
            IsInBar = _ => true,
            Strike = new(Strike.IsOnBoard, (board, cell) => board.PowerEffects.UseRocketBox(cell)) { PlaysSound = true },
        },
    ];

    /// <summary>Where there are flowers, this takes the place of the bomb.</summary>
    private static Power MakeWateringCan() =>
        new(PowerIds.WateringCan)
        {
            Names = new(InFile: "Rorevu Zizoz Power", InReports: "Cookie Breaker Power"),
            Reward = GameRewardType.CookieKid,
            Item = null,
            GiftsUnlockFrom = null,
            IsInTotals = false,
            IsInBar = HasFlowers,
            Strike = new(HoldsFlower, (board, cell) => board.PowerEffects.UseWateringCan(cell))
            {
                IsUsefulOn = board => board.Goals.IsOpen(Objective.Flowers),
            },
        };

    /// <summary>
    /// The level asks for flowers. Level 81, which teaches what flowers are, keeps the bomb: the watering can comes
    /// later.
    /// </summary>
    private static bool HasFlowers(Board board)
    {
        // Just this one level is left out, not those before it. With an open flower goal, level 81
        // gives false, so the bomb is shown and FillPowerBar does not unlock the watering can;
        // level 82 gives true, so the can replaces the bomb and is unlocked. Without such a goal
        // the result is false on any level.
        const int firstFlowers = 81;
        return board.Goals.IsOpen(Objective.Flowers) && UserProfile.CurrentLevel != firstFlowers;
    }

    /// <summary>
    /// Judges a single cell, where HasFlowers judges the goals of the level. IsPlayable comes
    /// first, so a cell that is not playable is refused without a look at its piece.
    /// </summary>
    private static bool HoldsFlower(Cell cell) => cell.IsPlayable && Board.HoldsKind(cell, PieceKind.Flower);
}
