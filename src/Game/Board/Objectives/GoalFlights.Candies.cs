using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// The flights of ordered candies to their goal. The order is counted when a candy is cleared; its number on the
/// screen follows when the copy lands.
/// </summary>
public sealed partial class GoalFlights
{
    internal const string SmokeTrail = "ice cold smoke-green";

    /// <summary>Flight of collected objects; the cascade step lets it grow with their number.</summary>
    [PerStep]
    private float speedCount = 0.6f;

    internal float CurrentTime => speedCount;

    /// <summary>Seconds that a sweet flies. What flies later in the step takes longer.</summary>
    internal float TimeOfSweet() => speedCount = 0.8f;

    /// <summary>Each further one takes longer.</summary>
    /// <param name="beginsAnew">After the longest time comes the shortest.</param>
    internal float NextTime(float step, bool beginsAnew)
    {
        const float longest = 2.4f, shortest = 0.6f;
        if (speedCount < longest) speedCount += step;
        else if (beginsAnew) speedCount = shortest;
        return speedCount;
    }

    /// <summary>Sends a copy of the candy on a cell to the goal that asks for it, or to the boss.</summary>
    internal void collectAnim(BlockManager b)
    {
        if (b._Candy == null) return;
        if (Board.Goals.IsOpen(Objective.Orders)) FlyToGoal(b, b._Candy);
        else Board.Boss.FlyToBoss(b, b._Candy);
    }

    private void FlyToGoal(BlockManager cell, SceneObject candy)
    {
        var colour = candy.Colour();
        if (colour == 0 || !Board.Goals.Orders.Contains(colour - 1) || Board.Goals.Rows == null) return;
        var target = Board.Goals.IconOf(colour - 1);
        var copy = target == null ? null : FlyingCopy(candy, BoardObject.CandyName(colour));
        if (copy == null) return;
        if (!Board.BoardSounds.IsStepHeard) Board.BoardSounds.PlayMatchClip(Board.clearedSteps - 1);
        var time = TimeOfSweet();
        SendToGoal(copy, target!, PathTo(copy.Position, PlaceOnIcon(target!)), time, Ease.OutSine, destroyCollectCandy, cell);
        GrowInFlight(copy, 0.55f);
        // The orange one is half a ball: it stays upright.
        if (colour != 2) Turn(copy, -90, 0.55f);
    }

    internal SceneObject? FlyingCopy(SceneObject candy, string picture)
    {
        var copy = CopyInPlaceOf(candy, -7.5f);
        if (copy == null) return null;
        ResetCopy(copy);
        SetPicture(copy, picture);
        AddTrail(copy);
        return copy;
    }

    /// <summary>The first half of a flight: the copy comes nearer.</summary>
    internal void GrowInFlight(SceneObject copy, float time) => Tween.ScaleTo(copy, new TweenArgs
    {
        Scale = new Vector3(1.3f, 1.3f, 1),
        Time = time,
        IgnoreTimeScale = true,
    }).OnComplete(() => ScaleDownCandy(copy));

    /// <summary>The second half of a flight: the copy gets as small as the icon.</summary>
    private void ScaleDownCandy(SceneObject? go)
    {
        if (go == null) return;
        Tween.ScaleTo(go, new TweenArgs { Scale = new Vector3(0.65f, 0.65f, 1), Time = 0.3f, IgnoreTimeScale = true });
        Turn(go, 0, 0.3f);
    }

    /// <summary>An ordered candy has landed.</summary>
    internal void destroyCollectCandy(collectCandyComplete ccc)
    {
        StartClip(Board.BoardSounds.GetObjHitSound());
        if (ccc.candySmall is not { } copy || copy == null) return;
        CountLanded(ccc, copy);

        objectiveHitAnim(ccc.targetObj);
        ReturnCopy(copy);
        var panel = Board.Goals.Rows == null ? null : Board.Goals.Rows.Parent;
        if (panel != null)
            Tween.PunchScale(panel, new TweenArgs { Scale = new Vector3(0.05f, -0.035f, 0), Time = 1, Delay = 0.25f });
    }

    /// <summary>By the picture of the copy: the candy itself may be on the board again in another colour.</summary>
    internal void CountLanded(collectCandyComplete landed, SceneObject copy)
    {
        var picture = copy.Get<sp2dSprite>();
        var colour = landed.blk is null || picture == null ? 0 : ColourIn(picture.Sprite);
        if (colour == 0)
        {
            StartRoutine(Board.Goals.delayCall2(copy.Name));
            return;
        }

        Sweets.Landed[colour - 1](Board) = Order.All[colour - 1].Counter(Board) + Board.SleepingSweets.Uncounted(colour);
        StartRoutine(Board.Goals.delayCall(BoardObject.CandyName(colour)));
    }

    /// <summary>A copy goes back clean, so that nothing has to touch it once it flies again.</summary>
    internal static void ResetCopy(SceneObject copy)
    {
        Tween.Stop(copy);
        copy.LocalScale = Vector3.One;
        copy.LocalAngles = Vector3.Zero;
        var picture = copy.Get<sp2dSprite>();
        if (picture != null) picture.Color = Color.White;
    }

    private static void Turn(SceneObject turned, float angle, float time) =>
        Tween.RotateTo(turned, new TweenArgs { Angle = angle, Time = time, Ease = Ease.InOutSine, IgnoreTimeScale = true });

    internal static int ColourIn(string name)
    {
        for (var colour = 1; colour <= 7; colour++)
            if (name.Contains(BoardObject.CandyName(colour))) return colour;
        return 0;
    }
}
