using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The cells that turn what falls through them into plus powers.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> makingPlus(SceneObject _Object, BlockManager targetBlock)
    {
        yield break;
    }
}
