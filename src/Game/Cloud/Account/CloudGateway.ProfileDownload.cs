using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's row comes down and is merged with what this device knows; the levels follow.</summary>
public sealed partial class CloudGateway
{
    /// <summary>Days between two offers.</summary>
    private static int OfferPause => Settings.GetInt(nameof(ConstantRow.LimitedOfferCapLimit), 14);

    /// <summary>Begins a synchronisation.</summary>
    /// <param name="playerId">The player's own row, or another one that belongs to them too.</param>
    public void BeginSync(string playerId)
    {
        // Without a network it is still due.
        RequireSync();
        if (!MayTell || WaitsForUser(() => BeginSync(playerId))) return;
        if (playerId.Length > 0)
        {
            Begin(playerId);
            return;
        }

        FetchPlayerId(status =>
        {
            if (status == RequestStatus.Success && this != null) Begin(UserProfile.PlayerId);
        });
    }

    private void Begin(string id)
    {
        PrepareLocalLevels();
        FetchProfile(id == UserProfile.PlayerId && KnownRows.Current.Joining is [var waits, ..] ? waits : id);
    }

    public void FetchProfile(string playerId)
    {
        var isOther = hasPlayerChanged;
        var report = Report() with { TakesRow = isOther && !hasReturned, HasReturned = hasReturned, SocialId = SocialId, Inherited = KnownRows.Current.Inherited };
        if (playerId == UserProfile.PlayerId)
        {
            Exchange("load profile", report, rows => rows.SyncAll(report), answer => Merge(answer, isOther), MaxRetries);
            return;
        }

        // Somebody who has played here without an account turns out to have one.
        if (UserProfile.PlayerId.Length == 0)
        {
            FetchPlayerId(status =>
            {
                if (status == RequestStatus.Success && this != null) FetchProfile(playerId);
            });
            return;
        }

        report = report with { First = ErasureRequest.IsDue ? null : FirstProfileRow(), Write = UpdatesOf(0) };
        // If a player has returned to a device that a guest used, the guest's files now lie beside those of other players.
        var isGuests = PlayerArchive.Players.Any(one => one.Own == playerId);
        Exchange("join profiles", report, async rows => await rows.Find(playerId).ConfigureAwait(false) is null ? await rows.SyncAll(report).ConfigureAwait(false) : await rows.Join(report, playerId, isGuests).ConfigureAwait(false), answer =>
        {
            // If the player's own row had ended, that one was followed first, and this one still waits.
            if (answer.IsDone && (answer.Value?.Left is null || playerId == UserProfile.PlayerId)) KnownRows.ForgetJoining(playerId);
            Merge(answer, isOther);
        }, MaxRetries);
    }

    private void Merge(Answer<AccountAnswer?> answer, bool isOther)
    {
        if (!answer.IsDone) return;
        // The row that has ended is a guest's only while the first account of this device takes over its progress.
        if (answer.Value?.Left is not null && Settings.GetInt(FirstAccountKey) == 1) ForgetGuestName();
        TellAgain(answer.Value?.Row);
        ErasureRequest.Instance.Follow();
        if (isOther) EndOfferOfAnother();
        if (answer.Value is not { } account)
        {
            InsertProfile();
            return;
        }

        if (Settings.GetInt(FirstAccountKey) == 1) Settings.SetInt(FirstAccountKey, 2);
        var (row, adopts) = (WithPendingChanges(account.Row), isOther && !hasReturned);
        // With a count above 0 the game looks for purchases of other devices.
        var buys = Math.Max(UserProfile.GetPurchaseCount(), row.Number(UserProfile.BuysKey));
        if (adopts || account.Left is not null || row.Number("LastUnlockedLevel") > UserProfile.LastUnlockedLevel) Adopt(row, adopts);
        if (buys > 0) Settings.SetInt(UserProfile.BuysKey, buys);
        TakeLeague(row.Text("CurrentLeague"));
        TakeOffer(row);
        UserProfile.Instance.SaveDocuments(UserProfile.DocumentsToSave.User);
        CountPlayerWithClips();
        if (row.Number("IsAdEnabledFromServer") == 1) CountPlayerWithAdsEnabled();
        UserProfile.Instance.AddInstalledGames(row.Text("InstalledGames"));
        FetchOwnLevels(row);
        TellCoinsFetched(true);
        SyncLevels(UserProfile.PlayerId);
    }

    /// <summary>The player has come further elsewhere.</summary>
    private static void Adopt(Row row, bool isOther)
    {
        if (row.Text("FB_Id") is { Length: > 0 } social && social != FacebookManager.DefaultId && !isOther) FacebookManager.Instance.TakeAccountOfRow(social);
        // A guest's row may have come further than that of the player whom it has joined.
        if (isOther || row.Text("UserName") != UserProfile.GuestName) UserProfile.Instance.SetUserName(row.Text("UserName"));
        // A face that was chosen on this device stays.
        if ((isOther || Settings.GetInt(AvatarSelection.ChosenKey) == 0) && row.Number("AvatarId") is > 0 and var face) UserProfile.KeepAvatar(face);
        Settings.SetInt(SessionManager.NewCountKey, row.Number("NewSessionsForAds"));
        // The row has them under the same names.
        foreach (var count in (string[])[AdMobController.ShownKey, UserProfile.ShopKey, UserProfile.BuysKey, LevelController.RescuesKey, LevelController.MultiRescuesKey]) Settings.SetInt(count, row.Number(count));
        var first = DateText.Read(row.Text("FirstPlayingDay"));
        UserProfile.Instance.SetFirstPlayingDay(DateText.Write(first == DateTime.MinValue ? Clock.Utc : first));
        UserProfile.SetLastUnlockedLevel(Math.Min(row.Number("LastUnlockedLevel"), UserProfile.TotalLevels));
        AvatarSelection.TellChange();
    }

    /// <summary>The row's league counts if it is one; otherwise the row will learn this device's.</summary>
    private void TakeLeague(string name)
    {
        var known = LeagueManager.ParseLeague(name);
        if (known == 0) SendLeague(LeagueManager.StoredLeague);
        LeagueManager.Instance.Take(known == 0 ? LeagueManager.StoredLeague : known);
    }

    private void TakeOffer(Row row)
    {
        OwnOffer.Take(row.Number("UserOfferId"), row.Text("UserOfferStartDate"));
        if (OwnOffer.IsRunning)
        {
            ContinueOffer();
            return;
        }

        var now = CloudSession.GetUtcNow();
        OwnOffer.ChooseNext(!OwnOffer.HasDate
            || (now - (DateTime.TryParse(OwnOffer.Date, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var start) ? start : now)).TotalDays
                > OfferPause);
    }

    /// <summary>The social account to which the player's row belongs; empty without one.</summary>
    private static string SocialId => FacebookManager.Instance.MyId is var id && id != FacebookManager.DefaultId ? id : "";

    /// <summary>Takes the coins of the account before they are spent.</summary>
    public void FetchCoins()
    {
        if (!MayTell || WaitsForUser(FetchCoins)) return;
        SyncProfile("load coins", Report() with { TakesRow = true }, answer =>
        {
            if (answer.Value is not null) TellCoinsFetched(true);
        });
    }
}
