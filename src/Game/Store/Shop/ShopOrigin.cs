namespace Pelloria.Game;

/// <summary>
/// From where the player has come to the shop, and what they lack. Reports tell the makers both, under their own names
/// and numbers.
/// </summary>
/// <param name="Window">
/// The window that has opened the shop. That before a level adds the number of a power: "BoostScreen8".
/// </param>
/// <param name="PowerId">
/// The power for which the player has too few coins; 0 if they lack something else, or come from the window before a
/// level.
/// </param>
internal sealed record ShopOrigin(string Window, int PowerId = 0)
{
    /// <summary>
    /// The reason in the report on a purchase of an earlier run, whose window is no longer known.
    /// </summary>
    internal const int NoWindowReason = 10;

    private bool LacksPower => PowerId > 0;

    private bool LacksLives => Window == nameof(LifeScreen);

    private bool LacksRescue => Window == ScreenNames.RescueScreen;

    internal bool IsShortage => LacksPower || LacksLives || LacksRescue;

    /// <summary>Why the player buys something, as a number that reports have for it.</summary>
    internal int PurchaseReasonId
    {
        get
        {
            const int rescue = 1,
                lives = 9,
                other = 8;
            if (LacksRescue)
                return rescue;
            if (LacksLives)
                return lives;
            // The powers 1 to 6 have the reasons 2 to 7.
            return PowerId is >= 1 and <= 6 ? PowerId + 1 : other;
        }
    }

    /// <summary>The place from which the shop was opened, as reports name it.</summary>
    internal string ReportedPlace
    {
        get
        {
            if (LacksPower)
                return Power.Of(PowerId)?.Names.InReports ?? "";
            if (LacksLives)
                return "Life";
            return Window == ScreenNames.Map ? "Episode" : Window;
        }
    }
}
