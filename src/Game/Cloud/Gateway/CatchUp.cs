using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Whatever the network has not brought is asked for here, until it is there. No list is kept of what has failed: the first thing that is
/// missing is asked for, and what depends on it follows or is found missing the next time.
/// </summary>
internal sealed class CatchUp
{
    /// <summary>Seconds: how long the network must have been there, and the quiet before the second look. Each further pause is twice as long.</summary>
    private const float GuestDelay = 1, AccountDelay = 0.5f, FirstPause = 5;

    /// <summary>The player has to wait while an account is looked up.</summary>
    private const int LookUpsOfSession = 2, LookUpsAfterLogin = 1;

    private bool hasBegun;

    /// <summary>None before the first look: whatever else is on its way then has nothing to do with it.</summary>
    private float pause;

    private float quiet, steady;

    private int lookUpsLeft;

    /// <summary>The game was started, or the player has come back to it.</summary>
    internal void BeginSession()
    {
        DataBaseManager.instance.isSyncInProgress = hasBegun = true;
        (pause, steady, lookUpsLeft) = (0, 0, LookUpsOfSession);
    }

    /// <summary>Somebody has logged in, and what follows is on its way.</summary>
    internal void SeeLoginThrough()
    {
        hasBegun = true;
        (pause, quiet, lookUpsLeft) = (FirstPause, 0, LookUpsAfterLogin);
    }

    internal void OnFrame()
    {
        if (!hasBegun || !Constants.AWSSync) return;
        var (cloud, social) = (DataBaseManager.instance, FacebookManager.instance);
        var hasAccount = social.isUserLoggedIn();
        var isLookUpDue = lookUpsLeft > 0 && social.IsLookUpDue;
        var lacksAccount = isLookUpDue || (hasAccount && !social.isUserFriendsPermission);
        quiet = Online.Current.OpenRequests == 0 ? quiet + Clock.Step : 0;
        steady = Internet.IsReachable && (!isLookUpDue || IsPlayerFree) ? steady + Clock.Step : 0;
        var lacksNothing = !lacksAccount && !cloud.isSyncInProgress && !cloud.LacksEvents;
        // A network that comes and goes is no reason to ask less and less often.
        if (lacksNothing || (pause > 0 && !Internet.IsReachable)) pause = FirstPause;
        if (lacksNothing) return;

        if (quiet < pause || steady < (hasAccount ? AccountDelay : GuestDelay) || UserProfile.instance is not { HaveEventsResumed: true }) return;
        (pause, quiet) = (Math.Clamp(pause * 2, FirstPause, DataBaseManager.LongestPause), 0);
        if (!lacksAccount && !cloud.isSyncInProgress)
        {
            cloud.CheckForTournaments();
            return;
        }

        cloud.GetAllConstantsValues();
        if (lacksAccount)
        {
            if (isLookUpDue) lookUpsLeft--;
            social.MeHandler();
            return;
        }

        cloud.GetUserProfileData(UserProfile.uniqueId);
        social.RefreshFriends();
    }

    /// <summary>Somebody else may take over with the answer, and a level that is played, or about to begin behind shut input, would be lost.</summary>
    private static bool IsPlayerFree => InputController.canInput && GamePlayUI.instance is not { Object.ActiveInTree: true };
}
