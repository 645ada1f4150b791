namespace Pelloria.Game;

/// <summary>
/// Writes into the records of levels on this device whose they are: the player's id in the cloud, and that of their
/// social account.
/// </summary>
internal static class LevelRecordIds
{
    /// <summary>Writes the player's ids into all their records of levels, as they may have got new ones.</summary>
    internal static void Update()
    {
        var socialId = FacebookManager.Instance.MyId;
        foreach (var record in LevelRecords.Road)
        {
            var isUpToDate = record.PlayerId == UserProfile.PlayerId && record.SocialId == socialId;
            if (!isUpToDate)
                Store(record, socialId);
        }
    }

    /// <summary>The player logs in to a social account, which gets the levels of this device.</summary>
    internal static void SetSocialId(string socialId)
    {
        foreach (var record in LevelRecords.Road)
            Store(record, socialId);
    }

    private static void Store(LevelRecord record, string socialId)
    {
        (record.PlayerId, record.SocialId) = (UserProfile.PlayerId, socialId);
        UserProfile.Instance.Files.RoadLevels.Write(record, savesNow: false, eventName: "");
    }
}
