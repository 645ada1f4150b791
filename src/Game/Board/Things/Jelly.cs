using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Jelly lies under a sweet, in one layer or two.</summary>
public sealed class Jelly : ThingOnBoard
{
    /// <summary>Layers still to clear, and those at the start.</summary>
    private int jellyCounter, totalJelly;

    private TextView? jellyTxt;

    internal static BoardText Text => board => ref board.Jelly.jellyTxt;

    public int Left => jellyCounter;

    internal int AtStart => totalJelly;

    /// <summary>A cell of the new board has so many layers.</summary>
    internal void Lay(int layers) => totalJelly += layers;

    /// <summary>All cells are there.</summary>
    internal void Begin() => jellyCounter = totalJelly;

    /// <summary>In the middle of the level; fewer, if below 0.</summary>
    internal void Add(int layers)
    {
        jellyCounter += layers;
        updateJellyTxt();
    }

    internal void UpdateAmount() => Board.Goals.UpdateAmount(Objective.Jelly, jellyCounter, jellyTxt);

    private void updateJellyTxt() => Goals.ShowRemaining(jellyTxt, jellyCounter, IsOpen(Objective.Jelly));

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
        Add(-1);
        AddPoints(500, cell);
    }

    private void SpiderWebDestroy(BlockManager b, int layer)
    {
        var sounds = GamePlaySounds.instance;
        EffectOver(b, layer == 2 ? "layer_2" : "oneLayer-1", 1);
        StartClip(layer == 2 ? sounds.doubleLayerJellySound : sounds.singleLayerJellySound);
    }

    /// <summary>Jelly can flash to show where it is left.</summary>
    public void SetJellyHighlightAnimation(SceneObject jelly)
    {
        var highlight = Templates.Load("Gameplay/ice-highlight")?.Spawn(jelly, active: false);
        if (highlight == null) return;
        highlight.Name = "highlight";
        highlight.LocalPosition = new Vector3(0, 0, -0.01f);
        highlight.LocalScale = Vector3.One;
        jelly.GetOrAdd<highlight_jelly>();
    }
}
