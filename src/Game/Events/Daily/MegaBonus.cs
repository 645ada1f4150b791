using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The calendar's window, which templates call "MegaBonus". Some days after the first start of the game each bring a
/// box: the window shows how far the player is, and lets them open the box of a day that they have reached. When it
/// closes, the card of the day follows if one waits.
/// </summary>
public sealed class MegaBonus : OpeningBox, IWindow
{
    private enum State
    {
        /// <summary>A day has been reached. Its box waits until the player claims it, now or another time.</summary>
        BoxWaits,

        /// <summary>The player has claimed the box, and it opens.</summary>
        BoxClaimed,

        /// <summary>The next box is still to come. It is shown locked.</summary>
        BoxAhead,

        /// <summary>The player has had all boxes. A picture of the card of the day is shown instead.</summary>
        NoBoxLeft,
    }

    /// <summary>Seconds until the bars begin to grow.</summary>
    private const float BarDelay = 0.5f;

    /// <summary>Seconds between the sound of a reached day and the roll of drums.</summary>
    private const float DrumDelay = 1;

    /// <summary>The row of days. See <see cref="BonusDayRow"/>.</summary>
    public SceneObject? Path;

    /// <summary>What the four states show: a box, the time until it comes, a card, and a button to claim.</summary>
    public SceneObject? Box,
        Timer,
        NextCard,
        ClaimButton;

    public TextView? MessageText;
    public string DrumRollSound = "",
        DrumRollEndSound = "",
        BarProgressSound = "",
        BonusCompletedSound = "";

    private State state;

    /// <summary>The day whose box is shown; 0 if none is left.</summary>
    private int day;

    private static MegaBonusManager Bonus => MegaBonusManager.Instance;

    private BonusDayRow Days => field ??= new BonusDayRow(Path, Bonus.BoxDays);

    protected override void OnEnable()
    {
        // Both may have changed while the game was open: the powers that a box may hold, and the card of the day.
        PowerStatus.UnlockForGifts();
        DailyCard.Instance.AnnounceIfDue();

        (state, day) = FindBox();
        ShowState();
        if (ShareOffer != null)
            ShareOffer.Prepare(CreateShareCard);
        StartRoutine(ShowProgress());
    }

    private static (State State, int Day) FindBox()
    {
        if (Bonus.DueBonusDay > 0)
            return (State.BoxWaits, Bonus.DueBonusDay);
        return Bonus.NextBonusDay > 0 ? (State.BoxAhead, Bonus.NextBonusDay) : (State.NoBoxLeft, 0);
    }

    // ---- What is shown ----

    /// <summary>Called only as the window opens, before its box can be claimed.</summary>
    private void ShowState()
    {
        // "Come back tomorrow for the next card!" All languages have this misspelt id.
        const string comeTomorrow = "txrDRTomorrow1";
        var messageId = state switch
        {
            State.BoxWaits => "txt_megaReached",
            State.BoxAhead => "txt_megaNext",
            _ => comeTomorrow,
        };
        if (MessageText != null)
            MessageText.SetFormattedTextById(messageId, day);
        if (Box != null)
            DrawBox(Box);
        Box.SetShown(state != State.NoBoxLeft);
        Timer.SetShown(state == State.BoxAhead);
        NextCard.SetShown(state == State.NoBoxLeft);
        ClaimButton.SetShown(state == State.BoxWaits);
        GreatButton.SetShown(state != State.BoxWaits);
    }

    /// <summary>The box looks like the small one that stands at its day in the row.</summary>
    private void DrawBox(SceneObject box)
    {
        box.ShowPart("gift-locked", state == State.BoxAhead);
        if (Days.PictureOf(day) is not { } picture)
            return;
        box.Require("closed").Require<ImageView>().Sprite = picture;
        box.Require("open").Require<ImageView>().Sprite = picture + "-open";
    }

    /// <summary>The bars grow to today. If a day with a box has been reached, drums roll until it is claimed.</summary>
    private IEnumerator<Wait> ShowProgress()
    {
        Days.ShowMarks(Bonus.CurrentDay, Bonus.DueBonusDay);
        yield return StartRoutine(
            Days.GrowToToday(Bonus.CurrentDay, BarDelay, () => Object.PlaySound(BarProgressSound))
        );
        if (state != State.BoxWaits)
            yield break;
        Object.PlaySound(BonusCompletedSound);
        yield return Wait.Seconds(DrumDelay);
        if (state == State.BoxWaits)
            DrumRoll.Start(Object, DrumRollSound);
    }

    // ---- Claiming the box ----

    public void OnClaimClick(Button button)
    {
        if (state != State.BoxWaits || !ButtonTaps.TryTap(button))
            return;
        state = State.BoxClaimed;
        var rewards = MegaBonusManager.RewardsOf(day);
        MegaBonusManager.MarkClaimed(day);
        HiddenRewards.Hide();
        RewardGiver.Give(rewards);

        ClaimButton.SetShown(false);
        DrumRoll.End(Object, DrumRollEndSound);
        Open(Box, rewards);
    }

    /// <summary>1 for the box of the first day that has one.</summary>
    private int BoxNumber => Bonus.BoxDays.IndexOf(day) + 1;

    protected override void OnAllReleased() => Days.StampMark(day);

    protected override SharedNews CreateShareCard() =>
        SharedNews.FromTextIds("share_megaTitle", "share_mega", $"mega_bouns_banner_{BoxNumber}.jpg");

    void IWindow.OnClosed()
    {
        if (DailyCard.Instance.IsWaiting)
            ScreenStack.Instance.OpenScreen(nameof(DailyRewards));
    }
}
