using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers the player to play on after a loss: with more moves, or seconds in a level against the clock, for coins, a
/// clip or a turn of the wheel. If the window is closed before the offer has been taken, the level is lost for good.
/// </summary>
public sealed partial class RescueScreen : Component, IWindow
{
    private const float OpeningTime = 0.5f,
        ShortPause = 0.5f;

    /// <summary>What the player has answered to the offer.</summary>
    private enum Answer
    {
        None,

        /// <summary>The player watches a clip. What it brings comes a moment after it has closed.</summary>
        WatchesClip,

        /// <summary>The player plays on or gives up. The moves, or the loss, are on their way.</summary>
        Decided,

        /// <summary>
        /// The player has gone to look at the board. The offer comes back, so this window closes without a loss.
        /// </summary>
        Postponed,
    }

    private Answer answer;

    /// <summary>Other buttons do nothing then.</summary>
    private bool IsAnswered => answer != Answer.None;

    /// <summary>Shown to those who play with their last life.</summary>
    public SceneObject? LifeButton;

    /// <summary>Holds all parts of the window.</summary>
    public SceneObject? MainContent;

    public SceneObject? TitleBar;

    /// <summary>The strip with the events in which the player would lose something.</summary>
    public SceneObject? ScrollBar;

    /// <summary>Holds a hidden row for each event, see <see cref="EventsAtStake"/>.</summary>
    public SceneObject? ScrollContent;

    /// <summary>The boss and his health, in the block that is shown against him.</summary>
    public SceneObject? BossContainer;

    /// <summary>
    /// The block that is shown, see <see cref="RescueBlock"/>. The template names the normal one; the window changes it
    /// if another fits.
    /// </summary>
    public SceneObject? Content;

    /// <summary>The rows of events that are shown. They burst when the player refuses the offer.</summary>
    public IReadOnlyList<SceneObject> EventRows { get; private set; } = [];

    private bool HasEvents => EventRows.Count > 0;

    /// <summary>None before the window has chosen what it shows.</summary>
    private RescueLayout? layout;

    private static LevelScreen Screen => LevelScreen.Instance!;

    bool IWindow.HoldsLevel => true;

    /// <summary>While the player watches a clip, the back key does not close the offer.</summary>
    bool IWindow.OnBackKey(bool isOnTop) => !isOnTop || answer != Answer.WatchesClip;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    /// <summary>Does nothing if the offer was taken: then it is settled before the window closes.</summary>
    void IWindow.OnClosed()
    {
        if (answer != Answer.Postponed && LevelScreen.Instance != null)
            Screen.Rescue.Decline();
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(RescueReports.WindowName);
        clip.Listen(OnClipSeen, OnClipFailed);
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        SpinClock.Ticked += OnSpinTimer;
        Screen.Rescue.Begin();
        InputController.Instance.DisableInputFor(OpeningTime);

        ShowLifeButton();
        // The content is laid out in another way if there are events.
        ShowEvents();
        ShowContent();
        ShowSpin();
        layout?.Place();
        GirlCharacter.HideFor(Object);
        StartRoutine(RescueMusic.Change(ofLevel: Screen.Music, window: Object));
    }

    protected override void OnDisable()
    {
        clip.StopListening();
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        SpinClock.Ticked -= OnSpinTimer;
    }

    public void OnOrientationChanged(int orientation) => layout?.Place();

    // ---- What is shown ----

    private void ShowLifeButton()
    {
        var isLastLife = LifeController.Instance != null && LifeController.Instance.LivesCount < 1;
        if (LifeButton != null)
            LifeButton.SetActive(isLastLife);
    }

    private void ShowEvents()
    {
        if (ScrollContent != null && Board.Instance != null)
            EventRows = new EventsAtStake(ScrollContent).Show(Board.Instance);
        if (ScrollBar != null)
            ScrollBar.SetActive(HasEvents);
    }

    private void ShowContent()
    {
        if (MainContent == null || Content == null)
            return;
        var goals = GoalsLeft.ReadFromScreen().ToList();
        if (TitleBar != null)
            TitleBar.Require("Text-title").Require<TextView>().SetTextById(ChooseTitle(goals));

        var block = RescueBlock.ShowFitting(Content, BossContainer, MainContent.Require("Content-withOutObj"), goals);
        Content = block.Content;
        layout = new RescueLayout(Object, TitleBar, strip: HasEvents ? ScrollBar : null, block);
        if (LevelScreen.IsTimed)
            block.OfferSeconds();
        PriceText = Content.Require("btn-playon/Reward-Panel/Text").Require<TextView>();
        PriceText.Text = $"{RescuePrice.Now}";
    }

    /// <returns>The id of a text.</returns>
    private static string ChooseTitle(List<GoalLeft> goals)
    {
        if (GoalsLeft.WasClose(goals))
            return "txt_soclose";
        return LevelScreen.IsTimed ? "txt_outtime" : "txt_outmoves";
    }
}
