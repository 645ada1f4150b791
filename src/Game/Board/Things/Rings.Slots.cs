using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Sweets on their way into the slots of rings.</summary>
public sealed partial class Rings
{
    /// <summary>Those of one step arrive one after the other.</summary>
    [PerStep]
    private float delayForRinggg;

    /// <summary>The size of each slot before its first sweet.</summary>
    private readonly Dictionary<SceneObject, Vector3> slotSizes = [];

    /// <summary>Those of one step arrive one after the other.</summary>
    internal void SendIntoSlot(SceneObject candy, SceneObject slot, int units)
    {
        const float time = 0.3f, stagger = 0.1f, longestDelay = 1.2f;
        var counter = slot.Find(ShownNumber);
        if (SmallCopy(candy, FlightDepth, themed: true) is not { } copy)
        {
            destroyCandiesRing(new collectCandyComplete(null, counter, null, units));
            return;
        }

        var place = slot.Find(Need) is { } middle ? middle.Position : slot.Position;
        copy.DoScale(0.5f, delayForRinggg + time).SetEase(Ease.Linear);
        copy.DoMove(new Vector2(place.X, place.Y), delayForRinggg + time).SetEase(Ease.Linear)
            .OnComplete(() => destroyCandiesRing(new collectCandyComplete(copy, counter, null, units)));
        delayForRinggg = delayForRinggg + stagger > longestDelay ? 0 : delayForRinggg + stagger;
    }

    /// <summary>A sweet has landed in a slot, or a power has struck it.</summary>
    public void destroyCandiesRing(collectCandyComplete ccc)
    {
        var counter = ccc.targetObj;
        if (counter != null && counter.Get<TextView>() is { } text && counter.Parent is { } slot)
        {
            // More than it still shows: it bursts all the same.
            var left = Math.Max(text.Text.TryParseInt(0) - Math.Max(ccc.countToReduce, 1), 0);
            text.Text = Digits(left);
            if (left < 1) counter.SetActive(false);
            StartRoutine(Board.BoardSounds.PlayClip(Board.BoardSounds.GetObjHitSound()));
            slotSizes.TryAdd(slot, slot.LocalScale);
            Tween.PunchScale(slot, new TweenArgs
            {
                Scale = new Vector3(0.2f, 0.2f, 0),
                Time = 0.5f,
                Ease = Ease.Linear,
            }).OnComplete(() => destroyBombAfterPunch(new collectCandyComplete(null, slot, null, left)));
        }

        if (ccc.candySmall == null) return;
        ccc.candySmall.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(ccc.candySmall);
    }

    /// <summary>A slot that needs nothing more bursts in its colour.</summary>
    private void destroyBombAfterPunch(collectCandyComplete ccc)
    {
        var slot = ccc.targetObj;
        if (slot == null) return;
        slot.LocalScale = slotSizes.GetValueOrDefault(slot, slot.LocalScale);
        if (ccc.countToReduce > 0 || !slot.ActiveSelf) return;
        var isBomb = slot.Parent != null && slot.Parent.Find(RingggManager.BombMark) != null;
        var colour = slot.Get<SpriteView>() is { Sprite: [.., var digit] } ? digit : '1';
        slot.SetActive(false);
        var sounds = GamePlaySounds.instance;
        StartRoutine(Board.BoardSounds.PlayClip(isBomb ? sounds.bigBombBurgerBreak : sounds.partyModeBalloonBlast));
        var place = slot.Find(Need) is { } middle ? middle.Position : slot.Position;
        ParticleSpawner.ParticlePool.Spawn((isBomb ? "cookie_bomb_" : "balloonBlast") + colour, position: place - new Vector3(0, 0, 2));
    }
}
