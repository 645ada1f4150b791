/*
 * Takes the wire off a cell in two stages: first the candy gets its normal look back and the wire
 * snaps, then the cell gets the code of what lay under the wire. An empty cell skips the first
 * stage but still changes its code.
 */
using System.Numerics;

namespace Pelloria.Game;

/// <summary>One hit on jelly, wires, webs, layer stacks, spread jam, snow and clouds.</summary>
public partial class GamePlay
{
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
                // Other kinds keep their picture switched on or off as it was; only the opacity is
                // restored for them.
                if (candy.IsKind(ObjectKind.Candy)) picture.Enabled = true;
                picture.Color = picture.Color.WithAlpha(1);
            }

            candy.LocalPosition = candy.LocalPosition with { Z = 0 };
            candy.LocalScale = Vector3.One;
            StartClip(GamePlaySounds.instance.wireCandyBreak);
            SnapWires(cell);
        }

        switch (cell._BlockType)
        {
            case CellCode.FirstWired:
                cell._BlockType = CellCode.StrongJelly;
                ShowJelly(cell, StrongJelly);
                break;
            case CellCode.LastWired:
                // SetBlockType falls back to Plain when the cell has no former code stored.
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
