using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how the box of a cake opens (<see cref="Rings"/>). The cake grows in the middle of the board, and flies to its
/// goal.
/// </summary>
public sealed class RingCakeFlight : ThingOnBoard
{
    /// <param name="ring">The box, which is removed.</param>
    /// <param name="cake">A part of the box.</param>
    internal IEnumerator<Wait> Unpack(SceneObject ring, SceneObject cake)
    {
        // The last sweets have to land first.
        yield return Wait.Seconds(1.5f);
        FadeRibbon(ring);
        yield return Wait.Seconds(0.5f);

        LiftAboveBoard(ring, cake);
        Trigger(ring, "box", "open");
        StartClip(BoardClips.Instance.RingBoxOpen);
        yield return Wait.Seconds(1);
        EffectInFront(cake, "cake transition particle");
        yield return Wait.Seconds(0.5f);

        yield return StartRoutine(ShowCake(cake));
        ring.DoScale(0.05f, 0.25f).SetEase(Ease.InQuad).OnComplete(() => Destroy(ring));
        yield return StartRoutine(SendCake(cake));
    }

    private IEnumerator<Wait> ShowCake(SceneObject cake)
    {
        const float time = 0.5f;
        cake.Require<SpriteView>().SortingOrder = 2;
        cake.DoScale(2, time).SetEase(Ease.Linear);
        cake.DoMove(Board.BoardCentre.AsVector2(), time).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.4f);
        // The cake has grown by now, and would hide a smaller burst.
        EffectInFront(cake, "cake box oper", size: 3);
        StartClip(BoardClips.Instance.RingCakeShown);
        yield return Wait.Seconds(1);
    }

    private IEnumerator<Wait> SendCake(SceneObject cake)
    {
        const float time = 0.5f;
        StartClip(BoardClips.Instance.RingCakeCollect);
        cake.DoScale(0.7f, time).SetEase(Ease.Linear);
        if (IconOf(OrderId.Ring) is not { } icon)
        {
            Destroy(cake, time);
            yield break;
        }

        var end = icon.Position + new Vector3(0, 0.1f, 0);
        Vector3[] path = [cake.Position, end with { Z = cake.Position.Z }];
        var way = new FlightWay(path, time, Ease.Linear);
        GoalFlights.SendToGoal(cake, icon, way, landed => StartRoutine(CollectCake(landed)));
        yield return Wait.Seconds(0.4f);
        ParticleSpawner.ParticlePool.Spawn("cake transition particle", position: end - new Vector3(0, 0, 5));
    }

    private static void FadeRibbon(SceneObject ring)
    {
        if (ring.Part("ribbon") is not { } ribbon)
            return;
        var bow = new Vector3(0, 0.54f, 0);
        ParticleSpawner.ParticlePool.Spawn("box ribbon", position: ribbon.ToWorld(bow) - Vector3.UnitZ);
        ribbon.Require<SpriteView>().DoFade(0, 0.2f).SetEase(Ease.Linear);
    }

    /// <summary>The cake leaves its box. Both are drawn over everything else on the board.</summary>
    private void LiftAboveBoard(SceneObject ring, SceneObject cake)
    {
        ring.Require("box").SetLayer(AboveDarkness, withChildren: true);
        cake.SetLayer(AboveDarkness, withChildren: true);
        cake.SetParent(Object);
    }

    private static void EffectInFront(SceneObject target, string effect, float size = 1)
    {
        if (ParticleSpawner.ParticlePool.Spawn(effect, position: target.Position - new Vector3(0, 0, 1)) is { } shown)
            shown.LocalScale = new Vector3(size);
    }

    /// <summary>The goal's row shows the cake that has come, a small or a large one.</summary>
    private IEnumerator<Wait> CollectCake(FlightArrival arrival)
    {
        var image = arrival.Target == null ? null : arrival.Target.Get<ImageView>();
        var isSmall = arrival.FlyingCopy != null && arrival.FlyingCopy.Tag == RingFigure.SmallCake;
        var picture = isSmall ? Rings.SmallCakeIcon : Rings.LargeCakeIcon;
        if (image != null)
            image.Sprite = PictureFolder.FindSprite(OrderIcons.IconSheet, picture) ?? image.Sprite;
        StartClip(BoardClips.Instance.RingCakeLand);
        return GoalArrivals.DropOntoGoal(arrival);
    }
}
