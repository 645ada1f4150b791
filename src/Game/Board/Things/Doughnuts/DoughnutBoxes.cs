using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Doughnut boxes lie among the sweets. A hit opens one, and leaves one of the <see cref="Doughnuts"/> in its place.
/// Levels call them double counters, and write "DC".
/// </summary>
public sealed class DoughnutBoxes : BoardThing
{
    /// <summary>
    /// A doughnut counts for one sweet if the level doesn't say for how many. All of the game's levels say it.
    /// </summary>
    private const int DefaultWorth = 1;

    /// <summary>The colours that come out of the boxes. An empty list is all colours of the level.</summary>
    private List<DoughnutColour> doughnutColours = [];

    internal void Read(LevelDocument level)
    {
        if (level.FindElement("ColorToDisplayDC") is not { } table)
            return;
        var colours = table.GetInts("ColorNoDC");
        var percents = table.GetInts("ColorProbDC");
        var worths = table.GetInts("ColorCountDC");
        for (var i = 0; i < colours.Count; i++)
        {
            var worth = i < worths.Count ? worths[i] : DefaultWorth;
            doughnutColours.Add(new DoughnutColour(colours[i], percents.ElementAtOrDefault(i), worth));
        }
    }

    private void Make(SceneObject piece)
    {
        const int anyColour = 0;
        Recolour(piece, anyColour);
        SetPicture(piece, "double-counter");
        piece.Name = piece.PlainName() + ",dcObj";
        piece.SetKind(PieceKind.DoughnutBox);
        ResetPieceScale(piece);
    }

    private void Open(SceneObject piece)
    {
        if (FindCell(piece) is not { } cell)
            return;
        SpawnEffectOver(cell, "Doughnut_box_destroy", 1);
        PlaySound(BoardClips.Instance.DoughnutBoxBreak);
        var colour = PickColour();
        Board.Doughnuts.Make(piece, colour, WorthOf(colour));
        Board.Unsettled.AddLanded(cell);
        QueueMatchCheck(cell);
    }

    private int PickColour()
    {
        const int red = 6;
        // For a lesson about red doughnuts. No lesson asks for them now.
        if (Board.LessonCourse.AsksToAct(LessonActor.Doughnut))
            return red;
        var choices = doughnutColours.ConvertAll(doughnut => new Choice(doughnut.Colour, doughnut.Percent));
        return Choice.Pick(choices) ?? ColourBag.PickRandomColour();
    }

    private int WorthOf(int colour) =>
        doughnutColours.Find(doughnut => doughnut.Colour == colour)?.Worth ?? DefaultWorth;

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules =>
        new(Swappable | PlainForBlasts | ClearedByBomb | ClearedByBlasts | BlocksStones | HitByAnyMatchBeside)
        {
            HitAnywhere = AtOnce((board, hit) => board.DoughnutBoxes.Open(hit.Piece)),
            Forms =
            [
                new(LevelId.DoughnutBox, "double-counter", at => at.Board.DoughnutBoxes.Make(at.Piece))
                {
                    FromTop = [FromTopKind.One(FromTopId.DoughnutBox)],
                },
            ],
        };
}
