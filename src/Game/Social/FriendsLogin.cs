using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs the player in to the friends' network, in three steps. They choose an account here. Then
/// <see cref="SocialLogin"/> asks the cloud with whose progress that account goes on. At last
/// <see cref="SocialLoginEnd"/> lets that player in, and calls <see cref="StoreNewcomer"/> and <see cref="End"/>.
/// </summary>
internal sealed class FriendsLogin(FacebookManager social)
{
    /// <summary>Who is logging in; null if nobody is.</summary>
    private Person? newcomer;

    /// <summary>The latest login has ended well, and nobody has logged out since.</summary>
    internal bool IsComplete { get; private set; }

    /// <summary>What whoever logs in has said in <see cref="LogInWindow"/>.</summary>
    internal LoginClaim Claim { get; set; }

    /// <summary>Asks who logs in. <see cref="FacebookManager.OnLoginCompleted"/> tells how it has ended.</summary>
    internal void Begin()
    {
        IsComplete = false;
        if (!Internet.IsReachable)
        {
            FacebookManager.TellLoginCompleted(isDone: false);
            return;
        }

        CurrentLogin.GiveUp();
        Claim = LoginClaim.None;
        Online.Ask(
            "log in",
            services => services.Friends.ChooseAccount(),
            CurrentLogin.IfStillCurrent<Answer<Person?>>(answer =>
            {
                if (social == null)
                    return;
                if (answer.Value is { } person)
                    FindProgressOf(person);
                else
                    SocialLogin.Fail();
            }),
            RequestTimeout.Player
        );
    }

    /// <summary>Looks up with whose progress the account goes on, unless that is known.</summary>
    internal void FindProgressOf(Person person)
    {
        newcomer = person;
        // The settings may be lost, and then only the network knows who is logged in.
        var isLookedUp = person.Id == social.MyId && LastSocialAccount.IsLookedUp;
        if (GameSwitches.IsCloudEnabled && !isLookedUp)
        {
            SocialLogin.Begin(person.Id, social.MyId);
            return;
        }

        StoreNewcomer();
        End(isDone: true);
        ProfileSync.Begin();
    }

    /// <summary>
    /// Stores with which account the player has logged in. To be called in the frame in which it is clear with whose
    /// progress they go on.
    /// </summary>
    internal void StoreNewcomer() => social.NoteLogin(newcomer);

    /// <summary>Tells everybody how the login has ended, and asks for the friends.</summary>
    internal void End(bool isDone)
    {
        newcomer = null;
        IsComplete = isDone;
        if (isDone)
            social.Friends.AddPlayer();
        FacebookManager.TellLoginCompleted(isDone);

        // Whoever was told may have logged out again.
        if (!IsComplete)
            return;
        social.Friends.Fetch();
        social.Inbox.Fetch();
    }

    internal void NoteLogout() => IsComplete = false;
}
