using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Takes over what the player's row in the cloud says of them, besides coins and levels: their name, face, counts,
/// league, offer and level files of their own.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Days between two offers.</summary>
    private static int OfferPause => Settings.GetInt(nameof(ConstantRow.LimitedOfferCapLimit), 14);

    /// <param name="account">The player's row.</param>
    /// <param name="isFirstSync">The player has taken over this device, and not been synchronised here since.</param>
    private void TakeValues(AccountAnswer account, bool isFirstSync)
    {
        var row = ProfileRow.From(WithPendingChanges(account.Row));
        // Whoever has returned has their own files here.
        var isNewHere = isFirstSync && !handover.HasReturned;
        var hasNewRow = account.OwnEnded is not null;
        var isFurtherElsewhere = row.LastUnlockedLevel > UserProfile.LastUnlockedLevel;
        if (isNewHere || hasNewRow || isFurtherElsewhere)
            Adopt(row, isNewHere);
        // The higher count holds in any case: above 0 the game looks for purchases of other devices.
        if (row.TotalInAppCount > ShopCounts.Purchases)
            Settings.SetInt(ShopCounts.PurchasesKey, row.TotalInAppCount);

        TakeLeague(row.CurrentLeague);
        TakeOffer(row);
        UserProfile.Instance.UserFile.Save();

        CountPlayerWithClips();
        if (row.IsAdEnabledFromServer == 1)
            CountPlayerWithAdsEnabled();
        InstalledGames.AddFromCloud(row.InstalledGames);
        FetchOwnLevels(account.Row);
    }

    /// <summary>
    /// Makes this device say what the row says, as the player has come further elsewhere or is new here.
    /// </summary>
    /// <param name="row">The player's.</param>
    /// <param name="isNewHere">The player has never played here: what this device says is another player's.</param>
    private static void Adopt(ProfileRow row, bool isNewHere)
    {
        AdoptIdentity(row, isNewHere);

        Settings.SetInt(SessionManager.PlayersCountKey, row.NewSessionsForAds);
        Settings.SetInt(AdMobController.ShownKey, row.TotalAdsShown);
        Settings.SetInt(ShopCounts.VisitsKey, row.ShopOpenCount);
        Settings.SetInt(LevelController.RescuesKey, row.TotalRescueCount);
        Settings.SetInt(LevelController.MultiRescuesKey, row.TotalMultiRescueCount);

        var firstDay = DateText.Read(row.FirstPlayingDay);
        var isFirstDayKnown = firstDay != DateTime.MinValue;
        PlayingDays.SetFirst(DateText.Write(isFirstDayKnown ? firstDay : Clock.Utc));
        UserProfile.SetLastUnlockedLevel(Math.Min(row.LastUnlockedLevel, UserProfile.TotalLevels));
        AvatarSelection.TellChange();
    }

    /// <summary>Takes the account, name and face that the row names, unless the player has better ones here.</summary>
    private static void AdoptIdentity(ProfileRow row, bool isNewHere)
    {
        var hasSocialAccount = row.FB_Id.Length > 0 && row.FB_Id != FacebookManager.DefaultId;
        if (hasSocialAccount && !isNewHere)
            FacebookManager.Instance.TakeAccountOfRow(row.FB_Id);
        // A guest's row may have come further than that of the player whom it has joined.
        if (isNewHere || row.UserName != PlayerName.Guest)
            PlayerName.TakeFromCloud(row.UserName);
        var hasChosenFaceHere = !isNewHere && Settings.GetInt(AvatarSelection.ChosenKey) != 0;
        if (!hasChosenFaceHere && row.AvatarId > 0)
            PlayerAvatar.Choose(row.AvatarId);
    }

    /// <summary>
    /// Goes on with the player's own offer if it still runs. If not, the next one may be chosen once the last one is
    /// long enough ago.
    /// </summary>
    private void TakeOffer(ProfileRow row)
    {
        OwnOffer.Restore(row.UserOfferId, row.UserOfferStartDate);
        if (OwnOffer.IsRunning)
        {
            ContinueOffer();
            return;
        }

        var now = CloudSession.GetUtcNow();
        var start = ReadOfferDate(OwnOffer.Date) ?? now;
        var isPauseOver = (now - start).TotalDays > OfferPause;
        OwnOffer.IsChoiceDue = !OwnOffer.HasDate || isPauseOver;
    }

    /// <returns>None if the text is no date.</returns>
    private static DateTime? ReadOfferDate(string text)
    {
        const DateTimeStyles utc = DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal;
        return DateTime.TryParse(text, CultureInfo.InvariantCulture, utc, out var date) ? date : null;
    }

    // ---- Level files of their own ----

    /// <summary>Fetches the level files that the row names for this player, such as "40_SPL,52_SPL".</summary>
    private void FetchOwnLevels(Row row)
    {
        var names = row.Text(nameof(ProfileRow.XmlName));
        if (names is "" or None)
            return;
        var levels = names.Trim().Split(',', StringSplitOptions.RemoveEmptyEntries);
        // Whatever the names say, players get their files from the bucket that ends in "test".
        var bucket = CloudSession.IsTrialCloud ? "plpayinguserlevels" : "plpayinguserlevelstest";
        if (levels.Length > 0)
            DownloadOwnLevels(levels, bucket);
    }
}
