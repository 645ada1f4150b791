using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes over what the player's row in the cloud says of them, besides coins and results of levels: their name, face,
/// counts, league, offer, and levels that were made for them.
/// </summary>
internal static class ProfileAdoption
{
    /// <param name="account">The player's row.</param>
    /// <param name="isNewHere">
    /// The player has never played on this device, and not been synchronised here yet: the device has only what every
    /// player begins with.
    /// </param>
    internal static void Apply(AccountSyncResult account, bool isNewHere)
    {
        var row = ProfileRow.FromRow(PendingChanges.ApplyTo(account.Row));
        var isFurtherElsewhere = row.LastUnlockedLevel > UserProfile.LastUnlockedLevel;
        // Name, face, counts and progress are the latest where the player has come further.
        var isRowAhead = isNewHere || account.HasMovedToHeir || isFurtherElsewhere;
        if (isRowAhead)
            ApplyPlayer(row, isNewHere);

        // The rest may be news in any case: each has a rule of its own.
        ApplyPurchaseCount(row);
        LeagueInCloud.ApplyFromRow(row.League);
        CloudOffer.RestoreFromRow(row);
        // Written at the end of this frame, with all that changes in it.
        UserProfile.Instance.Files.User.Save();

        CountForClips(row);
        InstalledGames.AddFromCloud(row.InstalledGames);
        OwnLevels.DownloadListedIn(account.Row);
    }

    private static void ApplyPlayer(ProfileRow row, bool isNewHere)
    {
        ApplyIdentity(row, isNewHere);
        ApplyCounts(row);
        ApplyProgress(row);
        AvatarSelection.NotifyAvatarChanged();
    }

    /// <summary>Takes over the account, name and face, unless the player has better ones here.</summary>
    private static void ApplyIdentity(ProfileRow row, bool isNewHere)
    {
        var hasSocialAccount = row.SocialId.Length > 0 && row.SocialId != FacebookManager.DefaultId;
        if (hasSocialAccount && !isNewHere)
            SocialAccount.UseUntilGameEnds(row.SocialId);

        // If the row was a guest's before it was merged with the player's, it has no name of theirs.
        if (isNewHere || row.UserName != PlayerName.Guest)
            PlayerName.SetFromCloud(row.UserName);

        var hasChosenFaceHere = !isNewHere && Settings.GetInt(AvatarSelection.ChosenKey) != 0;
        if (!hasChosenFaceHere && row.AvatarId > 0)
            PlayerAvatar.Choose(row.AvatarId);
    }

    private static void ApplyCounts(ProfileRow row)
    {
        Settings.SetInt(SessionManager.PlayersCountKey, row.SessionCount);
        Settings.SetInt(CompletedClipCounter.CountKey, row.AdsShown);
        Settings.SetInt(ShopCounts.VisitsKey, row.ShopVisits);
        Settings.SetInt(LevelController.RescuesKey, row.RescueCount);
        Settings.SetInt(WinRecorder.MultiRescuesKey, row.MultiRescueCount);
    }

    /// <summary>
    /// The higher count always holds: if it is above 0, the game fetches what was bought on other devices.
    /// </summary>
    private static void ApplyPurchaseCount(ProfileRow row)
    {
        if (row.PurchaseCount > ShopCounts.Purchases)
            Settings.SetInt(ShopCounts.PurchasesKey, row.PurchaseCount);
    }

    private static void ApplyProgress(ProfileRow row)
    {
        var firstDay = DateText.Read(row.FirstPlayingDay);
        var isFirstDayKnown = firstDay != DateTime.MinValue;
        PlayingDays.SetFirst(DateText.Write(isFirstDayKnown ? firstDay : Clock.UtcNow));
        UserProfile.SetLastUnlockedLevel(Math.Min(row.LastUnlockedLevel, UserProfile.TotalLevels));
    }

    /// <summary>Has the cloud count, once for each device, how many players can see advertising clips.</summary>
    private static void CountForClips(ProfileRow row)
    {
        ClipCounts.CountPlayerWithClips();
        var haveMakersEnabledAds = row.AreAdsEnabled == 1;
        if (haveMakersEnabledAds)
            ClipCounts.CountPlayerWithAdsEnabled();
    }
}
