using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Small yetis, and the objects that the boss freezes.</summary>
public partial class GamePlay
{
    private IEnumerator<Wait> checkForFreezedObject()
    {
        yield break;
    }

    private IEnumerator<Wait> CheckForYeti(bool moleAttacked)
    {
        yield break;
    }

    private IEnumerator<Wait> selectRandomBlock()
    {
        yield break;
    }
}
