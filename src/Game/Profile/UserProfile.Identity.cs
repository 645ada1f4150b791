using System.Runtime.InteropServices;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Who plays, since when, and what they tell the makers.</summary>
public sealed partial class UserProfile
{
    /// <summary>Of a player who has no name yet.</summary>
    internal const string GuestName = "Guest User";

    /// <summary>Settings keys: who the player is in the cloud, their name and face, and 1 if that name goes before the one of the friends' network.</summary>
    internal const string IdKey = "UserUniqueId", NameKey = "GameUserName", AvatarKey = "AvatarID", OwnNameKey = "OverwriteUserName";

    internal const string PlayingDayElement = "PlayingDay";

    /// <summary>Shorter ids have no short form.</summary>
    private const int ShortestUniqueId = 15;

    /// <summary>Region, ":" and a long id; empty until the cloud has given one.</summary>
    public static string uniqueId = "";

    public static string UserName = GuestName;
    public static int avatarId;

    private static DateTime? _firstPlayingDay;

    /// <summary>The first day of play, in UTC.</summary>
    public static DateTime firstPlayingDay => _firstPlayingDay ?? Clock.Utc;

    /// <summary>The end of the unique id, as shown to players.</summary>
    public string GetShortUniqueId() => GetOtherUserShortUniqueId(uniqueId);

    public string GetOtherUserShortUniqueId(string uid)
    {
        var colon = uid.IndexOf(':');
        return uid.Length < ShortestUniqueId || colon < 0 ? "" : string.Join('-', uid[(colon + 1)..].Split('-').TakeLast(2));
    }

    /// <param name="flag">A player without a name is called "you" in their language.</param>
    public string GetUserName(bool flag)
    {
        var name = ChosenName(out var isSocial);
        return flag && !isSocial && name is "" or GuestName ? LocaleManager.instance.GetTextFromID("txtYou") : name;
    }

    /// <summary>A player without a name is called by their short id.</summary>
    public string GetUserNameAvatar()
    {
        var name = ChosenName(out var isSocial);
        return !isSocial && (name is "" or GuestName || name == LocaleManager.instance.GetTextFromID("txtYou")) ? GetShortUniqueId() : name;
    }

    public void SetUserName(string userName)
    {
        if (UserName == LocaleManager.instance.GetTextFromID("txtYou")) return;
        UserName = userName;
        Settings.SetText(NameKey, userName);
    }

    /// <summary>The address of the account that is logged in by e-mail.</summary>
    public static string UserEmailId
    {
        get => Settings.GetText(DataBaseManager.MailKey, DataBaseManager.None);
        set => Settings.SetText(DataBaseManager.MailKey, value);
    }

    internal static void KeepId(string id) => Settings.SetText(IdKey, uniqueId = id);

    internal static void KeepAvatar(int id) => Settings.SetInt(AvatarKey, avatarId = id);

    private static string ChosenName(out bool isSocial)
    {
        isSocial = Settings.GetInt(OwnNameKey) == 0 && FacebookManager.instance != null && FacebookManager.instance.isUserLoggedIn();
        return isSocial ? FacebookManager.instance!.MeName : Settings.GetText(NameKey);
    }

    // ---- Days and sessions ----

    public void SetPlayingDay(string time)
    {
        _firstPlayingDay = DateText.Read(time);
        if (xdoc_userData?.Root is not { } root) return;
        Require(root, PlayingDayElement).SetAttributeValue("value", time);
        SaveUserFile();
    }

    /// <summary>Days since the first one, a begun day counted whole.</summary>
    public int GetPlayingDay() => (int)Math.Ceiling((Clock.Utc - firstPlayingDay).TotalDays);

    public void CheckMaxSessionCount(int currentSession)
    {
        const string mostKey = "MaxSessionCount";
        if (currentSession > Settings.GetInt(mostKey)) Settings.SetInt(mostKey, currentSession);
    }

    private void LoadPlayingDay()
    {
        const string isSetKey = "IsPlayingDaySet";
        var known = xdoc_userData?.Root?.Element(PlayingDayElement)?.Attribute("value")?.Value;
        // Whoever has lost their settings has a first day all the same.
        if (Settings.GetInt(isSetKey) == 0 && DateText.Read(known) == DateTime.MinValue) SetPlayingDay(known = DateText.Write(Clock.Utc));
        Settings.SetInt(isSetKey, 1);
        _firstPlayingDay = DateText.Read(known);
    }

    // ---- Levels ----

    /// <summary>The episode of a level; special content is one episode. 0 for a level beyond the last.</summary>
    public int GetEpisodeNumberFromLevelNumber(int LevelNumber, string LevelType) => LevelType.Length > 0 && !GameEditor.withCreator
        ? 1
        : AllEpisodeLastLevelDetails.Find(e => e._lastLevelNumber >= LevelNumber)?._episodeNumber ?? 0;

    public void SetLevelLikeStatus(int levelNo, int levelLikeStatus)
    {
        if (GetLevelData(levelNo, "") is not { } record) return;
        record.LikeStatus = levelLikeStatus;
        UpdateLevelData(record, true, "");
    }

    // ---- Clocks of the timed events ----

    public DateTime GetCurrentTime() =>
        IpAddressManager.instance.isLocalTimeUsed ? Clock.TrustedUtc : IpAddressManager.GetCurrentServerTime();

    public DateTime GetEventCompletionTime(string event_ServerCompleteTime, string event_UnbiasedCompleteTime) =>
        DateText.Read(IpAddressManager.instance.isLocalTimeUsed
            ? Settings.GetText(event_UnbiasedCompleteTime, DateText.Write(IpAddressManager.GetCurrentServerTime()))
            : event_ServerCompleteTime);

    // ---- What the player tells the makers ----

    /// <summary>The page of the store; without one the game asks for the stars itself.</summary>
    public void OpenApplicationReviewPage(Action? rated = null)
    {
        if (RateUsURL.Length > 0)
        {
            if (WebPage.Open(RateUsURL)) NoteRating();
            return;
        }

        Online.Ask("ask for stars", services => services.Review.Ask(), answer =>
        {
            if (answer.Value > 0) NoteRating();
        }, RequestTimeout.Player);

        void NoteRating()
        {
            RateUs_Manage.IsRated = true;
            rated?.Invoke();
        }
    }

    public void CallCommnetFunc(string Comment, int PurchaseStatus)
    {
        if (!IpAddressManager.instance.blockLoggingData && !string.IsNullOrWhiteSpace(Comment)) StartRoutine(SendComment(Comment, PurchaseStatus));
    }

    private IEnumerator<Wait> SendComment(string Comment, int PurchaseStatus)
    {
        yield return SupportServer.Post("/vovavazu/support/talproducts/userreview.php",
        [
            new("AppVersion", AppVersion),
            new("OS", RuntimeInformation.OSDescription),
            new("platform", PlatForm),
            new("Model", RuntimeInformation.OSArchitecture.ToString()),
            new("isPaying", Settings.GetInt(HasBoughtKey) == 0 ? "0" : "1"),
            new("Comment", Comment),
            new("appname", Constants.GameName),
        ]);
    }

    public void SubmitUserQuery(string email, string queryType, string comment, Action<DataBaseManager.RequestStatus>? callback) =>
        DataBaseManager.instance.InsertSupportData(email, comment, queryType, callback);

    /// <summary>Reports from which campaign the game was installed. This build takes part in none, so nobody starts it.</summary>
    /// <param name="updateUniqueId">The campaign is known already; only the player's id has changed.</param>
    public IEnumerator<Wait> SendCampaignDataWithDelay(bool updateUniqueId)
    {
        const string none = "NA";
        yield return Wait.Seconds(1.5f);
        if (!GDPRController.AllowsAnalytics) yield break;
        // A computer has no id for advertising.
        List<KeyValuePair<string, string>> fields = [new("advertisingid", none)];
        if (!updateUniqueId)
            foreach (var (field, key) in (ReadOnlySpan<(string, string)>)[("targeturl", "Facebook_TargetUrl"), ("ref", "Facebook_Ref"), ("url", "Facebook_Url")])
                fields.Add(new(field, Settings.GetText(key, none)));
        fields.AddRange([new("version", AppVersion), new("platform", PlatForm), new("uniqueid", uniqueId)]);
        var reply = SupportServer.Post("/vovavazu/gelvora/glv_api/insertfbcampaign.php", fields);
        yield return reply;
        if (reply.Result is { } answer) Settings.SetInt("FetchDeferredAppLinkData", answer == "true" ? 1 : 2);
    }
}
