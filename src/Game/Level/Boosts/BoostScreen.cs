using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window before a level: its goals, the stars already won, the boosts to choose from and the button that starts
/// it. It is hidden and not removed when it closes, so boosts can stay chosen for the next level, see
/// <see cref="BoostChoices"/>.
/// </summary>
public partial class BoostScreen : Component, ICloseHandler, IWindow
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

    /// <summary>The button that offers a boost for a clip.</summary>
    public SceneObject? VideoButton;

    /// <summary>Tells what that button is for. Hidden until <see cref="BoostClipHelp"/> shows it.</summary>
    public SceneObject? VideoHelp;

    /// <summary>The goal of the level is to beat the boss.</summary>
    public bool IsBossLevel { get; private set; }

    private protected BoostPanel Boosts => field ??= new BoostPanel(Object, PowerContainer, Prices, PowerTapSound);

    private BoostClip Clip => field ??= new BoostClip(this);

    /// <summary>All boosts of the window, chosen or not.</summary>
    public List<BoostChoice> OfferedBoosts => Boosts.Offered;

    public bool IsHelpShown => Boosts.Help.IsShown;

    /// <summary>The name of this window in reports.</summary>
    protected virtual string ReportedName => "boost_screen";

    /// <summary>The last level that the player has reached, on the road or in the event that is being played.</summary>
    private static int NewestLevel =>
        UserProfile.PlayedEventName.Length > 0 ? EventLevels.LastUnlocked : UserProfile.LastUnlockedLevel;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ReportedName);
        Clip.StartListening();
        if (UserProfile.CurrentLevel >= NewestLevel)
            ClipAfterLevel.Prepare();

        Boosts.Open();
        SetTitleText();
        ShowLevel(LevelPreview.Read());
        RefreshBoosts();
        NoteCrownPowers();
        GrantBoostOfEarlierClip();
        if (ReplayHelp.IsDue)
            ShowReplayHelp();
    }

    protected override void OnDisable()
    {
        Clip.StopListening();
        Boosts.Close();
    }

    internal void ShowReplayHelp() => StartRoutine(ReplayHelp.ShowSoon(Object, stars: Object.Find(StarsPath)));

    /// <summary>The player has watched a clip before, but has not begun a level with its boost yet.</summary>
    private void GrantBoostOfEarlierClip()
    {
        if (FreeBoost.IsOwed && !OfferedBoosts.Exists(boost => boost.IsFree))
            GrantFreeBoost();
    }

    // ---- What it shows ----

    public virtual void SetTitleText()
    {
        if (TitleText != null)
            TitleText.SetFormattedTextById("txt_level", UserProfile.CurrentLevel);
    }

    /// <summary>Shows the goals of the level, the stars already won in it, and the boosts that fit it.</summary>
    /// <param name="level">Null if it can't be read.</param>
    private void ShowLevel(LevelPreview? level)
    {
        if (Object.Find(StarsPath + "/Stars-Back") is { } stars)
            StarsBeforeLevel.Show(stars, UserProfile.CurrentLevel, NewestLevel);
        IsBossLevel = level is { IsBossLevel: true };
        BoostsForLevel.Offer(Boosts.Buttons, IsBossLevel, isTimed: level is { IsTimed: true });
        if (ObjectiveContainer == null)
            return;
        GoalCards.Show(ObjectiveContainer, level);
        if (level is not null && level.Goals.Exists(static goal => goal.Row == ObjectiveRow.Birds))
            Object.PlaySound(BirdSound);
    }

    /// <inheritdoc cref="BoostPanel.GrantFreeBoost"/>
    internal int GrantFreeBoost() => Boosts.GrantFreeBoost(IsBossLevel);

    // ---- As one of the game's windows ----

    /// <summary>The back key closes the window.</summary>
    public bool OnCloseRequested() => true;

    bool IWindow.ClosesWithLevel => true;

    void IWindow.OnOpened()
    {
        if (Object.Find(ContentPath) is { } content)
            SlidingContent.Reset(content);
    }

    // ---- Buttons ----

    public void OnPowerClick(int id) => Boosts.Tap(id);

    public void OnVideoButtonPressed(Button button) => Clip.OnTap(button);

    /// <summary>The player taps the dark ground of the help about boosts.</summary>
    public void OnDarknessPressed() => Boosts.Help.FadeOut();

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
