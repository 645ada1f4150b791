using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flowers that ripen into cookie dolls, and dolls that are collected.</summary>
public partial class GamePlay
{
    public void ConvertToCookieDoll(BlockManager FirstBlock, BlockManager? SecondBlock)
    {
    }

    public IEnumerator<Wait> collectSPObj(SceneObject g)
    {
        yield break;
    }
}
