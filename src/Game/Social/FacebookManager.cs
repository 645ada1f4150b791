using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The network through which players find their friends. It knows with which account the player is logged in, and holds
/// what is known of their friends until they log out.
/// </summary>
public sealed class FacebookManager : RemoteService<FacebookManager>
{
    /// <summary>Longer names are cut.</summary>
    internal const int LongestName = 40;

    /// <summary>The id of a player who has never logged in.</summary>
    public const string DefaultId = "11111111";

    /// <summary>
    /// The player's account. It stays after a logout, as the next login may be that of somebody else.
    /// </summary>
    public string MyId { get; private set; } = DefaultId;

    /// <summary>The player's name as friends see it; empty if they are not logged in.</summary>
    public string MyName { get; private set; } = "";

    public FriendList Friends { get; }

    public FriendInbox Inbox { get; }

    public FriendScores FriendScores { get; } = new();

    internal FriendsLogin LatestLogin { get; }

    /// <summary>Tells at the start whether somebody is logged in.</summary>
    public static event Action<bool>? OnInitCompleted;

    /// <summary>Tells whether a login has ended well.</summary>
    public static event Action<bool>? OnLoginCompleted;

    public static event Action<bool>? OnLogoutCompleted;

    public FacebookManager()
    {
        Friends = new FriendList(this);
        Inbox = new FriendInbox(this);
        LatestLogin = new FriendsLogin(this);
    }

    /// <summary>Without the family name.</summary>
    public string MyFirstName => MyName.Split(' ')[0];

    /// <summary>Needs a connection, too. <see cref="MyId"/> does not tell it: that one stays after a logout.</summary>
    public bool IsLoggedIn() => Internet.IsReachable && Network.Me is not null;

    /// <summary>Off when the makers have switched everything with friends off, for all players.</summary>
    public static bool IsAvailable => Settings.GetInt(MakersConstants.SocialSwitch, 1) != 0;

    private static IFriends Network => Online.Current.Services.Friends;

    // ---- The start ----

    protected override void OnCreate()
    {
        base.OnCreate();
        MyId = LastSocialAccount.Id;
        if (HalfLogin.AccountBefore is { } accountBefore)
            UndoHalfLogin(accountBefore);
        MyName = PersonName.Clean(Network.Me?.Name ?? "", LongestName) ?? "";
    }

    private void UndoHalfLogin(string accountBefore)
    {
        Network.LogOut();
        HalfLogin.Forget();
        StoreAccount(accountBefore);
    }

    /// <summary>The game has started: the player's progress is looked for as soon as there is a network.</summary>
    public void StartUp()
    {
        if (!IsLoggedIn())
        {
            Listeners.Call(OnInitCompleted, false);
            if (GameSwitches.IsCloudEnabled && Internet.IsReachable)
                SyncSigns.Instance.ShowProgress();
        }

        CloudGateway.Instance.CatchUp.BeginSession();
    }

    /// <summary>Goes on with the account that is logged in.</summary>
    public void LookUpAccount()
    {
        if (!IsLoggedIn())
            return;
        LatestLogin.FindProgressOf(Network.Me!);
        Listeners.Call(OnInitCompleted, true);
    }

    // ---- Logging in and out ----

    /// <summary><see cref="OnLoginCompleted"/> tells how it has ended.</summary>
    public void Login() => LatestLogin.Begin();

    internal static void TellLoginCompleted(bool isDone) => Listeners.Call(OnLoginCompleted, isDone);

    /// <summary>Keeps the account with which the player has logged in, here and in the settings.</summary>
    /// <param name="person">Who it is; null for whoever was logged in already.</param>
    internal void NoteLogin(Person? person)
    {
        if ((person ?? Network.Me) is not { } me)
            return;
        if (Network.Me != me)
            Network.LogIn(me);
        MyId = me.Id;
        MyName = PersonName.Clean(me.Name, LongestName) ?? "";
        LastSocialAccount.NoteLogin(MyId, MyName);
    }

    public void Logout()
    {
        if (Network.Me is null)
            return;
        LastSocialAccount.NoteLogout();
        Network.LogOut();
        MyName = "";
        LatestLogin.NoteLogout();
        ForgetFriends();
        Listeners.Call(OnLogoutCompleted, true);
    }

    internal void ForgetFriends()
    {
        Friends.Clear();
        Inbox.Clear();
        FriendScores.Clear();
    }

    // ---- Changes of the account without a login ----

    /// <summary>
    /// Logs out, and remembers no account: a player without one has taken over the device, and must not be taken for
    /// its owner.
    /// </summary>
    internal void ForgetAccount()
    {
        Logout();
        StoreAccount(DefaultId);
    }

    /// <summary>Keeps the account of whoever plays here, as their own files or an earlier login name it.</summary>
    /// <param name="id"><see cref="DefaultId"/> for a player who has none.</param>
    /// <param name="name">Their name; null leaves the stored one.</param>
    internal void StoreAccount(string id, string? name = null)
    {
        MyId = id;
        if (id == DefaultId)
            LastSocialAccount.Forget();
        else
            LastSocialAccount.Store(id, name);
    }

    /// <summary>
    /// Goes on with the account that the player's row in the cloud names. It is not stored: only a login does that.
    /// </summary>
    internal void UseAccountOfRow(string account) => MyId = account;
}
