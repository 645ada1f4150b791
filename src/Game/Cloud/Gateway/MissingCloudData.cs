namespace Pelloria.Game;

/// <summary>
/// Says what the network should have brought and has not, and asks for it again. There is no list of failed requests:
/// whoever needs an answer says so as long as it is missing.
/// </summary>
internal static class MissingCloudData
{
    private static FacebookManager Social => FacebookManager.Instance;

    private static bool HasSocialAccount => Social.IsLoggedIn();

    private static bool IsLookUpIncomplete => HasSocialAccount && !Social.LatestLogin.IsComplete;

    internal static bool LacksProgress => IsLookUpIncomplete || SyncState.IsPending;

    private static bool LacksFriends => HasSocialAccount && Social.Friends.IsIncomplete;

    /// <summary>Asked in every frame.</summary>
    internal static bool Any =>
        LacksProgress || LacksFriends || EventSearchSchedule.NeedsSearch || UnsentProgress.MustBeSent;

    /// <summary>
    /// Asks for the player's progress first. What depends on that follows by itself, or is found missing the next time.
    /// </summary>
    internal static void RequestAgain()
    {
        if (LacksProgress)
            RequestProgress();
        else
            RequestOtherData();
    }

    private static void RequestProgress()
    {
        // After a start without a network the makers' values are missing, too.
        ServerConstants.Fetch();
        if (IsLookUpIncomplete)
        {
            // Brings the progress and the friends, too.
            Social.LookUpAccount();
            return;
        }

        ProfileSync.Begin();
        Social.Friends.Refresh();
    }

    private static void RequestOtherData()
    {
        if (LacksFriends)
            Social.Friends.Refresh();
        if (EventSearchSchedule.NeedsSearch)
            EventSearch.SearchAll();
        if (UnsentProgress.MustBeSent)
            UnsentUpload.Send();
    }
}
