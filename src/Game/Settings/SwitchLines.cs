using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The switches of the settings, which stand in lines. When the player's face and name above them are hidden, the lines
/// spread over that place.
/// </summary>
internal sealed class SwitchLines
{
    /// <summary>The first line moves up by 54, the next ones by 40, 26 and 12.</summary>
    private const float FirstLineUp = 54,
        LessForEachLine = 14;

    /// <summary>The switches in each line, as the template names them.</summary>
    private static readonly string[][] Lines =
    [
        ["row-sound", "row-music"],
        ["row-volume"],
        ["row-consent"],
        ["row-fullscreen", "row-smallscreen", "row-notifications"],
    ];

    private bool areSpread;

    /// <param name="window">Holds the switches.</param>
    /// <param name="isSpread">False moves them back.</param>
    internal void Spread(SceneObject window, bool isSpread)
    {
        if (isSpread == areSpread)
            return;
        areSpread = isSpread;
        foreach (var (line, rows) in Lines.Index())
        {
            var up = FirstLineUp - LessForEachLine * line;
            var move = new Vector2(0, isSpread ? up : -up);
            foreach (var row in rows)
                if (window.Find(row) is { } found)
                    found.AnchoredPosition += move;
        }
    }
}
