using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The row of days in the calendar of bonuses. Each day that brings a box has a place with a small picture of it, and
/// the bar that leads there fills as the days pass.
/// </summary>
/// <param name="row">Has the places "MegaBonus-1" and so on. Their template is Interface/BonusDay.</param>
/// <param name="days">The days that bring a box, rising.</param>
internal sealed class BonusDayRow(SceneObject? row, List<int> days)
{
    /// <summary>Seconds in which a bar grows. The sound "barFill" is made for this.</summary>
    private const float FillTime = 1.5f;

    /// <summary>Settings key: the day on which the player has looked last. The bars grow from there.</summary>
    private const string OpenedKey = "lastOpenedDay";

    private SceneObject? PlaceOf(int day)
    {
        var number = days.IndexOf(day) + 1;
        return row == null ? null : row.Find("MegaBonus-" + number.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The picture of a day's closed box; null for a day that has none.</summary>
    public string? PictureOf(int day) =>
        PlaceOf(day) is { } place ? place.Require("img-icon").Require<ImageView>().Sprite : null;

    /// <summary>Marks the days that have been reached, and their boxes as claimed or lost.</summary>
    /// <param name="dueDay">The day whose box waits for the player; 0 for none.</param>
    public void ShowMarks(int today, int dueDay)
    {
        foreach (var day in days)
        {
            if (PlaceOf(day) is not { } place)
                continue;
            var isReached = day <= today;
            var isClaimed = isReached && MegaBonusManager.IsClaimed(day);
            // Boxes are claimed one after the other: those of later days follow the one that waits.
            var mayStillBeClaimed = dueDay > 0 && day >= dueDay;
            // Boxes could be lost in older versions only, where closing the window declined them.
            var isLost = isReached && !isClaimed && !mayStillBeClaimed;

            place.Require("txt-days").Require<TextView>().SetFormattedTextById("txt_day", day);
            place.ShowPart("progressBar/enable", isReached);
            place.ShowPart("CheckMark", isClaimed);
            place.ShowPart("cross", isLost);
        }
    }

    /// <summary>Stamps the mark of a claimed box onto its day.</summary>
    public void StampMark(int day)
    {
        const float startSize = 2.5f,
            time = 0.4f;
        if (PlaceOf(day) is not { } place || place.Find("CheckMark") is not { } mark)
            return;
        mark.SetActive(true);
        mark.LocalScale = new Vector3(startSize);
        mark.DoScale(1, time).SetEase(Ease.InBack);
    }

    // ---- The bars ----

    /// <summary>Each bar leads from one day with a box to the next: with boxes on 3, 7 and 14, there are two.</summary>
    private IEnumerable<(int Start, int End)> Bars => days.Zip(days.Skip(1));

    /// <summary>Shows the bars as the player has seen them last, and then lets them grow to today.</summary>
    /// <param name="delay">Seconds until they begin to grow.</param>
    /// <param name="onBarStarts">Called as each of them begins to grow.</param>
    public IEnumerator<Wait> GrowToToday(int today, float delay, Action onBarStarts)
    {
        var lastLook = Math.Min(Settings.GetInt(OpenedKey), today);
        Settings.SetInt(OpenedKey, today);
        FillBars(lastLook);
        yield return Wait.Seconds(delay);
        foreach (var (start, end) in Bars)
        {
            var share = FilledShare(start, end, today);
            var hasGrown = share > FilledShare(start, end, lastLook);
            if (!hasGrown || BarTo(end) is not { } bar)
                continue;
            onBarStarts();
            bar.DoFill(share, FillTime).SetEase(Ease.Linear);
            yield return Wait.Seconds(FillTime);
        }
    }

    private void FillBars(int currentDay)
    {
        foreach (var (start, end) in Bars)
            if (BarTo(end) is { } bar)
                bar.FillAmount = FilledShare(start, end, currentDay);
    }

    private ImageView? BarTo(int day) =>
        PlaceOf(day) is { } place ? place.Require("progressBar/Bar").Get<ImageView>() : null;

    /// <summary>How much of a bar is filled, from 0 to 1. On day 5, the bar from day 3 to day 7 is half full.</summary>
    private static float FilledShare(int start, int end, int currentDay) =>
        Math.Clamp((float)(currentDay - start) / (end - start), 0, 1);
}
