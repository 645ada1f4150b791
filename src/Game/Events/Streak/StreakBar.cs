using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The green bar in the window of the event for wins in a row. It is full after five wins.</summary>
/// <param name="bar">Its picture, which fills from the left.</param>
/// <param name="sparkle">Rides on the end of the bar while it moves.</param>
internal sealed class StreakBar(ImageView? bar, SceneObject? sparkle)
{
    /// <summary>
    /// How much of the bar is full after this many wins: 0.1 after one, 0.55 after three and 1 after five:
    /// each crown stands where the bar then ends.
    /// </summary>
    internal static float FillOf(int wins)
    {
        const float firstWin = 0.1f,
            nextWin = 0.225f;
        return wins < 1 ? 0 : firstWin + nextWin * (wins - 1);
    }

    internal void Show(int wins) => Fill(FillOf(wins));

    private void Fill(float share)
    {
        if (bar == null)
            return;
        bar.FillAmount = share;
        if (sparkle == null)
            return;
        var width = bar.Object.Rect!.Size.X;
        var fromMiddle = share - 0.5f;
        sparkle.AnchoredPosition = new Vector2(width * fromMiddle, 0);
    }

    /// <param name="window">The movement ends if it is closed.</param>
    /// <param name="time">Seconds.</param>
    internal Wait Move(SceneObject window, int fromWins, int toWins, float time)
    {
        ShowSparkle(true);
        window
            .DoValue(FillOf(fromWins), FillOf(toWins), time, Fill)
            .SetEase(Ease.OutSine)
            .OnComplete(() => ShowSparkle(false));
        return Wait.Seconds(time);
    }

    private void ShowSparkle(bool isShown)
    {
        if (sparkle != null)
            sparkle.SetActive(isShown);
    }
}
