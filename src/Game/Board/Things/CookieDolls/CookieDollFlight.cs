using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how a collected cookie doll comes to life: it runs to its goal, hops for joy and jumps in.
/// <see cref="CookieDolls"/> has counted it by then, and neither the win nor the next move waits for it.
/// </summary>
public sealed class CookieDollFlight : BoardThing
{
    /// <summary>The part of the figure that moves.</summary>
    private const string Kid = "CookieKid";

    /// <summary>Seconds in which the doll leaps into its goal.</summary>
    private const float TimeOfLeap = 0.45f;

    /// <summary>The number of the goal changes when the doll is on its way.</summary>
    internal IEnumerator<Wait> Run(SceneObject doll)
    {
        const float untilRun = 0.2f,
            untilCounted = 0.5f;
        var start = doll.Position;
        yield return Wait.Seconds(untilRun);
        RunToGoal(start);
        PlaySound(BoardClips.Instance.IceBagCollect);
        yield return Wait.Seconds(untilCounted);
        Board.CookieDolls.UpdateGoal();
    }

    private void RunToGoal(Vector3 start)
    {
        const float speed = 4;
        // The goal is called after the flowers from which dolls come.
        if (IconOf(ObjectiveRow.Flowers) is not { } icon)
            return;
        if (Templates.Load("Prefabs/GamePlay/cookieMan")?.Spawn(Object) is not { } doll)
            return;
        doll.Position = start with { Z = FlightDepth };
        var from = start.AsVector2();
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
        var place = icon.Position.AsVector2();
        if (IsPortrait)
            return place - new Vector2(0, below);
        var isLeft = place.X < Board.GoalPanel.Root!.Position.X - sameColumn;
        return place + new Vector2(isLeft ? -aside : aside, 0);
    }

    private IEnumerator<Wait> JumpIntoGoal(SceneObject doll, SceneObject icon)
    {
        const float timeToRest = 0.5f,
            // As long as the clips Hop and Duck in cookieMan.txt.
            timeToHop = 1,
            untilHopIsHeard = 0.1f,
            timeToCrouch = 0.45f;
        yield return Wait.Seconds(timeToRest);
        if (doll == null)
            yield break;
        Hop(doll, timeToHop);
        yield return Wait.Seconds(untilHopIsHeard);
        PlaySound(BoardClips.Instance.CookieDollJump);
        yield return Wait.Seconds(timeToHop);

        TriggerAnimation(doll, Kid, "jump");
        yield return Wait.Seconds(timeToCrouch);
        if (doll == null || icon == null)
            yield break;
        LeapTo(icon, doll);
        yield return Wait.Seconds(TimeOfLeap);
        GoalArrivals.PulseGoalIcon(icon);
        if (doll != null)
            Destroy(doll);
    }

    private static void Hop(SceneObject doll, float time)
    {
        const float height = 0.2f;
        var ground = doll.Position.Y;
        TriggerAnimation(doll, Kid, "hop");
        doll.DoMoveY(ground + height, time / 2).SetEase(Ease.Linear);
        doll.DoMoveY(ground, time / 2).SetDelay(time / 2).SetEase(Ease.Linear);
    }

    /// <summary>The doll turns a somersault, and gets smaller on its way.</summary>
    private static void LeapTo(SceneObject icon, SceneObject doll)
    {
        doll.DoMove(icon.Position.AsVector2(), TimeOfLeap).SetEase(Ease.OutSine);
        doll.DoRotate(IsPortrait ? -360 : 360, TimeOfLeap, wholeTurn: true).SetEase(Ease.Linear);
        doll.DoScale(0.3f, TimeOfLeap).SetEase(Ease.InCubic);
    }
}
