namespace Pelloria.Game;

/// <summary>
/// From where the player has come to the shop, and what they lack. Reports tell the makers both, under their own names
/// and numbers.
/// </summary>
/// <param name="Window">The window that has opened the shop. That before a level adds the number of a power:
/// "BoostScreen8".</param>
/// <param name="PowerId">The power for which the player has too few coins; 0 if they lack something else.</param>
internal sealed record ShopOrigin(string Window, int PowerId = 0)
{
    /// <summary>Reports have reasons of their own for the powers 1 to 6: the numbers 2 to 7.</summary>
    private const int LastPowerWithReason = 6;

    private const int RescueReason = 1,
        OtherReason = 8,
        LifeReason = 9,
        BoostReason = 10;

    /// <summary>
    /// The reason of a purchase that comes from an earlier run, and that no window waits for. Reports have the same
    /// number for the window before a level.
    /// </summary>
    internal const int NoWindowReason = BoostReason;

    /// <summary>Why the player buys something, as a number that reports have for it.</summary>
    internal int PurchaseReasonId =>
        Window switch
        {
            ScreenNames.RescueScreen => RescueReason,
            nameof(LifeScreen) => LifeReason,
            ScreenNames.BoostScreen => BoostReason,
            _ when PowerId is > 0 and <= LastPowerWithReason => PowerId + 1,
            _ => OtherReason,
        };

    /// <summary>The place from which the shop was opened, as reports name it.</summary>
    internal string ReportedPlace =>
        Window switch
        {
            _ when PowerId > 0 => Power.Of(PowerId)?.NameInReports ?? "",
            ScreenNames.Map => "Episode",
            nameof(LifeScreen) => "Life",
            _ => Window,
        };

    /// <summary>The player has come because they lack lives, coins for a rescue, or coins for a power.</summary>
    internal bool IsShortage =>
        PowerId > 0
        || Window == nameof(LifeScreen)
        || Window.StartsWith(ScreenNames.RescueScreen, StringComparison.Ordinal);
}
