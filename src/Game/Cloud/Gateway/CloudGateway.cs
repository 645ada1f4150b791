using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins a session with the cloud as soon as there is a network: the game asks for the makers' values, new episodes
/// and mended levels. The player's own progress is the task of <see cref="CatchUp"/>.
/// </summary>
public sealed class CloudGateway : RemoteService<CloudGateway>
{
    /// <summary>Seconds between two looks whether the player's profile is there.</summary>
    private const float ProfileLookInterval = 0.5f;

    /// <summary>Seconds until new episodes are asked for, after all else.</summary>
    private const float EpisodeDelay = 1.5f;

    /// <summary>Begins the first session by itself. Set by the template MainScene.</summary>
    public bool StartsSession;

    /// <summary>Asks again for what the network has not brought.</summary>
    internal CatchUp CatchUp { get; } = new();

    protected override void OnEnable()
    {
        if (StartsSession)
            BeginSession();
    }

    protected override void OnStart()
    {
        if (StartsSession)
            FacebookManager.Instance.StartUp();
    }

    protected override void OnFrame() => CatchUp.OnFrame();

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
        if (!GameSwitches.IsCloudEnabled)
            yield break;
        while (!Internet.IsReachable)
            yield return Wait.Frame;
        // The game's controllers may still be waking up.
        if (CloudAccess.DeferUntilSessionOpens(BeginSession))
            yield break;

        FirebaseController.Instance.Config.Fetch();
        ServerConstants.Fetch();
        CallLater(nameof(AskForNewEpisodes), EpisodeDelay);
        LevelFixes.CheckForUpdates();
    }

    public void AskForNewEpisodes() => NewEpisodes.Check();
}
