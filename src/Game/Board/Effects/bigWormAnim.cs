/*
 * Holds a health total and three cage names; renaming one of those fields changes its string too.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The movements of a big worm.</summary>
public sealed class bigWormAnim : Component
{
    public string Cage_Open = nameof(Cage_Open), Cage_Close = nameof(Cage_Close), Cage_Break = nameof(Cage_Break);
    public int totalWormHealth = 4;

    public void hitAnim(int healthToSet)
    {
    }
}
