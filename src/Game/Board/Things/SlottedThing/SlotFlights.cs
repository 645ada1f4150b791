using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets cleared sweets fly into the slots of cakes and bombs (see <see cref="SlottedThing"/>). Each landing lowers the
/// number on its slot, and a slot that needs nothing more bursts.
/// </summary>
public sealed class SlotFlights : BoardThing
{
    /// <summary>Seconds that the first sweet of a step flies, and how much longer the last one flies.</summary>
    private const float ShortestTime = 0.3f,
        LongestDelay = 1.2f;

    internal const float LongestTime = ShortestTime + LongestDelay;

    /// <summary>
    /// How much longer the next sweet of this step flies than the first one, so that they arrive one after the other.
    /// </summary>
    [PerStep]
    private float slotDelay;

    /// <summary>
    /// The size of each slot while nothing swells it. It is noted with the first sweet: a later one may arrive while
    /// the slot is larger.
    /// </summary>
    private readonly Dictionary<SceneObject, Vector3> originalSizes = [];

    /// <summary>
    /// A sweet has been cleared, which may count for more than one. Each unit goes to the cake or bomb that
    /// needs the fewest of the colour.
    /// </summary>
    /// <param name="things">Cakes, or bombs.</param>
    internal void Feed(SceneObject sweet, List<SlottedThing> things)
    {
        if (things.Count == 0)
            return;
        var colour = sweet.Colour();
        for (var units = SweetBadge.UnitsOf(sweet); units > 0; units--)
        {
            var next = things.Where(thing => thing.CountNeeded(colour) > 0).MinBy(thing => thing.CountNeeded(colour));
            if (next?.AddSweet(colour) is { } slot)
                Send(sweet, slot);
        }
    }

    /// <summary>The hammer strikes a cake box or a bomb, which counts as one sweet. Nothing flies.</summary>
    internal void Strike(SlottedThing thing)
    {
        if (thing.AddStrike() is { } slot)
            LowerNumber(slot);
    }

    /// <summary>Lets a copy of a sweet fly into a slot.</summary>
    private void Send(SceneObject sweet, SceneObject slot)
    {
        if (Board.SweetCopies.Replace(sweet, FlightDepth, themed: true) is not { } copy)
        {
            LowerNumber(slot);
            return;
        }

        var time = ShortestTime + slotDelay;
        copy.DoScale(0.5f, time).SetEase(Ease.Linear);
        copy.DoMove(slot.Position.AsVector2(), time).SetEase(Ease.Linear).OnComplete(Land);
        DelayNextSweet();

        void Land()
        {
            if (slot != null)
                LowerNumber(slot);
            copy.LocalScale = Vector3.One;
            ParticleSpawner.ParticlePool.Despawn(copy);
        }
    }

    /// <summary>After a dozen sweets the next one flies with the first again, so that nobody waits too long.</summary>
    private void DelayNextSweet()
    {
        const float stagger = 0.1f;
        slotDelay += stagger;
        if (slotDelay > LongestDelay)
            slotDelay = 0;
    }

    // ---- The slot ----

    /// <summary>A sweet has landed in a slot, or the hammer has struck it.</summary>
    internal void LowerNumber(SceneObject slot)
    {
        if (slot.FindText(LabelPart) is not { } number)
            return;
        // The thing itself is ahead of this number: it counts each sweet as soon as it sets out.
        var left = Math.Max(number.Text.ToIntOrDefault(0) - 1, 0);
        number.Text = FormatNumber(left);
        number.Object.SetActive(left > 0);
        PlaySound(Board.BoardSounds.NextArrivalSound());
        Swell(slot, burstsThen: left == 0);
    }

    private void Swell(SceneObject slot, bool burstsThen)
    {
        originalSizes.TryAdd(slot, slot.LocalScale);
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
        slot.LocalScale = originalSizes.GetValueOrDefault(slot, slot.LocalScale);
        if (burstsThen)
            Burst(slot);
    }

    private void Burst(SceneObject slot)
    {
        var (effect, sound) = SlottedFigure.BurstOf(slot);
        slot.SetActive(false);
        PlaySound(sound);
        ParticleSpawner.ParticlePool.Spawn(effect, position: slot.Position - new Vector3(0, 0, 2));
    }
}
