namespace Pelloria.Game;

/// <summary>
/// Names of the pictures for the goals that are no orders, as they stand in the sheet of all such pictures.
/// <see cref="OrderIcons"/> has the others. Some are called after other things: "objFlower" shows a tray.
/// </summary>
internal static class GoalIcons
{
    internal const string Points = "goal-points",
        Jelly = "objLayer",
        Ingredients = "Glass_02",
        Trays = "objFlower",
        Flowers = "spObj";

    internal static string StonesOf(LevelContents level) => level.HasThreeLayerStones ? "objWalnut_T" : "objWalnut";
}
