using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Places the marks of the three stars on the bar that fills with the score.
/// </summary>
public partial class LevelReader
{
    // The bar, as the template of the level's screen places it.
    private const float BarWidth = 177,
        BarLeft = -87,
        MarkHeight = -2.5f;

    private static void PlaceStarMarks()
    {
        foreach (var (star, percent) in Board.StarScores.PlaceMarks().Index())
        {
            var mark = Screen.StarPanel == null ? null : Screen.StarPanel.Find("star-panel-" + (star + 1));
            if (mark != null)
                mark.AnchoredPosition = new Vector2(percent * BarWidth / 100 + BarLeft, MarkHeight);
        }
    }
}
