namespace Pelloria.Game;

/// <summary>
/// What a power is called in the player's file and in reports. These names are older than the powers: some belonged to
/// another one first, so they don't tell what a power does. They stay, as players have files with them. The screen
/// shows names from the game's texts.
/// </summary>
/// <param name="InReports">What reports say when the shop was opened to buy the power.</param>
internal sealed record PowerNames(string InFile, string InReports)
{
    private static readonly Dictionary<int, PowerNames> ByPower = new()
    {
        // Powers of the bar.
        [PowerIds.Bomb] = new("Plus One Power", "Sugar Surge"),
        [PowerIds.Hammer] = new("Hammer Power", "Scoop Power"),
        [PowerIds.Swap] = new("Swap Power", "Swap Power"),
        [PowerIds.FillTray] = new("Fill Tray Power", "Glacier Maker"),
        [PowerIds.Rocket] = new("Rocket Power", "Rocket Power"),
        [PowerIds.RocketBox] = new("Bomb Power", "Plus Power"),
        [PowerIds.WateringCan] = new("Rorevu Zizoz Power", "Cookie Breaker Power"),

        // Boosts.
        [PowerIds.ColourBomb] = new("Rainbow", "Rainbow"),
        [PowerIds.PlusThreeMoves] = new("Bomb-Plus", "Bomb + Plus"),
        [PowerIds.RocketPop] = new("Rocket", "Rocket Pop"),
        [PowerIds.BombPlusStripe] = new("Bomb-Stripe", "Bomb + Stripe"),
    };

    /// <summary>Null for a number that no power has.</summary>
    internal static PowerNames? Of(int power) => ByPower.GetValueOrDefault(power);
}
