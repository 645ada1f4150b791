using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The row of days in the window of the bonus for many days. Each day that brings a box has a place with a small
/// picture of it, and the bar that leads there fills as the days pass.
/// </summary>
/// <param name="row">Has the places "MegaBonus-1" and so on. Their template is Interface/BonusDay.</param>
/// <param name="days">The days that bring a box, rising.</param>
internal sealed class BonusDays(SceneObject? row, List<int> days)
{
    private const float FillTime = 1.5f;

    /// <summary>Settings key: the day on which the player has looked last. The bars grow from there.</summary>
    private const string OpenedKey = "lastOpenedDay";

    private SceneObject? PlaceOf(int day) => PlaceAt(days.IndexOf(day));

    /// <param name="index">From 0.</param>
    private SceneObject? PlaceAt(int index) =>
        row == null ? null : row.Find("MegaBonus-" + (index + 1).ToString(CultureInfo.InvariantCulture));

    /// <summary>The picture of a day's closed box; null for a day that has none.</summary>
    public string? PictureOf(int day) =>
        PlaceOf(day) is { } place ? place.Require("img-icon").Require<ImageView>().Sprite : null;

    /// <summary>Marks the days that have been reached, and their boxes as claimed or lost.</summary>
    /// <param name="dueDay">The day whose box waits for the player; 0 for none.</param>
    public void ShowMarks(int today, int dueDay)
    {
        foreach (var day in days)
        {
            var isReached = day <= today;
            var isClaimed = isReached && MegaBonusManager.IsClaimed(day);
            var mayStillBeClaimed = dueDay > 0 && day >= dueDay;
            // Boxes could be lost in older versions only, where closing the window declined them.
            var isLost = isReached && !isClaimed && !mayStillBeClaimed;
            ShowMarksOf(day, isReached, isClaimed, isLost);
        }
    }

    private void ShowMarksOf(int day, bool isReached, bool isClaimed, bool isLost)
    {
        if (PlaceOf(day) is not { } place)
            return;
        place.Require("txt-days").Require<TextView>().SetFormattedTextById("txt_day", day);
        place.ShowPart("progressBar/enable", isReached);
        place.ShowPart("CheckMark", isClaimed);
        place.ShowPart("cross", isLost);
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

    /// <summary>Shows the bars as the player has seen them last, and then lets them grow to today.</summary>
    /// <param name="delay">Seconds until they begin to grow.</param>
    /// <param name="onBarStarts">Called as each of them begins to grow.</param>
    public IEnumerator<Wait> GrowToToday(int today, float delay, Action onBarStarts)
    {
        var lastLook = Math.Min(Settings.GetInt(OpenedKey), today);
        Settings.SetInt(OpenedKey, today);
        FillBars(lastLook);
        yield return Wait.Seconds(delay);
        for (var index = 1; index < days.Count; index++)
        {
            var share = FilledShare(index, today);
            if (share <= FilledShare(index, lastLook) || BarAt(index) is not { } bar)
                continue;
            onBarStarts();
            bar.DoFill(share, FillTime).SetEase(Ease.Linear);
            yield return Wait.Seconds(FillTime);
        }
    }

    private void FillBars(int currentDay)
    {
        for (var index = 1; index < days.Count; index++)
            if (BarAt(index) is { } bar)
                bar.FillAmount = FilledShare(index, currentDay);
    }

    /// <summary>The bar that leads to a place from the one before it.</summary>
    private ImageView? BarAt(int index) =>
        PlaceAt(index) is { } place ? place.Require("progressBar/Bar").Get<ImageView>() : null;

    /// <summary>How much of a bar is filled, from 0 to 1. On day 5, the bar from day 3 to day 7 is half full.</summary>
    private float FilledShare(int index, int currentDay)
    {
        var (start, end) = (days[index - 1], days[index]);
        return Math.Clamp((float)(currentDay - start) / (end - start), 0, 1);
    }
}
