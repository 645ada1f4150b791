using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which powers the player has met, as far as rewards are concerned. None is ever taken back.</summary>
public static class PowerStatus
{
    /// <summary>No board before these has a tray, or the boss.</summary>
    private const int FirstTray = 221, FirstBoss = 241;

    /// <summary>From which newest level on. Some are met in the level before, while it is played.</summary>
    private static readonly (int Power, int Newest, int Played)[] Levels =
    [
        (PowerIds.Bomb, 11, 10), (PowerIds.Hammer, 17, 16), (PowerIds.FillTray, 23, 22), (PowerIds.Rocket, 14, 14), (PowerIds.RocketBox, 28, 27),
        (PowerIds.Rainbow, 8, 0), (PowerIds.PlusThreeMoves, 13, 0), (PowerIds.RocketPop, 15, 0), (PowerIds.BombPlusStripe, 25, 0),
    ];

    /// <summary>Met, and of use by now.</summary>
    public static bool IsRaised(int power) => Settings.GetInt(Key(power)) == 1 && UserProfile.LastUnlokedLevel >= power switch
    {
        PowerIds.FillTray => FirstTray,
        PowerIds.Rocket or PowerIds.RocketPop => FirstBoss,
        _ => 0,
    };

    public static void Raise()
    {
        foreach (var (power, newest, played) in Levels)
            if (UserProfile.LastUnlokedLevel >= newest || (played > 0 && UserProfile.CurrentLevel == played)) Settings.SetInt(Key(power), 1);
    }

    public static string Key(int power) => string.Create(CultureInfo.InvariantCulture, $"Power_{power}_Status");
}
