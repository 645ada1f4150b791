using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins a session with the cloud as soon as there is a network, and remembers whether the player's progress has been
/// synchronised since. What is asked of the cloud has classes of its own, each in the folder of its subject: those for
/// the leagues are in <c>Events/League</c>. All requests go through <see cref="Online"/>, so an answer comes on a later
/// frame.
/// </summary>
public sealed class CloudGateway : RemoteService<CloudGateway>
{
    /// <summary>Seconds between two looks whether the player's profile is there.</summary>
    private const float ProfileLookInterval = 0.5f;

    /// <summary>Seconds until new episodes are asked for, after all else.</summary>
    private const float EpisodeDelay = 1.5f;

    /// <summary>A session begins as soon as the gateway is there. Set by the template MainScene.</summary>
    public bool StartsSession;

    /// <summary>Asks again for what the network has not brought.</summary>
    internal CatchUp CatchUp { get; } = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Object == null)
            return;
        CloudSession.OnUserKnown += BeginSessionIfUserKnown;
    }

    protected override void OnEnable()
    {
        if (StartsSession)
            BeginSessionIfUserKnown();
    }

    protected override void OnStart()
    {
        IsFirstSyncDone = false;
        if (StartsSession)
            FacebookManager.Instance.StartUp();
    }

    protected override void OnFrame() => CatchUp.OnFrame();

    protected override void OnDestroy() => CloudSession.OnUserKnown -= BeginSessionIfUserKnown;

    // ---- Beginning a session ----

    private void BeginSessionIfUserKnown()
    {
        if (CloudSession.Instance.UserKind != CloudSession.CloudUserKind.NotDefined)
            BeginSession();
    }

    /// <summary>Begins a session as soon as there is a network. One that still waits for it is given up.</summary>
    public void BeginSession()
    {
        StopRoutine(nameof(BeginSessionOnceOnline));
        StartRoutine(nameof(BeginSessionOnceOnline));
    }

    public IEnumerator<Wait> BeginSessionOnceOnline()
    {
        while (UserProfile.Instance == null)
            yield return Wait.Seconds(ProfileLookInterval);
        if (!Constants.IsCloudEnabled)
            yield break;
        while (!Internet.IsReachable)
            yield return Wait.Frame;
        if (CloudAccess.WaitsForUser(BeginSession))
            yield break;

        FirebaseController.Instance.Config.Fetch();
        MakersConstants.Fetch();
        CallLater(nameof(AskForNewEpisodes), EpisodeDelay);
        MendedLevels.LookFor();
    }

    public void AskForNewEpisodes() => NewEpisodes.Ask();

    // ---- Synchronising the player's progress ----

    /// <summary>The first whole synchronisation since the start is over.</summary>
    public bool IsFirstSyncDone { get; private set; }

    /// <summary>The player's progress is still to be compared with the cloud's, or that is on its way.</summary>
    public bool IsSyncPending { get; private set; }

    /// <summary>
    /// The player may have come further on another device. <see cref="CatchUp"/> synchronises as soon as it can.
    /// </summary>
    internal void RequireSync() => IsSyncPending = true;

    /// <summary>The player has no progress on this device, so there is nothing to compare.</summary>
    internal void SkipSync() => IsSyncPending = false;

    /// <param name="needsAnother">A further synchronisation is due, which brings what this one could not.</param>
    internal void EndSync(bool needsAnother)
    {
        IsSyncPending = needsAnother;
        IsFirstSyncDone = true;
    }
}
