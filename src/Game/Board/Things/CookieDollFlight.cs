using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>A doll that is collected comes to life: it runs to its goal, hops for joy and jumps in.</summary>
public sealed partial class Flowers
{
    /// <summary>The doll counts at once, and its piece leaves the board. What is seen of it takes longer.</summary>
    public IEnumerator<Wait> CollectRipeDoll(SceneObject doll)
    {
        // A doll that has left the board was counted then.
        if (FindCell(doll) is not { } cell)
            yield break;
        DollsLeft = Math.Max(DollsLeft - 1, 0);
        if (DollsLeft == 0)
            Board.Goals.Meet(Objective.Flowers);
        if (!IsWon)
            StartRoutine(ShowCollected(doll));
        yield return StartRoutine(Board.HitAsMatched(new PieceHit(cell, doll)));
    }

    /// <summary>The number of the goal follows when the doll is on its way.</summary>
    private IEnumerator<Wait> ShowCollected(SceneObject doll)
    {
        var start = doll.Position;
        yield return Wait.Seconds(0.2f);
        RunToRow(start);
        StartClip(BoardClips.Instance.IceBagCollect);
        yield return Wait.Seconds(0.5f);
        UpdateDollsLeft();
    }

    private void RunToRow(Vector3 start)
    {
        const float speed = 4;
        if (
            IconOf(ObjectiveRow.Flowers) is not { } icon
            || Templates.Load("Prefabs/GamePlay/cookieMan")?.Spawn(Object) is not { } man
        )
            return;
        man.Position = start with { Z = FlightDepth };
        var place = PlaceToHop(icon);
        man.DoMove(
                new Vector2(place.X, place.Y),
                Vector2.Distance(new(start.X, start.Y), new(place.X, place.Y)) / speed
            )
            .SetEase(Ease.Linear)
            .OnComplete(() => StartRoutine(JumpIntoGoal(man, icon)));
    }

    /// <summary>
    /// In an upright window, below the goal. In a wide one its number stands there, so the place is beside it, away
    /// from the other goals.
    /// </summary>
    private Vector3 PlaceToHop(SceneObject icon)
    {
        if (IsUpright)
            return icon.Position - new Vector3(0, 0.68f, 0);
        const float aside = 0.55f,
            sameColumn = 0.1f;
        var isLeft = icon.Position.X < Board.Goals.Rows!.Position.X - sameColumn;
        return icon.Position + new Vector3(isLeft ? -aside : aside, 0, 0);
    }

    /// <summary>It hops for joy at its goal and jumps in. Number, win and the next move don't wait for it.</summary>
    private IEnumerator<Wait> JumpIntoGoal(SceneObject man, SceneObject icon)
    {
        const float hop = 0.5f,
            height = 0.2f,
            jump = 0.45f;
        yield return Wait.Seconds(0.5f);
        if (man == null)
            yield break;
        var ground = man.Position.Y;
        Trigger(man, "CookieKid", "hop");
        man.DoMoveY(ground + height, hop).SetEase(Ease.Linear);
        man.DoMoveY(ground, hop).SetDelay(hop).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.1f);
        StartClip(BoardClips.Instance.CookieDollJump);
        yield return Wait.Seconds(1);
        Trigger(man, "CookieKid", "jump");
        yield return Wait.Seconds(jump);
        if (man == null || icon == null)
            yield break;
        man.DoMove(new Vector2(icon.Position.X, icon.Position.Y), jump).SetEase(Ease.OutSine);
        man.DoRotate(IsUpright ? -360 : 360, jump, wholeTurn: true).SetEase(Ease.Linear);
        man.DoScale(0.3f, jump).SetEase(Ease.InCubic);
        yield return Wait.Seconds(jump);
        Board.GoalFlights.PulseGoalIcon(icon);
        if (man != null)
            Destroy(man);
    }
}
