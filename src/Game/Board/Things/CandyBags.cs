using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Candy bags change their place from move to move.</summary>
public sealed class CandyBags : ThingOnBoard
{
    internal static Thing Row => new(Swappable | Matchable | MatchedAfterSwap | Post | NeverSpecial
        | BlocksCandyBags | KeepsStonesOff)
    {
        Hit = (board, hit) => board.CandyBags.case37(hit.Cell, hit.Candy),
        Forms =
        [
            new(LevelId.CandyBags, "candyBag{c}", at => at.Board.CandyBags.GenerateCandyBag(at.Candy, at.Colour, at.IsFromTop, at.Count ?? Whole))
            {
                HasColours = true,
                CellColour = CellColour.First,
                FromTop = [FromTopKind.One(FromTopId.CandyBags) with { Pieces = FromTopKind.Counter.Second }],
            },
        ],
        Orders =
        [
            new(OrderId.CandyBag, "Candy_1_bag3", board => ref board.CandyBags.candyBagCounter, board => ref board.CandyBags.candyBagTxt)
            {
                Asks = LevelId.CandyBags,
                RocketsSeek = ObjectKind.CandyBag,
            },
        ],
    };

    public const int Whole = 3;
    private const string Look = "CandyBag", JustCome = "fromTopBag";
    private const int PowersOfOne = 3, KindsOfPowers = 4;

    /// <summary>The columns in which they come.</summary>
    public readonly List<int> CandybagEntryColumns = [];

    /// <summary>What they make of sweets.</summary>
    private List<int> candyBagPowersList = [];

    private List<float> candyBagPowersProb = [];

    /// <summary>On the board.</summary>
    public readonly List<SceneObject> CandybagContainer = [];

    /// <summary>Those that have left and come back: their ids among what enters from the top, and their health.</summary>
    private readonly List<int> candyBagTopNo = [];

    private readonly List<string> candyBagTopNoHealth = [];

    /// <summary>Colours of those that have left and are not in the queue yet.</summary>
    private readonly List<int> candyBagToBringForceFully = [];

    public int candyBagCounter;
    private TextView? candyBagTxt;

    /// <summary>Candy bags may appear, so the columns need their exits.</summary>
    internal bool hasCandyBags;

    internal void Read(LevelDocument level) => level.ReadChances("CandyBagPowerList", ref candyBagPowersList, ref candyBagPowersProb, "CandyBagPowerProb");

    internal void SetEntryColumns(List<int> entryColumns) => CandybagEntryColumns.AddRange(entryColumns);

    /// <summary>The level says what they give.</summary>
    internal bool HavePowers => candyBagPowersList.Count > 0;

    /// <param name="bagHealth">Hits until it bursts.</param>
    public void GenerateCandyBag(SceneObject Candy, int candyNo, bool fromTop, int bagHealth)
    {
        Recolour(Candy, candyNo);
        var plain = Candy.PlainName();
        var bag = Dress(Candy, "GamePlay/candyBag" + Digits(Candy.Colour()), Look, Vector3.Zero);
        if (bag != null && bagHealth < Whole) SetPicture(bag, plain + (bagHealth == 2 ? "_bag2" : "_bag3"));
        Remember(Candy, Health, bagHealth);
        // It rests for a move before it begins to sink.
        if (fromTop) new SceneObject(JustCome, Candy);
        Candy.SetKind(ObjectKind.CandyBag);
        CandybagContainer.Add(Candy);
        setCandyScale(Candy);
    }

    internal void Forget(SceneObject bag) => CandybagContainer.Remove(bag);

    // ---- Hits ----

    /// <summary>A bag loses one of its wrappers; the last one gone, it turns three sweets into special ones.</summary>
    public IEnumerator<Wait> case37(BlockManager b, SceneObject _Candy)
    {
        var health = _Candy.CountOf(Health) ?? 1;
        if (health > 1)
        {
            Unwrap(_Candy, health - 1);
            yield break;
        }

        candyBagCounter++;
        Forget(_Candy);
        Board.Sweets.UpdateCandyCounter(b, false);
        Board.Sweets.UpdateNewCandyCounter(b);
        Gravity.VacateCell(b);
        var targets = Grid.GetNormalBlocks();
        ShuffleGenericList(targets);
        if (_Candy.Find(Look) is { } look) look.Require<sp2dSprite>().SortingOrder = 2;
        _Candy.LocalPosition = _Candy.LocalPosition with { Z = -5 };
        _Candy.DoScale(1.5f, 0.6f).SetEase(Ease.Linear);
        _Candy.DoMove(MiddleOfBoard, 0.6f).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.7f);

        var place = _Candy.Position;
        var shock = Templates.Load("Prefabs/GamePlay/candy-bag-shock" + Digits(_Candy.Colour()))?.Spawn(GameProcess.instance!._CandyRoot);
        if (shock != null)
        {
            shock.Position = place;
            for (var i = 0; i < PowersOfOne; i++)
            {
                var bolt = shock.Find($"LightningBolt{i + 1}");
                if (bolt == null) continue;
                bolt.SetActive(i < targets.Count);
                if (i < targets.Count && bolt.Find("LightningEnd") is { } end) end.Position = targets[i]._Block.Position with { Z = end.Position.Z };
            }
        }

        StartClip(GamePlaySounds.instance.TwisterGeneratingPowersSound);
        yield return Wait.Seconds(0.5f);
        foreach (var cell in targets.Take(PowersOfOne))
        {
            var power = PickWeighted(candyBagPowersList, candyBagPowersProb) ?? Chance.Range(1, KindsOfPowers + 1);
            StartRoutine(BecomeSpecial(cell, power, byMove: true));
        }

        StartRoutine(RecycleThisCandy(_Candy));
        affectedColumns.AddOnce(b._ColumnID);
        if (shock != null)
        {
            shock.Position = place with { Z = -5 };
            if (gameComplete) Destroy(shock, 1);
            else StartRoutine(CollectCandyBag(b, shock));
        }

        yield return Wait.Seconds(0.5f);
    }

    private void Unwrap(SceneObject bag, int health)
    {
        bag.SetCount(Health, health);
        if (health >= Whole) return;
        var colour = Digits(bag.Colour());
        var burst = ParticleSpawner.ParticlePool.Spawn((health == 1 ? "candyBagBot_" : "candyBagTop_") + colour, position: bag.Position with { Z = -5 });
        if (burst != null) burst.LocalScale = new Vector3(IsUpright ? 0.8f : 1.4f);
        SetPicture(bag.Find(Look), bag.PlainName() + (health == 2 ? "_bag2" : "_bag3"));
        StartClip(GamePlaySounds.instance.TwisterLayerBreakSound);
    }

    /// <summary>A broken bag. Each one of a move flies a little longer, so that they arrive one after the other.</summary>
    private IEnumerator<Wait> CollectCandyBag(BlockManager block, SceneObject candySmall)
    {
        var icon = IconOf(OrderId.CandyBag);
        if (icon == null)
        {
            yield return Wait.Frame;
            Destroy(candySmall);
            yield break;
        }

        var way = GoalFlights.PathTo(candySmall.Position, icon.Position);
        Board.GoalFlights.NextTime(0.1f, beginsAnew: true);
        yield return Wait.Seconds(0.2f);
        if (candySmall == null) yield break;
        foreach (var part in (string[])["candy_bag_change-1", "LightningBolt1", "LightningBolt2", "LightningBolt3"])
            candySmall.ShowPart(part, false);
        if (candySmall.Get<StateAnimator>() is { } animator) animator.Enabled = false;
        // Bags that leave together fly as long as the last of them.
        var time = Board.GoalFlights.CurrentTime;
        Tween.ScaleTo(candySmall, new TweenArgs { Scale = new Vector3(0.5f, 0.5f, 1), Time = time, Ease = Ease.InCubic });
        SendToGoal(candySmall, icon, way, time, Ease.OutSine, destroyCollectCandyBag);
    }

    private void destroyCollectCandyBag(collectCandyComplete ccc) => EndFlight(ccc);

    // ---- The way down ----

    /// <summary>Each bag sinks by one cell, the lowest first: straight down, else to one side.</summary>
    internal IEnumerator<Wait> MoveCandyBag()
    {
        if (CandybagContainer.Count == 0) yield break;
        var hasMoved = false;
        var bags = Grid.Where(cell => cell.IsPlayable && HoldsKind(cell, ObjectKind.CandyBag)).Reverse().ToList();
        foreach (var cell in bags)
        {
            if (!HoldsKind(cell, ObjectKind.CandyBag)) continue;
            var bag = cell._Candy!;
            if (bag.Find(JustCome) is { } mark)
            {
                Destroy(mark);
                continue;
            }

            if (Board.Teleports.TeleportFrom(cell, true) is { } exit && canReplacedByCandyBag(cell, exit))
            {
                hasMoved = true;
                yield return StartRoutine(Board.Teleports.ChangeThroughTeleport(cell, exit));
                continue;
            }

            if (NextFor(cell) is not { } next) continue;
            hasMoved = true;
            var other = next._Candy!;
            bag.Position -= new Vector3(0, 0, 0.1f);
            Pass(bag, 1.5f);
            Pass(other, 0.5f);
            SetObjectInBlock(bag, next, 0.2f);
            SetObjectInBlock(other, cell, 0.2f);
            StartClip(GamePlaySounds.instance.TwisterMove1StepDownSound);
            (cell._Candy, next._Candy) = (other, bag);
            NoteChanged(cell);
            NoteChanged(next);
        }

        if (!hasMoved) yield break;
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Settle());

        static void Pass(SceneObject passing, float scale)
        {
            passing.DoScale(scale, 0.15f);
            passing.DoScale(1, 0.1f).SetDelay(0.15f);
        }
    }

    private BlockManager? NextFor(BlockManager cell)
    {
        if (canReplacedByCandyBag(cell, cell._DownAdjacentBlock)) return cell._DownAdjacentBlock;
        List<BlockManager?> sides = [cell._LeftDownAdjacentBlock, cell._RightDownAdjacentBlock];
        sides.RemoveAll(side => !canReplacedByCandyBag(cell, side) || Board.FruitSlicers.IsAboveItsSlicer(side!));
        return sides.Count == 0 ? null : Chance.Pick(sides);
    }

    /// <summary>
    /// Whether a bag may change places with what is on another cell: the one below, one of the two beside that, or the other
    /// end of a teleport. Sticks close the way there.
    /// </summary>
    public bool canReplacedByCandyBag(BlockManager startBlock, BlockManager? endBlock)
    {
        if (endBlock is not { IsPlayable: true } || endBlock._Candy == null || BlocksCandyBags.Has(endBlock._Candy.Kind())) return false;
        var beside = endBlock == startBlock._LeftDownAdjacentBlock ? startBlock._LeftAdjacentBlock
            : endBlock == startBlock._RightDownAdjacentBlock ? startBlock._RightAdjacentBlock : null;
        return beside is null
            ? !MatchIndicator.StickInbetween(startBlock, endBlock)
            : !MatchIndicator.StickInbetween(startBlock, beside) && !MatchIndicator.StickInbetween(beside, endBlock);
    }

    /// <summary>Bags at the foot of their column leave the board, and come back from the top as they were.</summary>
    internal IEnumerator<Wait> checkForCandyBag()
    {
        if (CandybagContainer.Count == 0) yield break;
        var hasLeft = false;
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            var cell = Grid.Column(column).LastOrDefault(cell => cell._BlockType >= CellCode.FirstStone);
            if (cell is not { IsPlayable: true } || !HoldsKind(cell, ObjectKind.CandyBag) || Board.Teleports.TeleportFrom(cell, true) is not null) continue;
            if (cell._DownAdjacentBlock is { } below && MatchIndicator.StickInbetween(cell, below)) continue;
            if (cell._Block.Find("candyBagTeleport") is not { } exit) continue;
            hasLeft = true;
            yield return StartRoutine(LeaveThrough(cell, exit));
        }

        if (!hasLeft) yield break;
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Settle());
    }

    private IEnumerator<Wait> LeaveThrough(BlockManager cell, SceneObject exit)
    {
        var bag = cell._Candy!;
        var (colour, health) = (bag.Colour(), bag.CountOf(Health) ?? 1);
        if (bag.Find(Look) is { } look)
            foreach (var part in look.Children) Destroy(part);
        StartClip(GamePlaySounds.instance.CandybagGoingInTeleportSound);
        if (exit.Find("mask") is { } mask) bag.DoMoveY(mask.Position.Y, 0.5f);
        bag.DoScale(0.05f, 0.45f).SetEase(Ease.InQuad);
        yield return Wait.Seconds(0.1f);
        if (exit.Find("twister_collect") is { } flash) StartRoutine(teleportFlash(flash));
        yield return Wait.Seconds(0.4f);
        Forget(bag);
        ClearCell(cell, bag, shrinks: false);
        BringBack(colour, health);
    }

    private IEnumerator<Wait> teleportFlash(SceneObject flash)
    {
        flash.SetActive(true);
        yield return Wait.Seconds(1.2f);
        if (flash != null) flash.SetActive(false);
    }

    // ---- From the top ----

    private void BringBack(int colour, int health)
    {
        var id = FromTopId.CandyBags + colour - 1;
        Board.FromTop.AddOne(id);
        candyBagTopNo.Add(id);
        candyBagTopNoHealth.Add(Digits(health));
        candyBagToBringForceFully.Add(colour);
    }

    internal static bool IsId(int id) => id is >= FromTopId.CandyBags and <= FromTopId.LastCandyBag;

    /// <summary>Bags begin at the very top of their column or chain.</summary>
    internal BlockManager HighestCell(BlockManager cell, int chain) => (chain < 0
        ? Grid.Column(cell._ColumnID).Take(cell._RowID + 1)
        : Board.Teleports.teleportColumns[chain]).FirstOrDefault(one => one._BlockType >= CellCode.FirstCell, cell);

    internal bool ComeBack(int id) => IsId(id) && candyBagTopNo.Contains(id);

    /// <summary>A bag that has left the board comes with the health it had.</summary>
    internal void MakeAgain(SpawnContext at, int id)
    {
        var place = candyBagTopNo.IndexOf(id);
        var health = place < candyBagTopNoHealth.Count ? candyBagTopNoHealth[place].TryParseInt(0) : 0;
        if (health >= 1)
        {
            candyBagTopNo.RemoveAt(place);
            candyBagTopNoHealth.RemoveAt(place);
        }

        GenerateCandyBag(at.Candy, at.Colour, true, health >= 1 ? health : Whole);
    }

    /// <summary>Bags that have left come back at once, the last one first. Without any on the board the next one comes.</summary>
    internal void PutFirst()
    {
        if (candyBagToBringForceFully.Count == 0 && CandybagContainer.Count == 0) Board.FromTop.MoveFirst(Board.FromTop.FirstRemaining(IsId));
        foreach (var colour in candyBagToBringForceFully)
            Board.FromTop.SendNext(FromTopId.CandyBags + colour - 1);
        candyBagToBringForceFully.Clear();
    }

    internal void MarkExits()
    {
        if (!hasCandyBags && !HavePowers) return;
        foreach (var cell in Grid.LowestCells())
            if (!Board.Teleports.IsTeleportEntry(cell)) CellMaker.AddMark("Prefabs/GamePlay/Teleport", cell, "candyBagTeleport", new Vector3(0, -0.45f, 0.11f));

        // Room for the exits below the board.
        var (rows, columns) = (Grid.RowCount, Grid.ColumnCount);
        if (rows == 9 || columns == 9) LevelReader.instance!.SetScale(0.85f);
        else if (rows == 8 || columns == 8) LevelReader.instance!.SetScale(0.9f);
    }
}
