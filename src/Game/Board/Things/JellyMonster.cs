using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Jelly monsters ("moving objects", "robots") walk up or down to their saucer.</summary>
public partial class GamePlay
{
    private static Thing JellyMonsterRow => new(Swapped | InRuns | MatchedAfterSwap | Post)
    {
        Hit = (board, hit) => board.case39(hit.Cell, hit.Candy),
    };

    /// <summary>Cells at the edge where jelly monsters leave the board.</summary>
    public List<BlockManager> blocksWithSaucerTop = [], blocksWithSaucerBottom = [];

    public int laughCounter, movingObjectCounter;
    public TextView? movingObjectTxt;
    public List<SceneObject> movingUpObjectList = [], movingDownObjectList = [];

    /// <summary>Directions of the jelly monsters that stand on the board at the start.</summary>
    public List<int> movingObjectOnBoardReverse = [];

    public List<int> topMovingObjId = [], topMovingObjCount = [], topMovingObjAddMove = [], topMovingObjAddCounter = [],
        bottomMovingObjId = [], bottomMovingObjCount = [], bottomMovingObjAddMove = [], bottomMovingObjAddCounter = [];
    public List<string> topMovingObjInterval = [], bottomMovingObjInterval = [];

    /// <param name="fromExtra">It comes from outside the board; else the level says where it goes.</param>
    /// <param name="reverseDirectionForExtra">It flies up instead of walking down.</param>
    public void GenerateMovingObj(SceneObject Candy, int candyNo, bool fromExtra, bool reverseDirectionForExtra)
    {
        Recolour(Candy, candyNo);
        var fliesUp = fromExtra ? reverseDirectionForExtra : TakeFirst(movingObjectOnBoardReverse) == 1;
        (fliesUp ? movingUpObjectList : movingDownObjectList).Add(Candy);
        Dress(Candy, "GamePlay/" + (fliesUp ? "jelly_monster_fly_" : "jelly_monster_") + Digits(Candy.Colour()), "MovingObject", Vector3.Zero);
        Candy.SetKind(ObjectKind.JellyMonster);
        setCandyScale(Candy);
    }

    public IEnumerator<Wait> case39(BlockManager b, SceneObject _Candy) => ClearUnhandledInSteps(b);

    private IEnumerator<Wait> checkForMovingObject()
    {
        yield break;
    }

    private IEnumerator<Wait> MoveMovingObject()
    {
        yield break;
    }

    private IEnumerator<Wait> LetMovingObjectsIn()
    {
        yield break;
    }

    /// <summary>Those that stand before their saucer laugh now and then.</summary>
    public void robotLaughProcess()
    {
    }

    public void destroyJellyMonster(collectCandyComplete ccc) => TakeIn(ccc);
}
