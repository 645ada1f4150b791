namespace Pelloria.Game;

/// <summary>
/// Counts, in the record of the player's newest level, what that level has cost them: coins, powers, rescues and clips.
/// These counts are for the makers; the game itself does not go by them.
/// </summary>
public static class NewestLevelCounts
{
    /// <summary>The record of the newest level of the road; null while the player is in an event.</summary>
    private static LevelRecord? Record => UserProfile.PlayedEventName.Length > 0 ? null : RecordOnRoad;

    private static LevelRecord? RecordOnRoad => LevelRecords.Find(UserProfile.LastUnlockedLevel);

    /// <summary>Counts the use of a power: its own uses, if they are counted, and those of all boosts, or of all powers
    /// in the bar.</summary>
    public static void CountPower(int powerId)
    {
        if (Record is not { } record)
            return;
        AddUses(record, Power.Of(powerId)!, 1);
        Store(record);
    }

    /// <summary>Adds to a counter of the newest level, even if another one is being played.</summary>
    public static void Add(LevelCounter counter, int count)
    {
        if (Record is not { } record)
            return;
        if (Array.Find(Power.All, one => one.Column?.Counter == counter) is { } power)
            AddUses(record, power, count);
        switch (counter)
        {
            case LevelCounter.TotalCoinsSpend:
                record.TotalCoinsSpend += count;
                break;
            case LevelCounter.MultipleRescue:
                record.MultipleRescues += count;
                break;
            case LevelCounter.TotalSuccessRescue:
                record.TotalSuccessRescue += count;
                break;
            case LevelCounter.LifeCoinSpent:
                record.LifeCoinSpent += count;
                break;
            case LevelCounter.FreeRescue:
                record.FreeRescue += count;
                record.TotalAdSeen += count;
                break;
            case LevelCounter.TotalAdSeen:
                record.TotalAdSeen += count;
                break;
        }

        Store(record);
    }

    /// <summary>Counts coins that the player got for nothing, in an event, too.</summary>
    internal static void AddFreeCoins(int count)
    {
        if (RecordOnRoad is not { } record)
            return;
        record.FreeCoins += count;
        LevelRecords.Update(record);
    }

    /// <summary>Counts powers that the player got for nothing, in an event, too.</summary>
    internal static void AddFreePowers(int count)
    {
        if (RecordOnRoad is not { } record)
            return;
        record.FreePowers += count;
        LevelRecords.Update(record);
    }

    private static void AddUses(LevelRecord record, Power power, int uses)
    {
        if (power.Column is { } column)
        {
            // A column holds "stock_uses", such as "3_1". One that was never touched may be "0".
            var parts = column.Get(record).Split('_');
            var usesBefore = parts.Length > 1 ? parts[1].ToIntOrDefault(0) : 0;
            var stock = OwnedPowers.CountOf(power.Id);
            column.Set(record, $"{stock}_{usesBefore + uses}");
        }

        if (!power.IsInTotals)
            return;
        if (power.Boost is not null)
            record.TotalUsedBoostPower += uses;
        else
            record.TotalUsedInGamePower += uses;
    }

    private static void Store(LevelRecord record)
    {
        record.CoinBalance = Wallet.Balance;
        LevelRecords.Update(record);
    }
}
