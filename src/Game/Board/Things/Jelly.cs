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
    private const int PointsForLayer = 500;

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

    internal void UpdateAmount() => Board.GoalProgress.ShowLeft(Objective.Jelly, jellyLeft, CountText);

    private void ShowJellyLeft() => GoalPanel.ShowRemaining(CountText, jellyLeft, IsOpen(Objective.Jelly));

    /// <summary>A hit on a cell takes one layer of jelly, if there is any.</summary>
    internal void HitJelly(Cell cell)
    {
        // The paper over hidden objects and the tubes of worms have the codes of jelly, and take the hit instead.
        if (Board.HiddenObjects.TearCover(cell) || Board.Worms.HitOpenTube(cell))
            return;
        switch (cell.Code)
        {
            case CellCode.StrongJelly or CellCode.VacantStrongJelly:
                cell.Code = CellCode.Jelly;
                ShowJelly(cell, CellLook.OneJelly);
                TakeLayer(cell, isLast: false);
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

    /// <summary>The last layer over a bear does not count for the goal. The bear itself is seen instead.</summary>
    private void ClearLastLayer(Cell cell)
    {
        var isVacant = cell.Code == CellCode.VacantJelly;
        var hidesBear = Board.JellyBears.HaveJellyOn(cell);
        MakePlain(cell);
        if (!hidesBear)
            TakeLayer(cell, isLast: true);
        else if (isVacant)
            ShowBear(cell);
    }

    /// <summary>Nothing is left of the jelly on a cell.</summary>
    internal void MakePlain(Cell cell)
    {
        cell.Code = CellCode.Plain;
        ShowJelly(cell, null);
        Board.JellyBears.NoteJellyGone(cell);
    }

    /// <summary>Where no sweet lies over it, the part of a bear is seen as soon as its jelly is gone.</summary>
    private static void ShowBear(Cell cell)
    {
        if (cell.Tile.Find("bears") is { } part)
            part.LocalPosition = new Vector3(0, 0, -0.001f);
    }

    /// <summary>A layer of jelly breaks, and the level asks for one less.</summary>
    /// <param name="isLast">No jelly is left on the cell.</param>
    private void TakeLayer(Cell cell, bool isLast)
    {
        ShowJellyBreak(cell, isLast);
        Add(-1);
        AddPoints(PointsForLayer);
    }

    private void ShowJellyBreak(Cell cell, bool isLast)
    {
        var sounds = BoardClips.Instance;
        EffectOver(cell, isLast ? "oneLayer-1" : "layer_2", 1);
        StartClip(isLast ? sounds.SingleJellyBreak : sounds.DoubleJellyBreak);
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
