using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The crowns for wins in a row.</summary>
public enum CrownKind
{
    None = 0,
    Bronze = 1,
    Silver = 2,
    Gold = 3,
}

/// <summary>
/// Templates with a crown hold all three, as parts called after their numbers: "1", "2" and "3". Some have a pale one
/// for players without a crown, called "0".
/// </summary>
internal static class CrownParts
{
    public static string PartName(this CrownKind crown) => ((int)crown).ToString(CultureInfo.InvariantCulture);

    /// <summary>Shows the part of this crown, and hides the others.</summary>
    public static void ShowCrown(this SceneObject crowns, CrownKind crown)
    {
        var shown = crown.PartName();
        foreach (var part in crowns.Children)
            part.SetActive(part.Name == shown);
    }
}
