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
    internal static ThingRules BoxRules => new(Swappable | PlainForBlasts | TakenByBomb | TakenByBlasts | KeepsStonesOff)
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

    internal static ThingRules Rules => new(Sweet | TakenByBomb | TakenByBlasts)
    {
        Hit = (board, hit) => board.Doughnuts.Collect(hit),
    };

    /// <summary>A doughnut counts for one sweet if the level doesn't say for how many.</summary>
    private const int UsualWorth = 1;

    /// <summary>The colours that come out of the boxes. An empty list is all colours of the level.</summary>
    private List<DoughnutColour> doughnutColours = [];

    /// <summary>Levels call doughnuts double counters, and write "DC".</summary>
    internal void Read(LevelDocument level)
    {
        if (level.ElementOrNull("ColorToDisplayDC") is not { } table)
            return;
        var colours = table.Ints("ColorNoDC");
        var percents = table.Ints("ColorProbDC");
        var worths = table.Ints("ColorCountDC");
        for (var i = 0; i < colours.Count; i++)
        {
            var worth = i < worths.Count ? worths[i] : UsualWorth;
            doughnutColours.Add(new DoughnutColour(colours[i], percents.ElementAtOrDefault(i), worth));
        }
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
        if (Board.LessonCourse.AsksToAct(LessonActor.Doughnut))
            return red;
        var choices = doughnutColours.ConvertAll(doughnut => new Choice(doughnut.Colour, doughnut.Percent));
        return Choice.Pick(choices) ?? ColourBag.AnyColour();
    }

    private void MakeDoughnut(SceneObject piece, int colour)
    {
        piece.Name = PieceNames.SweetName(colour);
        var doughnut = Dress(piece, "GamePlay/Doughnut_" + Digits(colour), "doughnut", new Vector3(0, 0, -0.001f));
        ShowWorth(piece, doughnut, WorthOf(colour));
        ResetPieceScale(piece);
        piece.SetKind(PieceKind.Doughnut);
    }

    private int WorthOf(int colour) => doughnutColours.Find(doughnut => doughnut.Colour == colour)?.Worth ?? UsualWorth;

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
}
