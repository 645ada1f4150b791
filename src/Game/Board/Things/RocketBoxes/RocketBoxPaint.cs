using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>A rocket box gives the plain sweets ahead of it its colour, one after the other.</summary>
public sealed class RocketBoxPaint : BoardThing
{
    internal void Spray(SceneObject box, List<Cell> line)
    {
        TriggerAnimation(box, "Rocket", "push");
        // Shown anew, it sprays again.
        box.ShowPart("Rocket/Candy/Color_Par", false);
        box.ShowPart("Rocket/Candy/Color_Par", true);
        StartRoutine(Paint(line, box.Colour()));
    }

    private IEnumerator<Wait> Paint(List<Cell> line, int colour)
    {
        // RocketBoxes.PaintOnce waits until all are painted.
        const float untilFirstSweet = 0.2f,
            betweenSweets = 0.04f;

        yield return Wait.Seconds(untilFirstSweet);
        foreach (var cell in line)
        {
            if (!CellCode.ShowsPiece(cell.Code) || !HoldsKind(cell, PieceKind.Sweet))
                continue;
            Recolour(cell.Piece!, colour);
            yield return Wait.Seconds(betweenSweets);
        }
    }
}
