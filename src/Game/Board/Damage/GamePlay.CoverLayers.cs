/*
 * Takes a cell's block code down one step for each hit and redraws its cover to match. HitJelly
 * goes from strong jelly to Jelly and from there to Plain, and CountJelly lowers jellyCounter by
 * one each time, so a strong cell normally counts twice. Cells that hide a bear or a worm skip
 * part of that counting. CutWire frees the object under the wire first and then shows the jelly
 * that its code leaves behind.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One hit on jelly, wires, webs, layer stacks, spread jam, snow and clouds.</summary>
public partial class GamePlay
{
    /// <summary>Layers still to clear, and those at the start.</summary>
    public int jellyCounter, totalJelly;

    public TextView? jellyTxt;

    private void HitJelly(BlockManager cell)
    {
        if (HiddenObjects.HiddenObjectCheck(cell)) return;
        // Both are read before the code changes and before the cell leaves the rocket list below.
        var (hidesBear, hidesWorm) = (HiddenObjects.isRocketBlock(cell), Worms.AreOn(cell));
        switch (cell._BlockType)
        {
            // This case must stand before the general strong one, which also matches this code;
            // here the worm is unwrapped and no jelly is counted.
            case CellCode.VacantStrongJelly when hidesWorm:
                cell._BlockType = CellCode.Jelly;
                Worms.Unwrap(cell);
                return;
            case CellCode.StrongJelly or CellCode.VacantStrongJelly:
                cell._BlockType = CellCode.Jelly;
                ShowJelly(cell, OneJelly);
                CountJelly(cell, 2);
                return;
            case CellCode.Jelly or CellCode.VacantJelly:
                var isVacant = cell._BlockType == CellCode.VacantJelly;
                cell._BlockType = CellCode.Plain;
                ShowJelly(cell, null);
                HiddenObjects.RemoveBlockFromRocketList(cell);
                if (isVacant && hidesBear) BringForward(cell, "bears");
                if (isVacant && hidesWorm) Worms.Free(cell);
                // A bear, or a worm on vacant jelly, keeps this last layer out of jellyCounter.
                if (!hidesBear && !(hidesWorm && isVacant)) CountJelly(cell, 1);
                return;
            default:
                cell._BlockType = CellCode.Plain;
                return;
        }
    }

    private void CountJelly(BlockManager cell, int layer)
    {
        SpiderWebDestroy(cell, layer);
        jellyCounter--;
        updateJellyTxt();
        AddPoints(500, cell);
    }

    public void SpiderWebDestroy(BlockManager b, int layer)
    {
        var sounds = GamePlaySounds.instance;
        EffectOver(b, layer == 2 ? "layer_2" : "oneLayer-1", 1);
        StartClip(layer == 2 ? sounds.doubleLayerJellySound : sounds.singleLayerJellySound);
    }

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
                // Only plain candies have their picture switched on again; other kinds just get
                // their full opacity back.
                if (candy.IsKind(ObjectKind.Candy)) picture.Enabled = true;
                picture.Color = picture.Color.WithAlpha(1);
            }

            candy.LocalPosition = candy.LocalPosition with { Z = 0 };
            candy.LocalScale = Vector3.One;
            StartClip(GamePlaySounds.instance.wireCandyBreak);
            SnapWires(cell);
        }

        // The wire code decides what is left: FirstWired leaves strong jelly, LastWired lets
        // SetBlockType choose, and other codes leave one layer.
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
        // The pieces are destroyed two seconds after their first use, so a later call may find
        // none.
        if (pieces == null) return;
        pieces.SetActive(true);
        Destroy(pieces, 2);
    }
}
