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
    public static string PlayerId { get; private set; } = "";

    /// <summary>The name that was chosen in the game; empty before.</summary>
    public static string UserName => Settings.GetText(NameKey);

    public static int AvatarId => Settings.GetInt(AvatarKey);

    private static DateTime? firstPlayingDay;

    /// <summary>The first day of play, in UTC.</summary>
    public static DateTime FirstPlayingDay => firstPlayingDay ?? Clock.Utc;

    /// <summary>The end of the unique id, as shown to players.</summary>
    public string GetOwnShortId() => GetShortId(PlayerId);

    public string GetShortId(string uid)
    {
        var colon = uid.IndexOf(':');
        return uid.Length < ShortestUniqueId || colon < 0 ? "" : string.Join('-', uid[(colon + 1)..].Split('-').TakeLast(2));
    }

    /// <param name="orYou">A player without a name is called "you" in their language.</param>
    public string GetUserName(bool orYou)
    {
        var name = ChosenName(out var isSocial);
        return orYou && !isSocial && name is "" or GuestName ? LocaleManager.Instance.GetText("txtYou") : name;
    }

    /// <summary>A player without a name is called by their short id.</summary>
    public string GetNameOrShortId()
    {
        var name = ChosenName(out var isSocial);
        return !isSocial && (name is "" or GuestName || name == LocaleManager.Instance.GetText("txtYou")) ? GetOwnShortId() : name;
    }

    /// <summary>Takes a name from elsewhere. Whoever calls themselves "You" keeps that.</summary>
    public void SetUserName(string userName)
    {
        if (UserName != LocaleManager.Instance.GetText("txtYou")) KeepName(userName);
    }

    /// <summary>The address of the account that is logged in by e-mail.</summary>
    public static string UserEmail
    {
        get => Settings.GetText(CloudGateway.MailKey, CloudGateway.None);
        set => Settings.SetText(CloudGateway.MailKey, value);
    }

    internal static void KeepId(string id) => Settings.SetText(IdKey, PlayerId = id);

    internal static void KeepAvatar(int id) => Settings.SetInt(AvatarKey, id);

    internal static void KeepName(string name) => Settings.SetText(NameKey, name);

    private static string ChosenName(out bool isSocial)
    {
        isSocial = Settings.GetInt(OwnNameKey) == 0 && FacebookManager.Instance != null && FacebookManager.Instance.IsLoggedIn();
        return isSocial ? FacebookManager.Instance!.MyName : Settings.GetText(NameKey);
    }

    // ---- Days and sessions ----

    public void SetFirstPlayingDay(string time)
    {
        firstPlayingDay = DateText.Read(time);
        if (UserDocument?.Root is not { } root) return;
        Require(root, PlayingDayElement).SetAttributeValue("value", time);
        SaveUserFile();
    }

    /// <summary>Days since the first one, a begun day counted whole.</summary>
    public int GetPlayingDay() => (int)Math.Ceiling((Clock.Utc - FirstPlayingDay).TotalDays);

    public void RaiseMaxSessionCount(int currentSession)
    {
        const string mostKey = "MaxSessionCount";
        if (currentSession > Settings.GetInt(mostKey)) Settings.SetInt(mostKey, currentSession);
    }

    private void LoadPlayingDay()
    {
        const string isSetKey = "IsPlayingDaySet";
        var known = UserDocument?.Root?.Element(PlayingDayElement)?.Attribute("value")?.Value;
        // Whoever has lost their settings has a first day all the same.
        if (Settings.GetInt(isSetKey) == 0 && DateText.Read(known) == DateTime.MinValue) SetFirstPlayingDay(known = DateText.Write(Clock.Utc));
        Settings.SetInt(isSetKey, 1);
        firstPlayingDay = DateText.Read(known);
    }

    // ---- Levels ----

    /// <summary>The episode of a level; special content is one episode. 0 for a level beyond the last.</summary>
    public int GetEpisodeNumber(int levelNumber, string themeName) => themeName.Length > 0 && !GameEditor.IsMakingLevels
        ? 1
        : episodes.Find(e => e._lastLevelNumber >= levelNumber)?._episodeNumber ?? 0;

    public void SetLevelLikeStatus(int levelNumber, int levelLikeStatus)
    {
        if (GetLevelRecord(levelNumber, "") is not { } record) return;
        record.LikeStatus = levelLikeStatus;
        UpdateLevelRecord(record, true, "");
    }

    // ---- Clocks of the timed events ----

    public DateTime GetCurrentTime() =>
        CloudSession.UsesTrustedClock ? Clock.TrustedUtc : CloudSession.GetUtcNow();

    public DateTime GetEventCompletionTime(string serverTime, string storedTimeKey) =>
        DateText.Read(CloudSession.UsesTrustedClock
            ? Settings.GetText(storedTimeKey, DateText.Write(CloudSession.GetUtcNow()))
            : serverTime);

    // ---- What the player tells the makers ----

    /// <summary>The page of the store; without one the game asks for the stars itself.</summary>
    public void OpenApplicationReviewPage(Action? rated = null)
    {
        if (RateUsUrl.Length > 0)
        {
            if (WebPage.Open(RateUsUrl)) NoteRating();
            return;
        }

        Online.Ask("ask for stars", services => services.Review.Ask(), answer =>
        {
            if (answer.Value > 0) NoteRating();
        }, RequestTimeout.Player);

        void NoteRating()
        {
            RatingManager.NoteRated();
            rated?.Invoke();
        }
    }

    public void SubmitComment(string comment, int purchaseStatus)
    {
        if (!CloudSession.IsTrialCloud && !string.IsNullOrWhiteSpace(comment)) StartRoutine(SendComment(comment));
    }

    private IEnumerator<Wait> SendComment(string comment)
    {
        yield return SupportServer.Post("/vovavazu/support/talproducts/userreview.php",
        [
            new("AppVersion", AppVersion),
            new("OS", RuntimeInformation.OSDescription),
            new("platform", Platform),
            new("Model", RuntimeInformation.OSArchitecture.ToString()),
            new("isPaying", Settings.GetInt(HasBoughtKey) == 0 ? "0" : "1"),
            new("Comment", comment),
            new("appname", Constants.GameName),
        ]);
    }

    public void SubmitUserQuery(string email, string queryType, string comment, Action<CloudGateway.RequestStatus>? callback) =>
        CloudGateway.Instance.SendSupportMessage(email, comment, queryType, callback);

    /// <summary>Reports from which campaign the game was installed. This build takes part in none, so nobody starts it.</summary>
    /// <param name="updateUniqueId">The campaign is known already; only the player's id has changed.</param>
    public IEnumerator<Wait> ReportCampaign(bool updateUniqueId)
    {
        const string none = "NA";
        yield return Wait.Seconds(1.5f);
        if (!ConsentController.AllowsAnalytics) yield break;
        // A computer has no id for advertising.
        List<KeyValuePair<string, string>> fields = [new("advertisingid", none)];
        if (!updateUniqueId)
            foreach (var (field, key) in (ReadOnlySpan<(string, string)>)[("targeturl", "Facebook_TargetUrl"), ("ref", "Facebook_Ref"), ("url", "Facebook_Url")])
                fields.Add(new(field, Settings.GetText(key, none)));
        fields.AddRange([new("version", AppVersion), new("platform", Platform), new("uniqueid", PlayerId)]);
        var reply = SupportServer.Post("/vovavazu/gelvora/glv_api/insertfbcampaign.php", fields);
        yield return reply;
        if (reply.Result is { } answer) Settings.SetInt("FetchDeferredAppLinkData", answer == "true" ? 1 : 2);
    }
}
