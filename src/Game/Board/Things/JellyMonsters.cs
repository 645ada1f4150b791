using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Jelly monsters have a colour and are matched like sweets. After each move they go one cell on: those with legs walk
/// down, those with wings fly up (JellyMonsters.Steps.cs). One that reaches the end of its column leaves with a saucer,
/// and the level is lost (JellyMonsters.Saucers.cs). JellyMonsters.FromOutside.cs lets new ones in.
/// </summary>
public sealed partial class JellyMonsters : ThingOnBoard
{
    internal static ThingRules Row => new(Swappable | Matchable | MatchedAfterSwap | Post | KeepsStonesOff)
    {
        Hit = (board, hit) => board.JellyMonsters.Hit(hit.Cell, hit.Piece),
        Forms =
        [
            new(LevelId.JellyMonsters, "monster-body{c}", at => at.Board.JellyMonsters.Make(at))
            {
                HasColours = true,
                CellColour = CellColour.BeforeFirstSweets,
            },
        ],
        Orders =
        [
            new(OrderId.JellyMonster, "objRobot3", board => board.JellyMonsters.collectedJellyMonsters)
            {
                Asks = LevelId.JellyMonsters,
                ColouredIcon = "objRobot{c}",
                RocketsSeek = PieceKind.JellyMonster,
                IconSize = new(72, 55),
                IconDrop = 12,
            },
        ],
    };

    /// <summary>The figure of a monster, below its sweet.</summary>
    private const string Figure = "MovingObject";

    /// <summary>Templates of monsters that walk down and that fly up. Their colour follows.</summary>
    private const string WalkingLook = "jelly_monster_",
        FlyingLook = "jelly_monster_fly_";

    /// <summary>How levels and written boards give the direction of a monster.</summary>
    private const int GoesUp = 1,
        GoesDown = 0;

    /// <summary>The directions of the monsters that the level places, and that have not been made yet.</summary>
    private readonly List<int> monsterDirections = [];

    private readonly List<SceneObject> monstersGoingUp = [],
        monstersGoingDown = [];

    private readonly OrderTally collectedJellyMonsters = new();

    internal void Read(LevelDocument level, LevelContents contents)
    {
        var reversed = level.Texts("onBoardReverseIds", []);
        for (var i = 1; i <= contents.CountThings(LevelId.JellyMonsters); i++)
            monsterDirections.Add(reversed.Contains(Digits(i)) ? GoesUp : GoesDown);
        comingFromAbove.AddRange(ReadGroups(level, "topMovingObj"));
        comingFromBelow.AddRange(ReadGroups(level, "bottomMovingObj"));
    }

    /// <summary>Written boards give the direction as the count of the monster.</summary>
    private void Make(SpawnContext at)
    {
        var direction = at.Count ?? TakeFirst(monsterDirections);
        Make(at.Piece, at.Colour, goesDown: direction != GoesUp);
    }

    /// <param name="goesDown">It walks down; otherwise it flies up.</param>
    private void Make(SceneObject piece, int colour, bool goesDown)
    {
        Recolour(piece, colour);
        (goesDown ? monstersGoingDown : monstersGoingUp).Add(piece);
        Dress(piece, "GamePlay/" + LookOf(piece, goesDown), Figure, Vector3.Zero);
        piece.SetKind(PieceKind.JellyMonster);
        ResetPieceScale(piece);
    }

    private bool AnyOnBoard => monstersGoingDown.Count + monstersGoingUp.Count > 0;

    private bool IsGoingDown(SceneObject monster) => monstersGoingDown.Contains(monster);

    private static string LookOf(SceneObject monster, bool goesDown) =>
        (goesDown ? WalkingLook : FlyingLook) + Digits(monster.Colour());

    /// <summary>The part of a monster's figure that is animated.</summary>
    private static string BodyOf(bool goesDown) => goesDown ? "parent" : "body-blue";

    private void TriggerMonster(SceneObject monster, string trigger) =>
        Trigger(monster.Find(Figure), BodyOf(IsGoingDown(monster)), trigger);

    /// <summary>A monster leaves the board, or becomes something else.</summary>
    internal void Forget(SceneObject monster)
    {
        monstersGoingDown.Remove(monster);
        monstersGoingUp.Remove(monster);
    }

    private IEnumerator<Wait> Hit(Cell cell, SceneObject piece)
    {
        collectedJellyMonsters.Count++;
        var goesDown = IsGoingDown(piece);
        Forget(piece);
        if (IsOrdered(OrderId.JellyMonster))
        {
            var look = LookOf(piece, goesDown);
            var flight = new SmallFlight(cell, OrderId.JellyMonster, look, GoalFlights.EndFlight) { Time = 0.8f };
            var copy = GoalFlights.SendSmall(flight);
            if (copy != null)
            {
                copy.Name = "jellyMonster";
                copy.SetLayer(FlightLayer, withChildren: true);
                Trigger(copy, BodyOf(goesDown), "hit");
                FlightMotion.GrowAndShrink(copy);
                piece.RemovePart(Figure);
            }

            StartClip(BoardClips.Instance.JellyMonsterCollect, 0.2f);
        }

        ClearCell(cell, piece, shrinks: false);
        yield break;
    }
}
