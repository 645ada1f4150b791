using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window in which the treasure at the end of an episode is claimed.</summary>
public sealed class coinCollectAnimation : Component
{
    /// <summary>The episode whose reward is given.</summary>
    public int RewardToShow;

    /// <summary>The next episode is celebrated afterwards.</summary>
    public bool CallUnlockEpisode;
}
