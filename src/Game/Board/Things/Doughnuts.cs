using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Doughnut boxes lie among the sweets. A hit opens one, and leaves a doughnut in its place, which matches like a sweet
/// of its colour but counts for several.
/// </summary>
public sealed class Doughnuts : ThingOnBoard
{
    internal static ThingRules BoxRow => new(Swappable | PlainForBlasts | TakenByBomb | TakenByBlasts | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.Doughnuts.Open(hit.Piece)),
        Forms =
        [
            new(LevelId.DoughnutBox, "double-counter", at => at.Board.Doughnuts.MakeBox(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.DoughnutBox)],
            },
        ],
    };

    internal static ThingRules Row => new(Sweet | TakenByBomb | TakenByBlasts)
    {
        Hit = (board, hit) => board.Doughnuts.Collect(hit),
    };

    /// <summary>The colours that come out of the boxes. An empty list is all colours of the level.</summary>
    private List<Choice> doughnutColours = [];

    /// <summary>
    /// How many sweets a doughnut counts for, in the order of these colours. The list may be shorter: doughnuts without
    /// a number count for one.
    /// </summary>
    private List<int> doughnutCounts = [];

    internal void Read(LevelDocument level)
    {
        if (level.ElementOrNull("ColorToDisplayDC") is not { } colours)
            return;
        var percents = colours.Ints("ColorProbDC");
        doughnutColours =
        [
            .. colours.Ints("ColorNoDC").Select((colour, i) => new Choice(colour, percents.ElementAtOrDefault(i))),
        ];
        doughnutCounts = colours.Ints("ColorCountDC");
    }

    private void MakeBox(SceneObject piece)
    {
        Recolour(piece, 0);
        SetPicture(piece, "double-counter");
        piece.Name = piece.PlainName() + ",dcObj";
        piece.SetKind(PieceKind.DoughnutBox);
        ResetPieceScale(piece);
    }

    private void Open(SceneObject piece)
    {
        if (FindCell(piece) is not { } cell)
            return;
        EffectOver(cell, "Doughnut_box_destroy", 1);
        StartClip(BoardClips.Instance.DoughnutBoxBreak);
        MakeDoughnut(piece, PickDoughnutColour());
        Board.Unsettled.AddLanded(cell);
        NoteToMatch(cell);
    }

    private int PickDoughnutColour()
    {
        const int red = 6;
        // The lesson speaks of red doughnuts.
        if (Board.LessonCourse.AsksToAct(LessonCourse.DoughnutStage))
            return red;
        return Choice.Pick(doughnutColours) ?? ColourBag.AnyColour();
    }

    private void MakeDoughnut(SceneObject piece, int colour)
    {
        piece.Name = PieceNames.SweetName(colour);
        var doughnut = Dress(piece, "GamePlay/Doughnut_" + Digits(colour), "doughnut", new Vector3(0, 0, -0.001f));
        ShowCount(piece, doughnut, CountOf(colour));
        ResetPieceScale(piece);
        piece.SetKind(PieceKind.Doughnut);
    }

    /// <summary>How many sweets a doughnut of this colour counts for.</summary>
    private int CountOf(int colour)
    {
        var place = doughnutColours.FindIndex(choice => choice.Id == colour);
        return place >= 0 && place < doughnutCounts.Count ? doughnutCounts[place] : 1;
    }

    private static void ShowCount(SceneObject piece, SceneObject? doughnut, int count)
    {
        if (doughnut != null && doughnut.TextOf("count-bg/txt-count") is { } shown)
            shown.Text = Digits(count);
        // Goals read the count from the sweet's own badge. That stays hidden, for the doughnut shows the number itself.
        if (piece.TextOf(SweetBadge.Part) is not { } badge)
            return;
        badge.Object.SetActive(true);
        badge.Text = "+" + Digits(count);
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
}
