using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts, in the record of the player's newest level, what that level has cost them: coins, powers, rescues and clips.
/// These counts are for the makers; the game itself does not go by them.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>What is counted. Each power has a counter of its own.</summary>
    public enum LevelCounter
    {
        TotalCoinsSpend = 0,
        TotalUsedBoostPower = 1,
        MultipleRescue = 2,
        TotalSuccessRescue = 3,
        TotalUsedInGamePower = 4,
        RocketPop = 5,
        HammerPower = 6,
        BombPower = 7,
        PlusThreeMoves = 8,
        FillTray = 9,
        RainbowPower = 10,
        RocketBoxPower = 11,
        BombPlusStripe = 12,
        CookieBreaker = 13,
        LifeCoinSpent = 14,
        FreeRescue = 15,
        TotalAdSeen = 16,
    }

    /// <summary>
    /// Adds the use of a power to its own column, if it has one, and to that of all boosts or of all in the bar.
    /// </summary>
    public void CountUse(int power)
    {
        if (CountedRecord is not { } record)
            return;
        AddUses(record, Power.Of(power)!, 1);
        StoreCounts(record);
    }

    private void AddUses(LevelRecord record, Power power, int uses)
    {
        if (power.Column is { } column)
        {
            // A column holds "stock_uses", such as "3_1". One that was never touched may be "0".
            var parts = column.Get(record).Split('_');
            var usesBefore = parts.Length > 1 ? parts[1].ToIntOrDefault(0) : 0;
            column.Set(record, $"{GetPowerCount(power.Id)}_{usesBefore + uses}");
        }

        if (!power.IsInTotals)
            return;
        if (power.Boost is not null)
            record.TotalUsedBoostPower += uses;
        else
            record.TotalUsedInGamePower += uses;
    }

    /// <summary>Adds to a counter of the newest level, even if another one is being played.</summary>
    public void AddToCounter(LevelCounter field, int count)
    {
        if (CountedRecord is not { } record)
            return;
        if (Array.Find(Power.All, one => one.Column?.Field == field) is { } power)
            AddUses(record, power, count);
        switch (field)
        {
            case LevelCounter.TotalCoinsSpend:
                record.TotalCoinsSpend += count;
                break;
            case LevelCounter.MultipleRescue:
                record.MultipalRescue += count;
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

        StoreCounts(record);
    }

    /// <summary>The record of the newest level of the road; null while the player is in an event.</summary>
    private LevelRecord? CountedRecord => PlayedEventName.Length > 0 ? null : NewestRecord;

    private void StoreCounts(LevelRecord record)
    {
        record.CoinBalance = CoinBalance;
        UpdateLevelRecord(record);
    }

    /// <summary>Notes whether the player likes a level.</summary>
    public void SetLevelLikeStatus(int levelNumber, int levelLikeStatus)
    {
        if (GetLevelRecord(levelNumber) is not { } record)
            return;
        record.LikeStatus = levelLikeStatus;
        UpdateLevelRecord(record);
    }
}
