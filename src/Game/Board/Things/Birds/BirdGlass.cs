using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The glass over <see cref="Birds"/>. Each cell has a pane of its own, and some levels lay a second one over it. A hit
/// breaks the upper one.
/// </summary>
public sealed class BirdGlass : BoardThing
{
    /// <summary>What flies when the glass over a cell breaks, below its part of the bird.</summary>
    private const string Splinters = "glassBreakParticle";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForPane = 750;

    /// <summary>Breaks the upper pane over a cell.</summary>
    /// <returns>False if no glass lies there: then the hit is for something else.</returns>
    internal bool Hit(Cell cell)
    {
        if (!Board.Birds.HasGlassOn(cell))
            return false;
        switch (cell.Code)
        {
            case CellCode.TwoPanes:
                cell.Code = CellCode.LastOfTwoPanes;
                ShowBreak(cell);
                return true;
            case CellCode.LastOfTwoPanes:
                // Crumbs fly with the splinters, as from a stone.
                Board.StoneBreaks.Show(cell, StoneBreak.Full, isOfCounter: false);
                BreakLastPane(cell);
                return true;
            case CellCode.OnePane:
                HideCover(cell);
                BreakLastPane(cell);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Nothing is left of the glass over the cell, and its part of the bird is free.</summary>
    private void BreakLastPane(Cell cell)
    {
        ShowBreak(cell);
        Destroy(cell.Tile.Find(Birds.PartOfBird + "/glass/glassObject"));
        ShowJelly(cell, null);
        CoverPlacer.RestoreCode(cell);
        Board.Birds.RemoveGlass(cell);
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
        PlaySound(GetSound("BirdSounds", "Layer_Break_Sound"));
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
