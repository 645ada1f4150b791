using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets cleared sweets fly into the slots of cakes and bombs (see <see cref="Ring"/>). Each landing lowers the number
/// on its slot, and a slot that needs nothing more bursts.
/// </summary>
public sealed class RingSlotFlights : ThingOnBoard
{
    /// <summary>
    /// How much longer the next sweet of this step flies than the first one, so that they arrive one after the other.
    /// </summary>
    [PerStep]
    private float slotDelay;

    /// <summary>
    /// The size of each slot before its first sweet. A slot swells at each landing, and one that comes meanwhile would
    /// leave it too large.
    /// </summary>
    private readonly Dictionary<SceneObject, Vector3> slotSizes = [];

    /// <summary>
    /// A sweet has been cleared, which may count for more than one. Each unit goes to the ring that needs the fewest of
    /// the colour.
    /// </summary>
    /// <param name="rings">Cakes, or bombs.</param>
    internal static void Feed(SceneObject piece, List<Ring> rings)
    {
        if (rings.Count == 0)
            return;
        var colour = piece.Colour();
        for (var units = SweetBadge.UnitsOf(piece); units > 0; units--)
        {
            var next = rings.Where(ring => ring.CountNeeded(colour) > 0).MinBy(ring => ring.CountNeeded(colour));
            next?.FillSlot(colour, piece);
        }
    }

    internal void Send(SceneObject piece, SceneObject slot)
    {
        const float time = 0.3f,
            stagger = 0.1f,
            longestDelay = 1.2f;
        var flight = time + slotDelay;
        var counter = slot.Find(ShownNumber);
        if (Board.SweetCopies.Replace(piece, FlightDepth, themed: true) is not { } copy)
        {
            Land(new FlightArrival(null, counter));
            return;
        }

        var place = slot.Position;
        copy.DoScale(0.5f, flight).SetEase(Ease.Linear);
        copy.DoMove(new Vector2(place.X, place.Y), flight)
            .SetEase(Ease.Linear)
            .OnComplete(() => Land(new FlightArrival(copy, counter)));
        slotDelay += stagger;
        // After a dozen sweets the next one flies with the first again, so that nobody waits too long.
        if (slotDelay > longestDelay)
            slotDelay = 0;
    }

    /// <summary>A sweet has landed in a slot, or the hammer has struck it.</summary>
    /// <param name="arrival">Its target is the number on the slot. After a strike there is no copy.</param>
    public void Land(FlightArrival arrival)
    {
        if (arrival.Target != null)
            CountLanding(arrival.Target);
        if (arrival.FlyingCopy == null)
            return;
        arrival.FlyingCopy.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(arrival.FlyingCopy);
    }

    private void CountLanding(SceneObject counter)
    {
        if (counter.Get<TextView>() is not { } text || counter.Parent is not { } slot)
            return;
        var left = Math.Max(text.Text.ToIntOrDefault(0) - 1, 0);
        var isFull = left == 0;
        text.Text = Digits(left);
        if (isFull)
            counter.SetActive(false);
        StartRoutine(Board.BoardSounds.PlayClip(Board.BoardSounds.NextArrivalClip()));
        Swell(slot, burstsThen: isFull);
    }

    private void Swell(SceneObject slot, bool burstsThen)
    {
        slotSizes.TryAdd(slot, slot.LocalScale);
        var swelling = new TweenArgs
        {
            Scale = new Vector3(0.2f, 0.2f, 0),
            Time = 0.5f,
            Ease = Ease.Linear,
        };
        Tween.PunchScale(slot, swelling).OnComplete(() => EndSwelling(slot, burstsThen));
    }

    private void EndSwelling(SceneObject slot, bool burstsThen)
    {
        if (slot == null)
            return;
        slot.LocalScale = slotSizes.GetValueOrDefault(slot, slot.LocalScale);
        // Another sweet that landed at the same time may have made it burst.
        if (burstsThen && slot.ActiveSelf)
            Burst(slot);
    }

    /// <summary>A full slot bursts in its colour.</summary>
    private void Burst(SceneObject slot)
    {
        var isBomb = slot.Parent != null && slot.Parent.Find(RingFigure.BombMark) != null;
        var colour = RingFigure.ColourOfSlot(slot);
        slot.SetActive(false);
        var sounds = BoardClips.Instance;
        StartRoutine(Board.BoardSounds.PlayClip(isBomb ? sounds.BigBombBurgerBreak : sounds.RingSlotBurst));
        var burst = (isBomb ? "cookie_bomb_" : "balloonBlast") + colour;
        ParticleSpawner.ParticlePool.Spawn(burst, position: slot.Position - new Vector3(0, 0, 2));
    }
}
