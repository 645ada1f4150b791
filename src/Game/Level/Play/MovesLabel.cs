using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The large number on the level's screen: moves, or seconds in a level against the clock.</summary>
internal sealed class MovesLabel(LevelScreen screen)
{
    /// <summary>
    /// Rises whenever the number is written, so that <see cref="CountUpMoves"/> notices a move of the player.
    /// </summary>
    private int timesWritten;

    internal int Shown => screen.MovesText == null ? 0 : screen.MovesText.Text.ToIntOrDefault(0);

    internal void Show(int number)
    {
        timesWritten++;
        if (screen.MovesText != null)
            screen.MovesText.Text = Math.Max(number, 0).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// The player has got moves after a loss: the number rises one by one to what is left now, until the next move.
    /// </summary>
    internal IEnumerator<Wait> CountUpMoves(int gain, int movesLeft)
    {
        const float step = 0.12f,
            growth = 0.25f;
        var board = Board.Instance;
        for (var shown = movesLeft - gain + 1; shown <= movesLeft; shown++)
        {
            if (board == null || screen.MovesText == null)
                yield break;
            Show(shown);
            var timesBefore = timesWritten;
            screen.MovesText.Object.DoPunchScale(new Vector3(growth), step);
            yield return Wait.Seconds(step);
            var hasPlayerMoved = timesWritten != timesBefore;
            if (hasPlayerMoved)
                yield break;
        }
    }
}
