using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Where an ice bag goes when its number has reached zero. On an exit it is packed as a gift and flies to its goal.
/// Elsewhere it goes through its teleport, or sinks by one cell, and shows its next number. It moves only between the
/// player's moves.
/// </summary>
public sealed partial class IceBags
{
    /// <summary>The name of a gift that has left its bag, by which hints know that it is on its way.</summary>
    internal const string FlyingGift = "colorDiamond";

    /// <summary>
    /// Parts by the names of their templates: what MarkExits lays on exits, and the tick on a bag that needs nothing
    /// more.
    /// </summary>
    private const string Exit = "Fish_Trempoline2(Clone)",
        Check = "check(Clone)";

    /// <summary>
    /// The text "total" of a bag while it waits for sweets. It is 0 once the bag is on its way, so that it sets out
    /// only once.
    /// </summary>
    private const int Counting = 5;

    /// <summary>What a bag asks for that has no numbers at all.</summary>
    private const int UsualCount = 5;

    /// <summary>
    /// Cells whose bags are being packed, and their gifts on the way to the goal. The player's next move waits for
    /// them.
    /// </summary>
    private readonly PendingFlights packedBags = new();

    /// <summary>Shows the new number of a bag. At zero the bag is ticked, and sets out.</summary>
    public void ShowCount(TextView number, int left)
    {
        Tween.Stop(number.Object);
        number.Object.LocalScale = Vector3.One;
        number.Text = Digits(Math.Max(left, 0));
        number.Enabled = left > 0;
        number.Object.ShowPart(Check, left <= 0);
        if (left > 0)
            return;

        StartClip(BoardClips.Instance.IceBagTick);
        var bag = number.Object.Parent!;
        Tween.PunchScale(
            bag,
            new TweenArgs
            {
                X = 0.45f,
                Y = -0.1f,
                Time = 1,
            }
        );
        if (bag.CountOf(Total) != Counting || FindCell(bag) is not { } cell)
            return;
        bag.SetCount(Total, 0);
        if (cell.Tile.Find(Exit) == null)
        {
            StartRoutine(MoveOn(cell, number));
            return;
        }

        packedBags.Add(cell.Tile);
        StartRoutine(PackAndSend(bag));
    }

    /// <summary>
    /// A strike with the hammer counts like one sweet. A bag for which enough sweets are on their way takes none.
    /// </summary>
    internal void Strike(SceneObject bag)
    {
        var need = bag.CountOf(Need) ?? 0;
        if (need < 1 || bag.Find(ShownNumber) is not { } counter)
            return;
        bag.SetCount(Need, need - 1);
        var number = counter.Require<TextView>();
        ShowCount(number, number.Text.ToIntOrDefault(0) - 1);
    }

    /// <summary>Each number of a bag comes once. After the last one, any of them follows.</summary>
    private void TakeNextCount(TextView number)
    {
        var bag = number.Object.Parent!;
        var counts = bag.TextOf(CountsToCome)!.Text.Split(',');
        var next = Array.FindIndex(counts, count => count.ToIntOrDefault(0) > 0);
        var count = next < 0 ? AnyOf(bag.TextOf(AllCounts)!.Text) : counts[next].ToIntOrDefault(0);
        if (next >= 0)
        {
            counts[next] = "0";
            bag.TextOf(CountsToCome)!.Text = string.Join(',', counts);
            StartClip(BoardClips.Instance.IceBagCountUpdate);
        }

        ShowCount(number, count);
        bag.SetCount(Total, Counting);
        bag.SetCount(Need, count);
        StartClip(BoardClips.Instance.IceBagDown);
        var ring = ParticleSpawner.ParticlePool.Spawn(GoalFlights.ArrivalBurst, number.Object);
        if (ring != null)
            ring.LocalPosition = new Vector3(0, 0, -0.001f);
    }

    private static int AnyOf(string counts)
    {
        List<int> all = [.. counts.Split(',', '-').Select(count => count.ToIntOrDefault(0)).Where(count => count > 0)];
        return all.Count > 0 ? Chance.Pick(all) : UsualCount;
    }

    internal bool HaveMovedSinceLastAsked()
    {
        var haveMoved = hasIceBagMoved;
        hasIceBagMoved = false;
        return haveMoved;
    }

    // ---- To the next cell ----

    private IEnumerator<Wait> MoveOn(Cell cell, TextView number)
    {
        hasIceBagMoved = true;
        return MoveOnWhenFree(cell, Board.Teleports.TeleportFrom(cell, goesDown: true), number);
    }

    /// <summary>
    /// Waits until the player's move is over and the target can take the bag: while things fall, there may be nothing
    /// below it for a moment.
    /// </summary>
    /// <param name="exit">Where the bag's teleport comes out. Without one the bag sinks.</param>
    private IEnumerator<Wait> MoveOnWhenFree(Cell ownCell, Cell? exit, TextView number)
    {
        var bag = ownCell.Piece;
        while (number != null && bag != null && FindCell(bag) is { } cell)
        {
            var isBetweenMoves = InputController.IsInputEnabled && IsUndecided;
            var target = exit ?? Below(cell);
            if (isBetweenMoves && target is null)
                yield break;
            var isWayFree =
                isBetweenMoves
                && (exit is null ? Takes(cell, target!) : Board.CandyBagSteps.CanChangePlaces(cell, exit));
            if (!isWayFree)
            {
                yield return Wait.Seconds(0.1f);
                continue;
            }

            Board.BeginMove();
            HintFinder.PauseHints();
            yield return StartRoutine(exit is null ? SinkByCell(cell, target!) : GoThroughTeleport(exit, cell));
            if (number != null)
                TakeNextCount(number);
            yield return StartRoutine(Board.PowerEffects.EndPower());
            yield break;
        }
    }

    /// <summary>The next object in its column, or a cell that will hold one.</summary>
    private Cell? Below(Cell bag) =>
        Grid.Column(bag.Column)
            .Skip(bag.Row + 1)
            .FirstOrDefault(cell => cell.Piece != null || CodesThatStopBags.Contains(cell.Code));

    private bool Takes(Cell bag, Cell target) =>
        target.IsPlayable
        && target.Piece != null
        && !Trait.BlocksIceBags.Has(target.Piece.Kind())
        && !HintFinder.IsStickBetween(bag, target);

    /// <summary>The bag sinks by a cell, and what was there comes up behind it.</summary>
    private IEnumerator<Wait> SinkByCell(Cell start, Cell end)
    {
        var (bag, other) = (start.Piece!, end.Piece!);
        bag.Position -= new Vector3(0, 0, 0.1f);
        Tween.Stop(bag);
        Tween.Stop(other);
        yield return Wait.EndOfFrame;
        SwellFor(bag, 1.5f);
        SwellFor(other, 0.5f);
        DropBag(bag, end);
        GlidePiece(other, start, Board.MoveTime);
        ChangePlaces(start, end);
        yield return Wait.Seconds(Board.MoveTime);
    }

    /// <summary>The bag draws back a little before it drops.</summary>
    private void DropBag(SceneObject bag, Cell target)
    {
        Tween
            .MoveTo(
                bag,
                new TweenArgs
                {
                    Position = target.Tile.LocalPosition,
                    Ease = Ease.InBack,
                    Time = Board.MoveTime,
                    IsLocal = true,
                }
            )
            .OnComplete(() => BounceBag(bag));
        target.Code = CellCode.Filled(target.Code);
    }

    private void BounceBag(SceneObject bag)
    {
        Tween.Stop(bag);
        bag.LocalScale = Vector3.One;
        Tween.PunchScale(
            bag,
            new TweenArgs
            {
                X = 0.4f,
                Y = -0.15f,
                Time = 1,
            }
        );
    }

    private static void SwellFor(SceneObject moved, float scale) =>
        moved.DoScale(scale, 0.15f).OnComplete(() => moved.DoScale(1, 0.1f));

    private void ChangePlaces(Cell one, Cell other)
    {
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        NoteChanged(one);
        NoteChanged(other);
    }

    /// <summary>
    /// The bag and what lies at the other end change places: each sinks into its end of the teleport, and comes out of
    /// the other.
    /// </summary>
    private IEnumerator<Wait> GoThroughTeleport(Cell end, Cell start)
    {
        const float halfWay = 0.5f;
        var (bag, other) = (start.Piece!, end.Piece!);
        bag.DoMoveY(Teleports.MouthOf(start).Y, halfWay);
        other.DoMoveY(Teleports.MouthOf(end).Y, halfWay);
        yield return Wait.Seconds(halfWay);
        if (bag == null || other == null)
            yield break;
        (bag.Position, other.Position) = (other.Position, bag.Position);
        GlidePiece(bag, end, halfWay);
        GlidePiece(other, start, halfWay);
        ChangePlaces(start, end);
        yield return Wait.Seconds(halfWay);
    }

    // ---- Off the board ----

    /// <summary>A bag leaves the board, or becomes something else.</summary>
    /// <returns>Whether it was a bag on the board.</returns>
    internal bool Forget(SceneObject bag)
    {
        if (!IceBagsOnBoard.Remove(bag))
            return false;
        var colour = bag.Colour();
        if (!IceBagsOnBoard.Exists(other => other != null && other.Colour() == colour))
            coloursOnBoard.Remove(colour);
        return true;
    }

    /// <summary>A bag on its exit is packed as a gift and flies to its goal.</summary>
    private IEnumerator<Wait> PackAndSend(SceneObject bag)
    {
        PendingFlights.Add(bag);
        yield return Wait.Seconds(0.2f);
        if (bag == null || FindCell(bag) is not { } cell || !Forget(bag))
            yield break;
        var colour = bag.Colour();
        var gift = Templates.Load("Prefabs/GamePlay/colorDiamond")?.Spawn(Object);
        if (gift != null)
            yield return StartRoutine(PackGift(gift, cell, colour));
        PendingFlights.Land(bag);
        collectedIceBags++;
        SendGift(gift);
        yield return Wait.Seconds(0.1f);
        if (cell.Piece == bag)
        {
            ClearCell(cell, bag, shrinks: false);
            NoteChanged(cell);
        }

        packedBags.Land(cell.Tile);
        yield return StartRoutine(SettleAfterMove());
    }

    private IEnumerator<Wait> PackGift(SceneObject gift, Cell cell, int colour)
    {
        PendingFlights.Add(gift);
        packedBags.Add(gift);
        gift.Name = FlyingGift;
        gift.Position = cell.Tile.Position with { Z = FlightDepth };
        var picture = gift.Find("colorDiamondImage");
        SetPicture(picture, PieceNames.SweetName(colour) + "_Diamond");
        if (cell.Piece != null)
            cell.Piece.SetActive(false);
        Trigger(cell.Tile, Exit, "machineAnim");
        StartClip(BoardClips.Instance.IceBagGift);
        yield return Wait.Seconds(0.5f);
        SetPicture(picture, PieceNames.SweetName(colour) + "_DiamondGift");
        yield return Wait.Seconds(1.5f);
        StartClip(BoardClips.Instance.IceBagGiftDone);
    }

    private void SendGift(SceneObject? gift)
    {
        const float speed = 10;
        var icon = IconOf(OrderId.IceBag);
        if (gift == null || icon == null)
        {
            CollectGift(new FlightArrival(gift, icon));
            return;
        }

        gift.SetLayer(FlightLayer, withChildren: true);
        StartClip(BoardClips.Instance.IceBagCollect);
        var end = icon.Position with { Z = gift.Position.Z };
        SendToGoal(gift, icon, [end], Vector3.Distance(gift.Position, end) / speed, Ease.Linear, CollectGift);
    }

    /// <summary>The gift of an ice bag has arrived. It may be the last goal of a level whose moves are over.</summary>
    private void CollectGift(FlightArrival arrival)
    {
        Board.Goals.UpdateOrders();
        Board.GoalFlights.ShowArrival(arrival, GoalFlights.IconHit);
        Destroy(arrival.FlyingCopy);
        StartRoutine(Board.CloseIfWonWhenIdle());
    }

    /// <summary>
    /// Fills what was emptied outside a move: a running move does it, otherwise the board once it rests.
    /// </summary>
    private IEnumerator<Wait> SettleAfterMove()
    {
        while (!InputController.IsInputEnabled && Board.Unsettled.FallingColumns.Count > 0 && IsUndecided)
            yield return Wait.Frame;
        if (Board.Unsettled.FallingColumns.Count == 0 || !IsUndecided)
            yield break;
        Board.BeginMove();
        yield return StartRoutine(Board.PowerEffects.EndPower());
    }

    /// <summary>
    /// Waits for all bags that are leaving. The last sweet of one may land after the board has come to rest, and what
    /// settles then may fill another bag.
    /// </summary>
    internal IEnumerator<Wait> WaitForGifts()
    {
        var isPacked = false;
        while (packedBags.Count > 0 || IsLastSweetOnItsWay)
        {
            while (IsLastSweetOnItsWay)
                yield return Wait.Frame;
            yield return StartRoutine(packedBags.WaitUntilLanded());
            yield return StartRoutine(Settle(finishMove: false));
            isPacked = true;
        }

        if (isPacked && IsUndecided && Board.Goals.AreObjectivesMet())
            Board.CloseBoardForWin(lockOrientation: false);
    }

    /// <summary>The last sweet for a bag on its exit is still flying.</summary>
    private bool IsLastSweetOnItsWay =>
        PendingFlights.Count > 0
        && IceBagsOnBoard.Exists(bag =>
            bag != null
            && bag.CountOf(Need) == 0
            && bag.CountOf(Total) == Counting
            && FindCell(bag)?.Tile.Find(Exit) != null
        );
}
