using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the tiles of moving rows and columns light up one after the other.</summary>
public partial class LevelReader
{
    public IEnumerator<Wait> movingRowAnimation()
    {
        yield break;
    }
}
