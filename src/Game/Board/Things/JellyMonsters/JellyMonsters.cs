using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Jelly monsters have a colour and are matched like sweets. After each move they go one cell on: those with legs walk
/// down, those with wings fly up (<see cref="JellyMonsterSteps"/>). If one comes to a saucer at the end of its column,
/// and the next move does not clear it, the level is lost (<see cref="JellyMonsterEscape"/>). New ones come from
/// outside (<see cref="JellyMonsterArrivals"/>).
/// </summary>
public sealed class JellyMonsters : BoardThing
{
    /// <summary>For each monster that the level has yet to place: whether it goes down.</summary>
    private readonly Queue<bool> placedMonstersGoDown = [];

    private readonly List<SceneObject> monstersGoingUp = [],
        monstersGoingDown = [];

    private readonly OrderTally collectedJellyMonsters = new();

    internal void Read(LevelDocument level, LevelContents contents)
    {
        // The first monster is "1", and so on.
        var numbersOfThoseGoingUp = level.GetTexts("onBoardReverseIds", []);
        for (var i = 1; i <= contents.CountThings(LevelId.JellyMonsters); i++)
            placedMonstersGoDown.Enqueue(!numbersOfThoseGoingUp.Contains(FormatNumber(i)));
    }

    private void MakeFromLevel(SpawnContext at) => Make(at.Piece, at.Colour, ShouldGoDown(at));

    private bool ShouldGoDown(SpawnContext at)
    {
        // Written boards have this number behind a monster that goes up.
        const int up = 1;
        if (at.Count is { } written)
            return written != up;
        return !placedMonstersGoDown.TryDequeue(out var goesDown) || goesDown;
    }

    /// <param name="goesDown">It walks down; otherwise it flies up.</param>
    internal void Make(SceneObject piece, int colour, bool goesDown)
    {
        Recolour(piece, colour);
        MonstersGoing(goesDown).Add(piece);
        ReplacePicture(
            piece,
            "GamePlay/" + JellyMonsterFigure.TemplateOf(piece, goesDown),
            JellyMonsterFigure.Name,
            Vector3.Zero
        );
        piece.SetKind(PieceKind.JellyMonster);
        ResetPieceScale(piece);
    }

    private List<SceneObject> MonstersGoing(bool down) => down ? monstersGoingDown : monstersGoingUp;

    internal bool AnyOnBoard => monstersGoingDown.Count + monstersGoingUp.Count > 0;

    internal bool IsGoingDown(SceneObject monster) => monstersGoingDown.Contains(monster);

    /// <summary>Whether a monster of this direction is on the cell.</summary>
    internal bool IsOn(Cell cell, bool goesDown) =>
        HoldsKind(cell, PieceKind.JellyMonster) && MonstersGoing(goesDown).Contains(cell.Piece!);

    /// <param name="movement">Such as <see cref="JellyMonsterFigure.Laugh"/>.</param>
    internal void Animate(SceneObject monster, string movement) =>
        JellyMonsterFigure.Animate(monster.Find(JellyMonsterFigure.Name), IsGoingDown(monster), movement);

    internal void ShowLaughing(List<SceneObject> monsters)
    {
        foreach (var monster in monsters)
            Animate(monster, JellyMonsterFigure.Laugh);
        if (monsters.Count > 0)
            PlaySound(BoardClips.Instance.JellyMonsterLaugh, 0.2f);
    }

    /// <summary>A monster has escaped. All that are still on the board laugh at the player.</summary>
    internal void ShowAllLaughing()
    {
        foreach (var monster in monstersGoingDown.Concat(monstersGoingUp))
            Animate(monster, JellyMonsterFigure.LongLaugh);
        if (!AnyOnBoard)
            return;
        PlaySound(BoardClips.Instance.JellyMonsterLaugh, 0.2f);
        PlaySound(BoardClips.Instance.JellyMonsterLaugh, 1);
    }

    /// <summary>A monster leaves the board, or becomes something else.</summary>
    internal void Unregister(SceneObject monster)
    {
        monstersGoingDown.Remove(monster);
        monstersGoingUp.Remove(monster);
    }

    private void Hit(Cell cell, SceneObject piece)
    {
        collectedJellyMonsters.Count++;
        var goesDown = IsGoingDown(piece);
        Unregister(piece);
        if (IsOrdered(OrderId.JellyMonster))
            SendToGoal(cell, piece, goesDown);
        ClearCell(cell, piece, shrinks: false);
    }

    private void SendToGoal(Cell cell, SceneObject monster, bool goesDown)
    {
        PlaySound(BoardClips.Instance.JellyMonsterCollect, 0.2f);
        var look = JellyMonsterFigure.TemplateOf(monster, goesDown);
        var flight = new SmallFlight(cell, OrderId.JellyMonster, look, GoalArrivals.EndFlight) { Time = 0.8f };
        var copy = GoalFlights.SendSmall(flight);
        if (copy == null)
            return;
        copy.Name = "jellyMonster";
        copy.SetLayer(FlightLayer, withChildren: true);
        JellyMonsterFigure.Animate(copy, goesDown, JellyMonsterFigure.Hit);
        FlightMotion.GrowAndShrink(copy);
        monster.RemovePart(JellyMonsterFigure.Name);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Swappable | Matchable | MatchedAfterSwap | Post | BlocksStones)
    {
        Hit = AtOnce((board, hit) => board.JellyMonsters.Hit(hit.Cell, hit.Piece)),
        Forms =
        [
            new(LevelId.JellyMonsters, "monster-body{c}", at => at.Board.JellyMonsters.MakeFromLevel(at))
            {
                HasColours = true,
                FixesColour = true,
            },
        ],
        Orders =
        [
            new(OrderId.JellyMonster, "objRobot3", board => board.JellyMonsters.collectedJellyMonsters)
            {
                FormId = LevelId.JellyMonsters,
                ColouredIcon = "objRobot{c}",
                RocketTargetKind = PieceKind.JellyMonster,
                IconSize = new(72, 55),
                IconDrop = 12,
            },
        ],
    };
}
