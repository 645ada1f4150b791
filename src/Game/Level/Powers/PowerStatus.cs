using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Remembers which powers the player has met in a level. Gifts and prizes hold no others.</summary>
public static class PowerStatus
{
    /// <summary>
    /// The first levels that have a tray, and a boss. Before them, the powers for these are of no use.
    /// </summary>
    private const int FirstTray = 221,
        FirstBoss = 241;

    /// <summary>The player has met the power, and has come far enough to need it.</summary>
    public static bool IsMet(int power)
    {
        var firstLevelOfUse = power switch
        {
            PowerIds.FillTray => FirstTray,
            PowerIds.Rocket or PowerIds.RocketPop => FirstBoss,
            _ => 0,
        };
        return Settings.GetInt(Key(power)) == 1 && UserProfile.LastUnlockedLevel >= firstLevelOfUse;
    }

    /// <summary>Called before gifts are chosen.</summary>
    public static void NoteMetPowers()
    {
        foreach (var power in Power.All)
        {
            if (power.Met is not { } meeting)
                continue;
            var isMetNow = UserProfile.CurrentLevel == meeting.OrPlaying;
            if (isMetNow || UserProfile.LastUnlockedLevel >= meeting.Reached)
                Settings.SetInt(Key(power.Id), 1);
        }
    }

    /// <summary>
    /// Unlocks the powers that the player has reached in the bar; they stay unlocked. Level makers try their levels
    /// with all of them.
    /// </summary>
    internal static void UnlockReachedPowers()
    {
        // The first of these levels unlocks the whole bar, the other one the power that swaps any two sweets.
        const int firstPowerLevel = 10,
            lateSwapLevel = 18000;
        var (level, newest) = (UserProfile.CurrentLevel, UserProfile.LastUnlockedLevel);
        if (level == firstPowerLevel || newest >= firstPowerLevel || GameEditor.IsMakingLevels)
        {
            foreach (var power in Power.All)
                if (power.IsInBar is not null && power.Id != PowerIds.WateringCan)
                    Settings.SetInt(Key(power.Id), 1);
        }

        if (level == lateSwapLevel || newest > lateSwapLevel)
            Settings.SetInt(Key(PowerIds.Swap), 1);
    }

    /// <summary>Settings key: 1 if the player has met the power, which is then also unlocked in the bar.</summary>
    public static string Key(int power) => string.Create(CultureInfo.InvariantCulture, $"Power_{power}_Status");
}
