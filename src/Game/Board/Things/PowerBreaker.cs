using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Power breakers lose a layer with each hit.</summary>
public partial class GamePlay
{
    private static Thing PowerBreakerRow => new(TakenByBlasts | ClearedByTwoBombs | Stays | Heavy | HoldsIceBags
        | Shields | HitAcrossStick | HitUnderCovers | RocketObstacle)
    {
        HitAnywhere = AtOnce((board, hit) => board.case49(hit.Cell, hit.FromMatch)),
        Feels = (hit, _) => hit.BySwipe,
    };

    public int PowerBreakCounter;
    public TextView? powerBreakTxt;
    public List<int> powerblockPowersList = [];
    public List<float> powerblockPowersProb = [];

    public void GeneratePowerBreak(SceneObject Candy) => NotMadeYet();

    public void case49(BlockManager b, bool fromAdjecent) => ClearUnhandled(b);
}
