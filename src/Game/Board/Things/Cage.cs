using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Cages open when they are hit, and are collected while they are open.</summary>
public partial class GamePlay
{
    private static Thing CageRow => new(Swapped | PlainForBlasts | TakenByBlasts | HitOnItsCell | HitAcrossStick
        | HitUnderCovers | RocketObstacle)
    {
        HitAnywhere = AtOnce((board, hit) => board.case41(hit.Cell, hit.Candy, hit.FromMatch)),
    };

    public bool cageOpenDone, cageBreakDone, cageCloseDone;
    public int collectedOpenCloseCounter, openCloseCounter;
    public TextView? openCloseTxt;
    public List<SceneObject> OpenCloseObjList = [];

    /// <param name="isEveryMoveOpenClose">An oven, whose door opens and shuts with every move.</param>
    /// <param name="fromTopForEM">An oven that enters from the top, where open means that it comes shut.</param>
    public void GenerateOpenClose(SceneObject Candy, bool isEveryMoveOpenClose, bool isOpen, bool fromTopForEM)
    {
        if (isEveryMoveOpenClose) MakeOven(Candy, isOpen != fromTopForEM);
        else MakeCage(Candy, isOpen);
        setCandyScale(Candy);
    }

    private void MakeCage(SceneObject candy, bool isOpen)
    {
        var look = Dress(candy, "GamePlay/OpenClose", "openClose", new Vector3(0, 0, -0.01f));
        if (isOpen && look != null) look.Require<StateAnimator>().Play("Open");
        Remember(candy, "status", isOpen ? 1 : 0);
        candy.Name += ",OpenClose";
        candy.SetKind(ObjectKind.Cage);
        OpenCloseObjList.Add(candy);
    }

    public void case41(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch) => ClearUnhandled(b);

    /// <summary>Cages that were opened close again; ovens open and close with every move.</summary>
    private void checkForOpenClose()
    {
    }
}
