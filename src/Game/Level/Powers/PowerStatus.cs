using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Remembers which powers are unlocked. Daily gifts hold no others.</summary>
public static class PowerStatus
{
    /// <summary>
    /// The first levels that have a tray, and a boss. Before them, the powers for these are of no use.
    /// </summary>
    private const int FirstTray = 221,
        FirstBoss = 241;

    /// <summary>Settings key: 1 if the power is unlocked.</summary>
    public static string Key(int power) => string.Create(CultureInfo.InvariantCulture, $"Power_{power}_Status");

    internal static bool IsUnlocked(int power) => Settings.GetInt(Key(power)) != 0;

    /// <summary>The power stays unlocked for good.</summary>
    internal static void Unlock(int power) => Settings.SetInt(Key(power), 1);

    /// <summary>Gifts may hold the power: it is unlocked, and the player has come far enough to need it.</summary>
    public static bool CanBeGiven(int power)
    {
        var firstLevelOfUse = power switch
        {
            PowerIds.FillTray => FirstTray,
            PowerIds.Rocket or PowerIds.RocketPop => FirstBoss,
            _ => 0,
        };
        return IsUnlocked(power) && UserProfile.LastUnlockedLevel >= firstLevelOfUse;
    }

    /// <summary>Unlocks the powers that gifts may hold by now. Called before gifts are chosen.</summary>
    public static void UnlockForGifts()
    {
        foreach (var power in Power.All)
            if (power.GiftsUnlockFrom is { IsReached: true })
                Unlock(power.Id);
    }

    /// <summary>
    /// Unlocks the whole bar of powers as soon as the hammer's level is played or reached. Only the watering can comes
    /// with the first level that needs it. Level makers try their levels with all powers.
    /// </summary>
    internal static void UnlockBar()
    {
        // Lessons.json teaches the hammer in this level. Gifts may unlock powers, too: GiftsUnlockFrom in Power.Bar.cs.
        const int firstPowerLevel = 10;
        var isReached = UserProfile.CurrentLevel == firstPowerLevel || UserProfile.LastUnlockedLevel >= firstPowerLevel;
        if (!isReached && !GameEditor.IsMakingLevels)
            return;
        foreach (var power in Power.All)
            if (power.IsInBar is not null && power.Id != PowerIds.WateringCan)
                Unlock(power.Id);
    }
}
