/*
 * Turns a candy into a power breaker and gives the board the row of rules for that kind.
 * GeneratePowerBreak sets picture, health, name, kind and sounds, while the row passes hits
 * through case49 to ClearUnhandled.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Power breakers lose a layer with each hit.</summary>
public partial class GamePlay
{
    /// <summary>
    /// Feels is true only for hits by a swipe, whatever FromMatch says.
    /// </summary>
    private static Thing PowerBreakerRow => new(TakenByBlasts | ClearedByTwoBombs | Stays | Heavy | HoldsIceBags
        | Shields | HitAcrossStick | HitUnderCovers | RocketObstacle | HoldsCandyBags)
    {
        HitAnywhere = AtOnce((board, hit) => board.case49(hit.Cell, hit.FromMatch)),
        Feels = (hit, _) => hit.BySwipe,
    };

    public int PowerBreakCounter;
    public TextView? powerBreakTxt;
    public List<int> powerblockPowersList = [];
    public List<float> powerblockPowersProb = [];

    public void GeneratePowerBreak(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/PowerBreak", "PowerBreak", new Vector3(0, 0, -0.1f));
        Remember(Candy, "health", 0);
        // Appended, not replaced: a candy named "X" becomes "X,PowerBreak" and so no longer equals
        // a plain "X".
        Candy.Name += ",PowerBreak";
        Candy.SetKind(ObjectKind.PowerBreaker);
        LoadSoundPrefeb("PowerBreakerSounds");
    }

    public void case49(BlockManager b, bool fromAdjecent) => ClearUnhandled(b);
}
