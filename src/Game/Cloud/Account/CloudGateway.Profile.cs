using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's row in the cloud, written from what this device knows.</summary>
public sealed partial class CloudGateway
{
    internal const string None = "NA";
    private const int ShortestProxy = 21;

    /// <summary>The makers have granted coins that the last writing of the profile did not know of yet.</summary>
    private bool hasGrantedCoins;

    /// <summary>Makes the player's row.</summary>
    public void InsertProfile(bool endsWait = false, Action<RequestStatus>? callback = null)
    {
        // Once a player's data is to be erased, a new row would outlive it.
        if (ErasureRequest.IsDue || !MayTell || WaitsForUser(() => InsertProfile(endsWait, callback))) return;
        OwnOffer.BeginWithout();
        var report = Report() with { First = FirstProfileRow(), Write = UpdatesOf(0) };
        SyncProfile("make profile", report, answer =>
        {
            callback?.Invoke(answer.IsDone ? RequestStatus.Success : RequestStatus.Failure);
            if (answer.IsDone) SyncLevels(UserProfile.PlayerId);
        });
    }

    /// <summary>Brings the player's row up to date.</summary>
    /// <param name="endsWait">The answer takes the waiting sign away.</param>
    /// <param name="callback">Not told if the row had to be made.</param>
    /// <param name="opensNextLevel">The next level is about to be opened.</param>
    public void UpdateProfile(bool endsWait = false, Action<RequestStatus>? callback = null, bool opensNextLevel = false)
    {
        Note(nameof(UpdateProfile));
        if (!MayTell)
        {
            NoteProfile(false);
            callback?.Invoke(RequestStatus.Failure);
            return;
        }

        // If the last save failed, this one gets more tries.
        var retries = isProfileUnsent ? MaxRetries : 0;
        if (WaitsForUser(() => UpdateProfile(endsWait, callback, opensNextLevel))) return;
        SyncProfile("save profile", Report() with { Write = UpdatesOf(opensNextLevel ? 1 : 0) }, answer =>
        {
            NoteProfile(answer.IsDone);
            if (answer is { IsDone: true, Value: null })
            {
                InsertProfile(endsWait);
                return;
            }

            if (endsWait)
            {
                DecreaseRequestCounter();
                EndWait(nameof(UpdateProfile), false);
            }

            if (answer.Value is { } account)
            {
                hasGrantedCoins = false;
                FetchOwnLevels(account.Row);
                UpdatePayingPlayer();
                // The row that goes on knows more than its coins.
                if (account.Left is not null) BeginSync(UserProfile.PlayerId);
            }

            callback?.Invoke(answer.IsDone ? RequestStatus.Success : RequestStatus.Failure);
        }, retries);
    }

    // ---- Talking to the row ----

    /// <summary>Nothing is sent before the player's files have been read: their coins would seem to have been spent.</summary>
    private static bool MayTell => IsCloudAvailable && UserProfile.Instance != null && UserProfile.Instance.IsLoaded;

    /// <summary>What this device has to report. Each call also counts the coins and saves them.</summary>
    private static DeviceReport Report()
    {
        var ledger = CoinLedger.Current.Seal();
        return new DeviceReport(UserProfile.PlayerId, ledger.Known, ledger.Book, UserProfile.LastUnlockedLevel) { FirstCoins = ledger.FirstCoins };
    }

    private void SyncProfile(string what, DeviceReport report, Action<Answer<AccountAnswer?>> answered, int retries = 0) =>
        Exchange(what, report, rows => rows.Sync(report), answered, retries);

    /// <summary>Sends what is on disk here, and takes over what comes back before anybody else hears of it.</summary>
    private void Exchange(string what, DeviceReport report, Func<AccountRows, Task<AccountAnswer?>> talk, Action<Answer<AccountAnswer?>> answered, int retries = 0)
    {
        var saved = PlayerFiles.Current.WhenSaved();
        AskWithRetries(what, async services =>
        {
            if (!await saved.ConfigureAwait(false)) throw new NotDoneException(Outcome.Refused, "the coins could not be saved here");
            return await talk(new AccountRows(services.Tables)).ConfigureAwait(false);
        }, answer =>
        {
            if (this == null) return;
            if (!answer.IsDone) WriteLog(what, $": {answer.Outcome}");
            // Somebody else may play here by now.
            if (report.Id != UserProfile.PlayerId) answer = new Answer<AccountAnswer?>(Outcome.Refused, null);
            if (answer.Value is { } account) TakeOver(account);
            answered(answer);
        }, retries);
    }

    private void TakeOver(AccountAnswer account)
    {
        var (coins, book) = (Coins.Of(account.Row), CoinBook.Read(account.Row.Text(AccountRows.BookColumn)));
        if (account.Left is { } left)
        {
            CoinLedger.Current.Follow(CoinBook.Read(left.Text(AccountRows.BookColumn)), coins, book);
            KnownRows.NoteEnded(left.Text("Unique_Id"));
            UserProfile.KeepId(account.Id);
        }
        else
        {
            CoinLedger.Current.Take(coins, book);
        }

        if (account.Joined is { } joined) KnownRows.NoteEnded(joined.Text("Unique_Id"));
        if (account.Gift == 0) return;
        hasGrantedCoins = true;
        if (account.Gift < 0) return;
        UserProfile.Instance.CountPurchase();
    }

    // ---- What the row says ----

    private static Row FirstProfileRow()
    {
        return new Row(CommonValues(0).Concat(ConsentColumns()).Concat(ErasureRequest.IsPending ? ErasureColumns() : []))
        {
            ["FB_Id"] = SocialId.Length > 0 ? SocialId : FacebookManager.DefaultId,
            ["UserName"] = UserProfile.UserName.Length > 0 ? UserProfile.UserName : UserProfile.GuestName,
            ["XmlName"] = None,
            ["GoldsToAdd"] = 0,
            ["IsAdEnabledFromServer"] = 1,
            ["UserOfferId"] = 0,
            ["UserOfferStartDate"] = None,
            ["InstalledVersion"] = UserProfile.Instance.AppVersion,
            ["FirstEntryDate"] = Today,
            ["CurrentLeague"] = LeagueManager.Instance.League.ToString(),
        };
    }

    /// <summary>The changes to a row that is there. Runs beside the game, so all values are taken now.</summary>
    private Func<Row, Row> UpdatesOf(int levelsAhead)
    {
        var offers = OfferController.Instance;
        if (!offers.IsOfferAvailable && !offers.IsOfferAnnounced) OwnOffer.EndUnlessAwaited();
        var values = new Row(CommonValues(levelsAhead));
        // Until it has been read, the row knows more about the player's offer than this device.
        if (OwnOffer.Date.Length > 0) (values["UserOfferId"], values["UserOfferStartDate"]) = (OwnOffer.Id, OwnOffer.Date);
        var (name, version, today, social) = (UserProfile.Instance.GetUserName(false), UserProfile.Instance.AppVersion, Today, SocialId);
        return stored =>
        {
            var row = new Row(values);
            // Without an account the row keeps the one it has.
            if (social.Length > 0) row["FB_Id"] = social;
            if (stored.Text("UserName") is "" or UserProfile.GuestName) row["UserName"] = name.Length > 0 ? name : UserProfile.GuestName;
            if (stored.Text("InstalledVersion").Length == 0) row["InstalledVersion"] = version;
            if (stored.Text("FirstEntryDate").Length == 0) row["FirstEntryDate"] = today;
            return row;
        };
    }

    private static Row CommonValues(int levelsAhead)
    {
        var (profile, ads) = (UserProfile.Instance, AdMobController.Instance);
        var now = CloudSession.GetUtcNow();
        var advertising = AdvertIdController.Instance.AdvertisingId is { Length: > 0 } known ? known : None;
        var address = CloudSession.Instance.IpAddress;
        return new Row
        {
            ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel + levelsAhead,
            ["SellType"] = "0",
            ["UserType"] = "N",
            ["FirstPlayingDay"] = DateText.Write(UserProfile.FirstPlayingDay),
            ["ShopOpenCount"] = UserProfile.GetShopVisits(),
            ["GAID"] = advertising,
            ["IDFA"] = advertising,
            ["TotalInAppCount"] = UserProfile.GetPurchaseCount(),
            ["Version"] = profile.AppVersion,
            ["PlatForm"] = profile.Platform,
            ["EmailId"] = UserProfile.UserEmail,
            ["LastLevelRetry"] = profile.LastLevelRetries,
            ["LastPlayedDate"] = WorldTime.Write(Clock.Utc),
            ["DeviceInfo"] = profile.DeviceKind,
            ["TotalRescueCount"] = Settings.GetInt(LevelController.RescuesKey),
            ["TotalMultiRescueCount"] = Settings.GetInt(LevelController.MultiRescuesKey),
            ["LanguageCode"] = LocaleManager.Instance.CurrentLocale?.languageLocale ?? "",
            ["InstalledGames"] = profile.OtherInstalledGames,
            ["ShowAds"] = 1,
            ["AvgAdsPerSession"] = Value.Of(Math.Round(ads.GetAverageAdsPerSession(), 4)),
            ["TotalAdsShown"] = ads.GetTotalAdsShown(),
            ["NewSessionsForAds"] = SessionManager.Instance.GetNewSessionsCount(),
            ["UpdateDate"] = Today,
            ["UpdateDateTime"] = WorldTime.Write(now),
            ["IpAddress"] = address.Length < ShortestProxy ? address : "Proxy",
            ["CountryCode"] = PurchaseManager.Instance.CurrencyCode,
            ["AvatarId"] = UserProfile.AvatarId,
        };
    }

    private static string Today => CloudSession.GetUtcNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>Fetches the level files that the row names for this player.</summary>
    private void FetchOwnLevels(Row row)
    {
        if (row.Text("XmlName") is "" or None) return;
        var levels = row.Text("XmlName").Trim().Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (levels.Length > 0) DownloadOwnLevels(levels, CloudSession.IsTrialCloud ? "plpayinguserlevels" : "plpayinguserlevelstest");
    }

    /// <summary>Fills a record from names and values as texts; what is no number counts as 0.</summary>
    public static void FillProfileRow(IReadOnlyList<(string Name, string Value)> attributes, ProfileRow record)
    {
        var known = new Row();
        foreach (var (name, value) in attributes)
            if (ReadTexts.Contains(name)) known[name] = value;
            else if (ReadNumbers.Contains(name)) known[name] = value.ToIntOrDefault(0);
        RowMapper.Fill(record, known);
    }

    private static readonly string[] ReadTexts = ["Unique_Id", "FB_Id", "UserType", "SellType", "EmailId", "FirstPlayingDay"];

    private static readonly string[] ReadNumbers =
    [
        "LastUnlockedLevel", "Gold", "FreeGold", "PurchasedGold", "SpentGold", "ShopOpenCount", "TotalInAppCount", "TotalRescueCount", "TotalMultiRescueCount", "GoldsToAdd",
    ];
}
