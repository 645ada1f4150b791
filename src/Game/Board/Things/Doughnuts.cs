using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Doughnuts match like sweets of their colour, but count for several. They come out of <see cref="DoughnutBoxes"/>.
/// </summary>
public sealed class Doughnuts : ThingOnBoard
{
    /// <param name="worth">For how many sweets it counts.</param>
    internal void Make(SceneObject piece, int colour, int worth)
    {
        piece.Name = PieceNames.SweetName(colour);
        var doughnut = Dress(piece, "GamePlay/Doughnut_" + Digits(colour), "doughnut", new Vector3(0, 0, -0.001f));
        ShowWorth(piece, doughnut, worth);
        ResetPieceScale(piece);
        piece.SetKind(PieceKind.Doughnut);
    }

    private static void ShowWorth(SceneObject piece, SceneObject? doughnut, int worth)
    {
        if (doughnut != null && doughnut.TextOf("count-bg/txt-count") is { } shown)
            shown.Text = Digits(worth);
        // Goals read the count from the sweet's own badge, if it is active. Its text is not drawn, for the doughnut
        // shows the number itself.
        if (piece.TextOf(SweetBadge.Part) is not { } badge)
            return;
        badge.Object.SetActive(true);
        badge.Text = "+" + Digits(worth);
        badge.Enabled = false;
    }

    private IEnumerator<Wait> Collect(PieceHit hit)
    {
        if (!Board.GatheredSweets.WasGathered(hit.Cell))
        {
            var place = hit.Piece.Position - new Vector3(0, 0, 1);
            ParticleSpawner.ParticlePool.Spawn("Doughnut_Destory_" + hit.ColourText, position: place);
        }

        if (!Board.BurstJars.Contains(hit.Piece))
        {
            yield return Wait.Seconds(0.1f);
            if (hit.Cell.Piece != null && hit.Cell.Piece.Get<Visual>() != null)
                Board.SweetFlights.Send(hit.Cell);
        }

        ClearCell(hit.Cell, hit.Piece);
        yield return Wait.Seconds(0.4f);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Sweet | TakenByBomb | TakenByBlasts)
    {
        Hit = (board, hit) => board.Doughnuts.Collect(hit),
    };
}
