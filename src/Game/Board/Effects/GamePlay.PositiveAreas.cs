using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What positive areas show.</summary>
public partial class GamePlay
{
    /// <summary>After the board was laid out anew for another orientation.</summary>
    public IEnumerator<Wait> EnableGlitters()
    {
        yield return Wait.Seconds(1);
        // A board that is still sliding in gets them later.
        foreach (var cell in positiveAreas.SelectMany(area => area))
            if (cell._Block.Find(BlockManager.Glitters) is { } glitters) glitters.SetActive(true);
    }
}
