using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the player has collected for one <see cref="Order"/> in this level.</summary>
public sealed class OrderTally
{
    public int Count;

    /// <summary>The text on the screen that says how many are left; none if the level doesn't have the order.</summary>
    public TextView? Text;
}
