using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Cages open when they are hit, and are collected while they are open.</summary>
public sealed class Cages : ThingOnBoard
{
    internal static Thing Row => new(Swappable | PlainForBlasts | TakenByBlasts | HitOnItsCell | HitAcrossStick
        | HitUnderCovers | RocketObstacle | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.Cages.case41(hit.Cell, hit.Candy, hit.FromMatch)),
        Forms =
        [
            new(LevelId.Cage, "openClose", at => at.Board.Cages.GenerateOpenClose(at.Candy, false, at.Count == 1, false))
            {
                FromTop = [FromTopKind.One(FromTopId.Cage) with { Pieces = FromTopKind.Counter.Second, ComesOften = true }],
            },
        ],
        Orders =
        [
            new(OrderId.Cage, "cookieObjective", board => ref board.Cages.openCloseCounter, board => ref board.Cages.openCloseTxt)
            {
                RocketsSeek = ObjectKind.Cage,
                Refill = board => board.Cages.OpenCloseObjList.Count == 0 ? board.FromTop.RuleOf(FromTopId.Cage) : -1,
                Sentence = "txtReleaseFromCage",
            },
        ],
    };

    /// <summary>A cage is open for the rest of the move that opened it, and for the next one.</summary>
    internal const int Shut = 0, JustOpened = 1, LastMoveOpen = 2;

    internal const int SeveralDoors = 150;
    internal const string Status = "status";
    private const string Look = "openClose";

    internal readonly List<SceneObject> OpenCloseObjList = [];

    /// <summary>Heard in this step already.</summary>
    [PerStep]
    private bool cageOpenDone, cageBreakDone, cageCloseDone;

    /// <summary>Collected in this move, and in the level.</summary>
    private int collectedOpenCloseCounter;

    public int openCloseCounter;
    private TextView? openCloseTxt;

    /// <param name="isEveryMoveOpenClose">An oven, whose door opens and shuts with every move.</param>
    /// <param name="fromTopForEM">An oven that enters from the top, where open and shut are exchanged.</param>
    internal void GenerateOpenClose(SceneObject Candy, bool isEveryMoveOpenClose, bool isOpen, bool fromTopForEM)
    {
        if (isEveryMoveOpenClose) Board.Ovens.Make(Candy, isOpen != fromTopForEM);
        else Make(Candy, isOpen);
        setCandyScale(Candy);
    }

    private void Make(SceneObject candy, bool isOpen)
    {
        var look = Dress(candy, "GamePlay/OpenClose", Look, new Vector3(0, 0, -0.01f));
        if (isOpen && look != null) look.Require<StateAnimator>().Play("Open");
        Remember(candy, Status, isOpen ? 1 : 0);
        candy.Name += ",OpenClose";
        candy.SetKind(ObjectKind.Cage);
        OpenCloseObjList.Add(candy);
    }

    private void case41(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch)
    {
        if (_Candy.CountOf(Status) == Shut)
        {
            EnableOpenCloseAnimation(_Candy.Find(Look));
            if (!cageOpenDone) StartClip(GamePlaySounds.instance.openCloseOpen);
            cageOpenDone = true;
            _Candy.SetCount(Status, JustOpened);
            return;
        }

        AddPoints(fromAdjecentMatch ? 250 : 350, b);
        collectedOpenCloseCounter++;
        openCloseCounter++;
        if (!cageBreakDone) StartClip(GamePlaySounds.instance.openCloseCollect);
        cageBreakDone = true;
        EffectOver(b, "open_close_cage_blast", 4);
        SendFromDoor(b, OrderId.Cage, "yetiSmall", 1.4f);
        OpenCloseObjList.Remove(_Candy);
        ClearCell(b, _Candy, shrinks: false);
    }

    /// <summary>What was behind a door jumps out and flies to its goal.</summary>
    internal void SendFromDoor(BlockManager cell, int order, string template, float scale)
    {
        const float delay = 0.1f;
        var small = SendSmall(cell, order, template, 1, destroyCollectSmallOCCommon, delay);
        if (small != null) small.DoScale(scale, 0.3f).SetDelay(delay).OnComplete(() => small.DoScale(1, 0.5f));
    }

    private void destroyCollectSmallOCCommon(collectCandyComplete ccc) => EndFlight(ccc, GoalFlights.IconHit);

    /// <summary>For several in one move.</summary>
    internal int TakeBonus()
    {
        var points = collectedOpenCloseCounter > 1 ? SeveralDoors : 0;
        collectedOpenCloseCounter = 0;
        return points;
    }

    /// <summary>At the end of a move cages that were opened close again, and ovens open or shut their doors.</summary>
    internal void checkForOpenClose()
    {
        foreach (var cage in OpenCloseObjList.Where(cage => cage != null)) Turn(cage);
        foreach (var oven in Board.Ovens.EMoveOpenCloseObjList.Where(oven => oven != null)) Board.Ovens.ToggleDoor(oven);
    }

    private void Turn(SceneObject cage)
    {
        switch (cage.CountOf(Status))
        {
            case JustOpened:
                cage.SetCount(Status, LastMoveOpen);
                break;
            case LastMoveOpen:
                cage.SetCount(Status, Shut);
                StopOpenCloseAnimation(cage.Find(Look));
                if (!cageCloseDone) StartClip(GamePlaySounds.instance.openCloseClose);
                cageCloseDone = true;
                break;
        }
    }

    private void EnableOpenCloseAnimation(SceneObject? openClose) => SwitchDoor(openClose, "open", "close");

    private void StopOpenCloseAnimation(SceneObject? openClose) => SwitchDoor(openClose, "close", "open");

    private static void SwitchDoor(SceneObject? door, string trigger, string former)
    {
        var animator = door == null ? null : door.Get<StateAnimator>();
        if (animator == null) return;
        animator.ResetTrigger(former);
        animator.SetTrigger(trigger);
    }
}
