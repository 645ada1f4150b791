using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// <see cref="HoneyJars"/> and <see cref="PretzelJars"/> are pieces of one kind,
/// <see cref="PieceKind.CollectorJar"/>. Whoever has such a piece asks here, and need not know which of the two it is.
/// </summary>
public sealed class CollectorJars : BoardThing
{
    /// <summary>A piece has lost its cover. If it is a jar, it collects from now on.</summary>
    internal void Register(SceneObject piece)
    {
        if (!piece.IsKind(PieceKind.CollectorJar))
            return;
        if (PretzelJars.IsPretzelJar(piece))
            Board.PretzelJars.Register(piece);
        else
            Board.HoneyJars.Register(piece);
    }

    /// <summary>A piece is being covered. If it is a jar, it collects nothing until the cover is gone.</summary>
    internal void Unregister(SceneObject piece)
    {
        if (!piece.IsKind(PieceKind.CollectorJar))
            return;
        Board.PretzelJars.Unregister(piece);
        Board.HoneyJars.Unregister(piece);
    }

    /// <summary>The hammer or a small rocket has struck a jar: it needs one sweet or pretzel less.</summary>
    internal void ReduceNeed(Cell cell)
    {
        var jar = cell.Piece;
        if (jar == null || jar.GetNumber(NeedPart) is not { } need)
            return;
        var isForPretzels = PretzelJars.IsPretzelJar(jar);
        // On pretzel jars, the number that players see lies on the glass.
        var carrierOfNumber = isForPretzels ? jar.Require(PretzelJars.Glass) : jar;
        // The number goes when the jar needs no more.
        if (carrierOfNumber.Find(CountPart) == null)
            return;

        var needsThen = Math.Max(need - 1, 0);
        // A sweet that flies into a jar lowers the need as it sets out, and the number as it lands. Nothing flies here.
        jar.SetNumber(NeedPart, needsThen);
        carrierOfNumber.SetNumber(CountPart, needsThen);
        if (needsThen > 0)
            return;

        Destroy(carrierOfNumber.Find(CountPart));
        if (isForPretzels)
            Board.PretzelJars.MarkFull(jar);
        else
            Board.HoneyJars.MarkFull(jar);
    }
}
