using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window of the bonus for many days: some days after the first start each bring a box. It shows how far the player
/// is, and the box of a day that they have reached. A box that they leave shut waits for the next time. When the window
/// closes, the card of the day follows if one is due.
/// </summary>
public sealed class MegaBonus : OpeningBox, IWindow
{
    /// <summary>Seconds until the bars begin to grow.</summary>
    private const float BarDelay = 0.5f;

    /// <summary>Seconds between the sound of a reached day and the roll of drums.</summary>
    private const float DrumDelay = 1;

    /// <summary>Settings key: the day on which the player has looked last. The bars grow from there.</summary>
    private const string OpenedKey = "lastOpenedDay";

    /// <summary>
    /// What the boxes hold, such as "BombPower_1,InfiniteLife_2", in the order of their days. See
    /// <see cref="BonusBox"/>.
    /// </summary>
    [Names(NameOf.Nothing)]
    public List<string> DayRewards = [];

    /// <summary>The row of days. See <see cref="BonusDays"/>.</summary>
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

    /// <summary>The day whose box the window has been opened with; 0 if none was waiting.</summary>
    private int boxDay;

    /// <summary>The window has been opened with a box, and the player has not claimed it yet.</summary>
    private bool isBoxUnclaimed;

    private static MegaBonusManager Bonus => MegaBonusManager.Instance;

    /// <summary>The place of that box among all: 0 for the first; -1 if none was waiting.</summary>
    private int BoxIndex => Bonus.MegaBonusDays.IndexOf(boxDay);

    private BonusDays Days => new(Path, Bonus.MegaBonusDays);

    protected override void OnEnable()
    {
        PowerStatus.UnlockForGifts();
        DailyCard.Instance.AnnounceIfDue();
        boxDay = Bonus.DueBonusDay;
        isBoxUnclaimed = boxDay > 0;
        if (ShareOffer != null)
            ShareOffer.Prepare(ShareCard);
        ShowState();
        StartRoutine(ShowProgress());
    }

    /// <summary>A box waits for the player, or the next one is still to come, or they have had all.</summary>
    private void ShowState()
    {
        var isBoxAhead = !isBoxUnclaimed && Bonus.SecondsToNextBonus() > 0;
        if (isBoxUnclaimed)
        {
            ShowBox(boxDay, isLocked: false);
            ShowMessage("txt_megaReached");
        }
        else if (isBoxAhead)
        {
            ShowBox(Bonus.NextBonusDay, isLocked: true);
            ShowMessage("txt_megaNext");
        }
        else
        {
            Show(Box, false);
            ShowMessage("txrDRTomorrow1");
        }

        Show(Timer, isBoxAhead);
        Show(NextCard, !isBoxUnclaimed && !isBoxAhead);
        Show(ClaimButton, isBoxUnclaimed);
        Show(GreatButton, !isBoxUnclaimed);
    }

    private static void Show(SceneObject? part, bool isShown)
    {
        if (part != null)
            part.SetActive(isShown);
    }

    private void ShowMessage(string textId)
    {
        if (MessageText != null)
            MessageText.SetFormattedTextById(textId, boxDay);
    }

    /// <summary>The box looks like the small one that stands at its day in the row.</summary>
    private void ShowBox(int day, bool isLocked)
    {
        if (Box == null)
            return;
        Box.SetActive(true);
        Box.ShowPart("gift-locked", isLocked);
        if (Days.PictureOf(day) is not { } picture)
            return;
        Box.Require("closed").Require<ImageView>().Sprite = picture;
        Box.Require("open").Require<ImageView>().Sprite = picture + "-open";
    }

    // ---- The row of days ----

    /// <summary>Lets the bars grow from the day of the last look to today.</summary>
    private IEnumerator<Wait> ShowProgress()
    {
        var today = Bonus.CurrentDay;
        var lastLook = Settings.GetInt(OpenedKey);
        Settings.SetInt(OpenedKey, today);
        Days.ShowMarks(today, boxDay);
        Days.FillBars(Math.Min(lastLook, today));
        yield return Wait.Seconds(BarDelay);
        yield return StartRoutine(Days.GrowBars(lastLook, today, () => Object.PlaySound(BarProgressSound)));
        if (isBoxUnclaimed)
            yield return StartRoutine(AnnounceBox());
    }

    private IEnumerator<Wait> AnnounceBox()
    {
        Object.PlaySound(BonusCompletedSound);
        yield return Wait.Seconds(DrumDelay);
        if (isBoxUnclaimed)
            DrumRoll.Start(Object, DrumRollSound);
    }

    // ---- The box ----

    public void OnClaimClick(Button button)
    {
        if (!isBoxUnclaimed || !WindowTaps.TryTap(button))
            return;
        isBoxUnclaimed = false;
        var rewards = BonusBox.Read(DayRewards.ElementAtOrDefault(BoxIndex) ?? "");
        MegaBonusManager.NoteClaimed(boxDay);
        HiddenRewards.Hide();
        RewardGiver.Give(rewards);
        Show(ClaimButton, false);
        DrumRoll.End(Object, DrumRollEndSound);
        Open(Box, rewards);
    }

    protected override void OnAllOut() => Days.StampMark(boxDay);

    void IWindow.OnClosed()
    {
        if (DailyCard.Instance.IsWaiting)
            ScreenStack.Instance.OpenScreen(nameof(DailyRewards));
    }

    protected override SharedNews ShareCard() =>
        SharedNews.OfTexts("share_megaTitle", "share_mega", $"mega_bouns_banner_{BoxIndex + 1}.jpg");
}
