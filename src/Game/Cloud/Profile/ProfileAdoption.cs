using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes over what the player's row in the cloud says of them, besides coins and results of levels: their name, face,
/// counts, league, offer, and levels that were made for them.
/// </summary>
internal static class ProfileAdoption
{
    /// <param name="account">The player's row.</param>
    /// <param name="isFirstSync">The player has taken over this device, and not been synchronised here since.</param>
    internal static void Take(AccountAnswer account, bool isFirstSync)
    {
        var row = ProfileRow.From(PendingChanges.ApplyTo(account.Row));
        // Whoever has played here before has their own files again, and is not new.
        var isNewHere = isFirstSync && !DeviceHandover.HasReturned;
        var hasOtherRowNow = account.FormerRow is not null;
        var isFurtherElsewhere = row.LastUnlockedLevel > UserProfile.LastUnlockedLevel;
        if (isNewHere || hasOtherRowNow || isFurtherElsewhere)
            Adopt(row, isNewHere);

        // The higher count always holds: if it is above 0, the game fetches what was bought on other devices.
        if (row.PurchaseCount > ShopCounts.Purchases)
            Settings.SetInt(ShopCounts.PurchasesKey, row.PurchaseCount);

        LeagueInCloud.Take(row.League);
        CloudOffer.TakeFromRow(row);
        UserProfile.Instance.Files.User.Save();

        ClipCounts.CountPlayerWithClips();
        if (row.AreAdsEnabled == 1)
            ClipCounts.CountPlayerWithAdsEnabled();
        InstalledGames.AddFromCloud(row.InstalledGames);
        OwnLevels.FetchNamedIn(account.Row);
    }

    /// <summary>
    /// Makes this device say what the row says, as the player has come further elsewhere or is new here.
    /// </summary>
    /// <param name="row">The player's.</param>
    /// <param name="isNewHere">The player has never played here: what this device says is still another
    /// player's.</param>
    private static void Adopt(ProfileRow row, bool isNewHere)
    {
        AdoptIdentity(row, isNewHere);

        Settings.SetInt(SessionManager.PlayersCountKey, row.SessionCount);
        Settings.SetInt(AdMobController.ShownKey, row.AdsShown);
        Settings.SetInt(ShopCounts.VisitsKey, row.ShopVisits);
        Settings.SetInt(LevelController.RescuesKey, row.RescueCount);
        Settings.SetInt(WinRecorder.MultiRescuesKey, row.MultiRescueCount);

        var firstDay = DateText.Read(row.FirstPlayingDay);
        var isFirstDayKnown = firstDay != DateTime.MinValue;
        PlayingDays.SetFirst(DateText.Write(isFirstDayKnown ? firstDay : Clock.Utc));
        UserProfile.SetLastUnlockedLevel(Math.Min(row.LastUnlockedLevel, UserProfile.TotalLevels));
        AvatarSelection.TellChange();
    }

    /// <summary>Takes the account, name and face that the row names, unless the player has better ones here.</summary>
    private static void AdoptIdentity(ProfileRow row, bool isNewHere)
    {
        var hasSocialAccount = row.SocialId.Length > 0 && row.SocialId != FacebookManager.DefaultId;
        if (hasSocialAccount && !isNewHere)
            FacebookManager.Instance.UseAccountOfRow(row.SocialId);
        // If the row was a guest's before it was merged with the player's, it has no name of theirs.
        if (isNewHere || row.UserName != PlayerName.Guest)
            PlayerName.TakeFromCloud(row.UserName);
        var hasChosenFaceHere = !isNewHere && Settings.GetInt(AvatarSelection.ChosenKey) != 0;
        if (!hasChosenFaceHere && row.AvatarId > 0)
            PlayerAvatar.Choose(row.AvatarId);
    }
}
