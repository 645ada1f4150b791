using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Plain sweets and cherries: what they are like, how levels order them, and how they place the plain ones. The
/// specials that are made of them have their rows in <see cref="SpecialSweets"/> and <see cref="RareSpecials"/>.
/// </summary>
public sealed class Sweets : BoardThing
{
    private void Make(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        piece.SetKind(PieceKind.Sweet);
    }

    // ---- Cherries ----

    /// <summary>
    /// A cherry is matched and counted like any sweet of its colour, and fills the order for cherries as well.
    /// </summary>
    internal void MakeCherry(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        SetPicture(piece, CherryOf(piece));
        // An empty part below the sweet marks it. Once the sweet has another colour, the mark fits no more.
        _ = new SceneObject(CherryOf(piece), piece);
    }

    internal static bool IsCherry(SceneObject piece) => piece.Find(CherryOf(piece)) != null;

    /// <summary>The name of the picture and of the mark of a cherry, such as "Candy_3_Cherry".</summary>
    private static string CherryOf(SceneObject piece) => piece.Name + "_Cherry";

    // ---- Crosses ----

    /// <summary>Turns a sweet into a cross, for the boards of <see cref="RareSpecials.CrossRules"/>.</summary>
    /// <param name="colour">0 for any colour of the level.</param>
    internal void MakeCross(SceneObject piece, int colour)
    {
        // First, for the kind decides about the picture of a colour.
        piece.SetKind(PieceKind.Cross);
        Recolour(piece, colour);
    }

    // ---- All sweets ----

    /// <summary>Called in each step: every plain sweet looks as it should, whatever has hidden or shrunk it.</summary>
    internal void ShowPlainSweets()
    {
        if (!Board.HavePiecesAppeared)
            return;
        foreach (var cell in Grid)
        {
            if (!HoldsKind(cell, PieceKind.Sweet) || !(cell.IsPlayable || CellCode.IsWired(cell.Code)))
                continue;
            ShowPicture(cell.Piece!);
            if (cell.IsPlayable)
                cell.Piece!.LocalScale = Vector3.One;
        }
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules SweetRules => new(Sweet | BombPartner | ClearedByAll | HasBadge | Endless)
    {
        Hit = (board, hit) => board.SweetBursts.Clear(hit),
        Picture = PieceLook.Coloured("", isThemed: true),
        Forms = [.. ColourForms, FromTopForm, NothingForm, CherryForm],
        Orders =
        [
            .. Enumerable.Range(1, ColourBag.ColourCount).Select(SweetCounts.MakeOrderForColour),
            SweetCounts.MakeOrder(OrderId.Cherry, "Candy_1_Cherry"),
        ],
    };

    /// <summary>
    /// With these ids a level leaves a plain sweet on the cell, and only says something of colours: which one the sweet
    /// has, that all cells of the same id share one, or that the level has this colour somewhere, see
    /// <see cref="LevelId"/>.
    /// </summary>
    private static ThingForm[] ColourForms =>
    [
        new(LevelId.Sweets, "Candy_{c}") { HasColours = true, FixesColour = true },
        new(LevelId.SameColour1, "balloon_1"),
        new(LevelId.SameColour2, "balloon_2"),
        new(LevelId.SameColour3, "balloon_3"),
        // They begin with colour 2. The id that colour 1 would have is that of a gift box.
        new(LevelId.WantedColours + 1, "balloon_{c}") { HasColours = true, FirstColour = 2 },
    ];

    /// <summary>A sweet that enters from the top in a certain colour.</summary>
    private static ThingForm FromTopForm =>
        new(ThingForm.NoLevelId, "", at => at.Board.Sweets.Make(at.Piece, at.Colour))
        {
            HasColours = true,
            FromTop = [FromTopKind.One(FromTopId.Sweets) with { PieceCounts = FromTopKind.CountList.First }],
        };

    /// <summary>A place in the level's list of what enters from the top where no thing comes.</summary>
    private static ThingForm NothingForm =>
        new(ThingForm.NoLevelId, "", _ => { })
        {
            FromTop = [FromTopKind.Several(FromTopId.Nothing) with { RequiresCountInLevel = false }],
        };

    private static ThingForm CherryForm =>
        new(ThingForm.NoLevelId, "", at => at.Board.Sweets.MakeCherry(at.Piece, at.Colour))
        {
            HasColours = true,
            NumberOnWrittenBoards = 1,
        };
}
