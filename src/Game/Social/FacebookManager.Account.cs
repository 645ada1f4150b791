using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Who the player is in the social network. The last account is remembered after a logout: the next login may be another one.</summary>
public sealed partial class FacebookManager
{
    private const string IdKey = "FacebookId", NameKey = "FacebookName", BeforeKey = "FacebookIdBefore", LookedUpKey = "FacebookProcessCompleted";
    private const float ProfileDelay = 1;

    /// <summary>Somebody has logged in, and it is not clear yet whose progress this device goes on with.</summary>
    internal bool IsChanging => Settings.Has(BeforeKey);

    protected override void OnCreate()
    {
        base.OnCreate();
        isFBInitialized = true;
        MeId = Settings.GetText(IdKey, DefaultId);
        MeName = Friends.Me?.Name ?? "";
    }

    /// <summary>The game has started: the player's progress is looked for.</summary>
    public void StartUp()
    {
        if (isUserLoggedIn())
        {
            CallLater(nameof(TakeAccount), ProfileDelay);
        }
        else if (Constants.AWSSync && Internet.IsReachable)
        {
            DataBaseManager.instance.EnableSyncIcon();
            StartRoutine(DataBaseManager.instance.GetProfileWithDelay(ProfileDelay));
        }
    }

    public void Login() => Online.Ask("log in", services => services.Friends.LogIn(), _ =>
    {
        if (this == null) return;
        if (isUserLoggedIn()) TakeAccount();
        else TellLogin(false);
    }, Patience.Player);

    public void Logout()
    {
        if (Friends.Me is null) return;
        Settings.SetInt(LookedUpKey, 0);
        Friends.LogOut();
        MeName = "";
        TellLogout(true);
    }

    /// <summary>The player's progress goes on with the account that has logged in.</summary>
    public void TakeAccount()
    {
        if (Friends.Me is not { } me) return;
        // A login that was cut off still has to learn whose progress lies on this device.
        if (me.Id != MeId && !Settings.Has(BeforeKey)) Settings.SetText(BeforeKey, MeId);
        (MeId, MeName) = (me.Id, me.Name);
        Settings.SetText(IdKey, MeId);
        Settings.SetText(NameKey, MeName);
        TellLogin(true);
        if (!Constants.AWSSync) return;
        var cloud = DataBaseManager.instance;
        if (IsChanging || Settings.GetInt(LookedUpKey) == 0)
        {
            Settings.SetInt(LookedUpKey, 0);
            cloud.CheckIfUserProfileExist(MeId, Settings.GetText(BeforeKey, MeId));
        }
        else
        {
            cloud.GetUserProfileData(UserProfile.uniqueId);
        }
    }

    /// <summary>This device has the progress of the present account.</summary>
    internal void ForgetBefore() => Settings.Delete(BeforeKey);
}
