using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Rocket boxes fire rockets of their colour.</summary>
public partial class GamePlay
{
    private static Thing RocketBoxRow => new(TakenByBlasts | ClearedByTwoBombs | Stays | Heavy | HoldsIceBags
        | HitOnItsCell | HitAcrossStick | HitUnderCovers | RocketSpecial)
    {
        HitAnywhere = AtOnce((board, hit) => board.case52(hit.Cell, true)),
    };

    public List<BlockManager> reducedRockets = [], readyRockets = [];
    public List<int> rocketAdjCountList = [], rocketDirectionList = [];

    public void GenerateRocketObj(SceneObject Candy, int candyNo) => NotMadeYet();

    public void case52(BlockManager b, bool fromAdjecentMatch) => ClearUnhandled(b);

    private IEnumerator<Wait> FireColourRockets()
    {
        readyRockets.Clear();
        yield break;
    }
}
