using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Jelly lies under a sweet in one layer or two. Each hit on its cell takes a layer. A level can ask the player to
/// clear all jelly.
/// </summary>
public sealed class Jelly : ThingOnBoard
{
    /// <summary>Layers still to clear, and those that the board had as the level began.</summary>
    private int jellyLeft,
        jellyAtStart;

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    public int Left => jellyLeft;

    internal int AtStart => jellyAtStart;

    /// <summary>Called for each cell while the board is laid out.</summary>
    internal void CountAtStart(int layers) => jellyAtStart += layers;

    /// <summary>Called once all cells are laid out.</summary>
    internal void Begin() => jellyLeft = jellyAtStart;

    /// <param name="layers">That have come in the middle of the level. Below 0, so many are gone.</param>
    internal void Add(int layers)
    {
        jellyLeft += layers;
        ShowJellyLeft();
    }

    internal void UpdateAmount() => Board.GoalProgress.UpdateAmount(Objective.Jelly, jellyLeft, CountText);

    private void ShowJellyLeft() => GoalPanel.ShowRemaining(CountText, jellyLeft, IsOpen(Objective.Jelly));

    /// <summary>
    /// A hit on a cell takes one layer of jelly, if there is any. Three things use the same codes of cells, and take
    /// the hit instead: the paper over a hidden object, and over a worm its glass and its wrapping.
    /// </summary>
    internal void HitJelly(Cell cell)
    {
        if (Board.HiddenObjects.TearCover(cell))
            return;
        switch (cell.Code)
        {
            case CellCode.VacantStrongJelly when Board.Worms.AreWrappedOn(cell):
                cell.Code = CellCode.Jelly;
                Board.Worms.BreakGlass(cell);
                break;
            case CellCode.StrongJelly or CellCode.VacantStrongJelly:
                cell.Code = CellCode.Jelly;
                ShowJelly(cell, CellLook.OneJelly);
                CountJelly(cell, 2);
                break;
            case CellCode.Jelly or CellCode.VacantJelly:
                ClearLastLayer(cell);
                break;
            // Without jelly, a hit only says that the cell is not vacant any more.
            default:
                cell.Code = CellCode.Plain;
                break;
        }
    }

    private void ClearLastLayer(Cell cell)
    {
        var isVacant = cell.Code == CellCode.VacantJelly;
        var hidesBear = Board.JellyBears.HaveJellyOn(cell);
        var hidesWorm = isVacant && Board.Worms.AreWrappedOn(cell);
        cell.Code = CellCode.Plain;
        ShowJelly(cell, null);
        Board.JellyBears.NoteJellyGone(cell);
        if (isVacant && hidesBear)
            BringForward(cell.Tile.Find("bears"));
        if (hidesWorm)
            Board.Worms.BreakWrapping(cell);
        if (!hidesBear && !hidesWorm)
            CountJelly(cell, 1);
    }

    /// <summary>Shows a hidden part of a cell in front of the cell.</summary>
    private static void BringForward(SceneObject? hidden)
    {
        if (hidden != null)
            hidden.LocalPosition = new Vector3(0, 0, -0.001f);
    }

    /// <param name="layer">1 is the last one, 2 the one above it.</param>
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

    /// <summary>Lets hints make the jelly of a cell flash, to show where some is left.</summary>
    public void AddJellyFlash(SceneObject jelly)
    {
        var highlight = Templates.Load("Gameplay/ice-highlight")?.Spawn(jelly, active: false);
        if (highlight == null)
            return;
        highlight.Name = "highlight";
        highlight.LocalPosition = new Vector3(0, 0, -0.01f);
        highlight.LocalScale = Vector3.One;
        jelly.GetOrAdd<JellyFlash>();
    }
}
