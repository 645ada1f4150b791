using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a tap on the board does: it uses the armed power, or sets off the special under it.</summary>
public partial class GamePlayInput
{
    private IEnumerator<Wait> Tap(Vector2 pixel)
    {
        yield break;
    }
}
