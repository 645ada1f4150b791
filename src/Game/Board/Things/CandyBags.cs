using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Candy bags match like sweets of their colour. Each hit takes one of their three wrappers; with the last one gone,
/// they burst and turn three sweets into special ones. After each move they sink by a cell. From the foot of the board
/// they leave, and come back from the top.
/// </summary>
public sealed class CandyBags : ThingOnBoard
{
    internal static ThingRules Row =>
        new(Swappable | Matchable | MatchedAfterSwap | Post | NeverSpecial | BlocksCandyBags | KeepsStonesOff)
        {
            Hit = (board, hit) => board.CandyBags.Hit(hit.Cell, hit.Piece),
            Forms =
            [
                new(LevelId.CandyBags, "candyBag{c}", at =>
                    at.Board.CandyBags.Make(at.Piece, at.Colour, at.IsFromTop, at.Count ?? Whole)
                )
                {
                    HasColours = true,
                    CellColour = CellColour.First,
                    FromTop =
                    [
                        FromTopKind.One(FromTopId.CandyBags) with
                        {
                            PieceCounts = FromTopKind.CountList.Second,
                        },
                    ],
                },
            ],
            Orders =
            [
                new(
                    OrderId.CandyBag,
                    "Candy_1_bag3",
                    board => ref board.CandyBags.candyBagCount,
                    board => ref board.CandyBags.candyBagText
                )
                {
                    Asks = LevelId.CandyBags,
                    RocketsSeek = PieceKind.CandyBag,
                },
            ],
        };

    /// <summary>The health of a bag with all of its wrappers.</summary>
    public const int Whole = 3;

    /// <summary>
    /// A burst bag makes so many specials. Without a list in the level, it draws each among the first four kinds.
    /// </summary>
    private const int SpecialsOfOne = 3,
        KindsOfSpecials = 4;

    /// <summary>
    /// The bag's figure, and the mark of a bag that has just come from the top: it rests for a move before it begins to
    /// sink.
    /// </summary>
    private const string Look = "CandyBag",
        JustCome = "fromTopBag";

    /// <summary>The columns in which bags enter from the top.</summary>
    public readonly List<int> CandyBagEntryColumns = [];

    /// <summary>The specials that bags of this level make, and the chance of each.</summary>
    private List<int> candyBagSpecials = [];

    private List<float> candyBagSpecialChances = [];

    public readonly List<SceneObject> CandyBagsOnBoard = [];

    /// <summary>
    /// For each bag that has left and has not come back yet: its id among what enters from the top, and its health.
    /// </summary>
    private readonly List<int> returningBagIds = [];

    private readonly List<string> returningBagHealth = [];

    /// <summary>
    /// Colours of bags that left in this move. <see cref="PutFirst"/> lets them in before anything else.
    /// </summary>
    private readonly List<int> bagColoursToQueue = [];

    private int candyBagCount;
    private TextView? candyBagText;

    /// <summary>The level places bags or lets them in from the top: the columns need exits.</summary>
    private bool hasCandyBags;

    internal void Read(LevelDocument level) =>
        level.ReadChances("CandyBagPowerList", ref candyBagSpecials, ref candyBagSpecialChances, "CandyBagPowerProb");

    internal void SetEntryColumns(List<int> entryColumns) => CandyBagEntryColumns.AddRange(entryColumns);

    /// <param name="colour">0 draws a colour of the level.</param>
    /// <param name="bagHealth">Hits until it bursts.</param>
    public void Make(SceneObject piece, int colour, bool fromTop, int bagHealth)
    {
        Recolour(piece, colour);
        var plain = piece.PlainName();
        var bag = Dress(piece, "GamePlay/candyBag" + Digits(piece.Colour()), Look, Vector3.Zero);
        if (bag != null && bagHealth < Whole)
            SetPicture(bag, PictureOf(plain, bagHealth));
        Remember(piece, Health, bagHealth);
        if (fromTop)
            new SceneObject(JustCome, piece);
        piece.SetKind(PieceKind.CandyBag);
        CandyBagsOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <summary>Of a bag that has lost a wrapper.</summary>
    private static string PictureOf(string plainName, int health) => plainName + (health == 2 ? "_bag2" : "_bag3");

    /// <summary>A piece is no bag any more.</summary>
    internal void Forget(SceneObject bag) => CandyBagsOnBoard.Remove(bag);

    // ---- Hits ----

    public IEnumerator<Wait> Hit(Cell ownCell, SceneObject bag)
    {
        var health = bag.CountOf(Health) ?? 1;
        if (health > 1)
        {
            Unwrap(bag, health - 1);
            yield break;
        }

        candyBagCount++;
        Forget(bag);
        Board.Sweets.CountCleared(ownCell, false);
        Board.Sweets.CountLanded(ownCell);
        Gravity.VacateCell(ownCell);
        var sweets = Grid.GetPlainSweetCells();
        ShuffleList(sweets);
        List<Cell> targets = [.. sweets.Take(SpecialsOfOne)];
        FlyToMiddle(bag);
        yield return Wait.Seconds(0.7f);

        var place = bag.Position;
        var shock = ShowShock(bag, targets);
        StartClip(BoardClips.Instance.CandyBagMakesSpecials);
        yield return Wait.Seconds(0.5f);
        foreach (var cell in targets)
        {
            var special = PickWeighted(candyBagSpecials, candyBagSpecialChances)
                ?? Chance.Range(1, KindsOfSpecials + 1);
            StartRoutine(BecomeSpecial(cell, special, byMove: true));
        }

        StartRoutine(RecyclePiece(bag));
        NoteToFall(ownCell);
        if (shock != null)
        {
            shock.Position = place with { Z = -5 };
            if (IsWon)
                Destroy(shock, 1);
            else
                StartRoutine(SendBag(shock));
        }

        yield return Wait.Seconds(0.5f);
    }

    private void FlyToMiddle(SceneObject bag)
    {
        if (bag.Find(Look) is { } look)
            look.Require<BoardSprite>().SortingOrder = 2;
        bag.LocalPosition = bag.LocalPosition with { Z = -5 };
        bag.DoScale(1.5f, 0.6f).SetEase(Ease.Linear);
        bag.DoMove(MiddleOfBoard, 0.6f).SetEase(Ease.Linear);
    }

    /// <summary>The bag as it bursts, with a bolt of lightning to each sweet that it changes.</summary>
    private static SceneObject? ShowShock(SceneObject bag, List<Cell> targets)
    {
        var shock = Templates
            .Load("Prefabs/GamePlay/candy-bag-shock" + Digits(bag.Colour()))
            ?.Spawn(LevelController.Instance!.PieceRoot);
        if (shock == null)
            return null;
        shock.Position = bag.Position;
        for (var i = 0; i < SpecialsOfOne; i++)
        {
            var bolt = shock.Find($"LightningBolt{i + 1}");
            if (bolt == null)
                continue;
            bolt.SetActive(i < targets.Count);
            if (i < targets.Count && bolt.Find("LightningEnd") is { } end)
                end.Position = targets[i].Tile.Position with { Z = end.Position.Z };
        }

        return shock;
    }

    private void Unwrap(SceneObject bag, int health)
    {
        bag.SetCount(Health, health);
        if (health >= Whole)
            return;
        var colour = Digits(bag.Colour());
        var burst = ParticleSpawner.ParticlePool.Spawn(
            (health == 1 ? "candyBagBot_" : "candyBagTop_") + colour,
            position: bag.Position with
            {
                Z = -5,
            }
        );
        if (burst != null)
            burst.LocalScale = new Vector3(IsUpright ? 0.8f : 1.4f);
        SetPicture(bag.Find(Look), PictureOf(bag.PlainName(), health));
        StartClip(BoardClips.Instance.CandyBagLayerBreak);
    }

    /// <summary>
    /// A burst bag flies to its goal. Each one of a move takes a little longer, so that they arrive one after the
    /// other.
    /// </summary>
    private IEnumerator<Wait> SendBag(SceneObject copy)
    {
        var icon = IconOf(OrderId.CandyBag);
        if (icon == null)
        {
            yield return Wait.Frame;
            Destroy(copy);
            yield break;
        }

        var way = GoalFlights.PathTo(copy.Position, icon.Position);
        Board.GoalFlights.AdvanceTime(0.1f, beginsAnew: true);
        yield return Wait.Seconds(0.2f);
        if (copy == null)
            yield break;
        foreach (var part in (string[])["candy_bag_change-1", "LightningBolt1", "LightningBolt2", "LightningBolt3"])
            copy.ShowPart(part, false);
        if (copy.Get<StateAnimator>() is { } animator)
            animator.Enabled = false;
        // Bags that leave together fly as long as the last of them.
        var time = Board.GoalFlights.CurrentTime;
        Tween.ScaleTo(
            copy,
            new TweenArgs
            {
                Scale = new Vector3(0.5f, 0.5f, 1),
                Time = time,
                Ease = Ease.InCubic,
            }
        );
        SendToGoal(copy, icon, way, time, Ease.OutSine, CollectBag);
    }

    private void CollectBag(FlightArrival arrival) => EndFlight(arrival);

    // ---- The way down ----

    /// <summary>Each bag sinks by one cell, the lowest first: straight down, else to one side.</summary>
    internal IEnumerator<Wait> Move()
    {
        if (CandyBagsOnBoard.Count == 0)
            yield break;
        var hasMoved = false;
        var bags = Grid.Where(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.CandyBag)).Reverse().ToList();
        foreach (var cell in bags)
        {
            if (!HoldsKind(cell, PieceKind.CandyBag))
                continue;
            var bag = cell.Piece!;
            if (bag.Find(JustCome) is { } mark)
            {
                Destroy(mark);
                continue;
            }

            if (Board.Teleports.TeleportFrom(cell, true) is { } exit && CanChangePlaces(cell, exit))
            {
                hasMoved = true;
                yield return StartRoutine(Board.Teleports.SwapThrough(cell, exit));
                continue;
            }

            if (NextFor(cell) is not { } next)
                continue;
            hasMoved = true;
            var other = next.Piece!;
            bag.Position -= new Vector3(0, 0, 0.1f);
            Pass(bag, 1.5f);
            Pass(other, 0.5f);
            GlidePiece(bag, next, 0.2f);
            GlidePiece(other, cell, 0.2f);
            StartClip(BoardClips.Instance.CandyBagStepDown);
            (cell.Piece, next.Piece) = (other, bag);
            NoteChanged(cell);
            NoteChanged(next);
        }

        if (!hasMoved)
            yield break;
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Settle());

        static void Pass(SceneObject passing, float scale)
        {
            passing.DoScale(scale, 0.15f);
            passing.DoScale(1, 0.1f).SetDelay(0.15f);
        }
    }

    /// <summary>The cell below, else one of the two beside that; null if the bag has to stay.</summary>
    private Cell? NextFor(Cell cell)
    {
        if (CanChangePlaces(cell, cell.Down))
            return cell.Down;
        List<Cell?> sides = [cell.DownLeft, cell.DownRight];
        sides.RemoveAll(side => !CanChangePlaces(cell, side) || Board.FruitSlicers.IsAboveItsSlicer(side!));
        return sides.Count == 0 ? null : Chance.Pick(sides);
    }

    /// <summary>
    /// Whether a bag may change places with what is on another cell: the one below, one of the two beside that, or the
    /// other end of a teleport. Sticks close the way there.
    /// </summary>
    public bool CanChangePlaces(Cell start, Cell? end)
    {
        if (end is not { IsPlayable: true } || end.Piece == null || BlocksCandyBags.Has(end.Piece.Kind()))
            return false;
        var beside =
            end == start.DownLeft ? start.Left
            : end == start.DownRight ? start.Right
            : null;
        return beside is null
            ? !HintFinder.IsStickBetween(start, end)
            : !HintFinder.IsStickBetween(start, beside) && !HintFinder.IsStickBetween(beside, end);
    }

    /// <summary>Bags at the foot of their column leave the board, and come back from the top as they were.</summary>
    internal IEnumerator<Wait> LetBagsLeave()
    {
        if (CandyBagsOnBoard.Count == 0)
            yield break;
        var hasLeft = false;
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            var cell = Grid.Column(column).LastOrDefault(cell => cell.Code >= CellCode.FirstStone);
            if (
                cell is not { IsPlayable: true }
                || !HoldsKind(cell, PieceKind.CandyBag)
                || Board.Teleports.TeleportFrom(cell, true) is not null
            )
                continue;
            if (cell.Down is { } below && HintFinder.IsStickBetween(cell, below))
                continue;
            if (cell.Tile.Find("candyBagTeleport") is not { } exit)
                continue;
            hasLeft = true;
            yield return StartRoutine(LeaveThrough(cell, exit));
        }

        if (!hasLeft)
            yield break;
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Settle());
    }

    private IEnumerator<Wait> LeaveThrough(Cell cell, SceneObject exit)
    {
        var bag = cell.Piece!;
        var (colour, health) = (bag.Colour(), bag.CountOf(Health) ?? 1);
        if (bag.Find(Look) is { } look)
            foreach (var part in look.Children)
                Destroy(part);
        StartClip(BoardClips.Instance.CandyBagEntersTeleport);
        if (exit.Find("mask") is { } mask)
            bag.DoMoveY(mask.Position.Y, 0.5f);
        bag.DoScale(0.05f, 0.45f).SetEase(Ease.InQuad);
        yield return Wait.Seconds(0.1f);
        if (exit.Find("twister_collect") is { } flash)
            StartRoutine(ShowTeleportFlash(flash));
        yield return Wait.Seconds(0.4f);
        Forget(bag);
        ClearCell(cell, bag, shrinks: false);
        BringBack(colour, health);
    }

    private IEnumerator<Wait> ShowTeleportFlash(SceneObject flash)
    {
        flash.SetActive(true);
        yield return Wait.Seconds(1.2f);
        if (flash != null)
            flash.SetActive(false);
    }

    // ---- From the top ----

    /// <summary>A bag that has left comes back with the refill of its columns.</summary>
    private void BringBack(int colour, int health)
    {
        var id = FromTopId.CandyBags + colour - 1;
        Board.FromTop.AddOne(id);
        returningBagIds.Add(id);
        returningBagHealth.Add(Digits(health));
        bagColoursToQueue.Add(colour);
    }

    /// <summary>Whether an id of <see cref="FromTopId"/> is a candy bag.</summary>
    internal static bool IsId(int id) => id is >= FromTopId.CandyBags and <= FromTopId.LastCandyBag;

    /// <summary>
    /// Bags enter at the very top of their column, or of the chain of teleports through which it is filled.
    /// </summary>
    /// <param name="chain">Null for a column without one.</param>
    internal Cell HighestCell(Cell cell, TeleportChain? chain) =>
        (chain is null ? Grid.Column(cell.Column).Take(cell.Row + 1) : chain.Path).FirstOrDefault(
            one => one.Code >= CellCode.FirstCell,
            cell
        );

    /// <summary>A bag of this id has left, and its health is known.</summary>
    internal bool ComeBack(int id) => IsId(id) && returningBagIds.Contains(id);

    /// <summary>Turns a sweet into a bag that has left before, with the health that it had.</summary>
    internal void MakeAgain(SpawnContext at, int id)
    {
        var place = returningBagIds.IndexOf(id);
        var health = place < returningBagHealth.Count ? returningBagHealth[place].ToIntOrDefault(0) : 0;
        if (health >= 1)
        {
            returningBagIds.RemoveAt(place);
            returningBagHealth.RemoveAt(place);
        }

        Make(at.Piece, at.Colour, fromTop: true, health >= 1 ? health : Whole);
    }

    /// <summary>
    /// Moves bags to the front of what enters from the top: all that left in this move, the last one first; or the next
    /// new one, if there is none on the board.
    /// </summary>
    internal void PutFirst()
    {
        if (bagColoursToQueue.Count == 0 && CandyBagsOnBoard.Count == 0)
            Board.FromTop.MoveRemainingFirst(IsId);
        foreach (var colour in bagColoursToQueue)
            Board.FromTop.SendNext(FromTopId.CandyBags + colour - 1);
        bagColoursToQueue.Clear();
    }

    internal void ExpectBags() => hasCandyBags = true;

    /// <summary>Shows an exit below each column.</summary>
    internal void MarkExits()
    {
        if (!hasCandyBags && candyBagSpecials.Count == 0)
            return;
        foreach (var cell in Grid.LowestCells())
            if (!Board.Teleports.IsTeleportEntry(cell))
                AddPart(cell.Tile, "Prefabs/GamePlay/Teleport", "candyBagTeleport", new Vector3(0, -0.45f, 0.11f));
        MakeRoomForExits();
    }

    /// <summary>Shrinks a large board, below which the exits would not fit.</summary>
    private void MakeRoomForExits()
    {
        var (rows, columns) = (Grid.RowCount, Grid.ColumnCount);
        if (rows == 9 || columns == 9)
            LevelReader.Instance!.SetScale(0.85f);
        else if (rows == 8 || columns == 8)
            LevelReader.Instance!.SetScale(0.9f);
    }
}
