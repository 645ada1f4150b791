namespace Pelloria.Game;

/// <summary>
/// Counts, in the record of the player's newest level, the coins, powers, rescues and clips that they use or get while
/// it is the newest, also in older levels. Left out are coins for boosts and the wheel, and clips that bring neither a
/// life nor a rescue. These counts are for the makers; the game itself does not go by them.
/// </summary>
public static class NewestLevelCounts
{
    // ---- What counts only while the player is on the road, and not in an event ----

    internal static void AddCoinsSpent(int coins) => ChangeUnlessInEvent(record => record.CoinsSpent += coins);

    internal static void AddCoinsSpentOnLives(int coins) =>
        ChangeUnlessInEvent(record => record.CoinsSpentOnLives += coins);

    internal static void AddRescue() => ChangeUnlessInEvent(record => record.Rescues++);

    /// <summary>The player has lost a level in spite of several rescues.</summary>
    internal static void AddMultipleRescue() => ChangeUnlessInEvent(record => record.GamesWithRescues++);

    internal static void AddClip() => ChangeUnlessInEvent(record => record.ClipsSeen++);

    /// <summary>The player has watched a clip to be rescued.</summary>
    internal static void AddClipForRescue() =>
        ChangeUnlessInEvent(record =>
        {
            record.RescuesForClips++;
            record.ClipsSeen++;
        });

    /// <summary>The player has used a power.</summary>
    internal static void AddPower(int powerId) => ChangeUnlessInEvent(record => AddUse(record, Power.Of(powerId)!));

    private static void ChangeUnlessInEvent(Action<LevelRecord> count)
    {
        if (UserProfile.PlayedEventName.Length > 0)
            return;
        Change(record =>
        {
            count(record);
            record.CoinBalance = Wallet.Balance;
        });
    }

    /// <summary>
    /// Counts the use of a power in its own column, if it has one, and, for nearly all powers, in that of all boosts or
    /// of all powers in the bar.
    /// </summary>
    private static void AddUse(LevelRecord record, Power power)
    {
        if (power.Column is { } column)
        {
            var usedBefore = PowerUses.ReadUsed(column.Get(record));
            var uses = new PowerUses(Left: OwnedPowers.CountOf(power.Id), Used: usedBefore + 1);
            column.Set(record, uses.ToString());
        }

        if (!power.IsInTotals)
            return;
        if (power.Boost is not null)
            record.BoostsUsed++;
        else
            record.BarPowersUsed++;
    }

    // ---- What counts in events, too ----

    /// <summary>The player has got coins for nothing.</summary>
    internal static void AddFreeCoins(int count) => Change(record => record.FreeCoins += count);

    /// <summary>The player has got powers for nothing.</summary>
    internal static void AddFreePowers(int count) => Change(record => record.FreePowers += count);

    private static void Change(Action<LevelRecord> count)
    {
        if (LevelRecords.Find(UserProfile.LastUnlockedLevel) is not { } record)
            return;
        count(record);
        LevelRecords.Update(record);
    }
}
