using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes one layer off a cell that is hit. The cell's code says what covers it: stones, wire, jelly, clouds and so on.
/// Objects that stand on several cells are in Board.ShapeDamage.cs.
/// </summary>
public partial class Board
{
    // Aliases for the classes of things, which import the static members of Board.
    internal const string StrongJelly = CellLook.StrongJelly;
    internal const string OneJelly = CellLook.OneJelly;
    internal const int LastStone = CellCode.LastStone;

    /// <summary>The code of two stones over a vacant cell. They can be the glass over a bird.</summary>
    internal const int TwoVacantStones = 29;

    /// <summary>The code of a single stone over a vacant cell, or of any other object of several cells.</summary>
    internal const int LastVacantStone = CellCode.LastVacantStone;

    /// <summary>The picture of a web that has one layer left.</summary>
    private const string SingleWeb = "spider1";

    private const int WirePoints = 1500;

    /// <summary>Leaves the hit to the thing whose layer covers the cell.</summary>
    private void HitLayer(CellHit hit)
    {
        var cell = hit.Cell;
        switch (cell.Code)
        {
            case TwoVacantStones when Birds.HaveGlassOn(cell):
                Birds.CrackGlass(cell);
                break;
            case LevelReader.SingleGlass when Birds.HaveGlassOn(cell):
                Birds.BreakSingleGlass(cell);
                break;
            case LastStone:
                Stones.BreakLastStone(cell, hit.FromMatch);
                break;
            case LastVacantStone:
                HitShape(cell, hit.FromMatch);
                break;
            case var code when CellCode.IsLayerStack(code):
                LayerStacks.Hit(cell);
                break;
            case var code when CellCode.IsSpreadJam(code):
                SpreadJams.Clean(cell);
                break;
            case CellCode.Snow:
                SnowOnBoard.Hit(cell);
                break;
            case >= CellCode.FirstWired and <= CellCode.LastWired:
                CutWire(cell);
                break;
            case >= CellCode.StrongJelly and <= CellCode.VacantPlain:
                Jelly.HitJelly(cell);
                break;
            // Trays and webs of one layer share a code. Hits don't change trays.
            case CellCode.TrayOrWeb:
                SpiderWebs.Tear(cell);
                break;
            case CellCode.DoubleWeb:
                cell.Code = CellCode.TrayOrWeb;
                ShowJelly(cell, SingleWeb);
                break;
            case >= CellCode.FirstCloud and <= CellCode.LastCloud:
                Clouds.Hit(cell);
                break;
            default:
                if (StoneLayers.Hits.TryGetValue(cell.Code, out var stone))
                    Stones.HitStone(cell, stone);
                break;
        }
    }

    /// <summary>Frees the sweet that wire has held on the cell. Below the wire may be jelly.</summary>
    private void CutWire(Cell cell)
    {
        HideCover(cell);
        AddPoints(WirePoints);
        if (cell.Piece != null)
        {
            ShowFreedPiece(cell.Piece);
            StartClip(BoardClips.Instance.WireBreak);
            SnapWires(cell);
        }

        switch (cell.Code)
        {
            case CellCode.FirstWired:
                cell.Code = CellCode.StrongJelly;
                ShowJelly(cell, StrongJelly);
                break;
            case CellCode.LastWired:
                RestoreFormerCode(cell);
                break;
            default:
                cell.Code = CellCode.Jelly;
                ShowJelly(cell, OneJelly);
                break;
        }
    }

    private static void ShowFreedPiece(SceneObject piece)
    {
        piece.LocalPosition = piece.LocalPosition with { Z = 0 };
        piece.LocalScale = Vector3.One;
        var picture = piece.Get<BoardSprite>();
        if (picture == null)
            return;
        picture.Color = picture.Color.WithAlpha(1);
        if (piece.IsKind(PieceKind.Sweet))
            picture.Enabled = true;
    }

    /// <summary>Pieces of wire fly away.</summary>
    private static void SnapWires(Cell cell)
    {
        var pieces = cell.Tile.Find("WireCandyParticle");
        if (pieces == null)
            return;
        pieces.SetActive(true);
        Destroy(pieces, 2);
    }
}
