using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// Where an ice bag with a full count goes: off the board when it stands on an exit, else through its teleport or down
/// its column, where it asks for its next count. It moves only between the player's moves.
/// </summary>
public sealed partial class IceBags
{
    private const string Exit = "Fish_Trempoline2(Clone)", Check = "check(Clone)";

    /// <summary>What a bag remembers while it counts.</summary>
    private const int Counting = 5;

    /// <summary>Cells whose bags are being packed, and their gifts on the way to the goal. The player's next move waits for them.</summary>
    private readonly InTheAir packedBags = new();

    /// <summary>Shows the new number of a bag. At none it is ticked, and the bag goes on: once for each count.</summary>
    public void ShowCount(TextView number, int left)
    {
        Tween.Stop(number.Object);
        number.Object.LocalScale = Vector3.One;
        number.Text = Digits(Math.Max(left, 0));
        number.Enabled = left > 0;
        number.Object.ShowPart(Check, left <= 0);
        if (left > 0) return;

        StartClip(GamePlaySounds.instance.iceBagCheckMark);
        var bag = number.Object.Parent!;
        Tween.PunchScale(bag, new TweenArgs { X = 0.45f, Y = -0.1f, Time = 1 });
        if (bag.CountOf(Total) != Counting || returnBlockForCandy(bag) is not { } cell) return;
        bag.SetCount(Total, 0);
        if (cell._Block.Find(Exit) == null)
        {
            StartRoutine(CheckForReplacingIceBag(cell, number));
            return;
        }

        packedBags.Add(cell._Block);
        StartRoutine(myDiamondCollect(bag));
    }

    /// <summary>A strike counts like a sweet. While sweets are on their way, a bag needs fewer than it shows.</summary>
    internal void Strike(SceneObject bag)
    {
        var need = bag.CountOf(Need) ?? 0;
        if (need < 1 || bag.Find(ShownNumber) is not { } counter) return;
        bag.SetCount(Need, need - 1);
        var number = counter.Require<TextView>();
        ShowCount(number, number.Text.TryParseInt(0) - 1);
    }

    /// <summary>Each count that the level gives a bag comes once, then any of them.</summary>
    private void processIceBagCounts(TextView count1)
    {
        var bag = count1.Object.Parent!;
        var own = bag.TextOf("array")!.Text.Split(',');
        var next = Array.FindIndex(own, count => count.TryParseInt(0) > 0);
        var count = next < 0 ? AnyOf(bag.TextOf("arrayDefault")!.Text) : own[next].TryParseInt(0);
        if (next >= 0)
        {
            own[next] = "0";
            bag.TextOf("array")!.Text = string.Join(',', own);
            StartClip(GamePlaySounds.instance.iceBagCountUpdate);
        }

        ShowCount(count1, count);
        bag.SetCount(Total, Counting);
        bag.SetCount(Need, count);
        StartClip(GamePlaySounds.instance.iceBagDown);
        var ring = ParticleSpawner.ParticlePool.Spawn(GoalFlights.ArrivalBurst, count1.Object);
        if (ring != null) ring.LocalPosition = new Vector3(0, 0, -0.001f);
    }

    private static int AnyOf(string counts)
    {
        List<int> all = [.. counts.Split(',', '-').Select(count => count.TryParseInt(0)).Where(count => count > 0)];
        return all.Count > 0 ? Chance.Pick(all) : Counting;
    }

    /// <summary>The player should see where they stand now, before a hint comes.</summary>
    internal bool HaveMoved()
    {
        var haveMoved = iceBagReplaced;
        iceBagReplaced = false;
        return haveMoved;
    }

    // ---- To the next cell ----

    private IEnumerator<Wait> CheckForReplacingIceBag(BlockManager b, TextView count1)
    {
        iceBagReplaced = true;
        var chain = Board.Teleports.teleportObjectsList.FindLast(chain => chain.IndexOf(b) % 2 == 0);
        return checkReplaceDiamondCandy(b, chain?[chain.IndexOf(b) + 1], count1, chain is not null);
    }

    /// <summary>Waits until the player's move is over and the target can take the bag: while things fall, there may be nothing below it for a moment.</summary>
    /// <param name="b2">The exit of its teleport; down its column the bag finds its way itself.</param>
    private IEnumerator<Wait> checkReplaceDiamondCandy(BlockManager b, BlockManager? b2, TextView count1, bool fromTeleport)
    {
        var bag = b._Candy;
        while (count1 != null && bag != null && returnBlockForCandy(bag) is { } cell)
        {
            if (InputController.canInput && IsUndecided)
            {
                var target = fromTeleport ? b2 : Below(cell);
                if (target is null) yield break;
                if (!(fromTeleport ? Board.CandyBags.canReplacedByCandyBag(cell, target) : Takes(cell, target)))
                {
                    yield return Wait.Seconds(0.1f);
                    continue;
                }

                Board.setVarBeforeMove();
                MatchIndicator.PauseHints();
                yield return StartRoutine(fromTeleport ? IceBagFromTeleport(target, cell, count1) : ReplaceDiamondCandys(cell, target));
                if (count1 != null) processIceBagCounts(count1);
                yield return StartRoutine(Board.PowerEffects.EndPower());
                yield break;
            }

            yield return Wait.Seconds(0.1f);
        }
    }

    /// <summary>The next object in its column, or a cell that will hold one.</summary>
    private BlockManager? Below(BlockManager bag) =>
        Grid.Column(bag._ColumnID).Skip(bag._RowID + 1)
            .FirstOrDefault(cell => cell._Candy != null || BlocksToCheck.Contains(cell._BlockType));

    private bool Takes(BlockManager bag, BlockManager target) =>
        target.IsPlayable && target._Candy != null && !Trait.BlocksIceBags.Has(target._Candy.Kind())
        && !MatchIndicator.StickInbetween(bag, target);

    /// <summary>The bag sinks by a cell, and what was there comes up behind it.</summary>
    private IEnumerator<Wait> ReplaceDiamondCandys(BlockManager startBlock, BlockManager endBlock)
    {
        var (bag, other) = (startBlock._Candy!, endBlock._Candy!);
        bag.Position -= new Vector3(0, 0, 0.1f);
        Tween.Stop(bag);
        Tween.Stop(other);
        yield return Wait.EndOfFrame;
        SwellFor(bag, 1.5f);
        SwellFor(other, 0.5f);
        MoveObjectToPositionForSwipeDiamond(bag, endBlock, Board.BlockMoveTime, 0);
        SetObjectInBlock(other, startBlock, Board.BlockMoveTime);
        ChangePlaces(startBlock, endBlock);
        yield return Wait.Seconds(Board.BlockMoveTime);
    }

    /// <summary>A colour diamond sinks: it draws back before it drops.</summary>
    private void MoveObjectToPositionForSwipeDiamond(SceneObject? _Object, BlockManager targetBlock, float moveTime, float Delay)
    {
        if (_Object == null) return;
        Tween.MoveTo(_Object, new TweenArgs
        {
            Position = targetBlock._Block.LocalPosition,
            Ease = Ease.InBack,
            Delay = Delay,
            Time = moveTime,
            IsLocal = true,
        }).OnComplete(() => afterDropDiamond(_Object));
        targetBlock._BlockType = CellCode.Filled(targetBlock._BlockType);
    }

    private void afterDropDiamond(SceneObject g)
    {
        Tween.Stop(g);
        g.LocalScale = Vector3.One;
        Tween.PunchScale(g, new TweenArgs { X = 0.4f, Y = -0.15f, Time = 1 });
    }

    private static void SwellFor(SceneObject moved, float scale) =>
        moved.DoScale(scale, 0.15f).OnComplete(() => moved.DoScale(1, 0.1f));

    private void ChangePlaces(BlockManager one, BlockManager other)
    {
        (one._Candy, other._Candy) = (other._Candy, one._Candy);
        NoteChanged(one);
        NoteChanged(other);
    }

    /// <summary>Both sink into their end of the teleport, and come out of the other one.</summary>
    private IEnumerator<Wait> IceBagFromTeleport(BlockManager endBlock, BlockManager startBlock, TextView count1)
    {
        const float halfWay = 0.5f;
        var (bag, other) = (startBlock._Candy!, endBlock._Candy!);
        bag.DoMoveY(Teleports.MouthOf(startBlock).Y, halfWay);
        other.DoMoveY(Teleports.MouthOf(endBlock).Y, halfWay);
        yield return Wait.Seconds(halfWay);
        if (bag == null || other == null) yield break;
        (bag.Position, other.Position) = (other.Position, bag.Position);
        SetObjectInBlock(bag, endBlock, halfWay);
        SetObjectInBlock(other, startBlock, halfWay);
        ChangePlaces(startBlock, endBlock);
        yield return Wait.Seconds(halfWay);
    }

    // ---- Off the board ----

    /// <returns>Whether it was on the board.</returns>
    internal bool Forget(SceneObject bag)
    {
        if (!colorDiamondContainer.Remove(bag)) return false;
        var colour = bag.Colour();
        if (!colorDiamondContainer.Exists(other => other != null && other.Colour() == colour)) IcebagColorsForPlusOne.Remove(colour);
        return true;
    }

    /// <summary>A bag on its exit is packed as a gift and flies to its goal.</summary>
    private IEnumerator<Wait> myDiamondCollect(SceneObject g)
    {
        InTheAir.Add(g);
        yield return Wait.Seconds(0.2f);
        if (g == null || returnBlockForCandy(g) is not { } cell || !Forget(g)) yield break;
        var colour = g.Colour();
        var gift = Templates.Load("Prefabs/GamePlay/colorDiamond")?.Spawn(Object);
        if (gift != null) yield return StartRoutine(PackGift(gift, cell, colour));
        InTheAir.Land(g);
        colorDiamondCounter++;
        SendGift(gift);
        yield return Wait.Seconds(0.1f);
        if (cell._Candy == g)
        {
            ClearCell(cell, g, shrinks: false);
            NoteChanged(cell);
        }

        packedBags.Land(cell._Block);
        yield return StartRoutine(SettleAfterMove());
    }

    private IEnumerator<Wait> PackGift(SceneObject gift, BlockManager cell, int colour)
    {
        InTheAir.Add(gift);
        packedBags.Add(gift);
        gift.Name = "colorDiamond";
        gift.Position = cell._Block.Position with { Z = FlightDepth };
        var picture = gift.Find("colorDiamondImage");
        SetPicture(picture, BoardObject.CandyName(colour) + "_Diamond");
        if (cell._Candy != null) cell._Candy.SetActive(false);
        Trigger(cell._Block, Exit, "machineAnim");
        StartClip(GamePlaySounds.instance.iceBagProcess);
        yield return Wait.Seconds(0.5f);
        SetPicture(picture, BoardObject.CandyName(colour) + "_DiamondGift");
        yield return Wait.Seconds(1.5f);
        StartClip(GamePlaySounds.instance.iceBagProcessDone);
    }

    private void SendGift(SceneObject? gift)
    {
        const float speed = 10;
        var icon = IconOf(OrderId.ColourDiamond);
        if (gift == null || icon == null)
        {
            destroyCollectCandyDiamond(new collectCandyComplete(gift, icon, null, 0));
            return;
        }

        gift.SetLayer(FlightLayer, withChildren: true);
        StartClip(GamePlaySounds.instance.iceBagCollect);
        var end = icon.Position with { Z = gift.Position.Z };
        SendToGoal(gift, icon, [end], Vector3.Distance(gift.Position, end) / speed, Ease.Linear, destroyCollectCandyDiamond);
    }

    /// <summary>The gift of an ice bag has arrived. It may be the last goal of a level whose moves are over.</summary>
    private void destroyCollectCandyDiamond(collectCandyComplete ccc)
    {
        Board.Goals.UpdateOrders();
        Board.GoalFlights.ShowArrival(ccc, GoalFlights.IconHit);
        Destroy(ccc.candySmall);
        StartRoutine(Board.CloseIfWon());
    }

    /// <summary>Fills what was emptied outside a move: a running move does it, otherwise the board once it rests.</summary>
    private IEnumerator<Wait> SettleAfterMove()
    {
        while (!InputController.canInput && affectedColumns.Count > 0 && IsUndecided) yield return Wait.Frame;
        if (affectedColumns.Count == 0 || !IsUndecided) yield break;
        Board.setVarBeforeMove();
        yield return StartRoutine(Board.PowerEffects.EndPower());
    }

    /// <summary>Its last sweet may land after the board has come to rest, and what settles then may fill another bag.</summary>
    internal IEnumerator<Wait> WaitForGifts()
    {
        var isPacked = false;
        while (packedBags.Count > 0 || IsLastSweetOnItsWay)
        {
            while (IsLastSweetOnItsWay) yield return Wait.Frame;
            yield return StartRoutine(packedBags.WaitUntilLanded());
            yield return StartRoutine(Settle(finishMove: false));
            isPacked = true;
        }

        if (isPacked && IsUndecided && Board.Goals.AreObjectivesMet()) Board.CloseBoardForWin(lockOrientation: false);
    }

    /// <summary>The last sweet for a bag on its exit is still flying.</summary>
    private bool IsLastSweetOnItsWay => InTheAir.Count > 0 && colorDiamondContainer.Exists(bag => bag != null
        && bag.CountOf(Need) == 0 && bag.CountOf(Total) == Counting && returnBlockForCandy(bag)?._Block.Find(Exit) != null);
}
