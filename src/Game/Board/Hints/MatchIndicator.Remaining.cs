/*
 * Makes an object that an open objective still needs turn and pulse, once the move count is down
 * to a limit from the remote settings. CheckingForObjective ends any earlier pointing, gets a
 * target from FindRemaining and starts the animation routine by name. The routine records the
 * target's depth and angles in fields, and LetGo writes them back, at the routine's end or through
 * EndPointing when a hint is stopped.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>With few moves left, a hint ends by pointing at something that is still to be collected.</summary>
public partial class MatchIndicator
{
    private const float PointingDepth = -0.26f, TurnTime = 0.2f, PulseTime = 0.5f;
    private const int Passes = 2;

    private static readonly float[] Turns = [15, -15, 15, -15, 0];

    private readonly List<TweenHandle> pointing = [];
    /// <summary>
    /// Null while no object is being pointed at; restDepth and restAngles count only while it is
    /// set.
    /// </summary>
    private SceneObject? pointedAt;
    private float restDepth;
    private Vector3 restAngles;

    /// <summary>Points at the first thing, in board order, that an open objective asks for.</summary>
    private void CheckingForObjective()
    {
        var tuning = FirebaseController.Instance.remoteConfig;
        // A count equal to the limit still points: with a limit of 5, 5 goes on and 6 returns,
        // leaving any earlier pointing as it is.
        if (!tuning.RemainingObjectHighLightEnable || GamePlayUI.instance!.moveCount > tuning.RemainingObjectHighLightMoves) return;
        EndPointing();
        if (FindRemaining() is { } target) StartRoutine(nameof(CallRemainObjHighlightAnim), target);
    }

    public SceneObject? FindRemaining()
    {
        var board = GamePlay.instance!;
        if (board.Goals.IsOpen(Objective.Orders))
            foreach (var order in board.Goals.Orders)
                if (FindOrdered(order) is { } ordered) return ordered;
        if (board.Goals.IsOpen(Objective.Stone) && Cells.FirstOrDefault(cell => CellCode.IsStone(cell._BlockType)) is { } stone)
            return Picture(stone._BlockOuterSprite);
        if (board.Goals.IsOpen(Objective.Jelly) && Cells.FirstOrDefault(cell => CellLook.Of(cell._BlockType).JellyCount > 0) is { } jelly)
            return Picture(jelly._BlockInnerSprite);
        return null;
    }

    /// <summary>Two passes of turning to and fro while it grows and shrinks.</summary>
    private IEnumerator<Wait> CallRemainObjHighlightAnim(SceneObject highlightObject)
    {
        (pointedAt, restDepth, restAngles) = (highlightObject, highlightObject.LocalPosition.Z, highlightObject.LocalAngles);
        highlightObject.LocalPosition = highlightObject.LocalPosition with { Z = PointingDepth };
        for (var pass = 0; pass < Passes; pass++)
        {
            pointing.Add(highlightObject.DoScale(1.2f, PulseTime));
            pointing.Add(highlightObject.DoScale(1, PulseTime).SetDelay(PulseTime + 0.1f));
            foreach (var angle in Turns)
            {
                pointing.Add(highlightObject.DoLocalRotate(angle, TurnTime).SetEase(Ease.Linear));
                yield return Wait.Seconds(TurnTime);
                // The object may have gone during the wait, and must not be touched then.
                if (highlightObject == null) yield break;
            }
        }

        // A pass lasts five turns of 0.2 s, so the second starts at about 1 s and its shrinking
        // runs from 1.6 to 2.1 s. This wait covers the last 0.1 s before LetGo kills the tweens.
        yield return Wait.Seconds(0.1f);
        LetGo();
    }

    private void EndPointing()
    {
        // The routine stops first, so that it adds no tween after LetGo has emptied the list.
        StopRoutine(nameof(CallRemainObjHighlightAnim));
        LetGo();
    }

    /// <summary>Gives back depth, angle and scale; the place belongs to the board, which may have moved the object.</summary>
    private void LetGo()
    {
        // Tweens still running would overwrite the angles and scale that are set below.
        foreach (var tween in pointing) tween.Kill();
        pointing.Clear();
        if (pointedAt == null) return;
        pointedAt.LocalPosition = pointedAt.LocalPosition with { Z = restDepth };
        (pointedAt.LocalAngles, pointedAt.LocalScale) = (restAngles, Vector3.One);
        pointedAt = null;
    }

    private static SceneObject? FindOrdered(int order)
    {
        if (order is >= OrderId.Candy1 and <= OrderId.Candy7)
        {
            // The number in the name is one above the order's value, so a value of 2 would give
            // Candy_3. Only the start of the name is compared, and more may follow it.
            var name = "Candy_" + (order + 1).ToString(CultureInfo.InvariantCulture);
            return FindObject(candy => candy.IsKind(ObjectKind.Candy) && candy.Name.StartsWith(name, StringComparison.Ordinal));
        }

        if (Order.Find(order) is not { } ordered) return null;
        return ordered.HintsSeek is { } kind ? FindObject(candy => candy.IsKind(kind)) : ordered.HintsFind?.Invoke(GamePlay.instance!);
    }

    private static SceneObject? FindObject(Func<SceneObject, bool> wanted) =>
        Cells.FirstOrDefault(cell => cell._Candy != null && wanted(cell._Candy))?._Candy;

    private static SceneObject? Picture(sp2dSprite? picture) => picture == null ? null : picture.Object;
}
