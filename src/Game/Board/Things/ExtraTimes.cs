using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Sweets that carry a number of seconds, which the player gets when they are cleared. They are for levels against the
/// clock.
/// </summary>
public sealed class ExtraTimes : BoardThing
{
    // Levels against the clock don't say it: their seconds were chosen for this number.
    internal int SecondsPerSweet { get; private set; } = 5;

    internal void Read(LevelDocument level) => SecondsPerSweet = level.GetInt("TimeAddValue", SecondsPerSweet);

    private void Make(SceneObject piece)
    {
        var lowerRight = new Vector3(0.12f, -0.17f, -0.1f);
        var red = new Color(0.92f, 0.17f, 0.32f);
        var number = PieceNumbers.AddLabel(piece, "+" + FormatNumber(SecondsPerSweet), scale: 0.85f, lowerRight, red);
        var text = number.Require<TextView>();
        text.OutlineWidth = 0.22f;
        text.OutlineColor = Color.White;
        piece.SetKind(PieceKind.ExtraTime);
    }

    private void Clear(PieceHit hit)
    {
        if (Board.LevelClock.AddTime(SecondsPerSweet))
            SendToClock(hit.Piece.Find(LabelPart));
        ShowSplash(hit.Piece);
        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>The clock has the seconds already. Their number only flies there to show it.</summary>
    private void SendToClock(SceneObject? number)
    {
        // Levels against the clock show the seconds in place of the moves.
        var clock = LevelScreen.Instance == null ? null : LevelScreen.Instance.MovesText;
        if (number == null || clock == null)
            return;
        number.SetParent(Object);
        number.Position = number.Position with { Z = FlightDepth };
        number.SetLayer(FlightLayer, withChildren: true);
        Tween.ScaleTo(number, new Vector3(1.8f, 1.8f, 1), 0.3f);
        var flight = number.DoMove(clock.Object.Position with { Z = FlightDepth }, 0.5f).SetEase(Ease.Linear);
        flight.OnComplete(Land);

        void Land()
        {
            clock.Object.DoPunchScale(new Vector3(0.25f), 0.3f);
            Destroy(number);
        }
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(HammerProof | Sweet | BombPartner | ClearedByAll)
    {
        Hit = AtOnce((board, hit) => board.ExtraTimes.Clear(hit)),
        Picture = PieceLook.Coloured("_Fish_Time"),
        Forms = [new(LevelId.ExtraTime, "Candy_6_Fish_Time", at => at.Board.ExtraTimes.Make(at.Piece))],
    };
}
