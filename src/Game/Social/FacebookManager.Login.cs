using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs the player in to the friends' network. The steps are <see cref="Login"/>, where the player chooses an account;
/// <see cref="SocialLogin.Begin"/>, which finds out with whose progress it goes on;
/// <see cref="WriteDownLogin"/>; and <see cref="EndLogin"/>.
/// </summary>
public sealed partial class FacebookManager
{
    /// <summary>Who is logging in; null if nobody is.</summary>
    private Person? newcomer;

    /// <summary>Somebody has logged in: their friends may be asked for.</summary>
    public bool MayFetchFriends { get; private set; }

    /// <summary>Whoever logs in was asked whether they are the one who plays here, and has said no.</summary>
    internal bool ClaimsToBeSomebodyElse { get; private set; }

    /// <summary>Asks who logs in. <see cref="OnLoginCompleted"/> tells how it has ended.</summary>
    public void Login()
    {
        MayFetchFriends = false;
        if (!Internet.IsReachable)
        {
            Listeners.Call(OnLoginCompleted, false);
            return;
        }

        CurrentLogin.GiveUp();
        ClaimsToBeSomebodyElse = false;
        Online.Ask(
            "log in",
            services => services.Friends.ChooseAccount(),
            CurrentLogin.IfSame<Answer<Person?>>(answer =>
            {
                if (this == null)
                    return;
                if (answer.Value is { } person)
                    FindProgressOf(person);
                else
                    SocialLogin.Fail();
            }),
            RequestTimeout.Player
        );
    }

    /// <summary>Called by the window in which players say who they are.</summary>
    internal void NoteWhoLogsIn(bool isSomebodyElse) => ClaimsToBeSomebodyElse = isSomebodyElse;

    /// <summary>Goes on with the account that is logged in.</summary>
    public void TakeAccount()
    {
        if (Network.Me is { } me)
            FindProgressOf(me);
    }

    /// <summary>Looks up with whose progress the account goes on, unless that is known.</summary>
    private void FindProgressOf(Person person)
    {
        newcomer = person;
        // The settings may be lost, and then only the network knows who is logged in.
        var isLookedUp = person.Id == MyId && LastSocialAccount.IsLookedUp;
        if (Constants.IsCloudEnabled && !isLookedUp)
        {
            SocialLogin.Begin(person.Id, MyId);
            return;
        }

        WriteDownLogin();
        EndLogin(isDone: true);
        ProfileSync.Begin(UserProfile.PlayerId);
    }

    /// <summary>
    /// Writes down who has logged in. The cloud calls this in the frame in which it is clear with whose progress they
    /// go on.
    /// </summary>
    internal void WriteDownLogin()
    {
        if ((newcomer ?? Network.Me) is not { } person)
            return;
        if (Network.Me != person)
            Network.LogIn(person);
        MyId = person.Id;
        MyName = PersonName.Clean(person.Name, LongestName) ?? "";
        LastSocialAccount.NoteLogin(MyId, MyName);
    }

    /// <summary>Tells everybody how a login has ended, and asks for the friends.</summary>
    internal void EndLogin(bool isDone)
    {
        newcomer = null;
        MayFetchFriends = isDone;
        if (isDone)
            Friends.AddPlayer();

        Listeners.Call(OnLoginCompleted, isDone);
        FetchFriendsAndRequests();
    }

    /// <summary>Does nothing before a login has ended well.</summary>
    public void FetchFriendsAndRequests()
    {
        if (!MayFetchFriends)
            return;
        Friends.Fetch();
        Inbox.Fetch();
    }
}
