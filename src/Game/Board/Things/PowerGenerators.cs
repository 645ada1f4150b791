using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Power generators are glasses with a special in them, which players see. A hit breaks the glass, and the special
/// stands in its place.
/// </summary>
public sealed class PowerGenerators : BoardThing
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsByMatch = 500,
        PointsByBlast = 1000;

    /// <summary>The glass. Its tag remembers the special.</summary>
    private const string FigureName = "PowerGenerator";

    /// <summary>
    /// What the level says of the glasses that it places, and that have not been made yet: the special in each.
    /// </summary>
    private readonly List<int> specialsOfPlaced = [];

    /// <summary>Specials that may be in all other glasses.</summary>
    private List<Choice> powerGeneratorSpecials = [];

    internal void Read(LevelDocument level) =>
        powerGeneratorSpecials = Choice.Read(level, "powerGeneratorPowerList", "powerGeneratorPowerProb");

    private void Make(SceneObject piece, int colour, bool fromTop)
    {
        Recolour(piece, colour);
        var look = ReplacePicture(piece, "GamePlay/PowerGenerator", FigureName, new Vector3(0, 0, -0.01f));
        var special = HiddenSpecials.TakeNext(fromTop ? [] : specialsOfPlaced, powerGeneratorSpecials);
        if (look != null)
        {
            look.Tag = FormatNumber(special);
            ShowUnderGlass(look, special, piece.PlainName());
        }

        piece.PreventSweetMatches("PowerGenerator");
        piece.SetKind(PieceKind.PowerGenerator);
    }

    /// <param name="sweet">The name of the sweet, with which pictures in its colour begin.</param>
    private static void ShowUnderGlass(SceneObject look, int special, string sweet)
    {
        var shown = look.Find("Power-" + FormatNumber(special));
        if (shown == null)
            return;
        shown.SetActive(true);
        if (PictureUnderGlass(special) is { } ending)
            SetPicture(shown, sweet + ending);
    }

    /// <summary>The end of the name of a special's picture; none for those that look alike in all colours.</summary>
    private static string? PictureUnderGlass(int special) =>
        special switch
        {
            SpecialType.StripeUp => "_Stripe_Up",
            SpecialType.StripeSide => "_Stripe_Side",
            SpecialType.Wrapper => "_Wrapper",
            SpecialType.RocketSquare => "_SqM",
            _ => null,
        };

    /// <summary>The glass breaks, and the special in it is free.</summary>
    private IEnumerator<Wait> Hit(Cell cell, SceneObject piece, bool fromMatch)
    {
        AddPoints(fromMatch ? PointsByMatch : PointsByBlast);
        PlaySound(BoardClips.Instance.JarBreak);
        var special = piece.Require(FigureName).TagNumber();
        Board.DetachBurst(piece, FigureName + "/jar_break", 1.5f);
        piece.RemovePart(FigureName);
        Board.TurnIntoSweet(piece);
        QueueMatchCheck(cell);
        return TurnIntoSpecial(cell, special, piece.Colour(), byMove: true);
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        Swappable
        | MatchedAfterSwap
        | PlainForBlasts
        | ClearedByAll
        | BlocksIceBags
        | HitOnItsCell
        | HitAcrossStick
        | RocketObstacle
        | BlocksWebs
        | BlocksFrogs
        | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        Hit = (board, hit) => board.PowerGenerators.Hit(hit.Cell, hit.Piece, fromMatch: false),
        Reaction = (board, hit) => board.PowerGenerators.Hit(hit.Cell, hit.Piece, fromMatch: true),
        Forms = [Form],
    };

    private static ThingForm Form =>
        new(LevelId.PowerGenerators, "PowerGenerator", at =>
            at.Board.PowerGenerators.Make(at.Piece, at.Colour, at.IsFromTop)
        )
        {
            HasColours = true,
            Counts = new("onBoardPowers", board => board.PowerGenerators.specialsOfPlaced)
            {
                FillWith = StartCountSource.Filler.Nothing,
            },
            FromTop = [FromTopKind.One(FromTopId.PowerGenerators)],
        };
}
