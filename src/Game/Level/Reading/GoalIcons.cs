namespace Pelloria.Game;

/// <summary>The pictures of the goals that are no orders. <see cref="OrderIcons"/> has the others.</summary>
internal static class GoalIcons
{
    internal const string Points = "goal-points",
        Jelly = "objLayer",
        Ingredients = "Glass_02",
        Trays = "objFlower",
        Flowers = "spObj";

    internal static string StonesOf(LevelContents level) => level.HasThreeLayerStones ? "objWalnut_T" : "objWalnut";
}
