/*
 * Describes keys and locks as rows of joined traits, and hands a hit on a key to the board's
 * ClearKey.
 */
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Keys open the locks of their colour.</summary>
public partial class GamePlay
{
    /// <summary>
    /// Builds a new row at each read, so a change to one result does not reach the next.
    /// </summary>
    private static Thing KeyRow => new(Sweet | Taken | NeverSpecial | RocketObstacle)
    {
        Hit = AtOnce((board, hit) => board.ClearKey(hit)),
    };

    private static Thing LockRow => new(NoAnchor | Stays | HoldsIceBags | Shields | NeverSpecial);

    public void GenerateKey(SceneObject keyCandy, int candyNo) => NotMadeYet();

    public void GenerateLock(SceneObject lockCandy, int candyNo, string counter) => NotMadeYet();
}
