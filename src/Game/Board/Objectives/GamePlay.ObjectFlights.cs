/*
 * Runs the last leg of collecting: an object or its copy is sent along a tweened path to its
 * objective icon, and the tween calls an arrival method with a collectCandyComplete that carries
 * the object and its target. Most arrivals go through TakeIn, which shows the burst, sets off the
 * icon and destroys the object; the diamond, the fish and the locker cake have arrival steps of
 * their own. Diamonds, fish and jars also update counters or rows on landing. The helpers at the
 * end prepare pooled copies and return them clean.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Objects that fly to their row, and what happens when they land. Each tween names the method that takes its object in;
/// these differ only in what they show.
/// </summary>
public partial class GamePlay
{
    /// <summary>
    /// The first is an effect spawned from the particle pool; the other two are triggers that
    /// ShowArrival passes on for the icon.
    /// </summary>
    private const string ArrivalBurst = "objective collect1", IconPop = "ObjAnim", IconHit = "cakeHitAnim";

    // ---- Flights ----

    /// <summary>The ice cube of a full tray.</summary>
    public void collectIce(BlockManager b)
    {
        var panel = GamePlayUI.instance!.ObjectiveRoot;
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1",
            position: new Vector3(b._Block.Position.X * aspectDiff, b._Block.Position.Y * aspectDiff, -7.5f));
        if (copy == null || panel == null) return;
        // Reset comes before the picture and the trail, because a pooled copy may still carry the
        // scale, angle or tween of an earlier flight.
        ResetCopy(copy);
        SetPicture(copy, "ice-tray");
        AddTrail(copy);
        Tween.MoveTo(copy, new TweenArgs
        {
            Path = WayTo(copy.Position, panel.Position - new Vector3(0.25f, 0, 0)),
            Speed = 10,
            Ease = Ease.OutSine,
            IgnoreTimeScale = true,
            OnComplete = nameof(destroyCollectCandy),
            OnCompleteTarget = Object,
            OnCompleteArgument = new collectCandyComplete(copy, panel, null, 0),
        });
        // Touch opens as soon as the cube is on its way, not when it lands.
        DataBaseManager.allowTouch = true;
    }

    /// <summary>The ice cream of a full cup.</summary>
    public void CollectIceCreamFiller(BlockManager block)
    {
        var icon = IconOf(OrderId.IceCream);
        if (icon == null || block._Candy == null) return;
        // The points are given before the copy is made, so they count even if the template cannot
        // be loaded; without an icon or a candy there are none.
        AddScore(5000, Vector3.Zero, "-1", 0);
        var colour = block._Candy.Colour();
        var copy = Templates.Load("Prefabs/GamePlay/CollectIceCreamFiller")?.Spawn(Object);
        if (copy == null) return;
        copy.Position = block._Block.Position with { Z = copy.Position.Z };
        SetPicture(copy, BoardObject.CandyName(colour) + "_Cherry");
        StartClip(GamePlaySounds.instance.YogurtMachineIceCreamMoving, 0.5f);
        // The first way point lies to the lower left on an upright screen, otherwise one unit
        // straight up.
        var start = copy.Position + (IsUpright ? new Vector3(-0.5f, -0.3f, 0) : Vector3.UnitY);
        Tween.MoveTo(copy, new TweenArgs
        {
            Path = [start, new Vector3(icon.Position.X, icon.Position.Y - 0.25f, copy.Position.Z)],
            Time = 1,
            Ease = Ease.Linear,
            IgnoreTimeScale = true,
            OnComplete = nameof(destroyCollectParachute),
            OnCompleteTarget = Object,
            OnCompleteArgument = new collectCandyComplete(copy, icon, null, 0),
        });
        // Growing for 0.7 s leaves 0.3 s of the one-second flight for shrinking.
        GrowInFlight(copy, 0.7f);
    }

    /// <summary>A broken bag. Each one of a move flies a little longer, so that they arrive one after the other.</summary>
    public IEnumerator<Wait> CollectCandyBag(BlockManager block, SceneObject candySmall)
    {
        var icon = IconOf(OrderId.CandyBag);
        if (icon == null)
        {
            // With no row to fly to, the bag is still removed, one frame later.
            yield return Wait.Frame;
            Destroy(candySmall);
            yield break;
        }

        var way = WayTo(candySmall.Position, icon.Position - new Vector3(0, 0.3f, 0));
        // Flight time climbs by 0.1 s per bag, such as 0.6 to 0.7, and starts again at 0.6 once it
        // has reached 2.4.
        speedCount = speedCount < 2.4f ? speedCount + 0.1f : 0.6f;
        yield return Wait.Seconds(0.2f);
        // The bag may have been destroyed during the wait.
        if (candySmall == null) yield break;
        foreach (var part in (string[])["candy_bag_change-1", "LightningBolt1", "LightningBolt2", "LightningBolt3"])
            candySmall.ShowPart(part, false);
        if (candySmall.Get<StateAnimator>() is { } animator) animator.Enabled = false;
        // Both tweens last speedCount seconds, so the bag is down to half size just as it lands.
        Tween.ScaleTo(candySmall, new TweenArgs { Scale = new Vector3(0.5f, 0.5f, 1), Time = speedCount, Ease = Ease.InCubic });
        Tween.MoveTo(candySmall, new TweenArgs
        {
            Path = way,
            Time = speedCount,
            Ease = Ease.OutSine,
            IgnoreTimeScale = true,
            OnComplete = nameof(destroyCollectCandyBag),
            OnCompleteTarget = Object,
            OnCompleteArgument = new collectCandyComplete(candySmall, icon, null, 0),
        });
    }

    // ---- Arrivals ----

    /// <summary>The gift of a colour diamond.</summary>
    public void destroyCollectCandyDiamond(collectCandyComplete ccc)
    {
        // Must run before the Destroy below, as the colour is read from the picture of the copy.
        if (ccc.candySmall != null) CountLanded(ccc, ccc.candySmall);
        ShowArrival(ccc, IconHit);
        if (ccc.targetObj != null && ccc.targetObj.Get<StateAnimator>() is { } animator) animator.Speed = 3;
        Destroy(ccc.candySmall);
        // A finished level keeps its touch state; only a running one gets touch back here.
        if (!gameComplete && !gameOver) DataBaseManager.instance.EnableAllowTouch();
    }

    /// <summary>An ingredient counts when it lands.</summary>
    public IEnumerator<Wait> destroyCollectFish(collectCandyComplete ccc)
    {
        if (ccc.targetObj != null) objectiveHitAnim(ccc.targetObj.Parent);
        Destroy(ccc.candySmall);
        // The counter stops at zero, so a surplus landing cannot make it negative, though it runs
        // CloseIfWon again.
        ingCounter = Math.Max(ingCounter - 1, 0);
        UpdateAmount(Objective.Ingredients, ingCounter, ingTxt);
        if (ingCounter < 1) yield return StartRoutine(CloseIfWon());
    }

    /// <summary>A cherry or an ice cream.</summary>
    public void destroyCollectParachute(collectCandyComplete ccc) => TakeIn(ccc);

    /// <summary>A full jar counts when it arrives.</summary>
    public void destroyCollectJar(collectCandyComplete ccc)
    {
        if (IsOpen(Objective.Orders))
        {
            // Finished rows are gathered first and removed after the loop, so that the row indexes
            // stay valid while it runs.
            List<int> finished = [];
            for (var row = 0; row < orderNo.Count; row++)
                if (orderNo[row] == OrderId.PretzelJar) UpdateOrderStatus(row, jarCounter, jarObjTxt, finished, true);
            if (finished.Count > 0) RemoveOrders(finished);
        }

        TakeIn(ccc, IconHit);
    }

    /// <summary>What was in a cage or an oven.</summary>
    public void destroyCollectSmallOCCommon(collectCandyComplete ccc) => TakeIn(ccc, IconHit);

    public void destroyCollectibles(collectCandyComplete ccc) => TakeIn(ccc, IconHit);

    public void destroyJellyMonster(collectCandyComplete ccc) => TakeIn(ccc);

    public void destroyCollectCandyBag(collectCandyComplete ccc) => TakeIn(ccc, IconPop);

    /// <summary>A locker cake is there at once.</summary>
    public void DestroyAndCollectAnim(collectCandyComplete ccc)
    {
        BurstAt(ccc.candySmall);
        StartClip(GetObjHitSound());
        // There is no flight, so the icon itself swells to 1.3 within 0.3 s in place of a trigger
        // and a row burst.
        if (ccc.targetObj != null) ccc.targetObj.DoScale(new Vector3(1.3f), 0.3f);
        Destroy(ccc.candySmall);
    }

    private void TakeIn(collectCandyComplete ccc, string trigger = "")
    {
        BurstAt(ccc.candySmall);
        // Sound and icon react even if the object is already gone; only the clean-up after this
        // needs it.
        ShowArrival(ccc, trigger);
        if (ccc.candySmall == null) return;
        // Its trail dies away by itself.
        foreach (var trail in ccc.candySmall.Children)
        {
            // Moved out of the object before that is destroyed, or the trail would vanish with it.
            // Every child is treated as a trail.
            trail.SetParent(Object);
            StartRoutine(destroyTrails(trail, true));
        }

        Destroy(ccc.candySmall);
    }

    private void ShowArrival(collectCandyComplete ccc, string trigger = "")
    {
        // Heard even without a target. An empty trigger leaves the icon still and shows only the
        // burst at its row.
        StartClip(GetObjHitSound());
        if (ccc.targetObj == null) return;
        if (trigger.Length > 0) Trigger(ccc.targetObj.Parent, ccc.targetObj.Name, trigger);
        objectiveHitAnim(ccc.targetObj.Parent);
    }

    public void objectiveHitAnim(SceneObject? obj)
    {
        if (obj != null) ParticleSpawner.ParticlePool.Spawn(ArrivalBurst, position: obj.Position - new Vector3(0, 0.25f, 2));
    }

    private static void BurstAt(SceneObject? copy)
    {
        if (copy != null) ParticleSpawner.ParticlePool.Spawn(ArrivalBurst, position: copy.Position + new Vector3(0, 0, 0.1f));
    }

    public IEnumerator<Wait> destroyTrails(SceneObject? trail, bool despawn)
    {
        yield return Wait.Seconds(0.1f);
        // True hands the trail back to the pool for reuse, false destroys it.
        if (despawn) ParticleSpawner.ParticlePool.Despawn(trail);
        else Destroy(trail);
    }

    /// <summary>Clean, without its trail, and ready for the next flight.</summary>
    private static void ReturnCopy(SceneObject copy)
    {
        // Trails leave first, or they would enter the pool as children of the copy and show up in
        // its next flight.
        foreach (var trail in copy.Children) ParticleSpawner.ParticlePool.Despawn(trail);
        ResetCopy(copy);
        // The same name that collectIce spawns by.
        copy.Name = "Candy_1";
        ParticleSpawner.ParticlePool.Despawn(copy);
    }

    private static void AddTrail(SceneObject copy)
    {
        var trail = ParticleSpawner.ParticlePool.Spawn(SmokeTrail, copy);
        if (trail != null) trail.LocalPosition = new Vector3(0, 0, 0.001f);
        // Set after the trail is attached, so that the trail gets the flight layer too.
        copy.SetLayer(FlightLayer, withChildren: true);
    }

    /// <summary>
    /// Two way points: a swing to the lower left, then the goal at the depth of the start. From (2,
    /// 1, -7.5) to (0, 4, 0) gives (1.5, 0.7, -7.5) and (0, 4, -7.5).
    /// </summary>
    private static Vector3[] WayTo(Vector3 start, Vector3 end) =>
        [start - new Vector3(0.5f, 0.3f, 0), end with { Z = start.Z }];

    /// <summary>
    /// Null while there are no rows; callers then skip the flight.
    /// </summary>
    private SceneObject? IconOf(int order) => ObjectiveRootContainer == null ? null
        : ObjectiveRootContainer.Find($"{ObjectiveRow.OfOrder(order)}/{ObjectiveRow.Icon}");
}
