using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts the starts of the game with a network. Other editions invite friends by that count; nobody reads it here.
/// </summary>
public sealed class StartCounter : Singleton<StartCounter>
{
    /// <summary>Settings key of the count.</summary>
    public const string LaunchKey = "appLaunchCount";

    private const float CountDelay = 0.2f;

    /// <summary>This start has been counted.</summary>
    private bool isStartCounted;

    protected override void OnStart()
    {
        if (!GameEditor.IsMakingLevels)
            CallLater(nameof(CountStart), CountDelay);
    }

    public void CountStart()
    {
        if (isStartCounted || !Internet.IsReachable)
            return;
        isStartCounted = true;
        Settings.CountUp(LaunchKey);
    }
}
