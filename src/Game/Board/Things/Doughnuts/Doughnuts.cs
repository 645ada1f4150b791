using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Doughnuts match like sweets of their colour, but count for several. They come out of <see cref="DoughnutBoxes"/>.
/// </summary>
public sealed class Doughnuts : BoardThing
{
    /// <param name="worth">For how many sweets it counts.</param>
    internal void Make(SceneObject piece, int colour, int worth)
    {
        piece.Name = PieceNames.SweetName(colour);
        var doughnut = ReplacePicture(piece, "GamePlay/Doughnut_" + FormatNumber(colour), "doughnut", new Vector3(0, 0, -0.001f));
        ShowWorth(piece, doughnut, worth);
        ResetPieceScale(piece);
        piece.SetKind(PieceKind.Doughnut);
    }

    /// <summary>
    /// Players see the number on the doughnut. Goals read it from the badge of the sweet (<see cref="SweetBadge"/>),
    /// which is there but not drawn.
    /// </summary>
    private static void ShowWorth(SceneObject piece, SceneObject? doughnut, int worth)
    {
        if (doughnut != null && doughnut.FindText("count-bg/txt-count") is { } shown)
            shown.Text = FormatNumber(worth);
        if (piece.FindText(SweetBadge.Part) is not { } badge)
            return;
        badge.Object.SetActive(true);
        badge.Text = "+" + FormatNumber(worth);
        badge.Enabled = false;
    }

    /// <summary>A doughnut flies to the goal for sweets of its colour.</summary>
    private IEnumerator<Wait> Collect(PieceHit hit)
    {
        const float untilFlight = 0.1f,
            timeToBurst = 0.4f;
        // Those that gather in a special are not seen to burst.
        if (!Board.GatheredSweets.WasGathered(hit.Cell))
            ShowBurst(hit);

        // The piece can have been a full jar that has burst in this step. That was collected, so nothing flies now.
        var wasJar = Board.BurstJars.Contains(hit.Piece);
        if (!wasJar)
        {
            yield return Wait.Seconds(untilFlight);
            if (hit.Cell.Piece != null && hit.Cell.Piece.Get<Visual>() != null)
                Board.SweetFlights.Send(hit.Cell);
        }

        ClearCell(hit.Cell, hit.Piece);
        yield return Wait.Seconds(timeToBurst);
    }

    private static void ShowBurst(PieceHit hit)
    {
        var inFront = hit.Piece.Position - new Vector3(0, 0, 1);
        ParticleSpawner.ParticlePool.Spawn("Doughnut_Destory_" + hit.ColourText, position: inFront);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Sweet | ClearedByBomb | ClearedByBlasts)
    {
        Hit = (board, hit) => board.Doughnuts.Collect(hit),
    };
}
