using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The flights of ordered sweets to their goal. The order is counted when a sweet is cleared; its number on the screen
/// follows when the copy lands.
/// </summary>
public sealed partial class GoalFlights
{
    // ---- Setting out ----

    /// <summary>Sends a copy of the sweet on a cell to the goal that asks for it, or to the boss.</summary>
    internal void SendSweet(Cell cell)
    {
        if (cell.Piece == null)
            return;
        if (Board.Goals.IsOpen(Objective.Orders))
            FlyToGoal(cell.Piece);
        else
            Board.Boss.FlyToBoss(cell.Piece);
    }

    private void FlyToGoal(SceneObject piece)
    {
        const int colourOfHalfBall = 2;
        const float growthTime = 0.55f,
            quarterTurn = -90;
        var colour = piece.Colour();
        if (colour == 0)
            return;
        var order = OrderId.Sweet1 + colour - 1;
        if (!Board.OpenOrders.Has(order) || Board.Goals.IconOf(order) is not { } icon)
            return;
        if (FlyingCopy(piece, PieceNames.SweetName(colour)) is not { } copy)
            return;

        if (!Board.BoardSounds.IsStepHeard)
            Board.BoardSounds.PlayMatchClip(Board.Turn.ClearedSteps - 1);
        SendToGoal(copy, icon, PathTo(copy.Position, PlaceOnIcon(icon)), SetSweetTime(), Ease.OutSine, CollectPiece);
        GrowInFlight(copy, growthTime);
        // The orange one is half a ball, and stays upright.
        if (colour != colourOfHalfBall)
            Turn(copy, quarterTurn, growthTime);
    }

    /// <summary>
    /// The first half of a flight: the copy comes nearer. In the second half it gets as small as the icon.
    /// </summary>
    internal void GrowInFlight(SceneObject copy, float time) =>
        Scale(copy, 1.3f, time).OnComplete(() => ShrinkInFlight(copy));

    private static void ShrinkInFlight(SceneObject? copy)
    {
        const float iconScale = 0.65f,
            time = 0.3f;
        if (copy == null)
            return;
        Scale(copy, iconScale, time);
        Turn(copy, angle: 0, time);
    }

    private static TweenHandle Scale(SceneObject copy, float scale, float time) =>
        Tween.ScaleTo(
            copy,
            new TweenArgs
            {
                Scale = new Vector3(scale, scale, 1),
                Time = time,
                IgnoreTimeScale = true,
            }
        );

    private static void Turn(SceneObject turned, float angle, float time) =>
        Tween.RotateTo(
            turned,
            new TweenArgs
            {
                Angle = angle,
                Time = time,
                Ease = Ease.InOutSine,
                IgnoreTimeScale = true,
            }
        );

    // ---- Arriving ----

    /// <summary>A sweet, or the ice of a tray, has landed on its goal.</summary>
    internal void CollectPiece(FlightArrival landed)
    {
        StartClip(Board.BoardSounds.NextArrivalClip());
        if (landed.FlyingCopy is not { } copy || copy == null)
            return;
        CountLanded(copy);
        PulseGoalIcon(landed.Target);
        ReturnCopy(copy);
        var rows = Board.Goals.Rows;
        if (rows != null && rows.Parent is { } panel)
            ShakePanel(panel);
    }

    private static void ShakePanel(SceneObject panel) =>
        Tween.PunchScale(
            panel,
            new TweenArgs
            {
                Scale = new Vector3(0.05f, -0.035f, 0),
                Time = 1,
                Delay = 0.25f,
            }
        );

    /// <summary>
    /// Counts a copy that has landed by its picture: the sweet itself may be on the board again in another colour.
    /// </summary>
    internal void CountLanded(SceneObject copy)
    {
        var picture = copy.Get<BoardSprite>();
        var colour = picture == null ? 0 : ColourIn(picture.Sprite);
        if (colour == 0)
            return;
        Board.Sweets.NoteLanded(colour, Board.SleepingSweets.Uncounted(colour));
        Board.Goals.ShowLandedSweets(colour);
    }

    /// <summary>The colour of the sweet in the name of a picture; 0 if it shows none.</summary>
    internal static int ColourIn(string picture)
    {
        for (var colour = 1; colour <= ColourBag.ColourCount; colour++)
            if (picture.Contains(PieceNames.SweetName(colour)))
                return colour;
        return 0;
    }
}
