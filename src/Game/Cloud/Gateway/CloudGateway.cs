using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for all that the game wants to know, and tells it what players have reached. Each subject has a file
/// of this class in its own folder: that of the leagues is in <c>Events/League</c>. All requests go through
/// <see cref="Online"/>, so an answer comes on a later frame: by a callback, or by one of the events.
/// </summary>
public sealed partial class CloudGateway : RemoteService<CloudGateway>
{
    /// <summary>How a request has ended, for those who need to know no more.</summary>
    public enum RequestStatus
    {
        Success = 1,
        Failure = 2,

        /// <summary>A prize that the player has taken on another device.</summary>
        TakenElsewhere = 3,
    }

    private static RequestStatus StatusOf(Outcome outcome) =>
        outcome == Outcome.Done ? RequestStatus.Success : RequestStatus.Failure;

    /// <summary>The first whole synchronisation of this session is over.</summary>
    public bool IsFirstSyncDone { get; private set; }

    /// <summary>The player's progress is still to be compared with the cloud's, or that is on its way.</summary>
    public bool IsSyncPending { get; private set; }

    /// <summary>Looks after what the network has not brought.</summary>
    internal CatchUp CatchUp { get; } = new();

    private readonly UnsentProgress unsent;

    public CloudGateway() => unsent = new UnsentProgress(CatchUp);

    /// <summary>The cloud's id of this player. Only for use inside a request.</summary>
    public static IPlayerIdentity Credentials => Online.Current.Services.Identity;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Object == null)
            return;
        CloudSession.OnUserKnown += OnUserKnown;
    }

    protected override void OnEnable()
    {
        if (StartsSession)
            BeginSessionIfUserKnown();
    }

    protected override void OnDestroy() => CloudSession.OnUserKnown -= OnUserKnown;

    protected override void OnStart()
    {
        IsFirstSyncDone = false;
        if (StartsSession)
            FacebookManager.Instance.StartUp();
    }

    protected override void OnFrame() => CatchUp.OnFrame();

    /// <summary>
    /// The player may have come further on another device. <see cref="CatchUp"/> synchronises as soon as it can.
    /// </summary>
    internal void RequireSync() => IsSyncPending = true;

    private void OnUserKnown() => BeginSessionIfUserKnown();
}
