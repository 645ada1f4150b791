using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the screen of a written board: only what the rules of the game write to, without any picture.
/// </summary>
internal static class CaseScreen
{
    /// <summary>The objective rows that a written board has in any case. It has one more for each order.</summary>
    private static readonly string[] FixedObjectiveRows =
    [
        ObjectiveRow.Jelly,
        ObjectiveRow.Stone,
        ObjectiveRow.Ingredients,
        ObjectiveRow.Trays,
        ObjectiveRow.Flowers,
        ObjectiveRow.Birds,
    ];

    internal static LevelScreen Make()
    {
        var root = new SceneObject("GamePlay");
        var screen = root.Add<LevelScreen>();
        screen.ObjectiveRoot = new SceneObject("ObjectiveRoot", root);
        screen.MovesText = new SceneObject("txtMoves", root).Add<TextView>();
        screen.ScoreText = new SceneObject("txtScore", root).Add<TextView>();
        screen.LevelRoot = new SceneObject("GamePlayRootPanel", root);
        screen.MarkOpened();
        return screen;
    }

    internal static void AddRows(LevelScreen screen, IEnumerable<int> orders)
    {
        foreach (var name in FixedObjectiveRows.Concat(orders.Select(ObjectiveRow.OfOrder)))
        {
            var row = new SceneObject(name, screen.ObjectiveRoot);
            new SceneObject(ObjectiveRow.Count, row).Add<TextView>();
            new SceneObject("img-status", new SceneObject(ObjectiveRow.Icon, row));
        }
    }
}
