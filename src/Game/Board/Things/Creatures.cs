using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Creatures that jump from cell to cell: good bugs, bad ones and spiders. The behaviour of each is in a file of its own.</summary>
public sealed partial class Creatures : ThingOnBoard
{
    internal static Thing Row => new(TakenByBlasts | Stays | BlocksIceBags | HitOnItsCell | HitAcrossStick
        | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff | WalkedOver)
    {
        HitAnywhere = AtOnce((board, hit) => board.Creatures.case18(hit.Cell, hit.Candy)),
        Forms =
        [
            new(LevelId.GoodBug, "bugPositive", at => at.Board.Creatures.GenerateBug(at.Candy, GoodBug, false)),
            new(LevelId.BadBug, "devil-body", at => at.Board.Creatures.GenerateBug(at.Candy, BadBug, false)) { Written = BadBug },
            new(LevelId.Spider, "spider-body", at => at.Board.Creatures.GenerateBug(at.Candy, SpiderBug, false)) { Written = SpiderBug },
        ],
        Orders =
        [
            new(OrderId.GoodBug, "bugPositive", board => ref board.Creatures.bugPosCounter, board => ref board.Creatures.bugPosTxt)
            {
                Placed = level => level.CountThings(LevelId.GoodBug),
            },
        ],
    };

    internal const int BadBug = 0, GoodBug = 1, SpiderBug = 2;
    private const int BothBugs = -1;
    internal const string CreatureType = "type", Damage = "damage", Countdown = "counter";

    private static readonly Dictionary<int, CreatureBehaviour> Behaviours = new()
    {
        [BadBug] = new BadBugBehaviour(),
        [GoodBug] = new GoodBugBehaviour(),
        [SpiderBug] = new Spiders.SpiderBehaviour(),
    };

    public readonly List<SceneObject> bugContainer = [];

    /// <summary>Hit for the first time in this move. All others recover at its end.</summary>
    private readonly List<SceneObject> bugsNotToReset = [];

    /// <summary>Hit in this move, eggs too.</summary>
    [PerMove]
    private readonly List<SceneObject> affectedEggInThisMove = [];

    internal void Read(LevelDocument level)
    {
        posBugInterval = level.Int("posBugMove", 2);
        negBugInterval = level.Int("negBugMove", negBugInterval);
    }

    /// <summary>What one kind of creature does in its own way.</summary>
    internal abstract class CreatureBehaviour
    {
        /// <summary>Stands behind the name of its sweet.</summary>
        internal abstract string Mark { get; }

        /// <summary>The figure that leaves the board when it is beaten.</summary>
        internal abstract string SmallFigure { get; }

        internal virtual int JumpPoints => 150;

        /// <summary>Moves between two jumps; 0 for one that counts them itself.</summary>
        internal virtual int Interval(GamePlay board) => 0;

        internal abstract void Dress(GamePlay board, SceneObject creature, bool fromEgg);

        /// <summary>It has been hit once.</summary>
        internal abstract void Hurt(GamePlay board, SceneObject creature, BlockManager cell);

        /// <summary>It was hit only once, and feels well again.</summary>
        internal abstract void Recover(GamePlay board, SceneObject creature);

        internal abstract void CountBeaten(GamePlay board, SceneObject creature);

        /// <summary>Its small figure leaves the board for good.</summary>
        internal abstract IEnumerator<Wait> Leave(GamePlay board, SceneObject figure, BlockManager cell);

        /// <returns>Seconds until it jumps.</returns>
        internal virtual float Crouch(GamePlay board, SceneObject creature) => 0;

        /// <summary>On the board, which may move with the window meanwhile.</summary>
        internal virtual void Jump(SceneObject creature, BlockManager to) =>
            creature.DoLocalMove(new Vector2(to._Block.LocalPosition.X, to._Block.LocalPosition.Y), 2).SetEase(Ease.InOutSine);

        internal virtual void ShowTakeOff(GamePlay board, SceneObject creature, Vector3 place)
        {
        }

        internal virtual void ShowLanding(GamePlay board, SceneObject creature)
        {
        }

        internal virtual void Settle(SceneObject creature)
        {
        }
    }

    private static CreatureBehaviour BehaviourOf(SceneObject creature) => Behaviours.GetValueOrDefault(creature.CountOf(CreatureType) ?? BadBug, Behaviours[BadBug]);

    /// <param name="type">0 a bad bug, 1 a good one, 2 a spider.</param>
    internal void GenerateBug(SceneObject Candy, int type, bool fromEgg)
    {
        var behaviour = Behaviours[type];
        Remember(Candy, CreatureType, type);
        Remember(Candy, "moveCounter", 0);
        Remember(Candy, Damage, 0);
        Remember(Candy, Countdown, behaviour.Interval(Board));
        behaviour.Dress(Board, Candy, fromEgg);
        Candy.Name += behaviour.Mark;
        Candy.SetKind(ObjectKind.Bug);
        bugContainer.Add(Candy);
    }

    // ---- Hits ----

    /// <summary>Dies of two hits, in one move or in two that follow each other.</summary>
    public void case18(BlockManager b, SceneObject _Candy, int dir = 0)
    {
        var (type, behaviour, damage) = (_Candy.CountOf(CreatureType) ?? BadBug, BehaviourOf(_Candy), (_Candy.CountOf(Damage) ?? 0) + 1);
        _Candy.SetCount(Damage, damage);
        StartClip(GamePlaySounds.instance.goodBugHitSound, limit: true);
        NoteHit(_Candy);
        if (damage > 1)
        {
            StartRoutine(bugKill(b, type));
            ClearCell(b, _Candy, shrinks: false);
            bugContainer.Remove(_Candy);
            behaviour.CountBeaten(Board, _Candy);
            return;
        }

        bugsNotToReset.AddOnce(_Candy);
        behaviour.Hurt(Board, _Candy, b);
    }

    /// <summary>Eggs are hit like what is in them.</summary>
    internal void NoteHit(SceneObject creature) => affectedEggInThisMove.AddOnce(creature);

    private IEnumerator<Wait> bugKill(BlockManager b, int type)
    {
        yield return Wait.Seconds(0.15f);
        var behaviour = Behaviours[type];
        var figure = Templates.Load("Prefabs/GamePlay/" + behaviour.SmallFigure)?.Spawn(Object);
        if (figure == null) yield break;
        figure.Position = b._Block.Position with { Z = -7.5f };
        StartRoutine(behaviour.Leave(Board, figure, b));
    }

    internal void destroyBug(SceneObject? g) => Destroy(g);

    internal void Recover()
    {
        foreach (var bug in bugContainer)
        {
            if (bug == null || bugsNotToReset.Contains(bug) || bug.CountOf(Damage) is not { } damage) continue;
            if (damage != 0) BehaviourOf(bug).Recover(Board, bug);
            bug.SetCount(Damage, 0);
        }

        ForgetHits();
    }

    internal void ForgetHits() => bugsNotToReset.Clear();

    // ---- Jumps ----

    internal IEnumerator<Wait> MoveBugs()
    {
        if (!IsUndecided || (posBugInterval == 0 && negBugInterval == 0)) yield break;
        var which = posBugInterval == 0 ? BadBug : negBugInterval == 0 ? GoodBug : BothBugs;
        yield return StartRoutine(MoveBug(which));
        MoveBugWings(which);
    }

    /// <param name="mode">Good bugs, bad ones or both.</param>
    private IEnumerator<Wait> MoveBug(int mode)
    {
        List<BlockManager> due = [];
        foreach (var cell in Grid)
        {
            // Under snow they keep their countdown.
            if (cell._BlockType == CellCode.Snow || !HoldsKind(cell, ObjectKind.Bug)) continue;
            var type = cell._Candy!.CountOf(CreatureType);
            if (type is not (BadBug or GoodBug)) continue;
            var left = (cell._Candy!.CountOf(Countdown) ?? 0) - 1;
            cell._Candy!.SetCount(Countdown, left > 0 ? left : BehaviourOf(cell._Candy!).Interval(Board));
            if (left <= 0 && (mode == BothBugs || mode == type)) due.Add(cell);
        }

        var targets = Targets();
        if (due.Count == 0 || targets.Count < due.Count) yield break;
        ShuffleGenericList(due);
        ShuffleGenericList(targets);
        for (var i = 0; i < due.Count; i++) StartRoutine(SwipeBug(due[i], targets[i]));
        yield return Wait.Seconds(0.74f);
        EndJumps();
        yield return StartRoutine(Settle());
    }

    /// <summary>Plain sweets without jelly, row by row.</summary>
    internal List<BlockManager> Targets() =>
        [.. Grid.Where(cell => cell._BlockType == CellCode.Plain && HoldsKind(cell, ObjectKind.Candy))];

    /// <summary>A creature goes to another cell, takes the place of the sweet there, and leaves a surprise behind.</summary>
    internal IEnumerator<Wait> SwipeBug(BlockManager startBlock, BlockManager endBlock)
    {
        var creature = startBlock._Candy!;
        var behaviour = BehaviourOf(creature);
        creature.LocalPosition = creature.LocalPosition with { Z = -0.0002f };
        var start = creature.Position;
        if (Board.currentLevelHelpDetails is { LevelNo: Surprises.GoodBugLevel } && LessonTarget(startBlock) is { } shown) endBlock = shown;

        var displaced = endBlock._Candy;
        if (displaced != null) affectedColumns.AddOnce(endBlock._ColumnID);
        startBlock._Candy = null;
        endBlock._Candy = creature;
        if (behaviour.Crouch(Board, creature) is > 0 and var crouching)
        {
            yield return Wait.Seconds(crouching);
            if (!IsAt(endBlock)) yield break;
        }

        behaviour.Jump(creature, endBlock);
        creature.SetCount("moveCounter", (creature.CountOf("moveCounter") ?? 0) + 1);
        Board.Surprises.generateAsPerPro(startBlock, Digits(creature.CountOf(CreatureType) ?? BadBug));
        if (startBlock._Candy != null) GrowBehind(startBlock._Candy);
        behaviour.ShowTakeOff(Board, creature, start);
        Board.Spiders.StopLaughing();
        AddPoints(behaviour.JumpPoints, startBlock);

        yield return Wait.Seconds(0.5f);
        affectedBlockTemp.AddOnce(startBlock);
        affectedBlockTemp.AddOnce(endBlock);
        yield return Wait.Seconds(0.3f);
        if (displaced != null) StartRoutine(RecycleThisCandy(displaced));
        if (!IsAt(endBlock)) yield break;
        behaviour.ShowLanding(Board, creature);
        yield return Wait.Seconds(1);
        if (IsAt(endBlock)) behaviour.Settle(creature);

        // Beaten meanwhile, the object may be another sweet already.
        bool IsAt(BlockManager cell) => creature != null && cell._Candy == creature && creature.IsKind(ObjectKind.Bug);
    }

    /// <summary>What a creature leaves appears when it is on its way: before, it would cover the creature.</summary>
    private static void GrowBehind(SceneObject left)
    {
        // A new special would come out of the dark for half a second; here it is light.
        left.SetLayer(BoardLayer, withChildren: true);
        var size = left.LocalScale;
        left.LocalScale = new Vector3(0, 0, 1);
        left.DoScale(size, 0.3f).SetDelay(0.25f).SetEase(Ease.OutSine);
    }

    /// <summary>Of those that jump together one is heard.</summary>
    internal void EndJumps() => devilMoveSoundPlayed = false;

    /// <summary>The lesson speaks of this cell, unless a creature is there already.</summary>
    private BlockManager? LessonTarget(BlockManager start)
    {
        var cell = Grid.Rows.ElementAtOrDefault(6)?.ElementAtOrDefault(3);
        return cell is null || cell == start || HoldsKind(cell, ObjectKind.Bug) ? null : cell;
    }
}
