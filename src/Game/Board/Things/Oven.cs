using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ovens ("every-move cages") are collected while they are open.</summary>
public partial class GamePlay
{
    private static Thing OvenRow => new(Swapped | PlainForBlasts | TakenByBlasts | ClearedByTwoBombs | Shields
        | HitOnItsCell | HitAcrossStick | HitUnderCovers)
    {
        HitAnywhere = AtOnce((board, hit) => board.case44(hit.Cell, hit.Candy, hit.FromMatch, hit.ByPower)),
        Feels = (hit, _) => hit.BySwipe || hit.ByHammer,
    };

    public int EMOpenCloseCollectedByAdjecent, EMOpenCloseCounter;
    public TextView? EMOpenCloseTxt;
    public List<SceneObject> EMoveOpenCloseObjList = [];

    public void case44(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch, bool isFromHammer) => ClearUnhandled(b);
}
