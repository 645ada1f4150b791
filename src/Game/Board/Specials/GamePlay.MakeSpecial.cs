/*
 * Ends on its first step whatever the arguments, so a routine that yields on it goes on with the
 * cell unchanged.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns a candy into a special.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> AddPowerEffectToCandy(BlockManager Block, int PowerType, bool downgrade,
        bool generatedByMove, bool onFireEffect, bool instantBlast, int candyNo, string wrapperShape,
        bool isFromSugercrush, bool isFromAnim, bool isFromLevelStart)
    {
        yield break;
    }
}
