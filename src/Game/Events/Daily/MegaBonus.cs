using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window of the bonus for many days: some days after the first start each bring a box. It shows how far the player
/// is, and the box of a day that they have reached. If the player closes it without opening the box, that waits. When
/// it closes, the card of the day follows if one is due.
/// </summary>
public sealed class MegaBonus : OpeningBox, IWindow
{
    private const float FillTime = 1.5f,
        PathDelay = 0.5f,
        DrumDelay = 1;

    /// <summary>Settings key: the day on which the player has looked last. The bar grows from there.</summary>
    private const string OpenedKey = "lastOpenedDay";

    /// <summary>Rewards for each of the days. Powers that the player has not met yet are left out.</summary>
    [Names(NameOf.Nothing)]
    public List<string> DayRewards = [];

    /// <summary>Has a place for each day: "MegaBonus-1" and so on.</summary>
    public SceneObject? Path;

    public SceneObject? Box;

    /// <summary>Shown while no box waits, but one is still to come.</summary>
    public SceneObject? Timer;

    /// <summary>Shown after the last box.</summary>
    public SceneObject? NextCard;

    public SceneObject? ClaimButton;
    public TextView? MessageText;
    public string DrumRollSound = "",
        DrumRollEndSound = "",
        BarProgressSound = "",
        BonusCompletedSound = "";

    /// <summary>The day whose box waits; 0 if none does.</summary>
    private int dueDay;

    /// <summary>No box waits, or it has been claimed.</summary>
    private bool isSettled;

    private static MegaBonusManager Bonus => MegaBonusManager.Instance;

    /// <summary>The setting that is 1 once the box of a day has been claimed.</summary>
    private static string ClaimedKey(int day) =>
        string.Create(CultureInfo.InvariantCulture, $"ClaimedMegabonusReward_{day}");

    protected override void OnEnable()
    {
        PowerStatus.NoteMetPowers();
        Bonus.AnnounceDueCard();
        dueDay = Bonus.DueBonusDay;
        isSettled = dueDay == 0;
        if (ShareOffer != null)
            ShareOffer.Prepare(ShareCard);
        if (!isSettled)
            ShowWaitingBox();
        else if (Bonus.SecondsToNextBonus() > 0)
            ShowNextBox();
        else
            ShowEnd();
        if (ClaimButton != null)
            ClaimButton.SetActive(!isSettled);
        if (GreatButton != null)
            GreatButton.SetActive(isSettled);
        StartRoutine(DrawPath());
    }

    private void ShowWaitingBox()
    {
        ShowBox(dueDay, isLocked: false);
        ShowBelow(null, "txt_megaReached");
    }

    private void ShowNextBox()
    {
        ShowBox(Bonus.NextBonusDay, isLocked: true);
        ShowBelow(Timer, "txt_megaNext");
    }

    /// <summary>The last box has been claimed: only tomorrow's card is still to come.</summary>
    private void ShowEnd()
    {
        if (Box != null)
            Box.SetActive(false);
        ShowBelow(NextCard, "txrDRTomorrow1");
    }

    /// <param name="part"><see cref="Timer"/>, <see cref="NextCard"/> or null: what stands below the row of days
    /// besides the text.</param>
    /// <param name="message">Id of the text.</param>
    private void ShowBelow(SceneObject? part, string message)
    {
        if (NextCard != null)
            NextCard.SetActive(NextCard == part);
        if (Timer != null)
            Timer.SetActive(Timer == part);
        if (MessageText != null)
            MessageText.SetFormattedTextById(
                message,
                new TextPlaceholder("###", dueDay.ToString(CultureInfo.InvariantCulture))
            );
    }

    private void ShowBox(int day, bool isLocked)
    {
        if (Box == null)
            return;
        Box.SetActive(true);
        Box.ShowPart("gift-locked", isLocked);
        DrawBox(Box, day);
    }

    /// <summary>The box looks like the small one that stands at its day in the row.</summary>
    private void DrawBox(SceneObject box, int day)
    {
        if (PlaceOf(Bonus.MegaBonusDays.IndexOf(day)) is not { } place)
            return;
        var picture = place.Require("img-icon").Require<ImageView>().Sprite;
        box.Require("closed").Require<ImageView>().Sprite = picture;
        box.Require("open").Require<ImageView>().Sprite = picture + "-open";
    }

    // ---- The days ----

    private IEnumerator<Wait> DrawPath()
    {
        var days = Bonus.MegaBonusDays;
        var (seen, now) = (Settings.GetInt(OpenedKey), Bonus.CurrentDay);
        for (var i = 0; i < days.Count; i++)
            DrawDay(i, days);
        for (var i = 1; i < days.Count; i++)
            if (BarOf(i) is { } bar)
                bar.FillAmount = Share(i, Math.Min(seen, now));
        Settings.SetInt(OpenedKey, now);
        yield return Wait.Seconds(PathDelay);
        for (var i = 1; i < days.Count; i++)
        {
            if (Share(i, now) <= Share(i, seen) || BarOf(i) is not { } bar)
                continue;
            Object.PlaySound(BarProgressSound);
            bar.DoFill(Share(i, now), FillTime).SetEase(Ease.Linear);
            yield return Wait.Seconds(FillTime);
        }

        if (isSettled)
            yield break;
        Object.PlaySound(BonusCompletedSound);
        yield return Wait.Seconds(DrumDelay);
        if (isSettled || !AudioManager.IsSoundOn || Object.GetSoundSource() is not { } drum)
            yield break;
        (drum.Clip, drum.Loop) = (DrumRollSound, true);
        drum.Play();

        // How much of the bar between a day that brings a box and the one before is filled: from 0 to 1.
        float Share(int index, int day) =>
            Math.Clamp((float)(day - days[index - 1]) / (days[index] - days[index - 1]), 0, 1);
    }

    /// <summary>
    /// Marks a day as reached, and its box as claimed or lost. Boxes could be lost in older versions only, where
    /// closing the window declined them.
    /// </summary>
    private void DrawDay(int index, List<int> days)
    {
        if (PlaceOf(index) is not { } place)
            return;
        var (day, isReached) = (days[index], days[index] <= Bonus.CurrentDay);
        var isClaimed = Settings.GetInt(ClaimedKey(day)) == 1;
        var isWaiting = day >= dueDay && dueDay > 0;
        place
            .Require("txt-days")
            .Require<TextView>()
            .SetFormattedTextById("txt_day", new TextPlaceholder("###", day.ToString(CultureInfo.InvariantCulture)));
        place.ShowPart("progressBar/enable", isReached);
        place.ShowPart("CheckMark", isReached && isClaimed);
        place.ShowPart("cross", isReached && !isClaimed && !isWaiting);
    }

    private SceneObject? PlaceOf(int index) =>
        Path == null ? null : Path.Find("MegaBonus-" + (index + 1).ToString(CultureInfo.InvariantCulture));

    private ImageView? BarOf(int index) =>
        PlaceOf(index) is { } place ? place.Require("progressBar/Bar").Get<ImageView>() : null;

    // ---- The box ----

    public void OnClaimClick(Button button)
    {
        if (isSettled || !WindowTaps.TryTap(button))
            return;
        var rewards = RewardsOf(Bonus.MegaBonusDays.IndexOf(dueDay));
        isSettled = true;
        Settings.SetInt(ClaimedKey(dueDay), 1);
        MegaBonusManager.Complete(dueDay);
        HideRewards();
        UserProfile.Instance.GiveRewards(rewards);
        if (ClaimButton != null)
            ClaimButton.SetActive(false);
        if (Object.GetSoundSource() is { } drum)
            drum.Stop();
        Object.PlaySound(DrumRollEndSound);
        Open(Box, rewards);
    }

    protected override void OnAllOut()
    {
        if (PlaceOf(Bonus.MegaBonusDays.IndexOf(dueDay)) is not { } place || place.Find("CheckMark") is not { } mark)
            return;
        mark.SetActive(true);
        mark.LocalScale = new Vector3(2.5f);
        mark.DoScale(1, 0.4f).SetEase(Ease.InBack);
    }

    /// <summary>
    /// What a box gives, without powers that the player has not met yet. If nothing is left, an hour of endless lives.
    /// </summary>
    private List<RewardItem> RewardsOf(int index)
    {
        var rewards =
            index < 0 || index >= DayRewards.Count
                ? []
                : RewardTexts
                    .Read(DayRewards[index])
                    .FindAll(one =>
                        one.Kind is GameRewardType.InfiniteLife or GameRewardType.Coin
                        || PowerStatus.IsMet((int)one.Kind)
                    );
        return rewards.Count > 0 ? rewards : [new RewardItem(GameRewardType.InfiniteLife, 1, 0)];
    }

    void IWindow.OnClosed()
    {
        if (Bonus.IsDailyCardWaiting)
            ScreenStack.Instance.OpenScreen(nameof(DailyRewards));
    }

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (
            LocaleManager.Instance.GetText("share_megaTitle"),
            LocaleManager.Instance.GetText("share_mega"),
            $"mega_bouns_banner_{Bonus.MegaBonusDays.IndexOf(dueDay) + 1}.jpg"
        );
}
