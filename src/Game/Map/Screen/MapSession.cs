using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Does on the map what is due once in a session, as soon as the game has been loaded: lets the header come in, and
/// shows what belongs to testers and offers.
/// </summary>
public sealed class MapSession : Component
{
    private const float FriendsDelay = 0.2f;

    /// <summary>The session has begun on this map, and the header has slid in.</summary>
    private bool hasBegun;

    protected override void OnEnable()
    {
        // The first launch leaves the map for level 1 before this has come to its end.
        if (MapScreen.IsLoaded && !hasBegun)
            Begin();
    }

    protected override void OnStart() => StartRoutine(nameof(BeginWhenLoaded));

    /// <summary>Begins the session on the map, or begins it anew if the map was left in the middle of that.</summary>
    public void Begin()
    {
        StopRoutine(nameof(BeginWhenLoaded));
        if (Object.ActiveInTree)
            StartRoutine(nameof(BeginWhenLoaded));
    }

    public IEnumerator<Wait> BeginWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        if (!hasBegun && UserProfile.PlayedEventName.Length == 0)
            StartRoutine(Object.Require<MapEntrance>().SlideHeaderIn());
        hasBegun = true;

        // The header comes in once only. The rest is done each time that the player's profile has been read.
        Object.Require<TesterFields>().Show();
        GameUIController.Instance.ActivateParticleSpawner();
        Analytics.Instance.LogScreen("episode_screen");
        OneTimeOfferManager.Initialize();
        CallLater(nameof(FetchFriendRequests), FriendsDelay);
        Object.Require<PersonalOfferButton>().Refresh();
    }

    public void FetchFriendRequests() => FacebookManager.Instance.Inbox.Fetch();
}
