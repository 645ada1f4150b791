using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts on how many starts of the game the player had a network. Some editions ask players to invite friends by that
/// count.
/// </summary>
public sealed class StartCounter : Singleton<StartCounter>
{
    /// <summary>Settings key of the count.</summary>
    private const string StartsKey = "appLaunchCount";

    /// <summary>Seconds after the start.</summary>
    private const float CountDelay = 0.2f;

    protected override void OnStart()
    {
        if (!GameEditor.IsMakingLevels)
            CallLater(nameof(CountIfOnline), CountDelay);
    }

    private void CountIfOnline()
    {
        if (Internet.IsReachable)
            Settings.Increment(StartsKey);
    }
}
