using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the time until the next box of the calendar of bonuses: in days, and on the last two in hours, minutes and
/// seconds. When none is left, it hides the text's parent.
/// </summary>
public sealed class MegaBonusTimer : Component
{
    /// <summary>With this many days left or more, the time is shown in days. txt_days speaks of several.</summary>
    private const int ShownInDays = 2;

    public TextView? TimerText;

    protected override void OnEnable()
    {
        var end = Clock.UtcNow.AddSeconds(MegaBonusManager.Instance.SecondsToNextBonus());
        if (TimerText != null)
            Countdown.Run(this, () => end - Clock.UtcNow, Show);
    }

    private void Show(TimeSpan left)
    {
        if (TimerText == null)
            return;
        if (TimerText.Object.Parent != null)
            TimerText.Object.Parent.SetActive(left > TimeSpan.Zero);
        if (left.Days < ShownInDays)
        {
            TimerText.Text = Countdown.Format(left);
            return;
        }

        var days = Math.Round(left.TotalDays, MidpointRounding.ToEven).ToString(CultureInfo.InvariantCulture);
        TimerText.SetFormattedTextById("txt_days", days);
    }
}
