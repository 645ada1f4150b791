using System.Numerics;

namespace Pelloria.Game;

/// <summary>The scores of the three stars and their marks on the bar; what extra candies give; where the first cell stands.</summary>
public partial class LevelReader
{
    private const float BarWidth = 177;
    private const float BarLeft = -87;
    private const float MarkHeight = -2.5f;

    private static readonly int[] UsualStars = [10000, 30000, 50000];

    private void SetStars()
    {
        var board = Board;
        var stars = board.starTarget;
        for (var i = 0; i < stars.Length; i++)
            if (stars[i] == 0) stars[i] = UsualStars[i];

        // The third star stands a little before the end of the bar.
        board.totalStartTarget = Math.Max((int)(stars[2] / 0.9f), 1);
        for (var i = 0; i < stars.Length; i++)
        {
            board.SetStarsPos[i] = (int)(stars[i] * 100L / board.totalStartTarget);
            if (Screen.StarPanel == null) continue;
            var mark = Screen.StarPanel.Find("star-panel-" + (i + 1));
            if (mark != null) mark.AnchoredPosition = new Vector2(board.SetStarsPos[i] * BarWidth / 100 + BarLeft, MarkHeight);
        }

        Level.CalculatedFirstPoint(board.TotalColumnCount, board.TotalRowCount);
    }
}
