using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Jelly monsters ("moving objects", "robots") walk up or down to their saucer.</summary>
public sealed class JellyMonsters : ThingOnBoard
{
    internal static Thing Row => new(Swappable | Matchable | MatchedAfterSwap | Post | KeepsStonesOff)
    {
        Hit = (board, hit) => board.JellyMonsters.case39(hit.Cell, hit.Candy),
        Forms =
        [
            new(LevelId.JellyMonsters, "monster-body{c}", at => at.Board.JellyMonsters.GenerateMovingObj(at.Candy, at.Colour, at.Count != null, at.Count == 1))
            {
                HasColours = true,
                CellColour = CellColour.First,
            },
        ],
        Orders =
        [
            new(OrderId.JellyMonster, "objRobot3", board => ref board.JellyMonsters.movingObjectCounter, board => ref board.JellyMonsters.movingObjectTxt)
            {
                Asks = LevelId.JellyMonsters,
                ColouredIcon = "objRobot{c}",
                RocketsSeek = ObjectKind.JellyMonster,
                IconSize = new(72, 55),
                IconDrop = 12,
            },
        ],
    };

    internal const string Saucer = "robotSaucer";
    private const string Walker = "MovingObject";

    /// <summary>Directions of the jelly monsters that stand on the board at the start.</summary>
    private readonly List<int> movingObjectOnBoardReverse = [];

    /// <summary>Those that enter at an edge.</summary>
    private readonly List<int> topMovingObjId = [], topMovingObjCount = [], topMovingObjAddMove = [], topMovingObjAddCounter = [],
        bottomMovingObjId = [], bottomMovingObjCount = [], bottomMovingObjAddMove = [], bottomMovingObjAddCounter = [];

    private readonly List<string> topMovingObjInterval = [], bottomMovingObjInterval = [];

    /// <summary>Cells at the edge where jelly monsters leave the board.</summary>
    internal readonly List<BlockManager> blocksWithSaucerTop = [], blocksWithSaucerBottom = [];

    /// <summary>On the board, by the way they go.</summary>
    private readonly List<SceneObject> movingUpObjectList = [], movingDownObjectList = [];

    public int movingObjectCounter;
    private TextView? movingObjectTxt;

    /// <summary>Jelly monsters may appear, so the board needs their saucers.</summary>
    internal bool hasJellyMonsters;

    internal bool ComeFromOutside => topMovingObjId.Count + bottomMovingObjId.Count > 0;

    private Source FromAbove => new(topMovingObjId, topMovingObjCount, topMovingObjInterval, topMovingObjAddMove, topMovingObjAddCounter);

    private Source FromBelow => new(bottomMovingObjId, bottomMovingObjCount, bottomMovingObjInterval, bottomMovingObjAddMove, bottomMovingObjAddCounter);

    internal void Read(LevelDocument level, LevelContents contents)
    {
        var reversed = level.Texts("onBoardReverseIds", []);
        for (var i = 1; i <= contents.CountThings(LevelId.JellyMonsters); i++) movingObjectOnBoardReverse.Add(reversed.Contains(Digits(i)) ? 1 : 0);
        FromAbove.Read(level, "topMovingObj");
        FromBelow.Read(level, "bottomMovingObj");
    }

    /// <param name="fromExtra">It comes from outside the board; else the level says where it goes.</param>
    /// <param name="reverseDirectionForExtra">It flies up instead of walking down.</param>
    private void GenerateMovingObj(SceneObject Candy, int candyNo, bool fromExtra, bool reverseDirectionForExtra)
    {
        Recolour(Candy, candyNo);
        var fliesUp = fromExtra ? reverseDirectionForExtra : TakeFirst(movingObjectOnBoardReverse) == 1;
        (fliesUp ? movingUpObjectList : movingDownObjectList).Add(Candy);
        Dress(Candy, "GamePlay/" + (fliesUp ? "jelly_monster_fly_" : "jelly_monster_") + Digits(Candy.Colour()), Walker, Vector3.Zero);
        Candy.SetKind(ObjectKind.JellyMonster);
        setCandyScale(Candy);
    }

    private bool IsWalkingDown(SceneObject monster) => movingDownObjectList.Contains(monster);

    /// <summary>The part of its look that moves.</summary>
    private static string BodyOf(bool walksDown) => walksDown ? "parent" : "body-blue";

    private void TriggerMonster(SceneObject monster, string trigger) =>
        Trigger(monster.Find(Walker), BodyOf(IsWalkingDown(monster)), trigger);

    internal void Forget(SceneObject monster)
    {
        movingDownObjectList.Remove(monster);
        movingUpObjectList.Remove(monster);
    }

    private IEnumerator<Wait> case39(BlockManager b, SceneObject _Candy)
    {
        movingObjectCounter++;
        var walksDown = IsWalkingDown(_Candy);
        Forget(_Candy);
        if (IsOrdered(OrderId.JellyMonster))
        {
            var template = (walksDown ? "jelly_monster_" : "jelly_monster_fly_") + Digits(_Candy.Colour());
            var copy = SendSmall(b, OrderId.JellyMonster, template, 0.8f, destroyJellyMonster);
            if (copy != null)
            {
                copy.Name = "jellyMonster";
                copy.SetLayer(FlightLayer, withChildren: true);
                Trigger(copy, BodyOf(walksDown), "hit");
                GrowInFlight(copy);
                _Candy.RemovePart(Walker);
            }

            StartClip(GamePlaySounds.instance.jellyMonCollect, 0.2f);
        }

        ClearCell(b, _Candy, shrinks: false);
        yield break;
    }

    private void destroyJellyMonster(collectCandyComplete ccc) => EndFlight(ccc);

    // ---- The way out ----

    /// <summary>One that has waited at the end of its column since the last move flies off, and the level is lost.</summary>
    internal IEnumerator<Wait> checkForMovingObject()
    {
        if (FindEscaping() is not { } cell) yield break;
        yield return StartRoutine(FlyOff(cell));
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Settle());
        Board.Lose("txt_lostMonster");
        GamePlayUI.instance!.HideSettingPanel();
        GamePlayUI.instance!.HidePowerPanel();
    }

    private BlockManager? FindEscaping()
    {
        if (movingDownObjectList.Count + movingUpObjectList.Count == 0) return null;
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            var cells = Grid.Column(column).Where(cell => cell._BlockType >= CellCode.FirstStone).ToList();
            if (cells.Count == 0) continue;
            if (IsEscaping(cells[^1], true)) return cells[^1];
            if (IsEscaping(cells[0], false)) return cells[0];
        }

        return null;
    }

    private bool IsEscaping(BlockManager cell, bool walksDown) => HoldsKind(cell, ObjectKind.JellyMonster)
        && (walksDown ? movingDownObjectList : movingUpObjectList).Contains(cell._Candy!)
        && cell._Block.Find(Saucer) != null && Board.Teleports.TeleportFrom(cell, walksDown) is null;

    private IEnumerator<Wait> FlyOff(BlockManager cell)
    {
        var (monster, saucer, sounds) = (cell._Candy!, cell._Block.Require(Saucer), GamePlaySounds.instance);
        var walksDown = IsWalkingDown(monster);
        saucer.ShowPart("jelly_monster_in", false);
        saucer.ShowPart("jelly_monster_in", true);
        LightSaucer(saucer, false);
        monster.DoMoveY(saucer.Position.Y, 0.1f);
        StartClip(sounds.jellyMonGoInRocket);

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
        foreach (var other in movingDownObjectList.Concat(movingUpObjectList)) TriggerMonster(other, "longLaugh");
        if (movingDownObjectList.Count + movingUpObjectList.Count > 0)
            foreach (var after in (float[])[0.2f, 1]) StartClip(sounds.jellyMonLaugh, after);
        StartClip(sounds.jellyMonRocketReverse, 0.8f);
        StartClip(sounds.jellyMonRocketGoingOut, 0.8f);
        yield return Wait.Seconds(1.5f);
        StartRoutine(deleteFlyingRocket(flying));
    }

    private IEnumerator<Wait> deleteFlyingRocket(SceneObject flyingRocket)
    {
        yield return Wait.Seconds(1);
        Destroy(flyingRocket);
    }

    /// <summary>Lit, it takes off after the next move.</summary>
    private static void LightSaucer(SceneObject saucer, bool isLit)
    {
        foreach (var part in (string[])["blueLight", "rocket_sparks", "rocket_sparkle-top"]) saucer.ShowPart(part, isLit);
        if (saucer.Find("rocket-small") is { } hull && hull.Get<StateAnimator>() is var animator && animator != null) animator.Enabled = isLit;
    }

    /// <summary>Those that stand before their saucer laugh now and then.</summary>
    internal void robotLaughProcess() => StartRoutine(robotLaughProcess1());

    private IEnumerator<Wait> robotLaughProcess1()
    {
        while (true)
        {
            var laughing = 0;
            foreach (var (cells, monsters) in new[] { (blocksWithSaucerBottom, movingDownObjectList), (blocksWithSaucerTop, movingUpObjectList) })
                foreach (var cell in cells)
                {
                    if (HoldsKind(cell, ObjectKind.JellyMonster) && monsters.Contains(cell._Candy!))
                    {
                        TriggerMonster(cell._Candy!, "laugh");
                        laughing++;
                    }
                    else if (cell._Block.Find(Saucer) is { } saucer) LightSaucer(saucer, false);
                }

            if (laughing > 0) StartClip(GamePlaySounds.instance.jellyMonLaugh, 0.2f);
            yield return Wait.Seconds(5);
        }
    }

    // ---- A step ----

    /// <summary>Each monster goes one step on, those in front first.</summary>
    internal IEnumerator<Wait> MoveMovingObject()
    {
        HashSet<SceneObject> moved = [];
        List<SceneObject> laughing = [];
        var hasWalked = false;
        foreach (var cell in WalkersInOrder())
        {
            var monster = cell._Candy;
            if (monster == null || !monster.IsKind(ObjectKind.JellyMonster) || moved.Contains(monster)) continue;
            var walksDown = IsWalkingDown(monster);
            if (Board.Teleports.TeleportFrom(cell, walksDown) is { } exit && canReplacedByMovingObjForTeleport(exit, 0))
            {
                moved.Add(monster);
                yield return StartRoutine(Board.Teleports.ChangeThroughTeleport(cell, exit));
                continue;
            }

            if (getBlockToReplaceMovingObj(cell, walksDown ? 0 : 1) is not { } next) continue;
            var other = next._Candy!;
            moved.Add(monster);
            moved.Add(other);
            hasWalked = true;
            if (IsNearSaucer(next, walksDown)) laughing.Add(monster);
            monster.Position -= new Vector3(0, 0, 0.1f);
            var (time, delay) = walksDown ? (0.3f, 0.5f) : (0.4f, 0.3f);
            if (walksDown) TriggerMonster(monster, "move");
            SetObjectInBlock(monster, next, time, delay);
            SetObjectInBlock(other, cell, time, delay);
            (cell._Candy, next._Candy) = (other, monster);
            StartRoutine(setRobotPosition(cell));
            StartRoutine(setRobotPosition(next));
            affectedBlockTemp.AddOnce(cell);
            affectedBlockTemp.AddOnce(next);
            if (next._Block.Find(Saucer) is not { } saucer) continue;
            LightSaucer(saucer, true);
            StartClip(GamePlaySounds.instance.jellyMonRocketLightsOn, 0.1f);
            StartClip(GamePlaySounds.instance.jellyMonRocketStart, 0.15f);
        }

        if (moved.Count == 0) yield break;
        yield return Wait.Seconds(0.2f);
        if (hasWalked)
        {
            StartClip(GamePlaySounds.instance.jellyMonMoveSound);
            yield return Wait.Seconds(0.3f);
        }

        foreach (var monster in laughing) TriggerMonster(monster, "laugh");
        if (laughing.Count > 0) StartClip(GamePlaySounds.instance.jellyMonLaugh, 0.2f);
        // What matches now would be taken before it has arrived.
        if (affectedBlockTemp.Exists(cell => MatchFinder.Peek(cell).Count > 0)) yield return Wait.Seconds(0.3f);
        yield return StartRoutine(Settle());
    }

    /// <summary>
    /// First those that walk down, from below, then those that fly up, from above. In each group, those at teleports come last, and
    /// of these, whoever is farthest on the way comes first: else two at both ends would change places for ever.
    /// </summary>
    private List<BlockManager> WalkersInOrder()
    {
        if (movingDownObjectList.Count + movingUpObjectList.Count == 0) return [];
        var all = Grid.Where(cell => cell.IsPlayable && HoldsKind(cell, ObjectKind.JellyMonster)).ToList();
        var down = all.Where(cell => IsWalkingDown(cell._Candy!)).Reverse().ToList();
        var up = all.Where(cell => !IsWalkingDown(cell._Candy!)).ToList();
        var onTheWay = Board.Teleports.teleportColumns.SelectMany(path => path).Where(IsTeleport).Distinct().ToList();
        return
        [
            .. down.Where(IsOutside), .. Enumerable.Reverse(onTheWay).Where(down.Contains),
            .. up.Where(IsOutside), .. onTheWay.Where(up.Contains),
        ];

        bool IsTeleport(BlockManager cell) => Board.Teleports.teleportObjectsList.Exists(chain => chain.Contains(cell));
        bool IsOutside(BlockManager cell) => !IsTeleport(cell);
    }

    private bool canReplacedByMovingObjForTeleport(BlockManager? b, int direction) => b is { IsPlayable: true } && b._Candy != null
        && !StopsWalkers.Has(b._Candy.Kind()) && !WalkedOver.Has(b._Candy.Kind());

    /// <summary>The sweet with which a monster changes places: the next one on its way, past holes and what it steps over.</summary>
    /// <param name="direction">0 down, else up.</param>
    private BlockManager? getBlockToReplaceMovingObj(BlockManager movingObject, int direction)
    {
        var goesDown = direction == 0;
        var before = movingObject;
        while ((goesDown ? before._DownAdjacentBlock : before._UpAdjacentBlock) is { } cell)
        {
            if (cell._BlockType >= CellCode.FirstStone && !cell.IsPlayable) return null;
            if (MatchIndicator.StickInbetween(before, cell)) return null;
            before = cell;
            if (cell._Candy == null) continue;
            var kind = cell._Candy.Kind();
            if (StopsWalkers.Has(kind)) return null;
            if (WalkedOver.Has(kind) || (goesDown && movingDownObjectList.Contains(cell._Candy)) || Board.PlusCells.PlusPowerBlocks.Contains(cell)) continue;
            return cell;
        }

        return null;
    }

    /// <summary>Two more steps, and it has its saucer.</summary>
    private bool IsNearSaucer(BlockManager cell, bool goesDown)
    {
        for (var step = 0; step < 3; step++)
        {
            var row = cell._RowID + (goesDown ? step : -step);
            if (row >= 0 && row < Grid.RowCount && Grid[row, cell._ColumnID]._Block.Find(Saucer) != null) return true;
        }

        return false;
    }

    private IEnumerator<Wait> setRobotPosition(BlockManager b)
    {
        yield return Wait.Seconds(0.9f);
        if (b._Candy != null && !Tween.IsMoving(b._Candy)) b._Candy.Position = b._Block.Position with { Z = b._Candy.Position.Z };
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
            var rows = Grid.Rows.Select(row => row.FindAll(cell => cell.IsPlayable && HoldsKind(cell, ObjectKind.Candy))).ToList();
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
            else if (movingUpObjectList.Count + movingDownObjectList.Count > 0 || hasComeExtra)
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

    private IEnumerator<Wait> Bring(BlockManager cell, int colour, bool fliesUp)
    {
        MatchIndicator.PauseHints();
        if (colour == 0) colour = AnyLevelColour();
        yield return StartRoutine(robotFromOutSide(cell, colour, fliesUp));
        yield return Wait.Seconds(0.5f);
        if (!HoldsKind(cell, ObjectKind.Candy)) yield break;
        GenerateMovingObj(cell._Candy!, colour, true, fliesUp);
        affectedBlockTemp.AddOnce(cell);
    }

    private IEnumerator<Wait> robotFromOutSide(BlockManager b, int candyNo, bool reverse)
    {
        var corner = reverse && b._ColumnID < Grid.ColumnCount / 2 ? "topLeft" : "topRight";
        var screen = GamePlayUI.instance!.Object;
        var edge = screen.Find("SafeArea/" + corner) is { } mark ? mark.Position : new Vector3(corner == "topLeft" ? -2 : 2, 3, 0);
        var monster = Templates.Load("Prefabs/GamePlay/jelly_monster_small" + Digits(candyNo))?.Spawn(GameProcess.instance!.gameBoard!);
        if (monster == null) yield break;
        var place = b._Block.Position;
        var start = reverse ? edge + new Vector3(corner == "topLeft" ? -2 : 2, -1, 0) : new Vector3(place.X, edge.Y + 1, 0);
        monster.Position = start with { Z = -99 };
        if (monster.GetBelow<TrailView>(withInactive: true) is var trail && trail != null) trail.Clear();
        monster.DoMove((Vector2)new(place.X, place.Y), 1.5f).SetEase(Ease.InCubic);
        monster.LocalScale = new Vector3(2, 2, 1);
        monster.DoScale(1, 1.5f).SetEase(Ease.Linear);
        yield return Wait.Seconds(1.5f);
        monster.RemovePart("parent");
        EffectOver(b, "jelly_monster_splash" + Digits(candyNo), 1);
        StartClip(GamePlaySounds.instance.jellyMonEntry);
        StartRoutine(callDestroyRobotEntry(monster));
    }

    private IEnumerator<Wait> callDestroyRobotEntry(SceneObject robotCameFromOutSide)
    {
        yield return Wait.Seconds(0.6f);
        Destroy(robotCameFromOutSide);
    }

    internal void PlaceSaucers(LevelDocument document)
    {
        if (!hasJellyMonsters && !ComeFromOutside) return;
        AddSaucers(document, "movingObjBottomExitCol", false, blocksWithSaucerBottom, "Prefabs/GamePlay/rocket_animation_bottom", new Vector3(0, -0.45f, -2.5f));
        AddSaucers(document, "movingObjTopExitCol", true, blocksWithSaucerTop, "Prefabs/GamePlay/rocket_animation_top", new Vector3(0, 0.5f, -2.5f));
        robotLaughProcess();
    }

    /// <summary>None where a teleport takes the monsters on: an entry below, an exit above.</summary>
    private void AddSaucers(LevelDocument document, string name, bool atTop, List<BlockManager> cells, string template, Vector3 place)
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
