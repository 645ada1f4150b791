using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Butterflies fly away when their colour is matched beside them.</summary>
public partial class GamePlay
{
    private static Thing ButterflyRow => new(NoAnchor | Post | HitWithoutStick)
    {
        HitBeside = AtOnce((board, hit) => board.HitButterfly(hit)),
    };

    public void GenerateButterfly(SceneObject Candy, int candyNo) => NotMadeYet();

    public IEnumerator<Wait> case38(BlockManager b, SceneObject _Candy) => ClearUnhandledInSteps(b);
}
