using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Takes over what the player's row in the cloud says of them, besides coins and levels: their name, face, counts,
/// league and offer.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Days between two offers.</summary>
    private static int OfferPause => Settings.GetInt(nameof(ConstantRow.LimitedOfferCapLimit), 14);

    /// <param name="account">The player's row.</param>
    /// <param name="isFirstSync">The player has taken over this device, and not been synchronised here since.</param>
    private void TakeValues(AccountAnswer account, bool isFirstSync)
    {
        var row = WithPendingChanges(account.Row);
        // Whoever has returned has their own files here.
        var isNewHere = isFirstSync && !handover.HasReturned;
        var hasNewRow = account.OwnEnded is not null;
        var isFurtherElsewhere = row.Number("LastUnlockedLevel") > UserProfile.LastUnlockedLevel;
        // Counted before Adopt, which takes the row's count even if it is lower. Above 0 the game looks for purchases
        // of other devices.
        var purchases = Math.Max(UserProfile.GetPurchaseCount(), row.Number(UserProfile.BuysKey));
        if (isNewHere || hasNewRow || isFurtherElsewhere)
            Adopt(row, isNewHere);
        if (purchases > 0)
            Settings.SetInt(UserProfile.BuysKey, purchases);

        TakeLeague(row.Text("CurrentLeague"));
        TakeOffer(row);
        UserProfile.Instance.SaveDocuments(UserProfile.DocumentsToSave.User);

        CountPlayerWithClips();
        if (row.Number("IsAdEnabledFromServer") == 1)
            CountPlayerWithAdsEnabled();
        UserProfile.Instance.AddInstalledGames(row.Text("InstalledGames"));
        FetchOwnLevels(row);
    }

    /// <summary>Settings that a player's row has under the same names.</summary>
    private static readonly string[] CountsInRow =
    [
        AdMobController.ShownKey,
        UserProfile.ShopKey,
        UserProfile.BuysKey,
        LevelController.RescuesKey,
        LevelController.MultiRescuesKey,
    ];

    /// <summary>
    /// Makes this device say what the row says, as the player has come further elsewhere or is new here.
    /// </summary>
    /// <param name="row">The player's.</param>
    /// <param name="isNewHere">The player has never played here: what this device says is another player's.</param>
    private static void Adopt(Row row, bool isNewHere)
    {
        if (!isNewHere && row.Text("FB_Id") is { Length: > 0 } social && social != FacebookManager.DefaultId)
            FacebookManager.Instance.TakeAccountOfRow(social);
        // A guest's row may have come further than that of the player whom it has joined.
        if (isNewHere || row.Text("UserName") != UserProfile.GuestName)
            UserProfile.Instance.SetUserName(row.Text("UserName"));
        var hasChosenFaceHere = !isNewHere && Settings.GetInt(AvatarSelection.ChosenKey) != 0;
        if (!hasChosenFaceHere && row.Number("AvatarId") is > 0 and var face)
            UserProfile.KeepAvatar(face);

        Settings.SetInt(SessionManager.PlayersCountKey, row.Number("NewSessionsForAds"));
        foreach (var count in CountsInRow)
            Settings.SetInt(count, row.Number(count));
        var firstDay = DateText.Read(row.Text("FirstPlayingDay"));
        var isFirstDayKnown = firstDay != DateTime.MinValue;
        UserProfile.Instance.SetFirstPlayingDay(DateText.Write(isFirstDayKnown ? firstDay : Clock.Utc));
        UserProfile.SetLastUnlockedLevel(Math.Min(row.Number("LastUnlockedLevel"), UserProfile.TotalLevels));
        AvatarSelection.TellChange();
    }

    /// <summary>The row's league counts if it is one; otherwise the row will learn this device's.</summary>
    private void TakeLeague(string name)
    {
        var league = LeagueManager.ParseLeague(name);
        if (league == 0)
        {
            league = LeagueManager.OwnLeague;
            SendLeague(league);
        }

        LeagueManager.Instance.SetOwnLeague(league);
    }

    /// <summary>
    /// Goes on with the player's own offer if it still runs. If not, the next one may be chosen once the last one is
    /// long enough ago.
    /// </summary>
    private void TakeOffer(Row row)
    {
        OwnOffer.Restore(row.Number("UserOfferId"), row.Text("UserOfferStartDate"));
        if (OwnOffer.IsOpen)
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
}
