using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the session on the map, as soon as the game has been loaded: the header slides in, and the parts for testers,
/// friends and the one-time offer are filled.
/// </summary>
public sealed class MapSession : Component
{
    /// <summary>
    /// The header slides in only once. All else is filled in anew with each <see cref="StartSession"/>.
    /// </summary>
    private bool hasStarted;

    protected override void OnEnable()
    {
        // The first launch leaves the map for level 1 before the game is loaded. The session begins when it comes back.
        if (!hasStarted)
            StartSession();
    }

    /// <summary>Also called when the player's files have been read: what is filled in depends on them.</summary>
    public void StartSession()
    {
        StopRoutine(nameof(StartWhenLoaded));
        if (Object.ActiveInTree)
            StartRoutine(nameof(StartWhenLoaded));
    }

    public IEnumerator<Wait> StartWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        if (!hasStarted && UserProfile.PlayedEventName.Length == 0)
            StartRoutine(Object.Require<MapEntrance>().SlideHeaderIn());
        hasStarted = true;

        Analytics.Instance.LogScreen("episode_screen");
        Object.Require<TesterFields>().Show();
        FacebookManager.Instance.Inbox.Fetch();
        OneTimeOfferManager.Initialize();
    }
}
