using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how the box of a cake opens (<see cref="CakeBoxes"/>). The cake grows in the middle of the board, and flies to
/// its goal.
/// </summary>
public sealed class CakeFlight : BoardThing
{
    /// <summary>The effect when the cake appears in its box, and when it reaches its goal.</summary>
    private const string Sparkle = "cake transition particle";

    /// <param name="box">The box, which is removed.</param>
    /// <param name="cake">A part of the box.</param>
    internal IEnumerator<Wait> Unpack(SceneObject box, SceneObject cake)
    {
        const float untilRibbonIsGone = 0.5f,
            // A little longer than the clip in cakeBox.txt.
            timeToOpen = 1,
            timeToSparkle = 0.5f;
        yield return Wait.Seconds(SlotFlights.LongestTime);
        FadeRibbon(box);
        yield return Wait.Seconds(untilRibbonIsGone);

        LiftAboveBoard(box, cake);
        TriggerAnimation(box, "box", "open");
        PlaySound(BoardClips.Instance.CakeBoxOpen);
        yield return Wait.Seconds(timeToOpen);
        ShowOver(cake, Sparkle);
        yield return Wait.Seconds(timeToSparkle);

        yield return StartRoutine(ShowCake(cake));
        box.DoScale(0.05f, 0.25f).SetEase(Ease.InQuad).OnComplete(() => Destroy(box));
        yield return StartRoutine(SendCake(cake));
    }

    private IEnumerator<Wait> ShowCake(SceneObject cake)
    {
        const float timeToGrow = 0.5f,
            untilBurst = timeToGrow - 0.1f,
            timeToSeeCake = 1;
        cake.Require<SpriteView>().SortingOrder = 2;
        cake.DoScale(2, timeToGrow).SetEase(Ease.Linear);
        cake.DoMove(Board.BoardCentre.AsVector2(), timeToGrow).SetEase(Ease.Linear);
        yield return Wait.Seconds(untilBurst);
        // The cake has grown by now, and would hide a smaller burst.
        ShowOver(cake, "cake box oper", size: 3);
        PlaySound(BoardClips.Instance.CakeShown);
        yield return Wait.Seconds(timeToSeeCake);
    }

    private IEnumerator<Wait> SendCake(SceneObject cake)
    {
        const float flightTime = 0.5f,
            untilSparkle = flightTime - 0.1f;
        PlaySound(BoardClips.Instance.CakeBoxCollect);
        cake.DoScale(0.7f, flightTime).SetEase(Ease.Linear);
        if (IconOf(OrderId.CakeBox) is not { } icon)
        {
            Destroy(cake, flightTime);
            yield break;
        }

        var end = icon.Position + new Vector3(0, 0.1f, 0);
        Vector3[] path = [cake.Position, end with { Z = cake.Position.Z }];
        GoalFlights.SendToGoal(cake, icon, new FlightPlan(path, flightTime, Ease.Linear), Land);
        yield return Wait.Seconds(untilSparkle);
        ParticleSpawner.ParticlePool.Spawn(Sparkle, position: end - new Vector3(0, 0, 5));
    }

    private static void FadeRibbon(SceneObject box)
    {
        if (box.FindPart("ribbon") is not { } ribbon)
            return;
        var bow = new Vector3(0, 0.54f, 0);
        ParticleSpawner.ParticlePool.Spawn("box ribbon", position: ribbon.ToWorld(bow) - Vector3.UnitZ);
        ribbon.Require<SpriteView>().DoFade(0, 0.2f).SetEase(Ease.Linear);
    }

    /// <summary>The cake leaves its box. Both are drawn over everything else on the board.</summary>
    private void LiftAboveBoard(SceneObject box, SceneObject cake)
    {
        box.Require("box").SetLayer(LitLayer, withChildren: true);
        cake.SetLayer(LitLayer, withChildren: true);
        cake.SetParent(Object);
    }

    private static void ShowOver(SceneObject target, string effect, float size = 1)
    {
        if (ParticleSpawner.ParticlePool.Spawn(effect, position: target.Position - new Vector3(0, 0, 1)) is { } shown)
            shown.LocalScale = new Vector3(size);
    }

    /// <summary>The goal's row shows the cake that has come, a small or a large one.</summary>
    private void Land(FlightArrival arrival)
    {
        var image = arrival.Target == null ? null : arrival.Target.Get<ImageView>();
        var isSmall = arrival.FlyingCopy != null && arrival.FlyingCopy.Tag == SlottedFigure.SmallTag;
        var picture = isSmall ? CakeBoxes.SmallCakeIcon : CakeBoxes.LargeCakeIcon;
        if (image != null)
            image.Sprite = PictureFolder.FindSprite(OrderIcons.IconSheet, picture) ?? image.Sprite;
        PlaySound(BoardClips.Instance.CakeLand);
        StartRoutine(GoalArrivals.DropOntoGoal(arrival));
    }
}
