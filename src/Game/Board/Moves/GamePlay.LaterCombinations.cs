using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Combinations that keep their place until they are built. They decline: the swap is then judged like an ordinary one.
/// </summary>
public partial class GamePlay
{
    private IEnumerator<Wait> FreezeWithBlast(Swap swap)
    {
        yield break;
    }

    private IEnumerator<Wait> FreezeWithBomb(Swap swap)
    {
        yield break;
    }

    private IEnumerator<Wait> FreezeWithFreeze(Swap swap)
    {
        yield break;
    }

    private IEnumerator<Wait> SpecialWithPower(Swap swap)
    {
        yield break;
    }
}
