using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Objects that cover several cells, such as birds and popsicles, leave the board when nothing holds them any more.
/// This happens after a fall, before matches are looked for.
/// </summary>
public sealed class FreedThings : PartOfBoard
{
    /// <summary>One has left in this step.</summary>
    private bool hasOneLeft;

    /// <summary>Called by the thing itself, through <see cref="PartOfBoard.NoteCleared"/>.</summary>
    internal void NoteLeft() => hasOneLeft = true;

    /// <summary>The steps come in a fixed order; each is in the file of its thing.</summary>
    internal IEnumerator<Wait> Collect()
    {
        const float pauseAfterFall = 0.5f;
        hasOneLeft = false;
        yield return StartRoutine(Board.Birds.Collect());
        yield return StartRoutine(Board.Cones.Collect());
        yield return StartRoutine(Board.Rings.Collect());
        yield return StartRoutine(Board.BigWorms.Collect());
        yield return StartRoutine(Board.Popsicles.Collect());
        yield return StartRoutine(Board.BigBombs.Collect());
        yield return StartRoutine(Board.BigBombRings.Collect());
        yield return StartRoutine(Board.Worms.Collect());
        if (!hasOneLeft)
            yield break;
        Board.GoalProgress.UpdateOrders();
        yield return StartRoutine(Settle(finishMove: false));
        yield return Wait.Seconds(pauseAfterFall);
    }

    /// <summary>One has flown to its goal: the icon there is seen to drop into its place.</summary>
    internal IEnumerator<Wait> DropOntoGoal(FlightArrival landed)
    {
        const float dropHeight = 0.3f,
            dropTime = 0.3f;
        Destroy(landed.FlyingCopy);
        if (landed.Target is not { } icon || icon == null)
            yield break;
        if (icon.Get<ImageView>() is { } image)
            image.Color = Color.White;
        var place = icon.LocalPosition;
        icon.Position += new Vector3(0, dropHeight, 0);
        icon.DoLocalMove(place, dropTime).SetEase(Ease.OutExpo);
        yield return Wait.Seconds(dropTime);
        Board.GoalFlights.ShowArrival(landed, GoalFlights.IconHit);
    }
}
