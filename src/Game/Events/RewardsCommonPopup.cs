using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window that hands over a reward.</summary>
public sealed class RewardsCommonPopup : Component
{
    public IEnumerator<Wait> StartRewardsAnimationForGamePlay(GameRewardType reward, BlockManager? b, int candyNo, bool isStripe)
    {
        yield break;
    }
}
