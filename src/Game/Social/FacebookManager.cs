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
    internal const int MaxNameLength = 40;

    /// <summary>Stands for the id of a player who has no account of this network.</summary>
    public const string DefaultId = "11111111";

    /// <summary>The id of the player's account, which stays after a logout: see <see cref="SocialAccount"/>.</summary>
    public string MyId => SocialAccount.Id;

    /// <summary>The player's name as friends see it; empty if they are not logged in.</summary>
    public string MyName { get; private set; } = "";

    public FriendList Friends { get; }

    public FriendInbox Inbox { get; }

    /// <summary>A new one begins when the player logs out.</summary>
    public FriendScores FriendScores { get; private set; } = new();

    internal FriendsLogin LatestLogin { get; }

    /// <summary>
    /// Tells at the start whether somebody is logged in. Without a network it says no, and then yes as soon as there is
    /// one, if they are.
    /// </summary>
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

    /// <summary>
    /// The player is logged in, and the network can be reached. <see cref="MyId"/> says neither: it stays after a
    /// logout.
    /// </summary>
    public bool IsLoggedIn() => Internet.IsReachable && Network.Me is not null;

    /// <summary>Off when the makers have switched everything with friends off, for all players.</summary>
    public static bool IsAvailable => Settings.GetInt(ServerConstants.SocialSwitch, 1) != 0;

    private static IFriends Network => Online.Current.Services.Friends;

    // ---- The start ----

    protected override void OnCreate()
    {
        base.OnCreate();
        if (IncompleteLogin.AccountBefore is { } accountBefore)
            UndoHalfLogin(accountBefore);
        MyName = PersonName.Clean(Network.Me?.Name ?? "", MaxNameLength) ?? "";
    }

    private void UndoHalfLogin(string accountBefore)
    {
        Network.LogOut();
        IncompleteLogin.Clear();
        SocialAccount.Restore(accountBefore);
    }

    /// <summary>
    /// The game has started: <see cref="CatchUp"/> looks for the player's progress as soon as there is a network. For
    /// somebody who is logged in it begins with <see cref="LookUpAccount"/>.
    /// </summary>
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

    /// <summary>Looks up with whose progress the account goes on that is logged in since an earlier start.</summary>
    public void LookUpAccount()
    {
        if (!IsLoggedIn())
            return;
        LatestLogin.ContinueAs(Network.Me!);
        Listeners.Call(OnInitCompleted, true);
    }

    // ---- Logging in and out ----

    /// <summary><see cref="OnLoginCompleted"/> tells how it has ended.</summary>
    public void Login() => LatestLogin.Begin();

    internal static void NotifyLoginCompleted(bool isDone) => Listeners.Call(OnLoginCompleted, isDone);

    /// <summary>
    /// Keeps the account with which the player logs in. To be called in the frame in which it is clear with whose
    /// progress they go on.
    /// </summary>
    internal void StoreLogin(Person me)
    {
        if (Network.Me != me)
            Network.LogIn(me);
        MyName = PersonName.Clean(me.Name, MaxNameLength) ?? "";
        SocialAccount.StoreLogin(me.Id, MyName);
    }

    public void Logout()
    {
        // Not IsLoggedIn: players can log out without a connection, too.
        if (Network.Me is null)
            return;
        SocialAccount.StoreLogout();
        Network.LogOut();
        MyName = "";
        LatestLogin.MarkLoggedOut();
        ClearFriends();
        Listeners.Call(OnLogoutCompleted, true);
    }

    internal void ClearFriends()
    {
        Friends.Clear();
        Inbox.Clear();
        FriendScores = new FriendScores();
    }
}
