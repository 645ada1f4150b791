using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how a collected cookie doll comes to life: it runs to its goal, hops for joy and jumps in.
/// <see cref="CookieDolls"/> has counted it by then, and neither the win nor the next move waits for it.
/// </summary>
public sealed class CookieDollFlight : ThingOnBoard
{
    /// <summary>The number of the goal changes when the doll is on its way.</summary>
    internal IEnumerator<Wait> Run(SceneObject doll)
    {
        var start = doll.Position;
        yield return Wait.Seconds(0.2f);
        RunToGoal(start);
        StartClip(BoardClips.Instance.IceBagCollect);
        yield return Wait.Seconds(0.5f);
        Board.CookieDolls.ShowDollsLeft();
    }

    private void RunToGoal(Vector3 start)
    {
        const float speed = 4;
        if (IconOf(ObjectiveRow.Flowers) is not { } icon)
            return;
        if (Templates.Load("Prefabs/GamePlay/cookieMan")?.Spawn(Object) is not { } doll)
            return;
        doll.Position = start with { Z = FlightDepth };
        var from = new Vector2(start.X, start.Y);
        var to = PlaceToHop(icon);
        doll.DoMove(to, Vector2.Distance(from, to) / speed)
            .SetEase(Ease.Linear)
            .OnComplete(() => StartRoutine(JumpIntoGoal(doll, icon)));
    }

    /// <summary>
    /// In an upright window, below the goal. In a wide one its number stands there, so the place is beside it, away
    /// from the other goals.
    /// </summary>
    private Vector2 PlaceToHop(SceneObject icon)
    {
        const float below = 0.68f,
            aside = 0.55f,
            sameColumn = 0.1f;
        var place = new Vector2(icon.Position.X, icon.Position.Y);
        if (IsUpright)
            return place - new Vector2(0, below);
        var isLeft = place.X < Board.GoalPanel.Root!.Position.X - sameColumn;
        return place + new Vector2(isLeft ? -aside : aside, 0);
    }

    private IEnumerator<Wait> JumpIntoGoal(SceneObject doll, SceneObject icon)
    {
        const float hop = 0.5f,
            height = 0.2f,
            jump = 0.45f;
        yield return Wait.Seconds(0.5f);
        if (doll == null)
            yield break;
        var ground = doll.Position.Y;
        Trigger(doll, "CookieKid", "hop");
        doll.DoMoveY(ground + height, hop).SetEase(Ease.Linear);
        doll.DoMoveY(ground, hop).SetDelay(hop).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.1f);
        StartClip(BoardClips.Instance.CookieDollJump);
        yield return Wait.Seconds(1);
        Trigger(doll, "CookieKid", "jump");
        yield return Wait.Seconds(jump);
        if (doll == null || icon == null)
            yield break;
        doll.DoMove(new Vector2(icon.Position.X, icon.Position.Y), jump).SetEase(Ease.OutSine);
        doll.DoRotate(IsUpright ? -360 : 360, jump, wholeTurn: true).SetEase(Ease.Linear);
        doll.DoScale(0.3f, jump).SetEase(Ease.InCubic);
        yield return Wait.Seconds(jump);
        GoalArrivals.PulseGoalIcon(icon);
        if (doll != null)
            Destroy(doll);
    }
}
