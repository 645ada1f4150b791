using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window before a level: its goals, the stars already won, the boosts to choose from and the button that starts
/// it. It is hidden and not removed when it closes, so the boosts that were chosen are still known when it opens the
/// next time.
/// </summary>
public partial class BoostScreen : Component, IBackKeyHandler, IWindow
{
    private const string ContentPath = "SafeArea/BoostScreen-Content",
        StarsPath = ContentPath + "/MainContent/Stars-Content";

    public TextView? TitleText;

    /// <summary>The place of the goals, see <see cref="GoalCards"/>.</summary>
    public SceneObject? ObjectiveContainer;

    /// <summary>Played if the level has birds to set free.</summary>
    [Names(NameOf.Sound)]
    public string BirdSound = "";

    /// <summary>The buttons of the boosts, see <see cref="BoostPanel"/>.</summary>
    public SceneObject? PowerContainer;

    /// <summary>What the boosts cost here, see <see cref="BoostPurchases"/>.</summary>
    public List<int> Prices = [];

    /// <summary>Played when the player chooses a boost.</summary>
    [Names(NameOf.Sound)]
    public string PowerTapSound = "";

    /// <summary>The goal of the level is to beat the boss.</summary>
    public bool IsBossLevel { get; private set; }

    private protected BoostPanel Boosts => field ??= new BoostPanel(Object, PowerContainer, Prices, PowerTapSound);

    /// <summary>All boosts of the window, chosen or not.</summary>
    public List<PowerChoice> OfferedBoosts => Boosts.Offered;

    public bool IsHelpShown => Boosts.Help.IsShown;

    /// <summary>The name of this window in reports.</summary>
    protected virtual string ReportedName => "boost_screen";

    /// <summary>The last level that the player has reached, on the road or in the event that is being played.</summary>
    private static int NewestLevel =>
        UserProfile.PlayedEventName.Length > 0 ? EventLevels.LastUnlocked : UserProfile.LastUnlockedLevel;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ReportedName);
        clip.Listen(OnClipSeen, OnClipFailed);
        AdMobController.OnClipReady += ShowVideoButton;

        var level = UserProfile.CurrentLevel;
        if (level >= NewestLevel && Internet.IsReachable)
            AdMobInterstitial.Instance.RequestInterstitial();

        Boosts.Open();
        SetTitleText();
        // Before the boosts are shown: this hides the buttons of those that don't fit this kind of level.
        ShowLevel(LevelPreview.Read());
        if (Object.Find(StarsPath + "/Stars-Back") is { } stars)
            StarsBeforeLevel.Show(stars, level, NewestLevel);
        RefreshBoosts();

        // For a clip that was watched before this window opened.
        if (FreeBoost.IsOwed && !OfferedBoosts.Exists(boost => boost.IsFree))
            GrantFreeBoost();
        PlanReplayHelp();
    }

    protected override void OnDisable()
    {
        AdMobController.OnClipReady -= ShowVideoButton;
        clip.StopListening();
        Boosts.Close();
    }

    public bool OnCloseRequested() => true;

    bool IWindow.GoesWithLevel => true;

    void IWindow.OnOpened()
    {
        if (Object.Find(ContentPath) is { } content)
            SlidContent.PutBack(content);
    }

    public virtual void SetTitleText()
    {
        if (TitleText != null)
            TitleText.SetFormattedTextById("txt_level", UserProfile.CurrentLevel);
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>Shows the goals of the level, and the boosts that fit it.</summary>
    /// <param name="level">Null if it can't be read.</param>
    private void ShowLevel(LevelPreview? level)
    {
        IsBossLevel = level is { IsBossLevel: true };
        BoostsForLevel.Offer(Boosts.Buttons, IsBossLevel, isTimed: level is { IsTimed: true });
        if (ObjectiveContainer == null)
            return;
        GoalCards.Show(ObjectiveContainer, level);
        if (level is not null && level.Goals.Exists(static goal => goal.Row == ObjectiveRow.Birds))
            Object.PlaySound(BirdSound);
    }

    public void OnPowerClick(int id) => Boosts.Tap(id);

    /// <summary>The player taps the dark ground of the help about boosts.</summary>
    public void OnDarknessPressed() => Boosts.Help.FadeOut();

    // ---- The help for levels that were won before ----

    private void PlanReplayHelp()
    {
        const float delay = 1;
        if (!ReplayHelp.IsDue)
            return;
        InputController.Instance.DisableInput();
        CallLater(nameof(ShowReplayHelp), delay);
    }

    public void ShowReplayHelp()
    {
        InputController.Instance.EnableInput();
        // The help lies inside this window. If another one has opened above it meanwhile, nobody could close the help.
        if (ScreenStack.Instance.PeekScreen() == Object)
            ReplayHelp.Show(Object.Find(StarsPath));
    }
}
