using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers the player to play on after a loss: with more moves, or seconds in a level against the clock, for coins, a
/// clip or a turn of the wheel. If the player refuses, the level is lost for good.
/// <para>The files Coins, Video and Wheel have these three ways to play on, and Leaving has those out of the
/// window.</para>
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

    public SceneObject? TitleBar;

    /// <summary>Shown to those who play with their last life.</summary>
    public SceneObject? LifeButton;

    /// <summary>The blocks with text and buttons, of which one is shown: see <see cref="RescueBlockKind"/>.</summary>
    public SceneObject? UsualBlock,
        BossBlock,
        ManyLeftBlock;

    /// <summary>The strip with the events in which the player would lose something.</summary>
    public SceneObject? EventStrip;

    /// <summary>Holds a hidden row for each event, see <see cref="EventsAtStake"/>.</summary>
    public SceneObject? AllEventRows;

    /// <summary>The rows of events that are shown. They burst when the player refuses the offer.</summary>
    public IReadOnlyList<SceneObject> EventRows { get; private set; } = [];

    private bool HasEvents => EventRows.Count > 0;

    /// <summary>The parts that are shown, and where. Null before the window has chosen them.</summary>
    private RescueLayout? layout;

    internal RescueBlock? Block => layout?.Block;

    private static LevelScreen Screen => LevelScreen.Instance!;

    bool IWindow.PausesLevel => true;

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
        Screen.Rescue.Reset();
        InputController.Instance.DisableInputFor(OpeningTime);

        // The layout has to know whether there are events.
        ShowEvents();
        ShowBlock();
        ShowLifeButton();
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

    public void OnOrientationChanged(Orientation orientation) => layout?.Place();

    // ---- What is shown ----

    private void ShowLifeButton()
    {
        var isLastLife = LifeController.Instance != null && LifeController.Instance.LivesCount < 1;
        LifeButton.SetShown(isLastLife);
    }

    private void ShowEvents()
    {
        if (AllEventRows != null && Board.Instance != null)
            EventRows = new EventsAtStake(AllEventRows).Show(Board.Instance);
        EventStrip.SetShown(HasEvents);
    }

    private void ShowBlock()
    {
        if (RescueContent.Fill(this) is { } block)
            layout = new RescueLayout(Object, TitleBar, HasEvents ? EventStrip : null, block);
    }
}
