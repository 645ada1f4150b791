using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A word of praise for many matches in one move.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> showSatisfaction(int id)
    {
        yield break;
    }
}
