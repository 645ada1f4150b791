using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins a session: fetches the makers' newest values and level files as soon as there is a network.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Seconds between two looks whether the player's profile is there.</summary>
    private const float ProfileLookInterval = 0.5f;

    /// <summary>Seconds until new episodes are asked for, after all else.</summary>
    private const float EpisodeDelay = 1.5f;

    /// <summary>A session begins as soon as the gateway is there. Set by the template MainScene.</summary>
    public bool StartsSession;

    /// <summary>Begins a session as soon as there is a network. One that still waits for it is given up.</summary>
    public void BeginSession()
    {
        StopRoutine(nameof(BeginSessionOnceOnline));
        StartRoutine(nameof(BeginSessionOnceOnline));
    }

    public void BeginSessionIfUserKnown()
    {
        if (CloudSession.Instance.UserKind != CloudSession.CloudUserKind.NotDefined)
            BeginSession();
    }

    public IEnumerator<Wait> BeginSessionOnceOnline()
    {
        while (UserProfile.Instance == null)
            yield return Wait.Seconds(ProfileLookInterval);
        if (!Constants.IsCloudEnabled)
            yield break;
        while (!Internet.IsReachable)
            yield return Wait.Frame;
        if (WaitsForUser(BeginSession))
            yield break;

        FirebaseController.Instance.Config.Fetch();
        FetchConstants();
        CallLater(nameof(AskForNewEpisodes), EpisodeDelay);
        LookForMendedLevels();
    }

    public long GetCurrentTimestamp() => UnixTime.Now;
}
