using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows who plays: their id in the cloud, and the name and face that others see.</summary>
public sealed partial class UserProfile
{
    /// <summary>The name of a player who has not chosen one yet.</summary>
    internal const string GuestName = "Guest User";

    /// <summary>
    /// Settings keys: who the player is in the cloud, their name and face, and 1 if that name goes before the one of
    /// the friends' network.
    /// </summary>
    internal const string IdKey = "UserUniqueId",
        NameKey = "GameUserName",
        AvatarKey = "AvatarID",
        OwnNameKey = "OverwriteUserName";

    /// <summary>Shorter ids have no short form.</summary>
    private const int ShortestUniqueId = 15;

    /// <summary>The player in the cloud: a region, ":" and a long id. Empty until the cloud has given one.</summary>
    public static string PlayerId { get; private set; } = "";

    /// <summary>The name that was chosen in the game; empty before.</summary>
    public static string UserName => Settings.GetText(NameKey);

    public static int AvatarId => Settings.GetInt(AvatarKey);

    /// <summary>The end of <see cref="PlayerId"/>, as players see it.</summary>
    public string GetOwnShortId() => GetShortId(PlayerId);

    public string GetShortId(string uid)
    {
        var colon = uid.IndexOf(':');
        return uid.Length < ShortestUniqueId || colon < 0
            ? ""
            : string.Join('-', uid[(colon + 1)..].Split('-').TakeLast(2));
    }

    /// <summary>The name that others see: from the friends' network, or chosen in the game.</summary>
    public string GetUserName() => SocialName ?? UserName;

    /// <summary>A player without a name is called "you" in their language.</summary>
    public string GetNameOrYou() => SocialName ?? (IsUnnamed(UserName) ? WordForYou : UserName);

    /// <summary>A player without a name is called by their short id.</summary>
    public string GetNameOrShortId()
    {
        var isNameless = IsUnnamed(UserName) || UserName == WordForYou;
        return SocialName ?? (isNameless ? GetOwnShortId() : UserName);
    }

    /// <summary>Takes a name from elsewhere. Whoever calls themselves "You" keeps that.</summary>
    public void SetUserName(string userName)
    {
        if (UserName != WordForYou)
            KeepName(userName);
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

    private static bool IsUnnamed(string name) => name is "" or GuestName;

    /// <summary>"You" in the player's language.</summary>
    private static string WordForYou => LocaleManager.Instance.GetText("txtYou");

    /// <summary>
    /// The name in the friends' network. Null if the player is not logged in there, or wants to be called by the name
    /// that was chosen in the game.
    /// </summary>
    private static string? SocialName
    {
        get
        {
            var prefersOwnName = Settings.GetInt(OwnNameKey) != 0;
            var network = FacebookManager.Instance;
            if (prefersOwnName || network == null || !network.IsLoggedIn())
                return null;
            return network.MyName;
        }
    }
}
