/*
 * Turns one hit on a cell into a change of its cover. DowngradeBlockEnergy gets here at most once
 * per cell in a cascade step, after the reacting objects have been hit, and not at all when a
 * shielding object takes the hit. HitLayer picks a single branch by _BlockType and hands the cell
 * to the helper for that cover. NoteOpenCell reads the cell again right afterwards.
 */
using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// What one hit makes of a cell, by its code. Stones follow a table. The glass of objects that stand on several cells is in GamePlay.ShapeDamage.cs.
/// </summary>
public partial class GamePlay
{
    internal const string StrongJelly = CellLook.StrongJelly;
    internal const string OneJelly = CellLook.OneJelly;
    internal const int LastStone = CellCode.LastStone;

    /// <summary>Two stones over a vacant cell, which may be the glass of a bird, and one, the cover of all other shapes.</summary>
    internal const int TwoVacantStones = 29;

    internal const int LastVacantStone = CellCode.LastVacantStone;

    private void HitLayer(CellHit hit)
    {
        var cell = hit.Cell;
        switch (cell._BlockType)
        {
            // Without a bird on the cell the guard fails, and code 29 is tried against the later
            // cases, down to the stone table.
            case TwoVacantStones when Birds.isPrincessBlock(cell, false):
                Birds.CrackGlass(cell);
                break;
            case LastStone:
                Stones.BreakLastStone(cell, hit.FromMatch);
                break;
            case LastVacantStone:
                HitShape(cell, hit.FromMatch);
                break;
            case var code when CellCode.IsSixLayer(code):
                SixLayers.Hit(cell);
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
            case CellCode.Tray:
                Spiders.TearWeb(cell);
                break;
            // Needs two hits: this one leaves a single web under the code Tray, and a hit in a
            // later step reaches TearWeb.
            case CellCode.DoubleWeb:
                cell._BlockType = CellCode.Tray;
                ShowJelly(cell, "spider1");
                break;
            case >= CellCode.FirstCloud and <= CellCode.LastCloud:
                Clouds.Hit(cell);
                break;
            default:
                // A code that is missing from the table is left as it is.
                if (Stones.StoneHits.TryGetValue(cell._BlockType, out var stone)) Stones.HitStone(cell, stone);
                break;
        }
    }

    /// <summary>
    /// Frees the candy without destroying it: it stays on the cell, opaque, at depth 0 and full
    /// scale.
    /// </summary>
    private void CutWire(BlockManager cell)
    {
        HideCover(cell);
        AddPoints(1500, cell);
        var candy = cell._Candy;
        if (candy != null)
        {
            var picture = candy.Get<sp2dSprite>();
            if (picture != null)
            {
                if (candy.IsKind(ObjectKind.Candy)) picture.Enabled = true;
                picture.Color = picture.Color.WithAlpha(1);
            }

            candy.LocalPosition = candy.LocalPosition with { Z = 0 };
            candy.LocalScale = Vector3.One;
            StartClip(GamePlaySounds.instance.wireCandyBreak);
            SnapWires(cell);
        }

        // The code still names the wire here, and so tells what lay beneath: strong jelly under
        // the first, the remembered code under the last, single jelly under those between.
        switch (cell._BlockType)
        {
            case CellCode.FirstWired:
                cell._BlockType = CellCode.StrongJelly;
                ShowJelly(cell, StrongJelly);
                break;
            case CellCode.LastWired:
                SetBlockType(cell);
                break;
            default:
                cell._BlockType = CellCode.Jelly;
                ShowJelly(cell, OneJelly);
                break;
        }
    }

    private static void SnapWires(BlockManager cell)
    {
        var pieces = cell._Block.Find("WireCandyParticle");
        if (pieces == null) return;
        pieces.SetActive(true);
        Destroy(pieces, 2);
    }
}
