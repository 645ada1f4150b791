using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns the plain sweets of a written board into the specials and things that it names, with the methods that levels
/// use.
/// </summary>
internal static class CasePieceMaker
{
    /// <summary>
    /// Kinds that a sweet is turned into during play, too, with the numbers that the game has for that.
    /// </summary>
    private static readonly Dictionary<int, int> Specials = new()
    {
        [PieceKind.StripeUp] = SpecialType.StripeUp,
        [PieceKind.StripeSide] = SpecialType.StripeSide,
        [PieceKind.Wrapper] = SpecialType.Wrapper,
        [PieceKind.ColourBomb] = SpecialType.ColourBomb,
        [PieceKind.ExtraTime] = SpecialType.ExtraTime,
        [PieceKind.ExtraMoves] = SpecialType.ExtraMoves,
        [PieceKind.SpecialSweet] = SpecialType.SpecialSweet,
        [PieceKind.WrapperPlus] = SpecialType.WrapperPlus,
        [PieceKind.Plus] = SpecialType.Plus,
        [PieceKind.FreezeBlast] = SpecialType.FreezeBlast,
        [PieceKind.RocketSquare] = SpecialType.RocketSquare,
    };

    /// <param name="cell">Holds a plain sweet of the wanted colour.</param>
    internal static void Make(CasePiece wanted, Board board, Cell cell)
    {
        var isPlainSweet = wanted.Kind == PieceKind.Sweet && wanted.Number is null;
        if (isPlainSweet)
            return;
        if (Specials.TryGetValue(wanted.Kind, out var special))
            board.StartRoutine(board.Specials.TurnIntoSpecial(cell, special, SpecialOrigin.LevelStart));
        else if (FindForm(wanted) is { } form)
            MakeThing(wanted, board, cell, form);
        else
            MakeSweetOfKind(wanted, board, cell.Piece!);
    }

    /// <summary>
    /// Things that levels can place have one or more forms. The number can stand for one of them. If it doesn't, a word
    /// without a colour means a form without colours, if there is one, and any other word the first form.
    /// </summary>
    /// <returns>Null if levels cannot place this kind.</returns>
    private static ThingForm? FindForm(CasePiece wanted)
    {
        List<ThingForm> forms = [.. ThingKinds.RulesOf(wanted.Kind).Forms.Where(form => form.Make is not null)];
        if (wanted.Number is { } number && forms.Find(form => form.NumberOnWrittenBoards == number) is { } numbered)
            return numbered;
        if (wanted.Colour == 0 && forms.Find(form => !form.HasColours) is { } colourless)
            return colourless;
        return forms.FirstOrDefault();
    }

    private static void MakeThing(CasePiece wanted, Board board, Cell cell, ThingForm form)
    {
        var standsForForm = form.NumberOnWrittenBoards is not null;
        var count = standsForForm ? null : wanted.Number;
        // Levels have lists of counts for some things, and each thing takes the first one. Others get theirs directly.
        if (count is { } first && form.Counts is { } counts)
            counts.GetList(board).Insert(0, first);
        var colour = form.HasColours ? cell.Piece!.Colour() : 0;
        form.Make!(new SpawnContext(board, cell.Piece!, colour) { Cell = cell, Count = count });
    }

    /// <summary>Kinds that levels cannot place stay sweets, and only count as that kind.</summary>
    private static void MakeSweetOfKind(CasePiece wanted, Board board, SceneObject piece)
    {
        piece.SetKind(wanted.Kind);
        board.PieceLook.SetPieceColour(piece, piece.Colour());
        if (wanted.Number is { } count)
            CasePiece.SetText(piece, Board.CountPart, Board.FormatNumber(count));
    }
}
