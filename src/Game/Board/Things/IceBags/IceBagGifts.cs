using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Takes ice bags off the board. A bag that stands on an exit when its number reaches zero is packed as a gift, and
/// flies to its goal.
/// </summary>
public sealed class IceBagGifts : BoardThing
{
    /// <summary>
    /// The name of a gift on its way, and of its template. Hints look for it, and wait if there is one.
    /// </summary>
    internal const string FlyingGift = "colorDiamond";

    /// <summary>Packs a bag on its exit, sends the gift off, and lets sweets fall into the gap.</summary>
    internal IEnumerator<Wait> Send(SceneObject bag, Cell exit)
    {
        const float untilPacking = 0.2f,
            untilCellIsFree = 0.1f;
        Board.LeavingIceBags.Add(exit.Tile);
        yield return Wait.Seconds(untilPacking);
        // Something else may have taken the bag off the board meanwhile.
        var hasLeft = false;
        if (bag != null && FindCell(bag) is { } cell && Board.IceBags.Unregister(bag))
        {
            hasLeft = true;
            var gift = Templates.Load("Prefabs/GamePlay/" + FlyingGift)!.Spawn(Object);
            yield return StartRoutine(Pack(bag, gift, cell));
            Board.IceBags.CountCollected();
            SendToGoal(gift);
            yield return Wait.Seconds(untilCellIsFree);
            FreeCell(cell, bag);
        }

        Board.LeavingIceBags.Remove(exit.Tile);
        if (hasLeft)
            yield return StartRoutine(FillGaps());
    }

    private void FreeCell(Cell cell, SceneObject bag)
    {
        if (cell.Piece != bag)
            return;
        ClearCell(cell, bag, shrinks: false);
        MarkChanged(cell);
    }

    // ---- The gift ----

    /// <summary>The machine on the exit wraps the bag up.</summary>
    private IEnumerator<Wait> Pack(SceneObject bag, SceneObject gift, Cell cell)
    {
        // Both together are as long as the clip in packing.txt. In packer.txt the gift comes out then.
        const float untilWrapped = 0.5f;
        // The board waits no longer than PendingFlights.LongestFlight.
        const float untilSent = 1.5f;
        var sweet = PieceNames.SweetName(bag.Colour());
        gift.Name = FlyingGift;
        gift.Position = cell.Tile.Position with { Z = FlightDepth };
        var picture = gift.Find("colorDiamondImage");
        SetPicture(picture, sweet + "_Diamond");
        bag.SetActive(false);
        TriggerAnimation(cell.Tile, IceBagExits.Machine, "machineAnim");
        PlaySound(BoardClips.Instance.IceBagGift);
        yield return Wait.Seconds(untilWrapped);

        SetPicture(picture, sweet + "_DiamondGift");
        yield return Wait.Seconds(untilSent);
        PlaySound(BoardClips.Instance.IceBagGiftDone);
    }

    private void SendToGoal(SceneObject gift)
    {
        const float speed = 10;
        if (IconOf(OrderId.IceBag) is not { } icon)
        {
            CollectGift(new FlightArrival(gift, Target: null));
            return;
        }

        // No move ends until CollectGift has destroyed the gift.
        Board.LeavingIceBags.Add(gift);
        gift.SetLayer(FlightLayer, withChildren: true);
        PlaySound(BoardClips.Instance.IceBagCollect);
        var end = icon.Position with { Z = gift.Position.Z };
        var time = Vector3.Distance(gift.Position, end) / speed;
        GoalFlights.SendToGoal(gift, icon, new FlightPlan([end], time, Ease.Linear), CollectGift);
    }

    /// <summary>A gift has arrived. It may be the last goal of a level whose moves are over.</summary>
    private void CollectGift(FlightArrival arrival)
    {
        Board.GoalProgress.CloseOrders();
        GoalArrivals.ShowArrival(arrival, GoalArrivals.IconHit);
        Destroy(arrival.FlyingCopy);
        StartRoutine(Board.Winning.WinBetweenMoves());
    }

    // ---- The gap ----

    /// <summary>
    /// Lets sweets fall into the gap that a bag has left. A move that is under way does so at its end. Otherwise the
    /// board settles as after a power, which costs the player no move.
    /// </summary>
    private IEnumerator<Wait> FillGaps()
    {
        while (IsMoveUnderWay && HasGapsToFill)
            yield return Wait.Frame;
        if (!HasGapsToFill)
            yield break;
        Board.StartMove();
        yield return StartRoutine(Board.PowerEffects.EndPower());
    }

    private static bool IsMoveUnderWay => !InputController.IsInputEnabled;

    private bool HasGapsToFill => IsUndecided && Board.Unsettled.FallingColumns.Count > 0;
}
