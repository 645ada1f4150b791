using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows how the glass over <see cref="Birds"/> breaks. Each cell has a pane of its own, and some levels lay a second
/// one over it.
/// </summary>
public sealed class BirdGlass : ThingOnBoard
{
    /// <summary>What flies when the glass over a cell breaks, below its part of the bird.</summary>
    private const string Splinters = "glassBreakParticle";

    private const int PointsForPane = 750;

    /// <summary>
    /// Prepares the splinters of all birds on the board. Cells at the edge of a bird have others than those inside.
    /// </summary>
    public void AddSplinters()
    {
        foreach (var cell in Board.Birds.AllCells)
        {
            if (PartOn(cell) is not { } part)
                continue;
            var isInner = cell.Neighbours.Count == 4 && cell.Neighbours.TrueForAll(other => PartOn(other) != null);
            var template = isInner ? "Prefabs/GamePlay/gingerman_glass-mid" : "Prefabs/GamePlay/gingerman_glass";
            var splinters = Templates.Load(template)?.Spawn(part, keepWorldTransform: true, active: false);
            if (splinters != null)
                splinters.Name = Splinters;
        }
    }

    private static SceneObject? PartOn(Cell cell) => cell.Tile.Find(Birds.PartOfBird);

    /// <summary>
    /// Shows how a pane over a cell breaks, and hides the outer one. <see cref="Birds.BreakGlass"/> removes the inner
    /// one.
    /// </summary>
    internal void Splinter(Cell cell)
    {
        const float inFrontOfSweets = -5.25f;
        AddPoints(PointsForPane);
        StartClip(GetSound("BirdSounds", "Layer_Break_Sound"));
        if (PartOn(cell) is not { } part)
            return;
        HideOuterPane(part);
        if (part.Find(Splinters) is not { } splinters)
            return;
        splinters.Position = part.Position with { Z = inFrontOfSweets };
        // Shown anew, they start again.
        splinters.SetActive(false);
        splinters.SetActive(true);
    }

    /// <param name="part">The part of a bird on one cell.</param>
    internal static void HideOuterPane(SceneObject part)
    {
        var pane = part.Require("glass").Require<SpriteView>();
        pane.Color = pane.Color.WithAlpha(0);
    }
}
