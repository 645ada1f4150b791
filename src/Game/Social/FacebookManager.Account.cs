using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Who the player is in the social network. The last account is remembered after a logout: the next login may be another one.</summary>
public sealed partial class FacebookManager
{
    /// <summary>Settings keys: 1 once it is clear whose progress the account goes on with, and once somebody has logged in here.</summary>
    internal const string LookedUpKey = "FacebookProcessCompleted", HasLoggedInKey = "isFacebookLoginSucessfully";

    private const string IdKey = "FacebookId", NameKey = "FacebookName", BeforeKey = "FacebookIdBefore", SomebodyElseKey = "FacebookIsSomebodyElse";

    /// <summary>Friends may be asked for: somebody has logged in.</summary>
    public bool isUserFriendsPermission;

    /// <summary>Somebody has logged in, and it is not clear yet whose progress this device goes on with.</summary>
    internal bool IsChanging => Settings.Has(BeforeKey);

    /// <summary>That of the player whose progress lies here, also while somebody logs in.</summary>
    internal string FaceBefore => Settings.GetText(BeforeKey, MeId);

    /// <summary>The same for somebody who has left this device.</summary>
    internal static string FaceOf(IReadOnlyDictionary<string, object> left) => (left.GetValueOrDefault(BeforeKey) ?? left.GetValueOrDefault(IdKey)) as string ?? DefaultId;

    /// <summary>Their name among friends, also after a logout.</summary>
    internal static string NameBefore => Settings.GetText(NameKey);

    /// <summary>Who logs in has been asked, and is not the one who plays here.</summary>
    internal static bool IsSomebodyElse
    {
        get => Settings.Has(SomebodyElseKey);
        set
        {
            if (value) Settings.SetInt(SomebodyElseKey, 1);
            else Settings.Delete(SomebodyElseKey);
        }
    }

    /// <summary>Whose progress goes on with the account that is logged in has not been looked up yet.</summary>
    internal bool IsLookUpDue => isUserLoggedIn() && (IsChanging || Settings.GetInt(LookedUpKey) == 0);

    protected override void OnCreate()
    {
        base.OnCreate();
        isFBInitialized = true;
        MeId = Settings.GetText(IdKey, DefaultId);
        MeName = People.CleanName(Friends.Me?.Name ?? "", LongestName) ?? "";
    }

    /// <summary>The game has started: the player's progress is looked for, as soon as there is a network.</summary>
    public void StartUp()
    {
        if (!isUserLoggedIn())
        {
            Listeners.Call(OnInitCompleted, false);
            if (Constants.AWSSync && Internet.IsReachable) DataBaseManager.instance.EnableSyncIcon();
        }

        DataBaseManager.instance.CatchUp.BeginSession();
    }

    public void MeHandler()
    {
        if (!isUserLoggedIn()) return;
        TakeAccount();
        Listeners.Call(OnInitCompleted, true);
    }

    /// <summary>The end is told by <see cref="OnLoginCompleted"/>, without a network at once.</summary>
    public void Login()
    {
        isUserFriendsPermission = false;
        if (!Internet.IsReachable)
        {
            Listeners.Call(OnLoginCompleted, false);
            return;
        }

        Online.Ask("log in", services => services.Friends.LogIn(), _ =>
        {
            if (this == null) return;
            if (!isUserLoggedIn())
            {
                Listeners.Call(OnLoginCompleted, false);
                return;
            }

            TakeAccount();
            DataBaseManager.instance.CatchUp.SeeLoginThrough();
        }, Patience.Player);
    }

    public void Logout()
    {
        if (Friends.Me is null) return;
        Settings.SetInt(LookedUpKey, 0);
        Friends.LogOut();
        MeName = "";
        isUserFriendsPermission = false;
        ClearUserAllData();
        Listeners.Call(OnLogoutCompleted, true);
    }

    /// <summary>The player's progress goes on with the account that has logged in.</summary>
    public void TakeAccount()
    {
        if (Friends.Me is not { } me) return;
        // A login that was cut off still has to learn whose progress lies on this device.
        if (me.Id != MeId && !Settings.Has(BeforeKey)) Settings.SetText(BeforeKey, MeId);
        (MeId, MeName) = (me.Id, People.CleanName(me.Name, LongestName) ?? "");
        Settings.SetText(IdKey, MeId);
        if (!IsChanging) Settings.SetText(NameKey, MeName);
        Settings.SetInt(HasLoggedInKey, 1);
        isUserFriendsPermission = true;
        if (Me is null) lstPlayingFriendsData.Insert(0, new PlayingFriendsData(MeId, MeName, UserProfile.LastUnlokedLevel));
        FetchPictures();
        Listeners.Call(OnLoginCompleted, true);
        if (!Constants.AWSSync) return;
        var cloud = DataBaseManager.instance;
        if (IsChanging || Settings.GetInt(LookedUpKey) == 0)
        {
            Settings.SetInt(LookedUpKey, 0);
            cloud.CheckIfUserProfileExist(MeId, FaceBefore);
        }
        else
        {
            GetOtherDataAfterVarification();
            cloud.GetUserProfileData(UserProfile.uniqueId);
        }
    }

    /// <summary>It is clear whose progress this device goes on with: now come the friends.</summary>
    public void GetOtherDataAfterVarification()
    {
        if (!isUserFriendsPermission) return;
        GetPlayingFriendsList();
        GetAppRequestData();
    }

    /// <summary>This device has the progress of the present account.</summary>
    internal void ForgetBefore()
    {
        Settings.Delete(BeforeKey, SomebodyElseKey);
        Settings.SetText(NameKey, MeName);
    }

    /// <summary>What lies here cannot be kept: the one who played here still does.</summary>
    internal void TakeBackLogin()
    {
        var (before, name) = (FaceBefore, NameBefore);
        ForgetAccount();
        if (before != DefaultId)
        {
            Settings.SetText(IdKey, MeId = before);
            Settings.SetText(NameKey, name);
        }

        Listeners.Call(OnLoginCompleted, false);
    }

    /// <summary>A player without this account takes over the device: nothing of theirs may be written down as its own.</summary>
    internal void ForgetAccount()
    {
        Logout();
        MeId = DefaultId;
        Settings.Delete(IdKey, NameKey, BeforeKey, SomebodyElseKey);
    }
}
