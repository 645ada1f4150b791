using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Jelly lies under a sweet, in one layer or two.</summary>
public sealed class Jelly : ThingOnBoard
{
    /// <summary>Layers still to clear, and those at the start.</summary>
    private int jellyLeft, jellyAtStart;

    private TextView? jellyText;

    internal static BoardText Text => board => ref board.Jelly.jellyText;

    public int Left => jellyLeft;

    internal int AtStart => jellyAtStart;

    /// <summary>A cell of the new board has so many layers.</summary>
    internal void Lay(int layers) => jellyAtStart += layers;

    /// <summary>All cells are there.</summary>
    internal void Begin() => jellyLeft = jellyAtStart;

    /// <summary>In the middle of the level; fewer, if below 0.</summary>
    internal void Add(int layers)
    {
        jellyLeft += layers;
        ShowJellyLeft();
    }

    internal void UpdateAmount() => Board.Goals.UpdateAmount(Objective.Jelly, jellyLeft, jellyText);

    private void ShowJellyLeft() => Goals.ShowRemaining(jellyText, jellyLeft, IsOpen(Objective.Jelly));

    internal void HitJelly(Cell cell)
    {
        if (Board.HiddenObjects.TearCover(cell)) return;
        var (hidesBear, hidesWorm) = (Board.HiddenObjects.HaveBearCellToHit(cell), Board.Worms.AreOn(cell));
        switch (cell.Code)
        {
            case CellCode.VacantStrongJelly when hidesWorm:
                cell.Code = CellCode.Jelly;
                Board.Worms.Unwrap(cell);
                return;
            case CellCode.StrongJelly or CellCode.VacantStrongJelly:
                cell.Code = CellCode.Jelly;
                ShowJelly(cell, OneJelly);
                CountJelly(cell, 2);
                return;
            case CellCode.Jelly or CellCode.VacantJelly:
                var isVacant = cell.Code == CellCode.VacantJelly;
                cell.Code = CellCode.Plain;
                ShowJelly(cell, null);
                Board.HiddenObjects.RemoveBearCellToHit(cell);
                if (isVacant && hidesBear) BringForward(cell, "bears");
                if (isVacant && hidesWorm) Board.Worms.Free(cell);
                if (!hidesBear && !(hidesWorm && isVacant)) CountJelly(cell, 1);
                return;
            default:
                cell.Code = CellCode.Plain;
                return;
        }
    }

    private void CountJelly(Cell cell, int layer)
    {
        ShowJellyBreak(cell, layer);
        Add(-1);
        AddPoints(500);
    }

    private void ShowJellyBreak(Cell cell, int layer)
    {
        var sounds = BoardClips.Instance;
        EffectOver(cell, layer == 2 ? "layer_2" : "oneLayer-1", 1);
        StartClip(layer == 2 ? sounds.DoubleJellyBreak : sounds.SingleJellyBreak);
    }

    /// <summary>Jelly can flash to show where it is left.</summary>
    public void AddJellyFlash(SceneObject jelly)
    {
        var highlight = Templates.Load("Gameplay/ice-highlight")?.Spawn(jelly, active: false);
        if (highlight == null) return;
        highlight.Name = "highlight";
        highlight.LocalPosition = new Vector3(0, 0, -0.01f);
        highlight.LocalScale = Vector3.One;
        jelly.GetOrAdd<JellyFlash>();
    }
}
