using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Two stripes, two wrappers, or one of each.</summary>
public partial class GamePlay
{
    /// <summary>What layer 5 shows lies above the dimmed board.</summary>
    internal const int AboveDarkness = 5;

    internal static bool HasChild(SceneObject? candy, string name) => candy != null && candy.Find(name) != null;
}
