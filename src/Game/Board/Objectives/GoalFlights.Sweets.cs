using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The flights of ordered sweets to their goal. The order is counted when a sweet is cleared; its number on the
/// screen follows when the copy lands.
/// </summary>
public sealed partial class GoalFlights
{
    internal const string SmokeTrail = "ice cold smoke-green";

    /// <summary>Flight of collected objects; the cascade step lets it grow with their number.</summary>
    [PerStep]
    private float flightTime = 0.6f;

    internal float CurrentTime => flightTime;

    /// <summary>Seconds that a sweet flies. What flies later in the step takes longer.</summary>
    internal float TimeOfSweet() => flightTime = 0.8f;

    /// <summary>Each further one takes longer.</summary>
    /// <param name="beginsAnew">After the longest time comes the shortest.</param>
    internal float NextTime(float step, bool beginsAnew)
    {
        const float longest = 2.4f, shortest = 0.6f;
        if (flightTime < longest) flightTime += step;
        else if (beginsAnew) flightTime = shortest;
        return flightTime;
    }

    /// <summary>Sends a copy of the sweet on a cell to the goal that asks for it, or to the boss.</summary>
    internal void SendSweet(Cell cell)
    {
        if (cell.Piece == null) return;
        if (Board.Goals.IsOpen(Objective.Orders)) FlyToGoal(cell, cell.Piece);
        else Board.Boss.FlyToBoss(cell, cell.Piece);
    }

    private void FlyToGoal(Cell cell, SceneObject piece)
    {
        var colour = piece.Colour();
        if (colour == 0 || !Board.Goals.Orders.Contains(colour - 1) || Board.Goals.Rows == null) return;
        var target = Board.Goals.IconOf(colour - 1);
        var copy = target == null ? null : FlyingCopy(piece, PieceNames.SweetName(colour));
        if (copy == null) return;
        if (!Board.BoardSounds.IsStepHeard) Board.BoardSounds.PlayMatchClip(Board.Turn.ClearedSteps - 1);
        var time = TimeOfSweet();
        SendToGoal(copy, target!, PathTo(copy.Position, PlaceOnIcon(target!)), time, Ease.OutSine, CollectPiece, cell);
        GrowInFlight(copy, 0.55f);
        // The orange one is half a ball: it stays upright.
        if (colour != 2) Turn(copy, -90, 0.55f);
    }

    internal SceneObject? FlyingCopy(SceneObject piece, string picture)
    {
        var copy = CopyInPlaceOf(piece, -7.5f);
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
    }).OnComplete(() => ShrinkInFlight(copy));

    /// <summary>The second half of a flight: the copy gets as small as the icon.</summary>
    private void ShrinkInFlight(SceneObject? copy)
    {
        if (copy == null) return;
        Tween.ScaleTo(copy, new TweenArgs { Scale = new Vector3(0.65f, 0.65f, 1), Time = 0.3f, IgnoreTimeScale = true });
        Turn(copy, 0, 0.3f);
    }

    /// <summary>An ordered sweet has landed.</summary>
    internal void CollectPiece(FlightArrival landed)
    {
        StartClip(Board.BoardSounds.GetArrivalSound());
        if (landed.FlyingCopy is not { } copy || copy == null) return;
        CountLanded(landed, copy);

        PulseGoalIcon(landed.Target);
        ReturnCopy(copy);
        var panel = Board.Goals.Rows == null ? null : Board.Goals.Rows.Parent;
        if (panel != null)
            Tween.PunchScale(panel, new TweenArgs { Scale = new Vector3(0.05f, -0.035f, 0), Time = 1, Delay = 0.25f });
    }

    /// <summary>By the picture of the copy: the sweet itself may be on the board again in another colour.</summary>
    internal void CountLanded(FlightArrival landed, SceneObject copy)
    {
        var picture = copy.Get<BoardSprite>();
        var colour = landed.Cell is null || picture == null ? 0 : ColourIn(picture.Sprite);
        if (colour == 0)
        {
            StartRoutine(Board.Goals.ShowCollectedCountLater(copy.Name));
            return;
        }

        Board.Sweets.NoteLanded(colour, Board.SleepingSweets.Uncounted(colour));
        StartRoutine(Board.Goals.NoteLanding(PieceNames.SweetName(colour)));
    }

    /// <summary>A copy goes back clean, so that nothing has to touch it once it flies again.</summary>
    internal static void ResetCopy(SceneObject copy)
    {
        Tween.Stop(copy);
        copy.LocalScale = Vector3.One;
        copy.LocalAngles = Vector3.Zero;
        var picture = copy.Get<BoardSprite>();
        if (picture != null) picture.Color = Color.White;
    }

    private static void Turn(SceneObject turned, float angle, float time) =>
        Tween.RotateTo(turned, new TweenArgs { Angle = angle, Time = time, Ease = Ease.InOutSine, IgnoreTimeScale = true });

    internal static int ColourIn(string name)
    {
        for (var colour = 1; colour <= 7; colour++)
            if (name.Contains(PieceNames.SweetName(colour))) return colour;
        return 0;
    }
}
