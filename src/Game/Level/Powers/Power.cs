namespace Pelloria.Game;

/// <summary>
/// A help that the player keeps in stock and can use in a level: powers strike during the level, boosts are chosen
/// before it. The list <see cref="All"/> has them all.
/// </summary>
/// <param name="Id">From <see cref="PowerIds"/>. Buttons and pictures are called after it, such as "Power-2".</param>
internal sealed partial record Power(int Id)
{
    /// <summary>What three pieces cost if the row of a power says nothing else.</summary>
    internal const int DefaultPriceOfThree = 50;

    /// <summary>Null for a number that no power has: some windows ask before they have been told a power.</summary>
    internal static Power? Of(int id) => Array.Find(All, power => power.Id == id);

    // ---- Its facts ----

    internal required PowerNames Names { get; init; }

    /// <summary>The prize that brings this power; null if none does.</summary>
    internal required GameRewardType? Reward { get; init; }

    /// <summary>
    /// What reports call the power when it is bought in a level, or just before one; null if they don't tell it.
    /// </summary>
    internal required VirtualItem? Item { get; init; }

    /// <summary>From when on daily gifts unlock the power, if no level has done so before; null for never.</summary>
    internal required FirstGiftLevel? GiftsUnlockFrom { get; init; }

    /// <summary>
    /// In coins. By this, the bundles in InAppData.xml say how much they save; a test names those that no longer do.
    /// </summary>
    internal int PriceOfThree { get; private init; } = DefaultPriceOfThree;

    /// <summary>
    /// Where the record of a level keeps the count of this power; null if it has no count of its own.
    /// </summary>
    internal PowerCountColumn? Column { get; private init; }

    /// <summary>The record of a level counts the power among all that were used.</summary>
    internal bool IsInTotals { get; private init; } = true;

    /// <summary>Whether the power is in the bar on this board; null for boosts and the swap.</summary>
    internal Func<Board, bool>? IsInBar { get; private init; }

    /// <summary>What the power does to a cell that the player taps; null for boosts, the rocket and the swap.</summary>
    internal Strike? Strike { get; private init; }

    /// <summary>
    /// What the boost does on the board, before the first move if there is room; null for powers of the bar.
    /// </summary>
    internal Boost? Boost { get; private init; }
}

/// <summary>
/// The column of a level's record that counts one power. Its text is "2_1" for two in stock and one used.
/// </summary>
internal sealed record PowerCountColumn(Func<LevelRecord, string> Get, Action<LevelRecord, string> Set);
