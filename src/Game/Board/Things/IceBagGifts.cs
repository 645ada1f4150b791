using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Takes ice bags off the board. A bag that stands on an exit when its number reaches zero is packed as a gift, and
/// flies to its goal.
/// </summary>
public sealed class IceBagGifts : ThingOnBoard
{
    /// <summary>The name of a gift that has left its bag, by which hints know that it is on its way.</summary>
    internal const string FlyingGift = "colorDiamond";

    /// <summary>
    /// What the end of a move waits for: tiles on which a bag is being packed, and gifts on the way to the goal. The
    /// <see cref="Board.PendingFlights"/>, in which bag and gift stand as well, only keep the level from being lost.
    /// </summary>
    private readonly PendingFlights leavingBags = new();

    /// <summary>Packs a bag on its exit as a gift, which flies to its goal.</summary>
    internal void Send(SceneObject bag, Cell exit)
    {
        // The tile stands for the bag: flights end once their object is hidden, as the bag is while it is packed.
        leavingBags.Add(exit.Tile);
        StartRoutine(PackAndSend(bag));
    }

    private IEnumerator<Wait> PackAndSend(SceneObject bag)
    {
        // The gift may meet the last goal, so the level can't be lost before it lands.
        PendingFlights.Add(bag);
        yield return Wait.Seconds(0.2f);
        if (bag == null || FindCell(bag) is not { } cell || !Board.IceBags.Forget(bag))
            yield break;
        var colour = bag.Colour();
        var gift = Templates.Load("Prefabs/GamePlay/colorDiamond")?.Spawn(Object);
        if (gift != null)
            yield return StartRoutine(PackGift(gift, cell, colour));
        PendingFlights.Land(bag);
        Board.IceBags.CountCollected();
        SendGift(gift);
        yield return Wait.Seconds(0.1f);
        if (cell.Piece == bag)
        {
            ClearCell(cell, bag, shrinks: false);
            NoteChanged(cell);
        }

        leavingBags.Land(cell.Tile);
        yield return StartRoutine(FillGaps());
    }

    private IEnumerator<Wait> PackGift(SceneObject gift, Cell cell, int colour)
    {
        PendingFlights.Add(gift);
        leavingBags.Add(gift);
        gift.Name = FlyingGift;
        gift.Position = cell.Tile.Position with { Z = FlightDepth };
        var picture = gift.Find("colorDiamondImage");
        SetPicture(picture, PieceNames.SweetName(colour) + "_Diamond");
        if (cell.Piece != null)
            cell.Piece.SetActive(false);
        Trigger(cell.Tile, IceBagExits.Machine, "machineAnim");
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
        var time = Vector3.Distance(gift.Position, end) / speed;
        GoalFlights.SendToGoal(gift, icon, new FlightWay([end], time, Ease.Linear), CollectGift);
    }

    /// <summary>The gift of an ice bag has arrived. It may be the last goal of a level whose moves are over.</summary>
    private void CollectGift(FlightArrival arrival)
    {
        Board.GoalProgress.UpdateOrders();
        GoalArrivals.ShowArrival(arrival, GoalArrivals.IconHit);
        Destroy(arrival.FlyingCopy);
        StartRoutine(Board.Winning.WinBetweenMoves());
    }

    /// <summary>
    /// Lets sweets fall into the gap that a bag has left. If a move is under way, that does so at its end. Otherwise
    /// the board settles as after a power, which costs the player no move.
    /// </summary>
    private IEnumerator<Wait> FillGaps()
    {
        while (IsMoveUnderWay && HasGapsToFill)
            yield return Wait.Frame;
        if (!HasGapsToFill)
            yield break;
        Board.BeginMove();
        yield return StartRoutine(Board.PowerEffects.EndPower());
    }

    private static bool IsMoveUnderWay => !InputController.IsInputEnabled;

    private bool HasGapsToFill => IsUndecided && Board.Unsettled.FallingColumns.Count > 0;

    /// <summary>
    /// Called at the end of each move: waits for all bags that are leaving. The last sweet for a bag may land after the
    /// board has come to rest, and what falls into its gap may fill another bag.
    /// </summary>
    internal IEnumerator<Wait> WaitUntilSent()
    {
        var hasWaited = false;
        while (leavingBags.Count > 0 || IsLastSweetOnItsWay)
        {
            while (IsLastSweetOnItsWay)
                yield return Wait.Frame;
            yield return StartRoutine(leavingBags.WaitUntilLanded());
            yield return StartRoutine(Settle(finishMove: false));
            hasWaited = true;
        }

        if (hasWaited && IsUndecided && Board.Goals.AreObjectivesMet())
            Board.Winning.Declare(lockOrientation: false);
    }

    /// <summary>The last sweet for a bag on its exit is still flying.</summary>
    private bool IsLastSweetOnItsWay =>
        PendingFlights.Count > 0
        && Board.IceBags.IceBagsOnBoard.Exists(bag =>
            bag != null
            && bag.CountOf(Need) == 0
            && IceBags.IsWaiting(bag)
            && FindCell(bag) is { } cell
            && IceBagExits.IsOn(cell)
        );
}
