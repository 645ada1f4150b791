/*
 * Coroutines that end at their first step without waiting or changing anything; ClearCell empties
 * its cell before it starts RecycleThisCandy, so the emptying does not depend on it.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Clears the cells of <see cref="matchedBlock"/>.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> UpdateMatchBlocks(int specialCase, bool delay, int mode)
    {
        yield break;
    }

    public IEnumerator<Wait> DestroyThisCandy(BlockManager b, int specialCase, bool fromFunction,
        bool fromInGameBottomPower)
    {
        yield break;
    }

    public IEnumerator<Wait> RecycleThisCandy(SceneObject? _Candy, bool doAnim)
    {
        yield break;
    }
}
