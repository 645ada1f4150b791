namespace Pelloria.Game;

/// <summary>Makes the record of a level that has none yet.</summary>
/// <remarks>Wherever an event's name can be given, an empty one means the levels of the road.</remarks>
public static class NewLevelRecord
{
    public static LevelRecord Empty(int level, string eventName) => new()
    {
        LevelNo = level,
        EpisodeNumber = UserProfile.Instance.Episodes.NumberOf(level, eventName),
        PlayerId = UserProfile.PlayerId,
        SocialId = FacebookManager.Instance.MyId,
        Theme = eventName,
    };

    /// <summary>For a level that the player comes to now. On the road it also notes what coins and powers they
    /// have.</summary>
    public static LevelRecord WithInventory(int level, string eventName)
    {
        var record = Empty(level, eventName);
        if (eventName.Length > 0)
            return record;
        record.CoinBalance = Wallet.Balance;
        foreach (var power in Power.All)
            power.Column?.Set(record, new PowerUses(Left: OwnedPowers.CountOf(power.Id), Used: 0).ToString());
        return record;
    }

    /// <summary>Adds a record to a list that is sorted by level.</summary>
    internal static void Insert(List<LevelRecord> list, LevelRecord record)
    {
        var index = list.Count;
        while (index > 0 && list[index - 1].LevelNo > record.LevelNo)
            index--;
        list.Insert(index, record);
    }
}
