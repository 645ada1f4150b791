using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which powers the player has met, as far as rewards are concerned. None is ever taken back.</summary>
public static class PowerStatus
{
    /// <summary>No board before these has a tray, or the boss.</summary>
    private const int FirstTray = 221, FirstBoss = 241;

    /// <summary>Met, and of use by now.</summary>
    public static bool IsMet(int power) => Settings.GetInt(Key(power)) == 1 && UserProfile.LastUnlockedLevel >= power switch
    {
        PowerIds.FillTray => FirstTray,
        PowerIds.Rocket or PowerIds.RocketPop => FirstBoss,
        _ => 0,
    };

    public static void NoteMetPowers()
    {
        foreach (var power in Power.All)
            if (power.Met is var (newest, played) && (UserProfile.LastUnlockedLevel >= newest || (played > 0 && UserProfile.CurrentLevel == played))) Settings.SetInt(Key(power.Id), 1);
    }

    public static string Key(int power) => string.Create(CultureInfo.InvariantCulture, $"Power_{power}_Status");
}
