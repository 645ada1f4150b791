namespace Pelloria.Game;

/// <summary>
/// Counts the season's sales that have opened by themselves, and the personal offers that were shown, for this player
/// since the game was started. After a few of them no season's sale opens by itself any more.
/// </summary>
public static class SalePopupLimit
{
    [PerPlayer]
    private static int shown;

    /// <summary>How many may be shown. The row ThemeSale_Count of PL_ConstantsData.json wins.</summary>
    public static int MaxShown { get; internal set; } = 2;

    public static bool IsReached => shown >= MaxShown;

    public static void CountShown() => shown++;
}
