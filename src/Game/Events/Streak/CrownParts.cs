using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Templates with a crown for wins in a row hold all three, as parts called "1" (bronze), "2" (silver) and "3" (gold).
/// </summary>
internal static class CrownParts
{
    /// <param name="crown">1 to 3; 0 hides them all.</param>
    public static void ShowCrown(this SceneObject crowns, int crown)
    {
        foreach (var part in crowns.Children)
            part.SetActive(part.Name == crown.ToString(CultureInfo.InvariantCulture));
    }
}
