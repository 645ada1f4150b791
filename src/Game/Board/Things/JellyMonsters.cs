using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Jelly monsters ("moving objects", "robots") walk up or down to their saucer.</summary>
public sealed class JellyMonsters : ThingOnBoard
{
    internal static ThingRules Row => new(Swappable | Matchable | MatchedAfterSwap | Post | KeepsStonesOff)
    {
        Hit = (board, hit) => board.JellyMonsters.Hit(hit.Cell, hit.Piece),
        Forms =
        [
            new(LevelId.JellyMonsters, "monster-body{c}", at => at.Board.JellyMonsters.Make(at.Piece, at.Colour, at.Count != null, at.Count == 1))
            {
                HasColours = true,
                CellColour = CellColour.First,
            },
        ],
        Orders =
        [
            new(OrderId.JellyMonster, "objRobot3", board => ref board.JellyMonsters.JellyMonsterCount, board => ref board.JellyMonsters.jellyMonsterText)
            {
                Asks = LevelId.JellyMonsters,
                ColouredIcon = "objRobot{c}",
                RocketsSeek = PieceKind.JellyMonster,
                IconSize = new(72, 55),
                IconDrop = 12,
            },
        ],
    };

    internal const string Saucer = "robotSaucer";
    private const string Walker = "MovingObject";

    /// <summary>Directions of the jelly monsters that stand on the board at the start.</summary>
    private readonly List<int> monsterDirections = [];

    /// <summary>Those that enter at an edge.</summary>
    private readonly List<int> topMonsterIds = [], topMonsterCounts = [], topMonsterDelays = [], topMonsterDelaysLeft = [],
        bottomMonsterIds = [], bottomMonsterCounts = [], bottomMonsterDelays = [], bottomMonsterDelaysLeft = [];

    private readonly List<string> topMonsterIntervals = [], bottomMonsterIntervals = [];

    /// <summary>Cells at the edge where jelly monsters leave the board.</summary>
    internal readonly List<Cell> TopSaucerCells = [], BottomSaucerCells = [];

    /// <summary>On the board, by the way they go.</summary>
    private readonly List<SceneObject> monstersGoingUp = [], monstersGoingDown = [];

    public int JellyMonsterCount;
    private TextView? jellyMonsterText;

    /// <summary>Jelly monsters may appear, so the board needs their saucers.</summary>
    private bool hasJellyMonsters;

    internal bool ComeFromOutside => topMonsterIds.Count + bottomMonsterIds.Count > 0;

    private Source FromAbove => new(topMonsterIds, topMonsterCounts, topMonsterIntervals, topMonsterDelays, topMonsterDelaysLeft);

    private Source FromBelow => new(bottomMonsterIds, bottomMonsterCounts, bottomMonsterIntervals, bottomMonsterDelays, bottomMonsterDelaysLeft);

    internal void Read(LevelDocument level, LevelContents contents)
    {
        var reversed = level.Texts("onBoardReverseIds", []);
        for (var i = 1; i <= contents.CountThings(LevelId.JellyMonsters); i++) monsterDirections.Add(reversed.Contains(Digits(i)) ? 1 : 0);
        FromAbove.Read(level, "topMovingObj");
        FromBelow.Read(level, "bottomMovingObj");
    }

    /// <param name="fromOutside">It comes from outside the board; else the level says where it goes.</param>
    /// <param name="goesUp">It flies up instead of walking down.</param>
    private void Make(SceneObject piece, int colour, bool fromOutside, bool goesUp)
    {
        Recolour(piece, colour);
        var fliesUp = fromOutside ? goesUp : TakeFirst(monsterDirections) == 1;
        (fliesUp ? monstersGoingUp : monstersGoingDown).Add(piece);
        Dress(piece, "GamePlay/" + (fliesUp ? "jelly_monster_fly_" : "jelly_monster_") + Digits(piece.Colour()), Walker, Vector3.Zero);
        piece.SetKind(PieceKind.JellyMonster);
        ResetPieceScale(piece);
    }

    private bool IsWalkingDown(SceneObject monster) => monstersGoingDown.Contains(monster);

    /// <summary>The part of its look that moves.</summary>
    private static string BodyOf(bool walksDown) => walksDown ? "parent" : "body-blue";

    private void TriggerMonster(SceneObject monster, string trigger) =>
        Trigger(monster.Find(Walker), BodyOf(IsWalkingDown(monster)), trigger);

    internal void Forget(SceneObject monster)
    {
        monstersGoingDown.Remove(monster);
        monstersGoingUp.Remove(monster);
    }

    private IEnumerator<Wait> Hit(Cell cell, SceneObject piece)
    {
        JellyMonsterCount++;
        var walksDown = IsWalkingDown(piece);
        Forget(piece);
        if (IsOrdered(OrderId.JellyMonster))
        {
            var template = (walksDown ? "jelly_monster_" : "jelly_monster_fly_") + Digits(piece.Colour());
            var copy = SendSmall(cell, OrderId.JellyMonster, template, 0.8f, CollectJellyMonster);
            if (copy != null)
            {
                copy.Name = "jellyMonster";
                copy.SetLayer(FlightLayer, withChildren: true);
                Trigger(copy, BodyOf(walksDown), "hit");
                GrowInFlight(copy);
                piece.RemovePart(Walker);
            }

            StartClip(BoardClips.Instance.JellyMonsterCollect, 0.2f);
        }

        ClearCell(cell, piece, shrinks: false);
        yield break;
    }

    private void CollectJellyMonster(FlightArrival arrival) => EndFlight(arrival);

    // ---- The way out ----

    /// <summary>One that has waited at the end of its column since the last move flies off, and the level is lost.</summary>
    internal IEnumerator<Wait> LetOneEscape()
    {
        if (FindEscaping() is not { } cell) yield break;
        yield return StartRoutine(FlyOff(cell));
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Settle());
        Board.Outcome.Lose("txt_lostMonster");
        LevelScreen.Instance!.HideSettingsPanel();
        LevelScreen.Instance!.HidePowerPanel();
    }

    private Cell? FindEscaping()
    {
        if (monstersGoingDown.Count + monstersGoingUp.Count == 0) return null;
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            var cells = Grid.Column(column).Where(cell => cell.Code >= CellCode.FirstStone).ToList();
            if (cells.Count == 0) continue;
            if (IsEscaping(cells[^1], true)) return cells[^1];
            if (IsEscaping(cells[0], false)) return cells[0];
        }

        return null;
    }

    private bool IsEscaping(Cell cell, bool walksDown) => HoldsKind(cell, PieceKind.JellyMonster)
        && (walksDown ? monstersGoingDown : monstersGoingUp).Contains(cell.Piece!)
        && cell.Tile.Find(Saucer) != null && Board.Teleports.TeleportFrom(cell, walksDown) is null;

    private IEnumerator<Wait> FlyOff(Cell cell)
    {
        var (monster, saucer, sounds) = (cell.Piece!, cell.Tile.Require(Saucer), BoardClips.Instance);
        var walksDown = IsWalkingDown(monster);
        saucer.ShowPart("jelly_monster_in", false);
        saucer.ShowPart("jelly_monster_in", true);
        LightSaucer(saucer, false);
        monster.DoMoveY(saucer.Position.Y, 0.1f);
        StartClip(sounds.JellyMonsterIntoRocket);

        var flying = Templates.Load("Prefabs/GamePlay/jelly_monster_go")!.Spawn(Object);
        flying.LocalScale = new Vector3(0.5f, 0.5f, 1);
        flying.Position = saucer.Position with { Z = -11 };
        var rocket = flying.Require("rocket");
        var passenger = rocket.Require((walksDown ? "jelly_monster_" : "jelly_monster_fly_") + Digits(monster.Colour()));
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
        foreach (var other in monstersGoingDown.Concat(monstersGoingUp)) TriggerMonster(other, "longLaugh");
        if (monstersGoingDown.Count + monstersGoingUp.Count > 0)
            foreach (var after in (float[])[0.2f, 1]) StartClip(sounds.JellyMonsterLaugh, after);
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

    /// <summary>Lit, it takes off after the next move.</summary>
    private static void LightSaucer(SceneObject saucer, bool isLit)
    {
        foreach (var part in (string[])["blueLight", "rocket_sparks", "rocket_sparkle-top"]) saucer.ShowPart(part, isLit);
        if (saucer.Find("rocket-small") is { } hull && hull.Get<StateAnimator>() is var animator && animator != null) animator.Enabled = isLit;
    }

    /// <summary>Those that stand before their saucer laugh now and then.</summary>
    internal void StartLaughing() => StartRoutine(LaughNowAndThen());

    private IEnumerator<Wait> LaughNowAndThen()
    {
        while (true)
        {
            var laughing = 0;
            foreach (var (cells, monsters) in new[] { (BottomSaucerCells, monstersGoingDown), (TopSaucerCells, monstersGoingUp) })
                foreach (var cell in cells)
                {
                    if (HoldsKind(cell, PieceKind.JellyMonster) && monsters.Contains(cell.Piece!))
                    {
                        TriggerMonster(cell.Piece!, "laugh");
                        laughing++;
                    }
                    else if (cell.Tile.Find(Saucer) is { } saucer) LightSaucer(saucer, false);
                }

            if (laughing > 0) StartClip(BoardClips.Instance.JellyMonsterLaugh, 0.2f);
            yield return Wait.Seconds(5);
        }
    }

    // ---- A step ----

    /// <summary>Each monster goes one step on, those in front first.</summary>
    internal IEnumerator<Wait> Move()
    {
        HashSet<SceneObject> moved = [];
        List<SceneObject> laughing = [];
        var hasWalked = false;
        foreach (var cell in WalkersInOrder())
        {
            var monster = cell.Piece;
            if (monster == null || !monster.IsKind(PieceKind.JellyMonster) || moved.Contains(monster)) continue;
            var walksDown = IsWalkingDown(monster);
            if (Board.Teleports.TeleportFrom(cell, walksDown) is { } exit && CanChangePlaces(exit))
            {
                moved.Add(monster);
                yield return StartRoutine(Board.Teleports.SwapThrough(cell, exit));
                continue;
            }

            if (FindNextCell(cell, walksDown ? 0 : 1) is not { } next) continue;
            var other = next.Piece!;
            moved.Add(monster);
            moved.Add(other);
            hasWalked = true;
            if (IsNearSaucer(next, walksDown)) laughing.Add(monster);
            monster.Position -= new Vector3(0, 0, 0.1f);
            var (time, delay) = walksDown ? (0.3f, 0.5f) : (0.4f, 0.3f);
            if (walksDown) TriggerMonster(monster, "move");
            GlidePiece(monster, next, time, delay);
            GlidePiece(other, cell, time, delay);
            (cell.Piece, next.Piece) = (other, monster);
            StartRoutine(PlaceOnCell(cell));
            StartRoutine(PlaceOnCell(next));
            NoteToMatch(cell);
            NoteToMatch(next);
            if (next.Tile.Find(Saucer) is not { } saucer) continue;
            LightSaucer(saucer, true);
            StartClip(BoardClips.Instance.JellyMonsterRocketLights, 0.1f);
            StartClip(BoardClips.Instance.JellyMonsterRocketStart, 0.15f);
        }

        if (moved.Count == 0) yield break;
        yield return Wait.Seconds(0.2f);
        if (hasWalked)
        {
            StartClip(BoardClips.Instance.JellyMonsterMove);
            yield return Wait.Seconds(0.3f);
        }

        foreach (var monster in laughing) TriggerMonster(monster, "laugh");
        if (laughing.Count > 0) StartClip(BoardClips.Instance.JellyMonsterLaugh, 0.2f);
        // What matches now would be taken before it has arrived.
        if (Board.Unsettled.CellsToMatch.Any(cell => MatchFinder.Peek(cell).Count > 0)) yield return Wait.Seconds(0.3f);
        yield return StartRoutine(Settle());
    }

    /// <summary>
    /// First those that walk down, from below, then those that fly up, from above. In each group, those at teleports come last, and
    /// of these, whoever is farthest on the way comes first: else two at both ends would change places for ever.
    /// </summary>
    private List<Cell> WalkersInOrder()
    {
        if (monstersGoingDown.Count + monstersGoingUp.Count == 0) return [];
        var all = Grid.Where(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.JellyMonster)).ToList();
        var down = all.Where(cell => IsWalkingDown(cell.Piece!)).Reverse().ToList();
        var up = all.Where(cell => !IsWalkingDown(cell.Piece!)).ToList();
        var onTheWay = Board.Teleports.ChainPaths.SelectMany(path => path).Where(IsTeleport).Distinct().ToList();
        return
        [
            .. down.Where(IsOutside), .. Enumerable.Reverse(onTheWay).Where(down.Contains),
            .. up.Where(IsOutside), .. onTheWay.Where(up.Contains),
        ];

        bool IsTeleport(Cell cell) => Board.Teleports.Chains.Exists(chain => chain.Contains(cell));
        bool IsOutside(Cell cell) => !IsTeleport(cell);
    }

    private bool CanChangePlaces(Cell? cell) => cell is { IsPlayable: true } && cell.Piece != null
        && !StopsWalkers.Has(cell.Piece.Kind()) && !WalkedOver.Has(cell.Piece.Kind());

    /// <summary>The sweet with which a monster changes places: the next one on its way, past holes and what it steps over.</summary>
    /// <param name="direction">0 down, else up.</param>
    private Cell? FindNextCell(Cell start, int direction)
    {
        var goesDown = direction == 0;
        var before = start;
        while ((goesDown ? before.Down : before.Up) is { } cell)
        {
            if (cell.Code >= CellCode.FirstStone && !cell.IsPlayable) return null;
            if (HintFinder.IsStickBetween(before, cell)) return null;
            before = cell;
            if (cell.Piece == null) continue;
            var kind = cell.Piece.Kind();
            if (StopsWalkers.Has(kind)) return null;
            if (WalkedOver.Has(kind) || (goesDown && monstersGoingDown.Contains(cell.Piece)) || Board.PlusCells.ArrowCells.Contains(cell)) continue;
            return cell;
        }

        return null;
    }

    /// <summary>Two more steps, and it has its saucer.</summary>
    private bool IsNearSaucer(Cell cell, bool goesDown)
    {
        for (var step = 0; step < 3; step++)
        {
            var row = cell.Row + (goesDown ? step : -step);
            if (row >= 0 && row < Grid.RowCount && Grid[row, cell.Column].Tile.Find(Saucer) != null) return true;
        }

        return false;
    }

    private IEnumerator<Wait> PlaceOnCell(Cell cell)
    {
        yield return Wait.Seconds(0.9f);
        if (cell.Piece != null && !Tween.IsMoving(cell.Piece)) cell.Piece.Position = cell.Tile.Position with { Z = cell.Piece.Position.Z };
    }

    // ---- From outside ----

    internal IEnumerator<Wait> LetIn()
    {
        var hasComeExtra = false;
        foreach (var fromBelow in new[] { false, true })
        {
            var source = fromBelow ? FromBelow : FromAbove;
            var due = Due(source, ref hasComeExtra);
            if (due.Count == 0) continue;
            var rows = Grid.Rows.Select(row => row.FindAll(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet))).ToList();
            if (fromBelow) rows.Reverse();
            foreach (var i in due)
            {
                if (rows.Find(row => row.Count > 0) is not { } row) break;
                var cell = Chance.Pick(row);
                row.Remove(cell);
                source.Counts[i]--;
                yield return StartRoutine(Bring(cell, source.Ids[i] + 1, fromBelow));
            }

            for (var i = source.Counts.Count - 1; i >= 0; i--)
                if (source.Counts[i] <= 0) source.Remove(i);
        }
    }

    /// <summary>The parallel lists of one side; a spent source leaves all of them.</summary>
    private sealed record Source(List<int> Ids, List<int> Counts, List<string> Intervals, List<int> AddMoves, List<int> AddCounters)
    {
        public void Read(LevelDocument level, string name)
        {
            if (!level.Has(name)) return;
            Ids.AddRange(level.Ints(name));
            Counts.AddRange(level.Ints(name + "Counter").Take(Ids.Count));
            Intervals.AddRange(level.Texts(name + "Interval").Take(Ids.Count));
            if (Counts.Count < Ids.Count || Intervals.Count < Ids.Count) throw new LevelException(name, "needs a counter and an interval for each id");
            // The level editor leaves out what was not filled in.
            AddMoves.AddRange(level.Texts(name + "AddMove").Take(Ids.Count).Select(text => text.Length == 0 ? 0 : LevelDocument.Int(name + "AddMove", text)));
            AddCounters.AddRange(AddMoves);
        }

        public void Remove(int i)
        {
            Ids.RemoveAt(i);
            Counts.RemoveAt(i);
            Intervals.RemoveAt(i);
            if (i < AddMoves.Count) AddMoves.RemoveAt(i);
            if (i < AddCounters.Count) AddCounters.RemoveAt(i);
        }
    }

    /// <summary>Some come by their interval. Without any on the board, one comes some moves after the last.</summary>
    private List<int> Due(Source source, ref bool hasComeExtra)
    {
        List<int> due = [];
        for (var i = 0; i < source.Ids.Count; i++)
        {
            var (addMove, hasAdd) = (source.AddMoves.ElementAtOrDefault(i), i < source.AddCounters.Count);
            if (IsDue(FirstInterval(source.Intervals[i]), MovesMade))
            {
                source.Intervals[i] = WithoutFirstInterval(source.Intervals[i]);
                due.Add(i);
            }
            else if (monstersGoingUp.Count + monstersGoingDown.Count > 0 || hasComeExtra)
            {
                if (hasAdd) source.AddCounters[i] = addMove;
            }
            else if (addMove != 0 && hasAdd && --source.AddCounters[i] < 0)
            {
                due.Add(i);
                hasComeExtra = true;
                source.AddCounters[i] = addMove;
            }
        }

        return due;
    }

    private IEnumerator<Wait> Bring(Cell cell, int colour, bool fliesUp)
    {
        HintFinder.PauseHints();
        if (colour == 0) colour = AnyLevelColour();
        yield return StartRoutine(FlyIn(cell, colour, fliesUp));
        yield return Wait.Seconds(0.5f);
        if (!HoldsKind(cell, PieceKind.Sweet)) yield break;
        Make(cell.Piece!, colour, true, fliesUp);
        NoteToMatch(cell);
    }

    private IEnumerator<Wait> FlyIn(Cell cell, int colour, bool fromBelow)
    {
        var corner = fromBelow && cell.Column < Grid.ColumnCount / 2 ? "topLeft" : "topRight";
        var screen = LevelScreen.Instance!.Object;
        var edge = screen.Find("SafeArea/" + corner) is { } mark ? mark.Position : new Vector3(corner == "topLeft" ? -2 : 2, 3, 0);
        var monster = Templates.Load("Prefabs/GamePlay/jelly_monster_small" + Digits(colour))?.Spawn(LevelController.Instance!.BoardRoot!);
        if (monster == null) yield break;
        var place = cell.Tile.Position;
        var start = fromBelow ? edge + new Vector3(corner == "topLeft" ? -2 : 2, -1, 0) : new Vector3(place.X, edge.Y + 1, 0);
        monster.Position = start with { Z = -99 };
        if (monster.GetBelow<TrailView>(withInactive: true) is var trail && trail != null) trail.Clear();
        monster.DoMove((Vector2)new(place.X, place.Y), 1.5f).SetEase(Ease.InCubic);
        monster.LocalScale = new Vector3(2, 2, 1);
        monster.DoScale(1, 1.5f).SetEase(Ease.Linear);
        yield return Wait.Seconds(1.5f);
        monster.RemovePart("parent");
        EffectOver(cell, "jelly_monster_splash" + Digits(colour), 1);
        StartClip(BoardClips.Instance.JellyMonsterEntry);
        StartRoutine(RemoveFlyingMonster(monster));
    }

    private IEnumerator<Wait> RemoveFlyingMonster(SceneObject monster)
    {
        yield return Wait.Seconds(0.6f);
        Destroy(monster);
    }

    internal void ExpectMonsters() => hasJellyMonsters = true;

    internal void PlaceSaucers(LevelDocument document)
    {
        if (!hasJellyMonsters && !ComeFromOutside) return;
        AddSaucers(document, "movingObjBottomExitCol", false, BottomSaucerCells, "Prefabs/GamePlay/rocket_animation_bottom", new Vector3(0, -0.45f, -2.5f));
        AddSaucers(document, "movingObjTopExitCol", true, TopSaucerCells, "Prefabs/GamePlay/rocket_animation_top", new Vector3(0, 0.5f, -2.5f));
        StartLaughing();
    }

    /// <summary>None where a teleport takes the monsters on: an entry below, an exit above.</summary>
    private void AddSaucers(LevelDocument document, string name, bool atTop, List<Cell> cells, string template, Vector3 place)
    {
        var columns = document.Texts(name, []);
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            if (!columns.Contains(Digits(column))) continue;
            if (Grid.EndCell(column, atTop) is not { } cell) continue;
            if (Board.Teleports.IsEnd(cell, isExit: atTop)) continue;
            cells.Add(cell);
            CellMaker.AddMark(template, cell, JellyMonsters.Saucer, place);
        }
    }
}
