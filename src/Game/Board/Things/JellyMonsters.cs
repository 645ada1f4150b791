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
            new(LevelId.JellyMonsters, "monster-body{c}", at => at.Board.JellyMonsters.Make(at.Piece, at.Colour, at.Count is { } direction ? direction != GoesUp : null))
            {
                HasColours = true,
                CellColour = CellColour.First,
            },
        ],
        Orders =
        [
            new(OrderId.JellyMonster, "objRobot3", board => ref board.JellyMonsters.collectedJellyMonsters, board => ref board.JellyMonsters.jellyMonsterText)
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

    private int collectedJellyMonsters;
    private TextView? jellyMonsterText;

    internal void Read(LevelDocument level, LevelContents contents)
    {
        var reversed = level.Texts("onBoardReverseIds", []);
        for (var i = 1; i <= contents.CountThings(LevelId.JellyMonsters); i++)
            monsterDirections.Add(reversed.Contains(Digits(i)) ? GoesUp : GoesDown);
        comingFromAbove.AddRange(ReadGroups(level, "topMovingObj"));
        comingFromBelow.AddRange(ReadGroups(level, "bottomMovingObj"));
    }

    /// <param name="goesDown">Whether it walks down instead of flying up. Without it, the level's list decides.</param>
    private void Make(SceneObject piece, int colour, bool? goesDown)
    {
        Recolour(piece, colour);
        var isDown = goesDown ?? TakeFirst(monsterDirections) != GoesUp;
        (isDown ? monstersGoingDown : monstersGoingUp).Add(piece);
        Dress(piece, "GamePlay/" + LookOf(piece, isDown), Figure, Vector3.Zero);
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
        collectedJellyMonsters++;
        var goesDown = IsGoingDown(piece);
        Forget(piece);
        if (IsOrdered(OrderId.JellyMonster))
        {
            var look = LookOf(piece, goesDown);
            var copy = SendSmall(cell, OrderId.JellyMonster, look, time: 0.8f, arrival => EndFlight(arrival));
            if (copy != null)
            {
                copy.Name = "jellyMonster";
                copy.SetLayer(FlightLayer, withChildren: true);
                Trigger(copy, BodyOf(goesDown), "hit");
                GrowInFlight(copy);
                piece.RemovePart(Figure);
            }

            StartClip(BoardClips.Instance.JellyMonsterCollect, 0.2f);
        }

        ClearCell(cell, piece, shrinks: false);
        yield break;
    }

    // ---- The way out ----

    /// <summary>
    /// A monster that has waited before its saucer since the last move flies off, and the level is lost.
    /// </summary>
    internal IEnumerator<Wait> LetOneEscape()
    {
        if (FindEscaping() is not { } cell)
            yield break;
        yield return StartRoutine(FlyOff(cell));
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Settle());
        Board.Outcome.Lose("txt_lostMonster");
        LevelScreen.Instance!.HideSettingsPanel();
        LevelScreen.Instance!.HidePowerPanel();
    }

    private Cell? FindEscaping()
    {
        if (monstersGoingDown.Count + monstersGoingUp.Count == 0)
            return null;
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            var cells = Grid.Column(column).Where(cell => cell.Code >= CellCode.FirstStone).ToList();
            if (cells.Count == 0)
                continue;
            if (IsEscaping(cells[^1], walksDown: true))
                return cells[^1];
            if (IsEscaping(cells[0], walksDown: false))
                return cells[0];
        }

        return null;
    }

    private static bool HoldsOneOf(List<SceneObject> monsters, Cell cell) =>
        HoldsKind(cell, PieceKind.JellyMonster) && monsters.Contains(cell.Piece!);

    private bool IsEscaping(Cell cell, bool walksDown) =>
        HoldsOneOf(walksDown ? monstersGoingDown : monstersGoingUp, cell)
        && cell.Tile.Find(Saucer) != null
        && Board.Teleports.TeleportFrom(cell, walksDown) is null;

    /// <summary>
    /// The monster gets into the saucer, which shows itself in the middle of the board and leaves. All others laugh.
    /// </summary>
    private IEnumerator<Wait> FlyOff(Cell cell)
    {
        var (monster, saucer, sounds) = (cell.Piece!, cell.Tile.Require(Saucer), BoardClips.Instance);
        var walksDown = IsWalkingDown(monster);
        saucer.ShowPart("jelly_monster_in", false);
        saucer.ShowPart("jelly_monster_in", true);
        LightSaucer(saucer, isLit: false);
        monster.DoMoveY(saucer.Position.Y, 0.1f);
        StartClip(sounds.JellyMonsterIntoRocket);

        var flying = Templates.Load("Prefabs/GamePlay/jelly_monster_go")!.Spawn(Object);
        flying.LocalScale = new Vector3(0.5f, 0.5f, 1);
        flying.Position = saucer.Position with { Z = -11 };
        var rocket = flying.Require("rocket");
        var passenger = rocket.Require(LookOf(monster, walksDown));
        flying.DoMove(PlayCentre with { Z = -11 }, 0.75f).SetDelay(0.5f).SetEase(Ease.InOutSine);
        flying.DoScale(1, 0.75f).SetDelay(0.5f).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.1f);

        Forget(monster);
        ClearCell(cell, monster);
        saucer.LocalScale = new Vector3(0, 0, 1);
        yield return Wait.Seconds(0.1f);
        passenger.SetActive(true);
        yield return Wait.Seconds(0.7f);
        rocket.Require<StateAnimator>().Enabled = true;
        yield return Wait.Seconds(0.1f);
        Trigger(passenger, BodyOf(walksDown), "longLaugh");
        foreach (var other in monstersGoingDown.Concat(monstersGoingUp))
            TriggerMonster(other, "longLaugh");
        if (monstersGoingDown.Count + monstersGoingUp.Count > 0)
            foreach (var after in (float[])[0.2f, 1])
                StartClip(sounds.JellyMonsterLaugh, after);
        StartClip(sounds.JellyMonsterRocketReverse, 0.8f);
        StartClip(sounds.JellyMonsterRocketOut, 0.8f);
        yield return Wait.Seconds(1.5f);
        StartRoutine(RemoveRocket(flying));
    }

    private IEnumerator<Wait> RemoveRocket(SceneObject rocket)
    {
        yield return Wait.Seconds(1);
        Destroy(rocket);
    }

    /// <summary>A lit saucer takes off after the next move.</summary>
    private static void LightSaucer(SceneObject saucer, bool isLit)
    {
        foreach (var part in (string[])["blueLight", "rocket_sparks", "rocket_sparkle-top"])
            saucer.ShowPart(part, isLit);
        if (saucer.Find("rocket-small") is { } hull && hull.Get<StateAnimator>() is var animator && animator != null)
            animator.Enabled = isLit;
    }

    /// <summary>
    /// As long as the level lasts, monsters before a saucer laugh every five seconds, and saucers that nobody waits for
    /// go dark.
    /// </summary>
    private IEnumerator<Wait> WatchSaucers()
    {
        while (true)
        {
            var waitingBelow = bottomSaucerCells.FindAll(cell => HoldsOneOf(monstersGoingDown, cell));
            var waitingAbove = topSaucerCells.FindAll(cell => HoldsOneOf(monstersGoingUp, cell));
            DarkenSaucers(bottomSaucerCells.Except(waitingBelow));
            DarkenSaucers(topSaucerCells.Except(waitingAbove));
            foreach (var cell in waitingBelow.Concat(waitingAbove))
                TriggerMonster(cell.Piece!, "laugh");
            if (waitingBelow.Count + waitingAbove.Count > 0)
                StartClip(BoardClips.Instance.JellyMonsterLaugh, 0.2f);
            yield return Wait.Seconds(5);
        }
    }

    private static void DarkenSaucers(IEnumerable<Cell> cells)
    {
        foreach (var cell in cells)
            if (cell.Tile.Find(Saucer) is { } saucer)
                LightSaucer(saucer, isLit: false);
    }

    // ---- A step ----

    /// <summary>
    /// Each monster goes one step on, those in front first: through a teleport, or by changing places with the next
    /// sweet.
    /// </summary>
    internal IEnumerator<Wait> Move()
    {
        HashSet<SceneObject> moved = [];
        List<SceneObject> laughing = [];
        var hasWalked = false;
        foreach (var cell in WalkersInOrder())
        {
            var monster = cell.Piece;
            if (monster == null || !monster.IsKind(PieceKind.JellyMonster) || moved.Contains(monster))
                continue;
            var walksDown = IsWalkingDown(monster);
            if (Board.Teleports.TeleportFrom(cell, walksDown) is { } exit && CanChangePlaces(exit))
            {
                moved.Add(monster);
                yield return StartRoutine(Board.Teleports.SwapThrough(cell, exit));
                continue;
            }

            if (FindNextCell(cell, walksDown) is not { } next)
                continue;
            moved.Add(monster);
            moved.Add(next.Piece!);
            hasWalked = true;
            if (IsNearSaucer(next, walksDown))
                laughing.Add(monster);
            Walk(cell, next, walksDown);
            if (next.Tile.Find(Saucer) is { } saucer)
                StartSaucer(saucer);
        }

        if (moved.Count == 0)
            yield break;
        yield return Wait.Seconds(0.2f);
        if (hasWalked)
        {
            StartClip(BoardClips.Instance.JellyMonsterMove);
            yield return Wait.Seconds(0.3f);
        }

        foreach (var monster in laughing)
            TriggerMonster(monster, "laugh");
        if (laughing.Count > 0)
            StartClip(BoardClips.Instance.JellyMonsterLaugh, 0.2f);
        // What matches now would be taken before it has arrived.
        if (Board.Unsettled.CellsToMatch.Any(cell => MatchFinder.FindMatches(cell).Count > 0))
            yield return Wait.Seconds(0.3f);
        yield return StartRoutine(Settle());
    }

    /// <summary>The monster on a cell and the sweet on the next one change places.</summary>
    private void Walk(Cell cell, Cell next, bool walksDown)
    {
        var (monster, other) = (cell.Piece!, next.Piece!);
        monster.Position -= new Vector3(0, 0, 0.1f);
        var (time, delay) = walksDown ? (0.3f, 0.5f) : (0.4f, 0.3f);
        if (walksDown)
            TriggerMonster(monster, "move");
        GlidePiece(monster, next, time, delay);
        GlidePiece(other, cell, time, delay);
        (cell.Piece, next.Piece) = (other, monster);
        foreach (var changed in (Cell[])[cell, next])
        {
            StartRoutine(PlaceOnCell(changed));
            NoteToMatch(changed);
        }
    }

    private void StartSaucer(SceneObject saucer)
    {
        LightSaucer(saucer, isLit: true);
        StartClip(BoardClips.Instance.JellyMonsterRocketLights, 0.1f);
        StartClip(BoardClips.Instance.JellyMonsterRocketStart, 0.15f);
    }

    /// <summary>
    /// First those that walk down, from below, then those that fly up, from above. In each group, those at teleports
    /// come last, and of these, whoever is farthest on the way comes first: else two at both ends would change places
    /// for ever.
    /// </summary>
    private List<Cell> WalkersInOrder()
    {
        if (monstersGoingDown.Count + monstersGoingUp.Count == 0)
            return [];
        var all = Grid.Where(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.JellyMonster)).ToList();
        var down = all.Where(cell => IsWalkingDown(cell.Piece!)).Reverse().ToList();
        var up = all.Where(cell => !IsWalkingDown(cell.Piece!)).ToList();
        var onTheWay = Board.Teleports.Chains.SelectMany(chain => chain.Path).Where(IsTeleport).Distinct().ToList();
        return
        [
            .. down.Where(IsOutside),
            .. Enumerable.Reverse(onTheWay).Where(down.Contains),
            .. up.Where(IsOutside),
            .. onTheWay.Where(up.Contains),
        ];

        bool IsTeleport(Cell cell) => Board.Teleports.Chains.Exists(chain => chain.Ends.Contains(cell));
        bool IsOutside(Cell cell) => !IsTeleport(cell);
    }

    private bool CanChangePlaces(Cell? cell) =>
        cell is { IsPlayable: true }
        && cell.Piece != null
        && !StopsWalkers.Has(cell.Piece.Kind())
        && !WalkedOver.Has(cell.Piece.Kind());

    /// <summary>
    /// The sweet with which a monster changes places: the next one on its way, past holes and what it steps over.
    /// </summary>
    private Cell? FindNextCell(Cell start, bool goesDown)
    {
        var before = start;
        while ((goesDown ? before.Down : before.Up) is { } cell)
        {
            if (cell.Code >= CellCode.FirstStone && !cell.IsPlayable)
                return null;
            if (HintFinder.IsStickBetween(before, cell))
                return null;
            before = cell;
            if (cell.Piece == null)
                continue;
            var kind = cell.Piece.Kind();
            if (StopsWalkers.Has(kind))
                return null;
            var isSteppedOver =
                WalkedOver.Has(kind)
                || (goesDown && monstersGoingDown.Contains(cell.Piece))
                || Board.PlusCells.ArrowCells.Contains(cell);
            if (!isSteppedOver)
                return cell;
        }

        return null;
    }

    /// <summary>Whether there is a saucer on this cell, or up to two steps on.</summary>
    private bool IsNearSaucer(Cell cell, bool goesDown)
    {
        for (var step = 0; step <= 2; step++)
        {
            var row = cell.Row + (goesDown ? step : -step);
            if (row >= 0 && row < Grid.RowCount && Grid[row, cell.Column].Tile.Find(Saucer) != null)
                return true;
        }

        return false;
    }

    /// <summary>A piece that was stopped on its way stands on its cell in the end.</summary>
    private IEnumerator<Wait> PlaceOnCell(Cell cell)
    {
        yield return Wait.Seconds(0.9f);
        if (cell.Piece != null && !Tween.IsMoving(cell.Piece))
            cell.Piece.Position = cell.Tile.Position with { Z = cell.Piece.Position.Z };
    }

    // ---- Saucers ----

    /// <summary>Places saucers where monsters leave, if the level has monsters at all.</summary>
    internal void PlaceSaucers(LevelDocument document, LevelContents contents)
    {
        if (contents.CountThings(LevelId.JellyMonsters) + comingFromAbove.Count + comingFromBelow.Count == 0)
            return;
        AddSaucers(
            document,
            "movingObjBottomExitCol",
            false,
            bottomSaucerCells,
            "Prefabs/GamePlay/rocket_animation_bottom",
            new Vector3(0, -0.45f, -2.5f)
        );
        AddSaucers(
            document,
            "movingObjTopExitCol",
            true,
            topSaucerCells,
            "Prefabs/GamePlay/rocket_animation_top",
            new Vector3(0, 0.5f, -2.5f)
        );
        StartRoutine(WatchSaucers());
    }

    /// <summary>There is no saucer where a teleport takes the monsters on: an entry below, an exit above.</summary>
    /// <param name="name">The level's element with the columns.</param>
    private void AddSaucers(
        LevelDocument document,
        string name,
        bool atTop,
        List<Cell> cells,
        string template,
        Vector3 place
    )
    {
        var columns = document.Texts(name, []);
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            if (!columns.Contains(Digits(column)))
                continue;
            if (Grid.EndCell(column, atTop) is not { } cell)
                continue;
            if (Board.Teleports.IsEnd(cell, isExit: atTop))
                continue;
            cells.Add(cell);
            AddPart(cell.Tile, template, Saucer, place);
        }
    }
}
