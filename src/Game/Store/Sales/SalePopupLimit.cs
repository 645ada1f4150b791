namespace Pelloria.Game;

/// <summary>
/// Counts the sales and personal offers that have been shown since the game was started. After a few of them no
/// season's sale opens by itself any more.
/// </summary>
public static class SalePopupLimit
{
    private static int shown;

    /// <summary>How many may be shown. The makers can change it.</summary>
    public static int MaxShown { get; internal set; } = 2;

    public static bool IsReached => shown >= MaxShown;

    public static void CountShown() => shown++;
}
