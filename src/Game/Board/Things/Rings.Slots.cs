using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Sweets on their way into the slots of cakes and bombs (see <see cref="Ring"/>). Each landing lowers the number on
/// its slot, and a slot that needs nothing more bursts.
/// </summary>
public sealed partial class Rings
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

    internal void SendIntoSlot(SceneObject piece, SceneObject slot, int units)
    {
        const float time = 0.3f,
            stagger = 0.1f,
            longestDelay = 1.2f;
        var counter = slot.Find(ShownNumber);
        if (SmallCopy(piece, FlightDepth, themed: true) is not { } copy)
        {
            LandInSlot(new FlightArrival(null, counter, units));
            return;
        }

        var place = slot.Find(Need) is { } middle ? middle.Position : slot.Position;
        copy.DoScale(0.5f, slotDelay + time).SetEase(Ease.Linear);
        copy.DoMove(new Vector2(place.X, place.Y), slotDelay + time)
            .SetEase(Ease.Linear)
            .OnComplete(() => LandInSlot(new FlightArrival(copy, counter, units)));
        slotDelay = slotDelay + stagger > longestDelay ? 0 : slotDelay + stagger;
    }

    /// <summary>A sweet has landed in a slot, or the hammer has struck it.</summary>
    /// <param name="arrival">Its target is the number on the slot. After a strike there is no copy.</param>
    public void LandInSlot(FlightArrival arrival)
    {
        var counter = arrival.Target;
        if (counter != null && counter.Get<TextView>() is { } text && counter.Parent is { } slot)
        {
            // More may come than the slot still shows.
            var left = Math.Max(text.Text.ToIntOrDefault(0) - Math.Max(arrival.Count, 1), 0);
            text.Text = Digits(left);
            if (left < 1)
                counter.SetActive(false);
            StartRoutine(Board.BoardSounds.PlayClip(Board.BoardSounds.GetArrivalSound()));
            slotSizes.TryAdd(slot, slot.LocalScale);
            Tween
                .PunchScale(
                    slot,
                    new TweenArgs
                    {
                        Scale = new Vector3(0.2f, 0.2f, 0),
                        Time = 0.5f,
                        Ease = Ease.Linear,
                    }
                )
                .OnComplete(() => BurstFullSlot(new FlightArrival(null, slot, left)));
        }

        if (arrival.FlyingCopy == null)
            return;
        arrival.FlyingCopy.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(arrival.FlyingCopy);
    }

    /// <summary>A slot that needs nothing more bursts in its colour.</summary>
    private void BurstFullSlot(FlightArrival arrival)
    {
        var slot = arrival.Target;
        if (slot == null)
            return;
        slot.LocalScale = slotSizes.GetValueOrDefault(slot, slot.LocalScale);
        if (arrival.Count > 0 || !slot.ActiveSelf)
            return;
        var isBomb = slot.Parent != null && slot.Parent.Find(Ring.BombMark) != null;
        var colour = slot.Get<SpriteView>() is { Sprite: [.., var digit] } ? digit : '1';
        slot.SetActive(false);
        var sounds = BoardClips.Instance;
        StartRoutine(Board.BoardSounds.PlayClip(isBomb ? sounds.BigBombBurgerBreak : sounds.RingSlotBurst));
        var place = slot.Find(Need) is { } middle ? middle.Position : slot.Position;
        ParticleSpawner.ParticlePool.Spawn(
            (isBomb ? "cookie_bomb_" : "balloonBlast") + colour,
            position: place - new Vector3(0, 0, 2)
        );
    }
}
