using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Measures how long the player looks at a window, without the time in which they are away from the game.
/// </summary>
internal sealed class ViewingTime
{
    /// <summary>The seconds that were counted before the player left the game.</summary>
    private float earlierSeconds;

    /// <summary>Since when seconds are counted; null while the player is away.</summary>
    private float? countedSince;

    internal float Seconds => earlierSeconds + (countedSince is { } since ? Clock.RealTime - since : 0);

    internal void Restart()
    {
        earlierSeconds = 0;
        countedSince = Clock.RealTime;
    }

    internal void Pause()
    {
        earlierSeconds = Seconds;
        countedSince = null;
    }

    internal void Resume() => countedSince ??= Clock.RealTime;
}
