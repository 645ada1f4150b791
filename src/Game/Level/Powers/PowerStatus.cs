using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Remembers which powers are unlocked. Gifts and prizes hold no others.</summary>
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
    public static bool MayBeGiven(int power)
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
        {
            if (power.GiftsFrom is not { } first)
                continue;
            var isPlayedNow = UserProfile.CurrentLevel == first.OrPlaying;
            if (isPlayedNow || UserProfile.LastUnlockedLevel >= first.Reached)
                Unlock(power.Id);
        }
    }

    /// <summary>
    /// Unlocks the powers that the player has reached in the bar; they stay unlocked. Level makers try their levels
    /// with all of them.
    /// </summary>
    internal static void UnlockReachedPowers()
    {
        // The first of these levels unlocks the whole bar. The other one unlocks the power that swaps any two sweets,
        // and lies far beyond the end of the road: so far only lessons have this power.
        const int firstPowerLevel = 10,
            lateSwapLevel = 18000;
        var (level, newest) = (UserProfile.CurrentLevel, UserProfile.LastUnlockedLevel);
        if (level == firstPowerLevel || newest >= firstPowerLevel || GameEditor.IsMakingLevels)
        {
            foreach (var power in Power.All)
                if (power.IsInBar is not null && power.Id != PowerIds.WateringCan)
                    Unlock(power.Id);
        }

        if (level == lateSwapLevel || newest > lateSwapLevel)
            Unlock(PowerIds.Swap);
    }
}
