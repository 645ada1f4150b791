using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Good bugs, bad bugs and spiders sit on their cells, and jump to another one after every so many moves. Where they
/// sat, they leave a surprise. Two hits beat a creature, in one move or in two that follow each other; after a single
/// one it recovers. Each kind has a <see cref="CreatureBehaviour"/> for what it does in its own way.
/// <see cref="BugSteps"/> and <see cref="Spiders"/> say when they jump.
/// </summary>
public sealed class Creatures : BoardThing
{
    /// <summary>
    /// The kinds of creatures. A piece remembers its kind as a number, in the text <see cref="CreatureType"/>.
    /// </summary>
    internal const int BadBug = 0,
        GoodBug = 1,
        SpiderBug = 2;

    /// <summary>The text in which a creature remembers its kind.</summary>
    internal const string CreatureType = "type";

    /// <summary>The same for the hits that it has taken and not recovered from.</summary>
    internal const string Damage = "damage";

    /// <summary>
    /// The same for a count of moves. A bug counts down those until its next jump, a spider counts up those that it has
    /// seen.
    /// </summary>
    internal const string MoveCount = "counter";

    /// <summary>
    /// Moves from one jump of a good bug to the next. Nearly all levels say it themselves: posBugMove. New ones get theirs
    /// from the workshop's DraftCompletion.
    /// </summary>
    internal const int UsualGoodBugInterval = 2;

    private static readonly Dictionary<int, CreatureBehaviour> Behaviours = new()
    {
        [BadBug] = new BadBugBehaviour(),
        [GoodBug] = new GoodBugBehaviour(),
        [SpiderBug] = new SpiderBehaviour(),
    };

    /// <summary>Moves from one jump to the next; 0 if these bugs never jump.</summary>
    private int goodBugInterval,
        badBugInterval;

    private readonly OrderTally collectedGoodBugs = new();

    public readonly List<SceneObject> CreaturesOnBoard = [];

    /// <summary>
    /// Creatures that took their first hit in this move. They recover at the end of the next one, all others at the end
    /// of this one.
    /// </summary>
    private readonly List<SceneObject> hurtInThisMove = [];

    internal void Read(LevelDocument level)
    {
        goodBugInterval = level.GetInt("posBugMove", UsualGoodBugInterval);
        badBugInterval = level.GetInt("negBugMove", 0);
    }

    /// <returns><see cref="BadBug"/>, <see cref="GoodBug"/> or <see cref="SpiderBug"/>.</returns>
    internal static int TypeOf(SceneObject creature) => creature.GetNumber(CreatureType) ?? BadBug;

    internal static CreatureBehaviour BehaviourOf(SceneObject creature) =>
        Behaviours.GetValueOrDefault(TypeOf(creature), Behaviours[BadBug]);

    /// <summary>Moves from one jump of a kind to the next. Spiders have 0: they count in their own way.</summary>
    internal int IntervalOf(int type) =>
        type switch
        {
            GoodBug => goodBugInterval,
            BadBug => badBugInterval,
            _ => 0,
        };

    /// <param name="type"><see cref="BadBug"/>, <see cref="GoodBug"/> or <see cref="SpiderBug"/>.</param>
    internal void Make(SceneObject piece, int type, bool fromEgg = false)
    {
        var behaviour = Behaviours[type];
        piece.AddHiddenNumber(CreatureType, type);
        piece.AddHiddenNumber(Damage, 0);
        piece.AddHiddenNumber(MoveCount, IntervalOf(type));
        behaviour.ApplyLook(Board, piece, fromEgg);
        piece.PreventSweetMatches(behaviour.WordInName);
        piece.SetKind(PieceKind.Creature);
        CreaturesOnBoard.Add(piece);
    }

    // ---- Hits ----

    public void Hit(Cell cell, SceneObject piece)
    {
        var behaviour = BehaviourOf(piece);
        var damage = (piece.GetNumber(Damage) ?? 0) + 1;
        piece.SetNumber(Damage, damage);
        PlaySound(BoardClips.Instance.GoodBugHit, oncePerStep: true);
        // "Two moves in a row", say help_good_bug, help_bad_bug and help_spider.
        if (damage == 1)
        {
            hurtInThisMove.AddOnce(piece);
            behaviour.Hurt(Board, piece, cell);
            return;
        }

        StartRoutine(ShowBeatenFigure(cell, behaviour));
        ClearCell(cell, piece, shrinks: false);
        CreaturesOnBoard.Remove(piece);
        behaviour.OnBeaten(Board, piece);
    }

    /// <summary>The small figure of a beaten creature leaves the board.</summary>
    private IEnumerator<Wait> ShowBeatenFigure(Cell cell, CreatureBehaviour behaviour)
    {
        const float untilSeen = 0.15f,
            inFrontOfBoard = -7.5f;
        yield return Wait.Seconds(untilSeen);
        var figure = Templates.Load("Prefabs/GamePlay/" + behaviour.SmallFigure)?.Spawn(Object);
        if (figure == null)
            yield break;
        figure.Position = cell.Tile.Position with { Z = inFrontOfBoard };
        StartRoutine(behaviour.PlayExit(Board, figure, cell));
    }

    internal void CountGoodBug() => collectedGoodBugs.Count++;

    /// <summary>
    /// At the end of a move all creatures recover, except for those that took their first hit in it.
    /// </summary>
    internal void Recover()
    {
        foreach (var creature in CreaturesOnBoard)
        {
            if (creature == null || hurtInThisMove.Contains(creature))
                continue;
            if (creature.GetNumber(Damage) > 0)
                BehaviourOf(creature).Recover(Board, creature);
            creature.SetNumber(Damage, 0);
        }

        EndRecovery();
    }

    /// <summary>Creatures that are hit from now on belong to the next move.</summary>
    internal void EndRecovery() => hurtInThisMove.Clear();

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        ClearedByBlasts
        | NeverFalls
        | BlocksIceBags
        | HitOnItsCell
        | HitAcrossStick
        | BlocksWebs
        | BlocksFrogs
        | BlocksStones
        | PassedByJellyMonsters;

    internal static ThingRules Rules => new(Traits)
    {
        HitAnywhere = AtOnce((board, hit) => board.Creatures.Hit(hit.Cell, hit.Piece)),
        Forms =
        [
            new(LevelId.GoodBug, "bugPositive", at => at.Board.Creatures.Make(at.Piece, GoodBug)),
            // Written boards tell the three by these numbers.
            new(LevelId.BadBug, "devil-body", at =>
                at.Board.Creatures.Make(at.Piece, BadBug)
            )
            {
                NumberOnWrittenBoards = BadBug,
            },
            new(LevelId.Spider, "spider-body", at =>
                at.Board.Creatures.Make(at.Piece, SpiderBug)
            )
            {
                NumberOnWrittenBoards = SpiderBug,
            },
        ],
        Orders =
        [
            new(OrderId.GoodBug, "bugPositive", board => board.Creatures.collectedGoodBugs)
            {
                CountPlaced = level => level.CountThings(LevelId.GoodBug),
            },
        ],
    };
}
