using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window that hands over a reward.</summary>
public sealed class RewardsCommonPopup : Component
{
    public IEnumerator<Wait> StartRewardsAnimationForGamePlay(GameRewardType reward, BlockManager? b, int candyNo, bool isStripe)
    {
        yield break;
    }

    /// <summary>The same on the map: the reward flies to where it is counted.</summary>
    public IEnumerator<Wait> StartRewardsAnimationForEpisode(GameRewardType reward, SceneObject? target)
    {
        yield break;
    }
}
