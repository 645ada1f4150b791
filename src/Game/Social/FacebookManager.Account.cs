using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Who the player is in the social network. The last account is remembered after a logout: the next login may be another one. Nothing of
/// whoever logs in is written down before the cloud has said with whose progress they go on.
/// </summary>
public sealed partial class FacebookManager
{
    /// <summary>Settings key: 1 once somebody has logged in here.</summary>
    internal const string HasLoggedInKey = "isFacebookLoginSucessfully";

    /// <summary>Settings key: 1 while the account that is logged in is the player's.</summary>
    private const string LookedUpKey = "FacebookProcessCompleted";

    /// <summary>Settings keys; the last one is only read. Versions before this one wrote a login down first, and there the account before it.</summary>
    private const string IdKey = "FacebookId", NameKey = "FacebookName", BeforeKey = "FacebookIdBefore";

    /// <summary>Friends may be asked for: somebody has logged in.</summary>
    public bool MayFetchFriends { get; private set; }

    /// <summary>Who is logging in.</summary>
    private Person? newcomer;

    /// <summary>The social account of somebody who has left this device.</summary>
    internal static string AccountOf(IReadOnlyDictionary<string, object> left) => (left.GetValueOrDefault(BeforeKey) ?? left.GetValueOrDefault(IdKey)) as string ?? DefaultId;

    /// <summary>The player's name among friends, also after a logout.</summary>
    internal static string LastName => Settings.GetText(NameKey);

    /// <summary>Who is logging in has been asked, and is not the one who plays here.</summary>
    internal bool IsSomebodyElse { get; private set; }

    /// <summary>The player has said who logs in.</summary>
    internal void NoteWhoLogsIn(bool isSomebodyElse) => IsSomebodyElse = isSomebodyElse;

    /// <summary>The player's row names this account. Only the next login writes it down.</summary>
    internal void TakeAccountOfRow(string account) => MyId = account;

    protected override void OnCreate()
    {
        base.OnCreate();
        MyId = Settings.GetText(IdKey, DefaultId);
        if (Settings.Has(BeforeKey)) ForgetHalfLogin(Settings.GetText(BeforeKey));
        MyName = People.CleanName(Friends.Me?.Name ?? "", LongestName) ?? "";
    }

    /// <summary>It was cut off in a version before this one: it has never been.</summary>
    private void ForgetHalfLogin(string before)
    {
        Friends.LogOut();
        Settings.Delete(BeforeKey, "FacebookIsSomebodyElse");
        RestoreAccount(before);
    }

    /// <param name="id">The social account of whoever plays here.</param>
    /// <param name="name">Their name, if that is lost, too.</param>
    internal void RestoreAccount(string id, string? name = null)
    {
        MyId = id;
        if (id == DefaultId) Settings.Delete(IdKey, NameKey);
        else
        {
            Settings.SetText(IdKey, id);
            if (name is not null) Settings.SetText(NameKey, name);
        }
    }

    /// <summary>The game has started: the player's progress is looked for, as soon as there is a network.</summary>
    public void StartUp()
    {
        if (!IsLoggedIn())
        {
            Listeners.Call(OnInitCompleted, false);
            if (Constants.IsCloudEnabled && Internet.IsReachable) CloudGateway.Instance.ShowSyncSign();
        }

        CloudGateway.Instance.CatchUp.BeginSession();
    }

    public void LookUpAccount()
    {
        if (!IsLoggedIn()) return;
        TakeAccount();
        Listeners.Call(OnInitCompleted, true);
    }

    /// <summary>The end is told by <see cref="OnLoginCompleted"/>, without a network at once.</summary>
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
        Online.Ask("log in", services => services.Friends.ChooseAccount(), cloud.IfSameLogin<Answer<Person?>>(answer =>
        {
            if (this == null) return;
            if (answer.Value is { } person) Take(person);
            else cloud.FailLogin();
        }), RequestTimeout.Player);
    }

    public void Logout()
    {
        if (Friends.Me is null) return;
        Settings.SetInt(LookedUpKey, 0);
        Friends.LogOut();
        MyName = "";
        MayFetchFriends = false;
        ForgetFriends();
        Listeners.Call(OnLogoutCompleted, true);
    }

    /// <summary>The player's progress goes on with the account that is logged in.</summary>
    public void TakeAccount()
    {
        if (Friends.Me is { } me) Take(me);
    }

    private void Take(Person person)
    {
        newcomer = person;
        var cloud = CloudGateway.Instance;
        // If the settings are lost, only the network says who is logged in.
        if (Constants.IsCloudEnabled && (person.Id != MyId || Settings.GetInt(LookedUpKey) == 0))
        {
            cloud.FindSocialAccount(person.Id, MyId);
            return;
        }

        Enter();
        EndLogin(true);
        cloud.BeginSync(UserProfile.PlayerId);
    }

    /// <summary>Writes down who has logged in, in the frame in which it is clear with whose progress they go on.</summary>
    internal void Enter()
    {
        if ((newcomer ?? Friends.Me) is not { } person) return;
        if (Friends.Me != person) Friends.LogIn(person);
        (MyId, MyName) = (person.Id, People.CleanName(person.Name, LongestName) ?? "");
        Settings.SetText(IdKey, MyId);
        Settings.SetText(NameKey, MyName);
        Settings.SetInt(HasLoggedInKey, 1);
        Settings.SetInt(LookedUpKey, 1);
    }

    /// <summary>Tells whether somebody is logged in now, and asks for their friends.</summary>
    internal void EndLogin(bool isDone)
    {
        newcomer = null;
        MayFetchFriends = isDone;
        if (isDone)
        {
            if (Me is null) playingFriends.Insert(0, new PlayingFriend(MyId, MyName));
            FetchPictures();
        }

        Listeners.Call(OnLoginCompleted, isDone);
        FetchFriendsAndRequests();
    }

    /// <summary>It is clear whose progress this device goes on with: now come the friends.</summary>
    public void FetchFriendsAndRequests()
    {
        if (!MayFetchFriends) return;
        FetchPlayingFriends();
        FetchAppRequests();
    }

    /// <summary>A player without this account takes over the device: nothing of theirs may be written down as its own.</summary>
    internal void ForgetAccount()
    {
        Logout();
        RestoreAccount(DefaultId);
    }
}
