using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The glass over <see cref="Birds"/>. Each cell has a pane of its own, and some levels lay a second one over it. A hit
/// breaks the upper one.
/// </summary>
public sealed class BirdGlass : ThingOnBoard
{
    /// <summary>
    /// The codes of cells under glass: with one pane, with two, and with one that is left of two. On cells without a
    /// bird the same codes mean stones and stacks of layers, so <see cref="IsOn"/> has to be asked first.
    /// </summary>
    internal const int OnePane = CellCode.LastHighLayerStack,
        TwoPanes = CellCode.TwoVacantStones,
        LastOfTwoPanes = CellCode.LastVacantStone;

    /// <summary>What flies when the glass over a cell breaks, below its part of the bird.</summary>
    private const string Splinters = "glassBreakParticle";

    private const int PointsForPane = 750;

    internal bool IsOn(Cell cell) =>
        cell.Code is OnePane or TwoPanes or LastOfTwoPanes && Board.Birds.HaveGlassOn(cell);

    internal void Hit(Cell cell)
    {
        if (cell.Code == TwoPanes)
            BreakUpperPane(cell);
        else
            BreakLastPane(cell);
    }

    private void BreakUpperPane(Cell cell)
    {
        cell.Code = LastOfTwoPanes;
        ShowBreak(cell);
    }

    /// <summary>The glass over the cell is gone.</summary>
    private void BreakLastPane(Cell cell)
    {
        if (cell.Code == LastOfTwoPanes)
            // It breaks like a stone, too.
            Board.StoneBreaks.Show(cell, StoneBreak.Full, isOfCounter: false);
        else
            HideCover(cell);
        ShowBreak(cell);
        Destroy(cell.Tile.Find(Birds.PartOfBird + "/glass/glassObject"));
        ShowJelly(cell, null);
        LaidCovers.RestoreCode(cell);
        Board.Birds.TakeGlassOff(cell);
    }

    // ---- What is seen ----

    /// <summary>
    /// Prepares the splinters of all birds on the board. Cells at the edge of a bird have others than those inside.
    /// </summary>
    public void AddSplinters()
    {
        foreach (var cell in Board.Birds.AllCells)
        {
            if (PartOn(cell) is not { } part)
                continue;
            var isInner = cell.Neighbours.Count == 4 && cell.Neighbours.All(other => PartOn(other) != null);
            var template = isInner ? "Prefabs/GamePlay/gingerman_glass-mid" : "Prefabs/GamePlay/gingerman_glass";
            var splinters = Templates.Load(template)?.Spawn(part, keepWorldTransform: true, active: false);
            if (splinters != null)
                splinters.Name = Splinters;
        }
    }

    private static SceneObject? PartOn(Cell cell) => cell.Tile.Find(Birds.PartOfBird);

    private void ShowBreak(Cell cell)
    {
        const float inFrontOfSweets = -5.25f;
        AddPoints(PointsForPane);
        StartClip(GetSound("BirdSounds", "Layer_Break_Sound"));
        if (PartOn(cell) is not { } part)
            return;
        HideUpperPane(part);
        if (part.Find(Splinters) is not { } splinters)
            return;
        splinters.Position = part.Position with { Z = inFrontOfSweets };
        // Shown anew, they start again.
        splinters.SetActive(false);
        splinters.SetActive(true);
    }

    /// <param name="part">The part of a bird on one cell.</param>
    internal static void HideUpperPane(SceneObject part)
    {
        var pane = part.Require("glass").Require<SpriteView>();
        pane.Color = pane.Color.WithAlpha(0);
    }
}
