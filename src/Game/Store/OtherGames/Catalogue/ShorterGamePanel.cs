using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes a tab of a <see cref="GameCatalogue"/> a row shorter if its games need only three of its four rows.
/// </summary>
public sealed class ShorterGamePanel : Component
{
    private const int GamesPerRow = 4,
        GamesInThreeRows = 3 * GamesPerRow;

    private const float RowHeight = 175;

    protected override void OnCreate()
    {
        var games = Object.GetInParents<GameCatalogue>()!.Games.GamesOn(Object.Name);
        if (games.Count > GamesInThreeRows)
            return;
        var panel = Object.Require("panel");
        panel.Rect!.SetSize(panel.Rect.Size - new Vector2(0, RowHeight));
        // The panel shrinks at both edges: so the upper one stays where it is.
        panel.AnchoredPosition += new Vector2(0, RowHeight / 2);
        Object.Require("BottomPart/Pagging").AnchoredPosition += new Vector2(0, RowHeight);
    }
}
