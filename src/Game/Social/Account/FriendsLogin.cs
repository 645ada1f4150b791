using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Logs the player in to the friends' network, in three steps. They choose an account here. Then
/// <see cref="SocialLogin"/> asks the cloud with whose progress that account goes on. At last
/// <see cref="SocialLoginEnd"/> lets that player in, and calls <see cref="End"/>.
/// </summary>
internal sealed class FriendsLogin(FacebookManager social)
{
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
            FacebookManager.NotifyLoginCompleted(isDone: false);
            return;
        }

        CurrentLogin.Cancel();
        Claim = LoginClaim.Unknown;
        Online.Send(
            "log in",
            services => services.Friends.ChooseAccount(),
            CurrentLogin.IfStillCurrent<Answer<Person?>>(answer =>
            {
                if (answer.Value is { } person)
                    ContinueAs(person);
                else
                    Fail();
            }),
            RequestTimeout.Player
        );
    }

    /// <summary>Looks up with whose progress somebody goes on. If that is known, they are logged in at once.</summary>
    internal void ContinueAs(Person person)
    {
        // The settings may be lost, and then only the network knows who is logged in.
        var isLookedUp = person.Id == social.MyId && SocialAccount.IsLookedUp;
        if (GameSwitches.IsCloudEnabled && !isLookedUp)
            SocialLogin.Begin(person);
        else
            LogInAtOnce(person);
    }

    private void LogInAtOnce(Person person)
    {
        social.StoreLogin(person);
        End(isDone: true);
        ProfileSync.Begin();
    }

    /// <summary>The player has changed their mind, or the cloud has not answered. Nothing has changed.</summary>
    internal void Fail()
    {
        CloudWait.Instance.End(CloudWait.Login);
        End(isDone: false);
    }

    /// <summary>Tells everybody how the login has ended, and asks for the friends.</summary>
    internal void End(bool isDone)
    {
        IsComplete = isDone;
        CurrentLogin.MarkSettled();
        if (isDone)
            social.Friends.AddPlayer();
        FacebookManager.NotifyLoginCompleted(isDone);

        // IsComplete is asked again, for whoever was told may have logged out.
        if (IsComplete)
        {
            social.Friends.Fetch();
            social.Inbox.Fetch();
        }
    }

    internal void MarkLoggedOut() => IsComplete = false;
}
