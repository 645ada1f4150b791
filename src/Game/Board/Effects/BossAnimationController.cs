using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The movements of the boss beside the board.</summary>
public sealed partial class BossAnimationController : Component
{
    public static BossAnimationController? instance;

    protected override void OnCreate() => instance = this;

    public void OnLevelStartAnimation()
    {
    }

    public void OnLevelFailAnimation()
    {
    }
}
