using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The bonus for coming back over many days: how far the player is, and the box of a day that has been reached. Closing it
/// without opening the box leaves the box for another time.
/// </summary>
public sealed class MegaBonus : OpeningBox, IWindow
{
    private const float FillTime = 1.5f, PathDelay = 0.5f, DrumDelay = 1;

    /// <summary>The day on which the player has looked last.</summary>
    private const string OpenedKey = "lastOpenedDay";

    /// <summary>Rewards for each of the days. Powers that the player has not met are left out.</summary>
    [Names(NameOf.Nothing)]
    public List<string> DayRewards = [];

    /// <summary>Has a place for each day: "MegaBonus-1" and so on.</summary>
    public SceneObject? Path;

    /// <summary>What is shown when a box waits, when one is still to come, and after the last one.</summary>
    public SceneObject? Box, Timer, NextCard;

    public SceneObject? ClaimButton;
    public TextView? MessageText;
    public string DrumRollSound = "", DrumRollEndSound = "", BarProgressSound = "", BonusCompletedSound = "";

    private int due;

    /// <summary>No box waits, or it has been claimed.</summary>
    private bool isSettled;

    private static MegaBonusManager Bonus => MegaBonusManager.Instance;

    private static string ClaimedKey(int days) => string.Create(CultureInfo.InvariantCulture, $"ClaimedMegabonusReward_{days}");

    protected override void OnEnable()
    {
        PowerStatus.NoteMetPowers();
        Bonus.AnnounceDueCard();
        due = Bonus.DueBonusDay;
        isSettled = due == 0;
        if (ShareOffer != null) ShareOffer.Prepare(ShareCard);
        var hasNext = Bonus.SecondsToNextBonus() > 0;
        if (Box != null)
        {
            Box.SetActive(!isSettled || hasNext);
            Box.ShowPart("gift-locked", isSettled);
            DrawBox(Box, isSettled ? Bonus.NextBonusDay : due);
        }

        if (NextCard != null) NextCard.SetActive(isSettled && !hasNext);
        if (ClaimButton != null) ClaimButton.SetActive(!isSettled);
        if (GreatButton != null) GreatButton.SetActive(isSettled);
        if (Timer != null) Timer.SetActive(isSettled && hasNext);
        if (MessageText != null) MessageText.SetFormattedTextById(!isSettled ? "txt_megaReached" : hasNext ? "txt_megaNext" : "txrDRTomorrow1", new TextPlaceholder("###", due.ToString(CultureInfo.InvariantCulture)));
        StartRoutine(DrawPath());
    }

    /// <summary>The box looks like the one that stands at this day in the row.</summary>
    private void DrawBox(SceneObject box, int day)
    {
        if (PlaceOf(Bonus.MegaBonusDays.IndexOf(day)) is not { } place) return;
        var picture = place.Require("img-icon").Require<ImageView>().Sprite;
        box.Require("closed").Require<ImageView>().Sprite = picture;
        box.Require("open").Require<ImageView>().Sprite = picture + "-open";
    }

    // ---- The days ----

    private IEnumerator<Wait> DrawPath()
    {
        var days = Bonus.MegaBonusDays;
        var (seen, now) = (Settings.GetInt(OpenedKey), Bonus.CurrentDay);
        for (var i = 0; i < days.Count; i++) DrawDay(i, days);
        for (var i = 1; i < days.Count; i++)
            if (BarOf(i) is { } bar) bar.FillAmount = Share(i, Math.Min(seen, now));
        Settings.SetInt(OpenedKey, now);
        yield return Wait.Seconds(PathDelay);
        for (var i = 1; i < days.Count; i++)
        {
            if (Share(i, now) <= Share(i, seen) || BarOf(i) is not { } bar) continue;
            Object.PlaySound(BarProgressSound);
            bar.DoFill(Share(i, now), FillTime).SetEase(Ease.Linear);
            yield return Wait.Seconds(FillTime);
        }

        if (isSettled) yield break;
        Object.PlaySound(BonusCompletedSound);
        yield return Wait.Seconds(DrumDelay);
        if (isSettled || !AudioManager.IsSoundOn || Object.GetSoundSource() is not { } drum) yield break;
        (drum.Clip, drum.Loop) = (DrumRollSound, true);
        drum.Play();

        // How far a day lies on the way between two that bring something.
        float Share(int index, int day) => Math.Clamp((float)(day - days[index - 1]) / (days[index] - days[index - 1]), 0, 1);
    }

    /// <summary>Reached, claimed or still ahead. A cross marks boxes closed in older versions, where that declined them.</summary>
    private void DrawDay(int index, List<int> days)
    {
        if (PlaceOf(index) is not { } place) return;
        var (day, isReached) = (days[index], days[index] <= Bonus.CurrentDay);
        var isClaimed = Settings.GetInt(ClaimedKey(day)) == 1;
        var isWaiting = day >= due && due > 0;
        place.Require("txt-days").Require<TextView>().SetFormattedTextById("txt_day", new TextPlaceholder("###", day.ToString(CultureInfo.InvariantCulture)));
        place.ShowPart("progressBar/enable", isReached);
        place.ShowPart("CheckMark", isReached && isClaimed);
        place.ShowPart("cross", isReached && !isClaimed && !isWaiting);
    }

    private SceneObject? PlaceOf(int index) => Path == null ? null : Path.Find("MegaBonus-" + (index + 1).ToString(CultureInfo.InvariantCulture));

    private ImageView? BarOf(int index) => PlaceOf(index) is { } place ? place.Require("progressBar/Bar").Get<ImageView>() : null;

    // ---- The box ----

    public void OnClaimClick(Button button)
    {
        if (isSettled || !WindowTaps.TryTap(button)) return;
        var rewards = RewardsOf(Bonus.MegaBonusDays.IndexOf(due));
        isSettled = true;
        Settings.SetInt(ClaimedKey(due), 1);
        MegaBonusManager.Complete(due);
        HideRewards();
        RewardStrip.Pay(rewards);
        if (ClaimButton != null) ClaimButton.SetActive(false);
        if (Object.GetSoundSource() is { } drum) drum.Stop();
        Object.PlaySound(DrumRollEndSound);
        Open(Box, rewards, 1);
    }

    protected override void OnAllOut()
    {
        if (PlaceOf(Bonus.MegaBonusDays.IndexOf(due)) is not { } place || place.Find("CheckMark") is not { } mark) return;
        mark.SetActive(true);
        mark.LocalScale = new Vector3(2.5f);
        mark.DoScale(1, 0.4f).SetEase(Ease.InBack);
    }

    /// <summary>What a box gives, without powers that the player has not met yet. If nothing is left, an hour of endless lives.</summary>
    private List<RewardItem> RewardsOf(int index)
    {
        var rewards = index < 0 || index >= DayRewards.Count ? [] : RewardStrip.Read(DayRewards[index])
            .FindAll(one => one.Kind is GameRewardType.InfiniteLife or GameRewardType.Coin || PowerStatus.IsMet((int)one.Kind));
        return rewards.Count > 0 ? rewards : [new RewardItem(GameRewardType.InfiniteLife, 1, 0)];
    }

    void IWindow.OnClosed()
    {
        if (Bonus.IsDailyCardWaiting) ScreenStack.Instance.OpenScreen(nameof(DailyRewards));
    }

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.Instance.GetText("share_megaTitle"), LocaleManager.Instance.GetText("share_mega"), $"mega_bouns_banner_{Bonus.MegaBonusDays.IndexOf(due) + 1}.jpg");
}
