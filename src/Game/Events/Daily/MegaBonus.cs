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
    public List<string> RewardData = [];

    /// <summary>Has a place for each day: "MegaBonus-1" and so on.</summary>
    public SceneObject? Path;

    /// <summary>What is shown when a box waits, when one is still to come, and after the last one.</summary>
    public SceneObject? RewardObject, Timer, NextCard;

    public SceneObject? btnClaim;
    public TextView? MsgText;
    public string drum_roll_Sound = "", drumRoll_end_Sound = "", bar_progress_Sound = "", bonusCompleted_Sound = "";

    private int due;

    /// <summary>No box waits, or it has been claimed.</summary>
    private bool isSettled;

    private static MegaBonusManager Bonus => MegaBonusManager.Instance;

    private static string ClaimedKey(int days) => string.Create(CultureInfo.InvariantCulture, $"ClaimedMegabonusReward_{days}");

    protected override void OnEnable()
    {
        PowerStatus.Raise();
        Bonus.CheckForMegaBonus();
        due = Bonus.CurrentMegaBonus;
        isSettled = due == 0;
        if (FB_Share != null) FB_Share.Card = ShareCard;
        var hasNext = Bonus.TimeDiffernce() > 0;
        if (RewardObject != null)
        {
            RewardObject.SetActive(!isSettled || hasNext);
            RewardObject.ShowPart("gift-locked", isSettled);
            DrawBox(RewardObject, isSettled ? Bonus.NextMegaBonus : due);
        }

        if (NextCard != null) NextCard.SetActive(isSettled && !hasNext);
        if (btnClaim != null) btnClaim.SetActive(!isSettled);
        if (btnGreat != null) btnGreat.SetActive(isSettled);
        if (Timer != null) Timer.SetActive(isSettled && hasNext);
        if (MsgText != null) MsgText.setFormattedTextWithID(!isSettled ? "txt_megaReached" : hasNext ? "txt_megaNext" : "txrDRTomorrow1", new TextFormation("###", due.ToString(CultureInfo.InvariantCulture)));
        StartRoutine(DrawPath());
    }

    /// <summary>The box looks like the one that stands at this day in the row.</summary>
    private void DrawBox(SceneObject box, int day)
    {
        if (PlaceOf(Bonus.megaBonusDays.IndexOf(day)) is not { } place) return;
        var picture = place.Require("img-icon").Require<ImageView>().Sprite;
        box.Require("closed").Require<ImageView>().Sprite = picture;
        box.Require("open").Require<ImageView>().Sprite = picture + "-open";
    }

    // ---- The days ----

    private IEnumerator<Wait> DrawPath()
    {
        var days = Bonus.megaBonusDays;
        var (seen, now) = (Settings.GetInt(OpenedKey), Bonus.CurrentDay);
        for (var i = 0; i < days.Count; i++) DrawDay(i, days);
        for (var i = 1; i < days.Count; i++)
            if (BarOf(i) is { } bar) bar.FillAmount = Share(i, Math.Min(seen, now));
        Settings.SetInt(OpenedKey, now);
        yield return Wait.Seconds(PathDelay);
        for (var i = 1; i < days.Count; i++)
        {
            if (Share(i, now) <= Share(i, seen) || BarOf(i) is not { } bar) continue;
            Object.audio_playOneShot(bar_progress_Sound);
            bar.DoFill(Share(i, now), FillTime).SetEase(Ease.Linear);
            yield return Wait.Seconds(FillTime);
        }

        if (isSettled) yield break;
        Object.audio_playOneShot(bonusCompleted_Sound);
        yield return Wait.Seconds(DrumDelay);
        if (isSettled || !AudioManager.SoundStatus || Object.audioSource() is not { } drum) yield break;
        (drum.Clip, drum.Loop) = (drum_roll_Sound, true);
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
        place.Require("txt-days").Require<TextView>().setFormattedTextWithID("txt_day", new TextFormation("###", day.ToString(CultureInfo.InvariantCulture)));
        place.ShowPart("progressBar/enable", isReached);
        place.ShowPart("CheckMark", isReached && isClaimed);
        place.ShowPart("cross", isReached && !isClaimed && !isWaiting);
    }

    private SceneObject? PlaceOf(int index) => Path == null ? null : Path.Find("MegaBonus-" + (index + 1).ToString(CultureInfo.InvariantCulture));

    private ImageView? BarOf(int index) => PlaceOf(index) is { } place ? place.Require("progressBar/Bar").Get<ImageView>() : null;

    // ---- The box ----

    public void OnClaimClick(Button button)
    {
        if (isSettled || !this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1)) return;
        var rewards = Rewards(Bonus.megaBonusDays.IndexOf(due));
        isSettled = true;
        Settings.SetInt(ClaimedKey(due), 1);
        MegaBonusManager.Complete(due);
        IsShut = true;
        RewardRow.Pay(rewards);
        if (btnClaim != null) btnClaim.SetActive(false);
        if (Object.audioSource() is { } drum) drum.Stop();
        Object.audio_playOneShot(drumRoll_end_Sound);
        Open(RewardObject, rewards, 1);
    }

    protected override void OnAllOut()
    {
        if (PlaceOf(Bonus.megaBonusDays.IndexOf(due)) is not { } place || place.Find("CheckMark") is not { } mark) return;
        mark.SetActive(true);
        mark.LocalScale = new Vector3(2.5f);
        mark.DoScale(1, 0.4f).SetEase(Ease.InBack);
    }

    /// <summary>What a box gives, without powers that the player has not met yet. If nothing is left, an hour of endless lives.</summary>
    private List<RewardDetails> Rewards(int index)
    {
        var rewards = index < 0 || index >= RewardData.Count ? [] : RewardRow.Read(RewardData[index])
            .FindAll(one => one.Id is GameRewardType.InfiniteLife or GameRewardType.Coin || PowerStatus.IsRaised((int)one.Id));
        return rewards.Count > 0 ? rewards : [new RewardDetails(GameRewardType.InfiniteLife, 1, 0)];
    }

    void IWindow.OnClosed()
    {
        if (Bonus.ShowDailyBonus) StackManager.instance.SpawnUIScreen(nameof(DailyRewards));
    }

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.instance.GetTextFromID("share_megaTitle"), LocaleManager.instance.GetTextFromID("share_mega"), $"mega_bouns_banner_{Bonus.megaBonusDays.IndexOf(due) + 1}.jpg");
}
