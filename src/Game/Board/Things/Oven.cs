/*
 * Turns a sweet into an oven that remembers whether it is open, and lists it in
 * EMoveOpenCloseObjList. Hits go from OvenRow through case44 to ClearUnhandled.
 */
using System.Numerics;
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

    private void MakeOven(SceneObject candy, bool isOpen)
    {
        var look = Dress(candy, "GamePlay/EMOpenClose", "EMOpenClose", new Vector3(0, 0, -0.01f));
        // Only a shut oven needs the animation, and only if the figure was made. The routine ends
        // later, so the status below is stored before the door has moved.
        if (!isOpen && look != null) StartRoutine(makeFridgerClose(look.Require("OpenClose").Require<StateAnimator>()));
        // 1 stands for open and 0 for shut.
        Remember(candy, "status", isOpen ? 1 : 0);
        candy.Name += ",EMOpenClose";
        candy.SetKind(ObjectKind.Oven);
        EMoveOpenCloseObjList.Add(candy);
    }

    /// <summary>A new oven comes shut, without a sound.</summary>
    public IEnumerator<Wait> makeFridgerClose(StateAnimator animatorRoot)
    {
        yield return Wait.Seconds(0.1f);
        // The oven may have left the board during the wait, and its animator with it.
        if (animatorRoot != null) animatorRoot.SetTrigger("idleClose");
    }

    public int EMOpenCloseCollectedByAdjecent, EMOpenCloseCounter;
    public TextView? EMOpenCloseTxt;
    public List<SceneObject> EMoveOpenCloseObjList = [];

    public void case44(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch, bool isFromHammer) => ClearUnhandled(b);
}
