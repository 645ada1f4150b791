using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The crown for wins in a row flies to the Play button.</summary>
public sealed class TrophyLevelBtnAnim : Component
{
    public IEnumerator<Wait> TrophyAnimStart()
    {
        yield break;
    }
}
