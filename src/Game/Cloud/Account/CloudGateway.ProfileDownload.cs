using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Begins a synchronisation: takes over from the player's row in the cloud what they have reached on other devices.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Days between two offers.</summary>
    private static int OfferPause => Settings.GetInt(nameof(ConstantRow.LimitedOfferCapLimit), 14);

    /// <summary>Begins a synchronisation: first the player's row, then their levels.</summary>
    /// <param name="playerId">The player's own row, or another one that belongs to them too. Empty if their id is not
    /// known yet.</param>
    public void BeginSync(string playerId)
    {
        // Without a network it is still due.
        RequireSync();
        if (!MayTell || WaitsForUser(() => BeginSync(playerId)))
            return;
        if (playerId.Length > 0)
        {
            Begin(playerId);
            return;
        }

        FetchPlayerId(status =>
        {
            if (status == RequestStatus.Success && this != null)
                Begin(UserProfile.PlayerId);
        });
    }

    private void Begin(string id)
    {
        PrepareLocalLevels();
        // A row that still waits to become one with the player's comes first.
        FetchProfile(id == UserProfile.PlayerId && KnownRows.Current.Joining is [var waits, ..] ? waits : id);
    }

    /// <summary>Brings this device and the player's row together.</summary>
    /// <param name="rowId">The player's own row. Another one becomes one with it.</param>
    private void FetchProfile(string rowId)
    {
        var isOther = hasPlayerChanged;
        var report = CountAndReport() with
        {
            // Whoever is new on this device has been given the coins of their row.
            DropsFirstCoins = isOther && !hasReturned,
            HasReturned = hasReturned,
            SocialId = SocialId,
            Inherited = KnownRows.Current.Inherited,
        };
        if (rowId == UserProfile.PlayerId)
        {
            Exchange(
                "load profile",
                report,
                rows => rows.SyncAll(report),
                answer => TakeProfile(answer, isOther),
                MaxRetries
            );
            return;
        }

        // Somebody who has played here without an account turns out to have one.
        if (UserProfile.PlayerId.Length == 0)
        {
            FetchPlayerId(status =>
            {
                if (status == RequestStatus.Success && this != null)
                    FetchProfile(rowId);
            });
            return;
        }

        JoinProfiles(
            report with
            {
                NewRow = ErasureRequest.IsDue ? null : FirstProfileRow(),
                Updates = TakeUpdates(),
            },
            rowId,
            isOther
        );
    }

    /// <summary>Makes another row of the player one with their own.</summary>
    /// <param name="report">Of this device, to the player's own row.</param>
    /// <param name="rowId">The other row.</param>
    /// <param name="isOther">Another player than before plays here, and their first synchronisation has not
    /// ended.</param>
    private void JoinProfiles(DeviceReport report, string rowId, bool isOther)
    {
        // If a player has returned to a device that a guest used, the guest's files now lie beside those of other
        // players.
        var isGuests = PlayerArchive.Players.Any(one => one.PlayerId == rowId);
        Exchange(
            "join profiles",
            report,
            Join,
            answer =>
            {
                // If the player's own row has ended, they have the id of the one that goes on by now. If that is a
                // third row, this one still waits.
                var hasFollowedThird = answer.Value?.OwnEnded is not null && rowId != UserProfile.PlayerId;
                if (answer.IsDone && !hasFollowedThird)
                    KnownRows.ForgetJoining(rowId);
                TakeProfile(answer, isOther);
            },
            MaxRetries
        );

        async Task<AccountAnswer?> Join(AccountRows rows)
        {
            var isThere = await rows.Find(rowId).ConfigureAwait(false) is not null;
            return await (isThere ? rows.Join(report, rowId, isGuests) : rows.SyncAll(report)).ConfigureAwait(false);
        }
    }

    /// <summary>
    /// The player's row has answered. Makes one if there is none; otherwise takes what it says, and goes on with the
    /// levels.
    /// </summary>
    /// <param name="answer">The row.</param>
    /// <param name="isOther">Another player than before plays here, and this is the first answer for them.</param>
    private void TakeProfile(Answer<AccountAnswer?> answer, bool isOther)
    {
        if (!answer.IsDone)
            return;
        // The row that has ended is a guest's only while the first account of this device takes over its progress.
        var isFirstAccount = Settings.GetInt(FirstAccountKey) == 1;
        var hasGuestEnded = isFirstAccount && answer.Value?.OwnEnded is not null;
        // Before TellAgain, which would write the guest's name into the account's row.
        if (hasGuestEnded)
            ForgetGuestName();
        TellAgain(answer.Value?.Row);
        ErasureRequest.Instance.Follow();
        if (isOther)
            EndOfferOfAnother();
        if (answer.Value is not { } account)
        {
            InsertProfile();
            return;
        }

        if (isFirstAccount)
            Settings.SetInt(FirstAccountKey, 2);
        TakeValues(account, isOther);
        TellCoinsFetched(true);
        SyncLevels(UserProfile.PlayerId);
    }

    private void TakeValues(AccountAnswer account, bool isOther)
    {
        var row = WithPendingChanges(account.Row);
        // Whoever is new on this device takes all from their row; whoever has returned has their own files here.
        var beginsWithRow = isOther && !hasReturned;
        var hasNewRow = account.OwnEnded is not null;
        var isFurtherElsewhere = row.Number("LastUnlockedLevel") > UserProfile.LastUnlockedLevel;
        // Counted before Adopt, which takes the row's count even if it is lower. Above 0 the game looks for purchases
        // of other devices.
        var buys = Math.Max(UserProfile.GetPurchaseCount(), row.Number(UserProfile.BuysKey));
        if (beginsWithRow || hasNewRow || isFurtherElsewhere)
            Adopt(row, beginsWithRow);
        if (buys > 0)
            Settings.SetInt(UserProfile.BuysKey, buys);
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
    /// <param name="isOther">What this device says is another player's.</param>
    private static void Adopt(Row row, bool isOther)
    {
        if (!isOther && row.Text("FB_Id") is { Length: > 0 } social && social != FacebookManager.DefaultId)
            FacebookManager.Instance.TakeAccountOfRow(social);
        // A guest's row may have come further than that of the player whom it has joined.
        if (isOther || row.Text("UserName") != UserProfile.GuestName)
            UserProfile.Instance.SetUserName(row.Text("UserName"));
        var hasChosenFaceHere = !isOther && Settings.GetInt(AvatarSelection.ChosenKey) != 0;
        if (!hasChosenFaceHere && row.Number("AvatarId") is > 0 and var face)
            UserProfile.KeepAvatar(face);
        Settings.SetInt(SessionManager.PlayersCountKey, row.Number("NewSessionsForAds"));
        foreach (var count in CountsInRow)
            Settings.SetInt(count, row.Number(count));
        var first = DateText.Read(row.Text("FirstPlayingDay"));
        UserProfile.Instance.SetFirstPlayingDay(DateText.Write(first == DateTime.MinValue ? Clock.Utc : first));
        UserProfile.SetLastUnlockedLevel(Math.Min(row.Number("LastUnlockedLevel"), UserProfile.TotalLevels));
        AvatarSelection.TellChange();
    }

    /// <summary>The row's league counts if it is one; otherwise the row will learn this device's.</summary>
    private void TakeLeague(string name)
    {
        var known = LeagueManager.ParseLeague(name);
        if (known == 0)
            SendLeague(LeagueManager.StoredLeague);
        LeagueManager.Instance.Take(known == 0 ? LeagueManager.StoredLeague : known);
    }

    /// <summary>
    /// Goes on with the player's own offer if it still runs. If not, the next one may be chosen once the last one is
    /// long enough ago.
    /// </summary>
    private void TakeOffer(Row row)
    {
        OwnOffer.Take(row.Number("UserOfferId"), row.Text("UserOfferStartDate"));
        if (OwnOffer.IsRunning)
        {
            ContinueOffer();
            return;
        }

        var now = CloudSession.GetUtcNow();
        if (
            !DateTime.TryParse(
                OwnOffer.Date,
                CultureInfo.InvariantCulture,
                DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal,
                out var start
            )
        )
            start = now;
        OwnOffer.ChooseNext(!OwnOffer.HasDate || (now - start).TotalDays > OfferPause);
    }
}
