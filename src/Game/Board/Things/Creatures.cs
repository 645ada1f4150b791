using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Creatures that jump from cell to cell: good bugs, bad ones and spiders. The behaviour of each is in a file of its own.</summary>
public sealed partial class Creatures : ThingOnBoard
{
    internal static ThingRules Row => new(TakenByBlasts | Stays | BlocksIceBags | HitOnItsCell | HitAcrossStick
        | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff | WalkedOver)
    {
        HitAnywhere = AtOnce((board, hit) => board.Creatures.Hit(hit.Cell, hit.Piece)),
        Forms =
        [
            new(LevelId.GoodBug, "bugPositive", at => at.Board.Creatures.Make(at.Piece, GoodBug, false)),
            new(LevelId.BadBug, "devil-body", at => at.Board.Creatures.Make(at.Piece, BadBug, false)) { Written = BadBug },
            new(LevelId.Spider, "spider-body", at => at.Board.Creatures.Make(at.Piece, SpiderBug, false)) { Written = SpiderBug },
        ],
        Orders =
        [
            new(OrderId.GoodBug, "bugPositive", board => ref board.Creatures.goodBugCount, board => ref board.Creatures.goodBugText)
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

    public readonly List<SceneObject> CreaturesOnBoard = [];

    /// <summary>Hit for the first time in this move. All others recover at its end.</summary>
    private readonly List<SceneObject> newlyHurtCreatures = [];

    internal void Read(LevelDocument level)
    {
        goodBugInterval = level.Int("posBugMove", 2);
        badBugInterval = level.Int("negBugMove", badBugInterval);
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
        internal virtual int Interval(Board board) => 0;

        internal abstract void Dress(Board board, SceneObject creature, bool fromEgg);

        /// <summary>It has been hit once.</summary>
        internal abstract void Hurt(Board board, SceneObject creature, Cell cell);

        /// <summary>It was hit only once, and feels well again.</summary>
        internal abstract void Recover(Board board, SceneObject creature);

        internal abstract void CountBeaten(Board board, SceneObject creature);

        /// <summary>Its small figure leaves the board for good.</summary>
        internal abstract IEnumerator<Wait> Leave(Board board, SceneObject figure, Cell cell);

        /// <returns>Seconds until it jumps.</returns>
        internal virtual float Crouch(Board board, SceneObject creature) => 0;

        /// <summary>On the board, which may move with the window meanwhile.</summary>
        internal virtual void Jump(SceneObject creature, Cell to) =>
            creature.DoLocalMove(new Vector2(to.Tile.LocalPosition.X, to.Tile.LocalPosition.Y), 2).SetEase(Ease.InOutSine);

        internal virtual void ShowTakeOff(Board board, SceneObject creature, Vector3 place)
        {
        }

        internal virtual void ShowLanding(Board board, SceneObject creature)
        {
        }

        internal virtual void Settle(SceneObject creature)
        {
        }
    }

    private static CreatureBehaviour BehaviourOf(SceneObject creature) => Behaviours.GetValueOrDefault(creature.CountOf(CreatureType) ?? BadBug, Behaviours[BadBug]);

    /// <param name="type">0 a bad bug, 1 a good one, 2 a spider.</param>
    internal void Make(SceneObject piece, int type, bool fromEgg)
    {
        var behaviour = Behaviours[type];
        Remember(piece, CreatureType, type);
        Remember(piece, "moveCounter", 0);
        Remember(piece, Damage, 0);
        Remember(piece, Countdown, behaviour.Interval(Board));
        behaviour.Dress(Board, piece, fromEgg);
        piece.Name += behaviour.Mark;
        piece.SetKind(PieceKind.Creature);
        CreaturesOnBoard.Add(piece);
    }

    // ---- Hits ----

    /// <summary>Dies of two hits, in one move or in two that follow each other.</summary>
    public void Hit(Cell cell, SceneObject piece, int dir = 0)
    {
        var (type, behaviour, damage) = (piece.CountOf(CreatureType) ?? BadBug, BehaviourOf(piece), (piece.CountOf(Damage) ?? 0) + 1);
        piece.SetCount(Damage, damage);
        StartClip(BoardClips.Instance.GoodBugHit, limit: true);
        if (damage > 1)
        {
            StartRoutine(SendOff(cell, type));
            ClearCell(cell, piece, shrinks: false);
            CreaturesOnBoard.Remove(piece);
            behaviour.CountBeaten(Board, piece);
            return;
        }

        newlyHurtCreatures.AddOnce(piece);
        behaviour.Hurt(Board, piece, cell);
    }


    private IEnumerator<Wait> SendOff(Cell cell, int type)
    {
        yield return Wait.Seconds(0.15f);
        var behaviour = Behaviours[type];
        var figure = Templates.Load("Prefabs/GamePlay/" + behaviour.SmallFigure)?.Spawn(Object);
        if (figure == null) yield break;
        figure.Position = cell.Tile.Position with { Z = -7.5f };
        StartRoutine(behaviour.Leave(Board, figure, cell));
    }

    internal void RemoveFigure(SceneObject? figure) => Destroy(figure);

    internal void Recover()
    {
        foreach (var bug in CreaturesOnBoard)
        {
            if (bug == null || newlyHurtCreatures.Contains(bug) || bug.CountOf(Damage) is not { } damage) continue;
            if (damage != 0) BehaviourOf(bug).Recover(Board, bug);
            bug.SetCount(Damage, 0);
        }

        ForgetHits();
    }

    internal void ForgetHits() => newlyHurtCreatures.Clear();

    // ---- Jumps ----

    internal IEnumerator<Wait> MoveBugs()
    {
        if (!IsUndecided || (goodBugInterval == 0 && badBugInterval == 0)) yield break;
        var which = goodBugInterval == 0 ? BadBug : badBugInterval == 0 ? GoodBug : BothBugs;
        yield return StartRoutine(MoveDueBugs(which));
        WakeGoodBugs(which);
    }

    /// <param name="mode">Good bugs, bad ones or both.</param>
    private IEnumerator<Wait> MoveDueBugs(int mode)
    {
        List<Cell> due = [];
        foreach (var cell in Grid)
        {
            // Under snow they keep their countdown.
            if (cell.Code == CellCode.Snow || !HoldsKind(cell, PieceKind.Creature)) continue;
            var type = cell.Piece!.CountOf(CreatureType);
            if (type is not (BadBug or GoodBug)) continue;
            var left = (cell.Piece!.CountOf(Countdown) ?? 0) - 1;
            cell.Piece!.SetCount(Countdown, left > 0 ? left : BehaviourOf(cell.Piece!).Interval(Board));
            if (left <= 0 && (mode == BothBugs || mode == type)) due.Add(cell);
        }

        var targets = Targets();
        if (due.Count == 0 || targets.Count < due.Count) yield break;
        ShuffleList(due);
        ShuffleList(targets);
        for (var i = 0; i < due.Count; i++) StartRoutine(JumpTo(due[i], targets[i]));
        yield return Wait.Seconds(0.74f);
        EndJumps();
        yield return StartRoutine(Settle());
    }

    /// <summary>Plain sweets without jelly, row by row.</summary>
    internal List<Cell> Targets() =>
        [.. Grid.Where(cell => cell.Code == CellCode.Plain && HoldsKind(cell, PieceKind.Sweet))];

    /// <summary>A creature goes to another cell, takes the place of the sweet there, and leaves a surprise behind.</summary>
    internal IEnumerator<Wait> JumpTo(Cell source, Cell end)
    {
        var creature = source.Piece!;
        var behaviour = BehaviourOf(creature);
        creature.LocalPosition = creature.LocalPosition with { Z = -0.0002f };
        var start = creature.Position;
        if (Board.CurrentLesson is { LevelNo: Surprises.GoodBugLevel } && LessonTarget(source) is { } shown) end = shown;

        var displaced = end.Piece;
        if (displaced != null) NoteToFall(end);
        source.Piece = null;
        end.Piece = creature;
        if (behaviour.Crouch(Board, creature) is > 0 and var crouching)
        {
            yield return Wait.Seconds(crouching);
            if (!IsAt(end)) yield break;
        }

        behaviour.Jump(creature, end);
        creature.SetCount("moveCounter", (creature.CountOf("moveCounter") ?? 0) + 1);
        Board.Surprises.LeaveBehind(source, Digits(creature.CountOf(CreatureType) ?? BadBug));
        if (source.Piece != null) GrowBehind(source.Piece);
        behaviour.ShowTakeOff(Board, creature, start);
        Board.Spiders.StopLaughing();
        AddPoints(behaviour.JumpPoints);

        yield return Wait.Seconds(0.5f);
        NoteToMatch(source);
        NoteToMatch(end);
        yield return Wait.Seconds(0.3f);
        if (displaced != null) StartRoutine(RecyclePiece(displaced));
        if (!IsAt(end)) yield break;
        behaviour.ShowLanding(Board, creature);
        yield return Wait.Seconds(1);
        if (IsAt(end)) behaviour.Settle(creature);

        // Beaten meanwhile, the object may be another sweet already.
        bool IsAt(Cell cell) => creature != null && cell.Piece == creature && creature.IsKind(PieceKind.Creature);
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
    internal void EndJumps() => isBadBugTakeOffHeard = false;

    /// <summary>The lesson speaks of this cell, unless a creature is there already.</summary>
    private Cell? LessonTarget(Cell start)
    {
        var cell = Grid.Rows.ElementAtOrDefault(6)?.ElementAtOrDefault(3);
        return cell is null || cell == start || HoldsKind(cell, PieceKind.Creature) ? null : cell;
    }
}
