using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// New matches around everything that has landed. Four passes go over the same anchors, so that within one step the
/// larger shapes come before the smaller ones. Nothing falls meanwhile.
/// </summary>
public partial class GamePlay
{
    /// <summary>Nobody has swiped, so no axis is the natural one.</summary>
    internal static int StripeOfChance() => Chance.Range(PowerType.StripeUp, PowerType.StripeSide + 1);
}
