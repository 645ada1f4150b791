/*
 * Handles hits on objects that give something or lose a layer, reached through the KindRules table
 * with an ObjectHit that keeps the colour from the start of the hit. Rows built with AtOnce leave
 * the emptying to the method itself, so those methods call ClearCell where needed, while rows
 * built with Clears empty the cell afterwards. A flight takes a pooled copy, tweens it to a target
 * and names its landing method, which updates a number or credit and gives the copy back. Objects
 * with several hits keep their cell and store the remaining count in a named child.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Kinds that are collected, give something, or lose a layer when their own cell is hit.</summary>
public partial class GamePlay
{
    /// <summary>In a level against the clock a move is worth so many seconds.</summary>
    private const int SecondsPerMove = 3;

    // ---- Time and moves ----

    private void ClearTimerBomb(ObjectHit hit)
    {
        // Remove is true only for a part that was listed as a bomb counter, so other children of
        // the object are left alone.
        foreach (var part in hit.Candy.Children)
            if (allBombCounter.Remove(part)) Destroy(part);
        ClearCell(hit.Cell, hit.Candy);
    }

    private void ClearExtraTime(ObjectHit hit)
    {
        // A text that is not a number adds 0 seconds; the cell is still cleared.
        AddTime(extraTime.TryParseInt(0));
        ClearCell(hit.Cell, hit.Candy);
    }

    /// <summary>A copy carries the moves to their text.</summary>
    private void ClearExtraMoves(ObjectHit hit)
    {
        var text = hit.Candy.TextOf(ShownNumber);
        // The first character is dropped, so "+5" gives "5". With no text, or one shorter than two
        // characters, the board's extraMove is used.
        var moves = text == null || text.Text.Length < 2 ? extraMove : text.Text[1..];
        var flying = Fly(hit, "_Fish_Moves");
        if (flying != null)
        {
            // The landing routine is handed only the copy, so the number travels in its tag and is
            // read there with TagNumber.
            flying.Tag = moves;
            InTheAir.Add(flying);
            var target = GamePlayUI.instance == null ? null : GamePlayUI.instance.txtMoves;
            // With no text to fly to, the landing routine starts at once, so the moves are still
            // credited.
            if (target == null) StartRoutine(destroyCandiesForMove(flying));
            else FlyTo(flying, target.Object, nameof(destroyCandiesForMove), flying);
        }

        ClearCell(hit.Cell, hit.Candy);
    }

    /// <summary>Credits the moves that an object has brought, and gives it back.</summary>
    public IEnumerator<Wait> destroyCandiesForMove(SceneObject candy)
    {
        InTheAir.Land(candy);
        // Moves that land after the game has ended, or once askedOnce is set, are not credited,
        // but the copy still shrinks and goes back.
        if (!gameOver && !gameComplete && !askedOnce) CreditMoves(candy.TagNumber());
        Tween.ScaleTo(candy, new TweenArgs { Scale = new Vector3(0, 0, 1), Time = 0.5f, Ease = Ease.Linear });
        yield return Wait.Seconds(0.55f);
        // The wait outlasts the 0.5 second shrink a little, and the copy may be gone by then.
        if (candy == null) yield break;
        // The tween left the scale at zero, and a pooled copy would be invisible on its next use.
        candy.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(candy);
    }

    /// <summary>Extra moves, wherever they come from. Against the clock they are seconds.</summary>
    public void CreditMoves(int moves)
    {
        if (mode == TimeMode)
        {
            // Five moves become 15 seconds, and the move counters below stay untouched.
            AddTime(moves * SecondsPerMove);
            return;
        }

        var screen = GamePlayUI.instance;
        if (screen == null) return;
        screen.moveCount += moves;
        screen.totalMoves += moves;
        // A move that is under way is off the number already; the last one has sent the panels away.
        var shown = ShownMoves(screen);
        screen.updateMovesCountText(shown + moves, true);
        if (shown == 0) screen.UpdateBottomPanelPosition();
        // The effect goes off only above five: crediting 5 to 1 gives 6 and hides it, crediting 2
        // to 3 leaves it as it is.
        if (screen.moveCount > 5) Object.ShowPart("GamePlayUI/StarBar/turn activate effect Loop", false);
    }

    // ---- Keys ----

    private void ClearKey(ObjectHit hit)
    {
        // Both flights start from the object's position, and the lock search compares its name, so
        // they come before ClearCell gives the object away.
        AddPoints(500, hit.Cell, hit.ColourText);
        if (IsOpen(Objective.Orders))
            foreach (var order in orderNo)
                if (order == OrderId.Cage) SendKeyToRow(hit);
        SendKeyToLock(hit);
        ClearCell(hit.Cell, hit.Candy);
    }

    private void SendKeyToRow(ObjectHit hit)
    {
        var row = $"{ObjectiveRow.OfOrder(OrderId.Cage)}/{ObjectiveRow.Icon}";
        var target = ObjectiveRootContainer == null ? null : ObjectiveRootContainer.Find(row);
        // The row is looked up first, so that no copy is taken from the pool when there is nowhere
        // to send it.
        if (target == null || FlyKey(hit) is not { } key) return;
        FlyTo(key, target, nameof(destroyCandiesForKey), key);
        // The row starts to swell at 0.45 seconds, just before the key lands at 0.5, and
        // resetTransforms then receives the row as its argument.
        Tween.PunchScale(target, new TweenArgs
        {
            Scale = new Vector3(1.1f, 1.1f, 0),
            Time = 0.5f,
            Delay = 0.45f,
            OnComplete = nameof(resetTransforms),
            OnCompleteTarget = Object,
            OnCompleteArgument = target,
        });
    }

    /// <summary>A key opens the lock of its colour that needs the fewest.</summary>
    private void SendKeyToLock(ObjectHit hit)
    {
        SceneObject? best = null;
        // Start value above the needs expected; a lock needing 9999 or more would not be picked.
        var fewest = 9999;
        foreach (var other in LockContainer)
        {
            // Locks of another colour, without a "hide" count or with a count of zero are passed
            // over.
            if (other == null || other.Colour() != hit.Colour || other.CountOf("hide") is not (> 0 and var needed)) continue;
            // The strict comparison keeps the first of equal locks: with needs 4, 2 and 2 the
            // second lock is taken.
            if (needed < fewest) (best, fewest) = (other, needed);
        }

        // The best lock must also bear the key's own name; if it does not, no other lock is tried.
        if (best == null || best.Name != hit.Candy.Name) return;
        if (FlyKey(hit) is { } key)
            FlyTo(key, best, nameof(destroyCandiesForLock), new collectCandyComplete(key, best.Find("main"), null, 0));
        // The real count drops at take-off, so another key sent before this one lands already sees
        // the lower need. The visible number follows in destroyCandiesForLock.
        best.SetCount("hide", fewest - 1);
        if (fewest > 1) return;
        // The last key takes the number away at once and queues the lock, without waiting for the
        // flight to end.
        Destroy(best.Find("main"));
        locksReadyToBlast.AddOnce(best);
    }

    private SceneObject? FlyKey(ObjectHit hit)
    {
        var key = Fly(hit, "_key");
        // Growing and shrinking take 0.25 seconds each, which together fill the 0.5 second flight
        // of FlyTo.
        if (key != null) key.DoScale(1.25f, 0.25f).SetEase(Ease.Linear).OnComplete(() => key.DoScale(0.5f, 0.25f).SetEase(Ease.Linear));
        return key;
    }

    /// <summary>
    /// FlyTo gets this method by name, so its one parameter must match the argument handed over
    /// with the flight.
    /// </summary>
    public void destroyCandiesForKey(SceneObject candy) => ParticleSpawner.ParticlePool.Despawn(candy);

    public void destroyCandiesForLock(collectCandyComplete ccc)
    {
        // For the last key the number was already destroyed at take-off, hence the check; the copy
        // goes back in either case.
        if (ccc.targetObj != null)
        {
            Trigger(ccc.targetObj.Parent, "LockObj", "hit");
            StartClip(getSound("Lock-KeySounds", "key_in_bag"));
            var text = ccc.targetObj.Get<TextView>();
            // "3" becomes "2". A "1", or a text that is missing or not a number, falls below one
            // and the number is removed.
            var left = (text == null ? 0 : text.Text.TryParseInt(0)) - 1;
            if (left < 1) Destroy(ccc.targetObj);
            else text!.Text = left.ToString(CultureInfo.InvariantCulture);
        }

        ParticleSpawner.ParticlePool.Despawn(ccc.candySmall);
    }

    // ---- Flights ----

    /// <summary>A copy in front of the board that shows the object's colour in another form.</summary>
    private SceneObject? Fly(ObjectHit hit, string pictureEnding)
    {
        // The board position is scaled by aspectDiff in x and y, while z is fixed. Null comes back
        // when the pool gives no copy, and callers must check for it.
        var place = hit.Candy.Position;
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1",
            position: new Vector3(place.X * aspectDiff, place.Y * aspectDiff, -7.5f));
        if (copy == null) return null;
        // The picture name is put together from prefix, colour and ending, as in "Candy_3_key"; a
        // new ending needs pictures with matching names.
        SetPicture(copy, BoardObject.CandyPrefix + hit.ColourText + pictureEnding);
        copy.SetLayer(FlightLayer, withChildren: true);
        // Key copies go back to the pool at half size, so the full size is set again here.
        copy.LocalScale = Vector3.One;
        return copy;
    }

    /// <summary>
    /// The target's place is read once at take-off, so a target that moves later is not followed.
    /// Only x and y are tweened, and the copy keeps its depth.
    /// </summary>
    private void FlyTo(SceneObject flying, SceneObject target, string arrival, object argument) =>
        Tween.MoveTo(flying, new TweenArgs
        {
            X = target.Position.X,
            Y = target.Position.Y,
            Time = 0.5f,
            Ease = Ease.Linear,
            OnComplete = arrival,
            OnCompleteTarget = Object,
            OnCompleteArgument = argument,
        });

    // ---- Flowers and drops take a new colour on their way back ----

    private void ClearFlower(ObjectHit hit)
    {
        // Both counters run before the repaint, while the object still has the colour it was hit
        // with.
        UpdateCandyCounter(hit.Cell, false);
        UpdateNewCandyCounter(hit.Cell, false);
        StartClip(GamePlaySounds.instance.cookieBreak);
        changeCandyColor(hit.Candy, getCandyAsPerProb(), true);
        ClearCell(hit.Cell, hit.Candy);
    }

    private void ClearWaterDrop(ObjectHit hit)
    {
        // ClearCell replaces the block code with its emptied form, so the code is kept here and
        // put back afterwards; the cell under a drop stays what it was.
        var code = hit.Cell._BlockType;
        changeCandyColor(hit.Candy, getCandyAsPerProb(), true);
        ClearCell(hit.Cell, hit.Candy);
        hit.Cell._BlockType = code;
    }

    // ---- Toys, ice cream, counters, ghosts, doughnuts ----

    private void FreeWobbleToy(ObjectHit hit)
    {
        // A toy freed by another object's blast earns 1000, any other hit 1500.
        AddPoints(hit.FromBlast ? 1000 : 1500, hit.Cell, hit.ColourText);
        objBCounter++;
        StartClip(getSound("WobbleToySounds", "Wobble_Toy"));
        var particles = hit.Candy.Find("WobbleToyParticles");
        if (particles == null) return;
        // The particles move to the board first, because the Clears row recycles the toy right
        // after this method; they then live for three seconds.
        particles.SetParent(Object);
        particles.ShowPart("wobble" + hit.ColourText, true);
        Destroy(particles, 3);
    }

    private void CollectIceCream(ObjectHit hit)
    {
        // After the level is complete the filler is left alone, but the counter below still rises.
        if (!gameComplete) CollectIceCreamFiller(hit.Cell);
        icecreamCounter++;
    }

    private void CountCounter(ObjectHit hit)
    {
        AddPoints(2500, hit.Cell);
        counterObjContainer.Remove(hit.Candy);
    }

    private void CollectGhost(ObjectHit hit)
    {
        // Cells in collectedToOneBlocks get no trail or sound of their own; the tournament counter
        // below runs for them too.
        if (!collectedToOneBlocks.Contains(hit.Cell))
        {
            var ghost = hit.Candy.Find(BoardObject.Ghost);
            // The tag of the ghost part chooses both the trail and the sound; it is empty when
            // there is no such part.
            var goodies = ghost == null ? "" : ghost.Tag;
            if (ghost != null)
                GhostParticleSpawner.ParticlePool.Spawn("Easter_trail_" + goodies, position: hit.Candy.Position with { Z = -1 });
            if (GamePlayUI.instance != null && GamePlayUI.instance.isPowerInUse) SetGhostParticle(hit.Cell._Block.Position, 1);
            ghostSounds(goodies);
        }

        if (ShowGhostTournamentParticle) ProcessSeasonTournamentCounter();
    }

    private IEnumerator<Wait> CollectDoughnut(ObjectHit hit)
    {
        if (!collectedToOneBlocks.Contains(hit.Cell))
            ParticleSpawner.ParticlePool.Spawn("Doughnut_Destory_" + hit.ColourText, position: hit.Candy.Position with { Z = hit.Candy.Position.Z - 1 });
        // A doughnut in a finished honeycomb skips the collecting animation and its 0.1 second
        // wait.
        if (!completedHoneyComb.Contains(hit.Candy))
        {
            yield return Wait.Seconds(0.1f);
            // The cell may have changed during the wait, so its object and picture are looked up
            // anew.
            if (hit.Cell._Candy != null && hit.Cell._Candy.Get<Visual>() != null) collectAnim(hit.Cell);
        }

        ClearCell(hit.Cell, hit.Candy);
        // The cell is already empty here; the pause only holds back DestroyThisCandy, which waits
        // for these steps.
        yield return Wait.Seconds(0.4f);
    }

    // ---- Layers and counts ----

    private void HitLicorice(ObjectHit hit)
    {
        // No count means a plain licorice that goes with one hit. With two layers the first hit
        // gives 250 points and leaves count 1, and the second removes it for 500. Other counts
        // change nothing.
        switch (hit.Candy.CountOf("layer"))
        {
            case null:
                destroyLicorice(hit.Cell, hit.Candy, false);
                break;
            case 1:
                destroyLicorice(hit.Cell, hit.Candy, true);
                break;
            case 2:
                StartClip(GamePlaySounds.instance.TwoLayerShellBreakingSound);
                ParticleSpawner.ParticlePool.Spawn("Shell_2layer_break", position: hit.Candy.Position with { Z = -1 });
                SetPicture(hit.Candy, "Licorice");
                hit.Candy.SetCount("layer", 1);
                AddPoints(250, hit.Cell);
                break;
        }
    }

    /// <summary>Removes a licorice; the last of two layers never breaks like a coloured shell.</summary>
    public void destroyLicorice(BlockManager b, SceneObject _Candy, bool isLayered)
    {
        ObjectBreakCounter++;
        UpdateCandyCounter(b, false);
        UpdateNewCandyCounter(b, false);
        // The plain name is set before ClearCell passes the object on for recycling.
        _Candy.Name = _Candy.PlainName();
        var picture = _Candy.Get<Visual>();
        if (picture != null) picture.Enabled = false;
        AddPoints(500, b);

        var place = b._Block.Position with { Z = b._Block.Position.Z - 1 };
        // A coloured shell is counted and uses its own splinters; without one, or after the last
        // of two layers, the pooled effect is shown.
        if (!isLayered && _Candy.Find("ColorShell") != null)
        {
            ColodShellCounter++;
            var splinters = _Candy.Find("ColorShell/Shell_break");
            if (splinters != null)
            {
                // The splinters leave the licorice so that they are not recycled with it.
                splinters.SetParent(Object);
                splinters.Position = place;
                splinters.SetActive(true);
                Destroy(splinters, 3);
            }
        }
        else
        {
            ParticleSpawner.ParticlePool.Spawn("Shell_break-blue", position: place);
        }

        StartClip(GamePlaySounds.instance.shellBlastSound, limit: true);
        ClearCell(b, _Candy);
    }

    /// <summary>A gift box opens with the last of its hits.</summary>
    private void HitGiftBox(SceneObject gift)
    {
        // A count of 2 drops to 1 and the box stays; a count of 1 drops to 0 and queues it. A box
        // without a count is queued by its first hit.
        if (gift.CountOf("main") is { } count)
        {
            gift.SetCount("main", count - 1);
            if (count > 1) return;
            Destroy(gift.Find("main"));
        }

        generateSurprisePower.AddOnce(gift);
    }

    private void HitPartyPack(BlockManager cell)
    {
        if (cell.IsPlayable) CountDownPartyPack(cell);
    }

    /// <summary>A party pack opens at half its count and gives what is in it at the end.</summary>
    private void CountDownPartyPack(BlockManager cell)
    {
        var pack = cell._Candy;
        if (pack == null || pack.CountOf("main") is not { } count) return;
        count--;
        // Whole division: a total of 5 opens with 2 left. A total of 1 opens and is queued in the
        // same hit, and a pack without a total never shows the open picture.
        if (pack.CountOf("total") / 2 == count)
        {
            SetPicture(pack, "party-pack-open");
            Destroy(pack.Find("spleshObj"));
            var open = Templates.Load("GamePlay/gift open")?.Spawn(pack);
            if (open != null)
            {
                // The new part takes over the name of the one just destroyed, so that later
                // lookups find it.
                open.Name = "spleshObj";
                open.LocalPosition = new Vector3(0.2f, -0.25f, -0.5f);
            }
        }

        pack.SetCount("main", count);
        if (count > 0) return;
        pack.ShowPart("main", false);
        // The pack keeps its cell and waits in the list, which holds it only once.
        generatePartypack.AddOnce(pack);
    }
}
