using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows what a gift box on the road holds before it is won. Arrows lead to the other boxes.</summary>
public sealed class LevelGiftEventScreen : Component
{
    public SceneObject? WoodBox,
        SilverBox,
        GoldBox,
        LeftButton,
        RightButton;
    public RewardStrip? Rewards;
    public TextView? LevelText;

    /// <summary>The level whose win opens the tapped box. <see cref="Open"/> sets it before OnStart.</summary>
    internal int TappedLevel { get; private set; }

    private int currentGiftIndex = -1;

    private static IReadOnlyList<LevelGiftBox> Boxes => LevelGiftEventController.Instance.GiftBoxes;

    /// <param name="level">The level whose win opens the box.</param>
    internal static void Open(int level)
    {
        if (!MapController.IsMapOnTop)
            return;
        var window = ScreenStack.Instance.OpenScreen(nameof(LevelGiftEventScreen));
        if (window != null)
            window.Require<LevelGiftEventScreen>().TappedLevel = level;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("gift_tournament_tap");
        LevelGiftEventController.TimeOver += OnClose;
    }

    protected override void OnDisable() => LevelGiftEventController.TimeOver -= OnClose;

    protected override void OnStart()
    {
        GiftEventCounts.CountButtonTap();
        currentGiftIndex = Boxes.ToList().FindIndex(box => box.Level == TappedLevel);
        // The box may have been opened or lost since the tap.
        if (currentGiftIndex < 0)
            OnClose();
        else
            ShowCurrentBox();
    }

    public void ShowCurrentBox()
    {
        if (Boxes.Count == 0)
            return;
        currentGiftIndex = Math.Clamp(currentGiftIndex, 0, Boxes.Count - 1);
        if (LeftButton != null)
            LeftButton.SetActive(currentGiftIndex > 0);
        if (RightButton != null)
            RightButton.SetActive(currentGiftIndex < Boxes.Count - 1);
        ShowBox(Boxes[currentGiftIndex]);
    }

    private void ShowBox(LevelGiftBox box)
    {
        GiftTexts.ShowWaitingGift(LevelText, box.StandsOnLevel);
        new GiftBoxPictures(WoodBox, SilverBox, GoldBox).ShowOnly(box.GiftType);
        if (Rewards != null)
            Rewards.Show(box.Rewards);
    }

    public void OnLeftButtonClicked(Button clickedButton) => Turn(clickedButton, -1);

    public void OnRightButtonClicked(Button clickedButton) => Turn(clickedButton, 1);

    private void Turn(Button button, int step)
    {
        if (!ButtonTaps.TryTap(button))
            return;
        currentGiftIndex += step;
        ShowCurrentBox();
    }

    public void OnOkPressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
