using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fades out all that lies on the board, except what a colour bomb strikes.</summary>
public sealed class Spotlight : BoardPart
{
    private const float LightTime = 0.15f;

    /// <summary>
    /// What is hidden below a cell's tile, by its name: jelly, covers, exits of candy bags, and things that are larger
    /// than a cell or lie on it. Ground, frame, arrows and teleports stay. A new thing of that kind has to be added
    /// here.
    /// </summary>
    internal static readonly string[] HiddenCellParts =
    [
        "root", "bears", "worms", "FrozenFruit", "ring", "princess", "popsicle", "health",
        "bigBomb", "cone", "coneIce", "robotSaucer", "candyBagTeleport",
    ];

    /// <summary>What the spotlight has hidden. Some of it may have left its cell before the light is back.</summary>
    private readonly List<GroupAlpha> hidden = [];

    /// <summary>
    /// Fades out all pieces but those on the target cells. Covers and large things go everywhere, so that nothing hides
    /// the targets.
    /// </summary>
    /// <param name="exempt">Lists of pieces that stay in sight as well.</param>
    internal void TurnOn(IEnumerable<Cell> targets, params ReadOnlySpan<List<SceneObject>> exempt)
    {
        HashSet<Cell> shownCells = [.. targets];
        HashSet<SceneObject> shownPieces = [];
        foreach (var things in exempt)
            shownPieces.UnionWith(things);

        foreach (var cell in Grid)
        {
            foreach (var name in HiddenCellParts)
                AddToHidden(cell.Tile.Find(name));
            var isShown = shownCells.Contains(cell) || (cell.Piece != null && shownPieces.Contains(cell.Piece));
            if (!isShown)
                AddToHidden(cell.Piece);
        }

        AddSticks();
        Fade([.. hidden], from: 1, to: 0);
    }

    /// <summary>Fades out the sticks alone, until <see cref="TurnOff"/>.</summary>
    internal void HideSticks()
    {
        AddSticks();
        Fade([.. hidden], from: 1, to: 0);
    }

    internal void TurnOff()
    {
        List<GroupAlpha> returning = [.. hidden];
        hidden.Clear();
        Fade(returning, from: 0, to: 1).OnComplete(() => returning.ForEach(part => Destroy(part)));
    }

    private void AddSticks()
    {
        foreach (var stick in Board.Sticks.All)
            AddToHidden(stick.Object);
    }

    private void AddToHidden(SceneObject? part)
    {
        if (part != null)
            hidden.Add(part.GetOrAdd<GroupAlpha>());
    }

    /// <summary>One tween for all: those of the sweets are stopped when they leave the board.</summary>
    private static TweenHandle Fade(List<GroupAlpha> parts, float from, float to) =>
        Tween.Value(from, to, LightTime, alpha =>
        {
            foreach (var part in parts)
                if (part != null)
                    part.Alpha = alpha;
        });
}
