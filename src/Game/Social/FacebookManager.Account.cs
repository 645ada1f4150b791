using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs the player in to the friends' network and out of it. The steps of a login are <see cref="Login"/>, where the
/// player chooses an account; <see cref="CloudGateway.FindSocialAccount"/>, which finds out with whose progress it goes
/// on; <see cref="WriteDownLogin"/>; and <see cref="EndLogin"/>. After a logout the last account is remembered: the
/// next login may be that of somebody else.
/// </summary>
public sealed partial class FacebookManager
{
    /// <summary>Settings key: 1 once somebody has logged in here.</summary>
    internal const string HasLoggedInKey = "isFacebookLoginSucessfully";

    /// <summary>Settings key: 1 while the account that is logged in is that of the player's progress.</summary>
    private const string LookedUpKey = "FacebookProcessCompleted";

    /// <summary>Settings keys: id and name of the last account.</summary>
    private const string IdKey = "FacebookId",
        NameKey = "FacebookName";

    /// <summary>
    /// Settings key, only read: versions before this one wrote a login down first, and here the account before it.
    /// </summary>
    private const string BeforeKey = "FacebookIdBefore";

    /// <summary>Who is logging in; null if nobody is.</summary>
    private Person? newcomer;

    /// <summary>Somebody has logged in: their friends may be asked for.</summary>
    public bool MayFetchFriends { get; private set; }

    /// <summary>Whoever logs in was asked whether they are the one who plays here, and has said no.</summary>
    internal bool IsSomebodyElse { get; private set; }

    /// <summary>The player's name among friends, also after a logout.</summary>
    internal static string LastName => Settings.GetText(NameKey);

    /// <summary>The last social account of a player who has left this device.</summary>
    /// <param name="settings">Those that the player has left.</param>
    internal static string AccountOf(IReadOnlyDictionary<string, object> settings) =>
        (settings.GetValueOrDefault(BeforeKey) ?? settings.GetValueOrDefault(IdKey)) as string ?? DefaultId;

    // ---- The start ----

    protected override void OnCreate()
    {
        base.OnCreate();
        MyId = Settings.GetText(IdKey, DefaultId);
        if (Settings.Has(BeforeKey))
            UndoHalfLogin(Settings.GetText(BeforeKey));
        MyName = People.CleanName(Friends.Me?.Name ?? "", LongestName) ?? "";
    }

    /// <summary>
    /// A login in a version before this one has ended before it was complete: the account before it holds.
    /// </summary>
    private void UndoHalfLogin(string accountBefore)
    {
        Friends.LogOut();
        Settings.Delete(BeforeKey, "FacebookIsSomebodyElse");
        RestoreAccount(accountBefore);
    }

    /// <summary>The game has started: the player's progress is looked for as soon as there is a network.</summary>
    public void StartUp()
    {
        if (!IsLoggedIn())
        {
            Listeners.Call(OnInitCompleted, false);
            if (Constants.IsCloudEnabled && Internet.IsReachable)
                CloudGateway.Instance.ShowSyncSign();
        }

        CloudGateway.Instance.CatchUp.BeginSession();
    }

    public void LookUpAccount()
    {
        if (!IsLoggedIn())
            return;
        TakeAccount();
        Listeners.Call(OnInitCompleted, true);
    }

    // ---- Logging in ----

    /// <summary>Asks who logs in. <see cref="OnLoginCompleted"/> tells how it has ended.</summary>
    public void Login()
    {
        MayFetchFriends = false;
        if (!Internet.IsReachable)
        {
            Listeners.Call(OnLoginCompleted, false);
            return;
        }

        var cloud = CloudGateway.Instance;
        cloud.GiveUpLogin();
        IsSomebodyElse = false;
        Online.Ask(
            "log in",
            services => services.Friends.ChooseAccount(),
            cloud.IfSameLogin<Answer<Person?>>(answer =>
            {
                if (this == null)
                    return;
                if (answer.Value is { } person)
                    FindProgressOf(person);
                else
                    cloud.FailLogin();
            }),
            RequestTimeout.Player
        );
    }

    /// <summary>Called by the window in which players say who they are.</summary>
    internal void NoteWhoLogsIn(bool isSomebodyElse) => IsSomebodyElse = isSomebodyElse;

    /// <summary>Goes on with the account that is logged in.</summary>
    public void TakeAccount()
    {
        if (Friends.Me is { } me)
            FindProgressOf(me);
    }

    /// <summary>Looks up with whose progress the account goes on, unless that is known.</summary>
    private void FindProgressOf(Person person)
    {
        newcomer = person;
        var cloud = CloudGateway.Instance;
        // The settings may be lost, and then only the network knows who is logged in.
        var isLookedUp = person.Id == MyId && Settings.GetInt(LookedUpKey) != 0;
        if (Constants.IsCloudEnabled && !isLookedUp)
        {
            cloud.FindSocialAccount(person.Id, MyId);
            return;
        }

        WriteDownLogin();
        EndLogin(true);
        cloud.BeginSync(UserProfile.PlayerId);
    }

    /// <summary>
    /// Writes down who has logged in. The cloud calls this in the frame in which it is clear with whose progress they
    /// go on.
    /// </summary>
    internal void WriteDownLogin()
    {
        if ((newcomer ?? Friends.Me) is not { } person)
            return;
        if (Friends.Me != person)
            Friends.LogIn(person);
        MyId = person.Id;
        MyName = People.CleanName(person.Name, LongestName) ?? "";
        Settings.SetText(IdKey, MyId);
        Settings.SetText(NameKey, MyName);
        Settings.SetInt(HasLoggedInKey, 1);
        Settings.SetInt(LookedUpKey, 1);
    }

    /// <summary>Tells everybody how a login has ended, and asks for the friends.</summary>
    internal void EndLogin(bool isDone)
    {
        newcomer = null;
        MayFetchFriends = isDone;
        if (isDone)
        {
            if (Me is null)
                playingFriends.Insert(0, new PlayingFriend(MyId, MyName));
            FetchPictures();
        }

        Listeners.Call(OnLoginCompleted, isDone);
        FetchFriendsAndRequests();
    }

    /// <summary>Does nothing before a login has ended well.</summary>
    public void FetchFriendsAndRequests()
    {
        if (!MayFetchFriends)
            return;
        FetchPlayingFriends();
        FetchAppRequests();
    }

    // ---- Logging out, and other changes of the account ----

    public void Logout()
    {
        if (Friends.Me is null)
            return;
        Settings.SetInt(LookedUpKey, 0);
        Friends.LogOut();
        MyName = "";
        MayFetchFriends = false;
        ForgetFriends();
        Listeners.Call(OnLogoutCompleted, true);
    }

    /// <summary>
    /// Logs out, and remembers no account: a player without one has taken over the device, and must not be taken for
    /// its owner.
    /// </summary>
    internal void ForgetAccount()
    {
        Logout();
        RestoreAccount(DefaultId);
    }

    /// <param name="id">The social account of whoever plays here.</param>
    /// <param name="name">Their name; null leaves the stored one.</param>
    internal void RestoreAccount(string id, string? name = null)
    {
        MyId = id;
        if (id == DefaultId)
        {
            Settings.Delete(IdKey, NameKey);
            return;
        }

        Settings.SetText(IdKey, id);
        if (name is not null)
            Settings.SetText(NameKey, name);
    }

    /// <summary>The player's row in the cloud names this account. It is not stored: only a login does that.</summary>
    internal void TakeAccountOfRow(string account) => MyId = account;
}
