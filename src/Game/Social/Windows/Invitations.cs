using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts the starts of the game with a network, and knows when friends may be invited.</summary>
public sealed class InvitationTiming : Singleton<InvitationTiming>
{
    public const string LaunchKey = "appLaunchCount";

    private const float CountDelay = 0.2f, InviteDelay = 10;

    /// <summary>This start has been counted.</summary>
    public bool IsStartCounted;

    /// <summary>Friends may be invited: not right after the start, and not right after they have been.</summary>
    public bool CanInvite;

    protected override void OnStart()
    {
        if (!GameEditor.IsMakingLevels) CallLater(nameof(CountStart), CountDelay);
    }

    public void CountStart()
    {
        if (IsStartCounted || !Internet.IsReachable) return;
        IsStartCounted = true;
        Settings.CountUp(LaunchKey);
        CallLater(nameof(EnableInvite), InviteDelay);
    }

    public void EnableInvite()
    {
        CancelCalls(nameof(EnableInvite));
        CanInvite = true;
    }
}
