using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ovens ("every-move cages") are collected while they are open.</summary>
public sealed class Ovens : ThingOnBoard
{
    internal static Thing Row => new(Swappable | PlainForBlasts | TakenByBlasts | ClearedByTwoBombs | Shields
        | HitOnItsCell | HitAcrossStick | HitUnderCovers | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.Ovens.case44(hit.Cell, hit.Candy, hit.FromMatch, hit.ByPower)),
        ReactsTo = (hit, _) => hit.BySwipe || hit.ByHammer,
        Forms =
        [
            new(LevelId.OvenClosed, "EMOpenClose", at => at.Board.Cages.GenerateOpenClose(at.Candy, isEveryMoveOpenClose: true, isOpen: false, at.IsFromTop))
            {
                FromTop = [FromTopKind.One(FromTopId.OvenClosed) with { NeedsCount = true }],
            },
            new(LevelId.OvenOpen, "EMOpenClose-open", at => at.Board.Cages.GenerateOpenClose(at.Candy, isEveryMoveOpenClose: true, isOpen: true, at.IsFromTop))
            {
                Written = 1,
                FromTop = [FromTopKind.One(FromTopId.OvenOpen) with { NeedsCount = true }],
            },
        ],
        Orders =
        [
            new(OrderId.Oven, "Pai_Obj", board => ref board.Ovens.EMOpenCloseCounter, board => ref board.Ovens.EMOpenCloseTxt)
            {
                TickDrop = 15,
                Refill = board => board.Ovens.EMoveOpenCloseObjList.Count == 0 ? board.Ovens.Next() : -1,
            },
        ],
    };

    private const string Door = "EMOpenClose/OpenClose";

    internal readonly List<SceneObject> EMoveOpenCloseObjList = [];

    /// <summary>Collected in this move, and in the level.</summary>
    private int EMOpenCloseCollectedByAdjecent;

    public int EMOpenCloseCounter;
    private TextView? EMOpenCloseTxt;

    /// <summary>The rule for the next oven, open or shut; -1 if there is none, or one is on its way.</summary>
    private int Next()
    {
        List<int> rules = [.. new[] { Board.FromTop.RuleOf(FromTopId.OvenOpen), Board.FromTop.RuleOf(FromTopId.OvenClosed) }.Where(rule => rule >= 0)];
        return rules.Count == 0 || rules.Exists(Board.FromTop.IsQueued) ? -1 : Chance.Pick(rules);
    }

    internal void Make(SceneObject candy, bool isOpen)
    {
        var look = Dress(candy, "GamePlay/EMOpenClose", "EMOpenClose", new Vector3(0, 0, -0.01f));
        if (!isOpen && look != null) StartRoutine(makeFridgerClose(look.Require("OpenClose").Require<StateAnimator>()));
        Remember(candy, Cages.Status, isOpen ? 1 : 0);
        candy.Name += ",EMOpenClose";
        candy.SetKind(ObjectKind.Oven);
        EMoveOpenCloseObjList.Add(candy);
    }

    /// <summary>A new oven comes shut, without a sound.</summary>
    private IEnumerator<Wait> makeFridgerClose(StateAnimator animatorRoot)
    {
        yield return Wait.Seconds(0.1f);
        if (animatorRoot != null) animatorRoot.SetTrigger("idleClose");
    }

    /// <summary>An open oven is emptied. A shut one is opened by powers alone.</summary>
    private void case44(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch, bool isFromHammer)
    {
        if (_Candy.CountOf(Cages.Status) == Cages.Shut)
        {
            if (isFromHammer) ToggleDoor(_Candy);
            return;
        }

        AddPoints(fromAdjecentMatch ? 250 : 350, b);
        EMOpenCloseCollectedByAdjecent++;
        EMOpenCloseCounter++;
        LeaveBurst(_Candy, "EMOpenClose/oven_break", 4);
        StartClip(GamePlaySounds.instance.Oven_Break, limit: true);
        Board.Cages.SendFromDoor(b, OrderId.Oven, "EMOpenCloseSmall", 1.5f);
        EMoveOpenCloseObjList.Remove(_Candy);
        ClearCell(b, _Candy, shrinks: false);
    }

    internal void ToggleDoor(SceneObject oven)
    {
        var opens = oven.CountOf(Cages.Status) == Cages.Shut;
        oven.SetCount(Cages.Status, opens ? Cages.JustOpened : Cages.Shut);
        Trigger(oven, Door, opens ? "openIt" : "closeIt");
        StartClip(opens ? GamePlaySounds.instance.Oven_Door_Open : GamePlaySounds.instance.Oven_Door_Close, limit: true);
    }

    /// <summary>For several in one move.</summary>
    internal int TakeBonus()
    {
        var points = EMOpenCloseCollectedByAdjecent > 1 ? Cages.SeveralDoors : 0;
        EMOpenCloseCollectedByAdjecent = 0;
        return points;
    }
}
