using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Jelly lies under a sweet, in one layer or two.</summary>
public sealed class Jelly : ThingOnBoard
{
    /// <summary>Layers still to clear, and those at the start.</summary>
    public int jellyCounter, totalJelly;

    internal TextView? jellyTxt;

    // ---- Fixed rows ----

    internal void updateJellyTxt() => Goals.ShowRemaining(jellyTxt, jellyCounter, IsOpen(Objective.Jelly));

    internal void HitJelly(BlockManager cell)
    {
        if (Board.HiddenObjects.HiddenObjectCheck(cell)) return;
        var (hidesBear, hidesWorm) = (Board.HiddenObjects.isRocketBlock(cell), Board.Worms.AreOn(cell));
        switch (cell._BlockType)
        {
            case CellCode.VacantStrongJelly when hidesWorm:
                cell._BlockType = CellCode.Jelly;
                Board.Worms.Unwrap(cell);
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
                Board.HiddenObjects.RemoveBlockFromRocketList(cell);
                if (isVacant && hidesBear) BringForward(cell, "bears");
                if (isVacant && hidesWorm) Board.Worms.Free(cell);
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

    private void SpiderWebDestroy(BlockManager b, int layer)
    {
        var sounds = GamePlaySounds.instance;
        EffectOver(b, layer == 2 ? "layer_2" : "oneLayer-1", 1);
        StartClip(layer == 2 ? sounds.doubleLayerJellySound : sounds.singleLayerJellySound);
    }
}
