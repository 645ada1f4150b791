using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window of the event for wins in a row: a bar of five wins with its three crowns, and what each brings. After a
/// level the bar moves from the wins that were shown last to those that the player has now.
/// </summary>
public sealed class TrophyTournamentScreen : Component, IWindow
{
    private const float StartDelay = 0.75f,
        FillTime = 0.75f,
        EmptyDelay = 1.5f,
        EmptyTime = 1,
        CloseDelay = 0.5f;

    /// <summary>Size of the letters.</summary>
    private const float PraiseSize = 48;

    /// <summary>Filled by the wins in a row.</summary>
    public ImageView? GreenBar;

    /// <summary>Rides on the end of the bar while it moves.</summary>
    public SceneObject? BarFillParticle;

    /// <summary>See <see cref="StreakCrowns"/>.</summary>
    public List<SceneObject> Crowns = [];

    /// <summary>What each of the three crowns brings.</summary>
    public List<RewardStrip> RewardRows = [];

    public TextView? Title,
        Rules,
        MainButtonText;

    [Names(NameOf.Sound)]
    public string StartSound = "",
        BarFillSound = "",
        BarEmptySound = "",
        CrownSound = "";

    /// <summary>
    /// The bar reaches a better crown. Then the window closes by itself, and the next one shows the crown.
    /// </summary>
    private bool isCrownReached;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    private StreakBar Bar => new(GreenBar, BarFillParticle);

    private StreakCrowns CrownPictures => new(Crowns);

    protected override void OnEnable()
    {
        Object.PlaySound(StartSound);
        StreakIntroduction.NoteWindowOpened();
        Analytics.Instance.LogScreen("trophy_tournament_upgrade");
        if (MainButtonText != null)
            MainButtonText.Text = LocaleManager.Instance.GetText("ok");
        Bar.Show(Trophies.ShownWins);
        CrownPictures.Show(Trophies.ShownCrown);
        for (var i = 0; i < RewardRows.Count; i++)
            RewardRows[i].Show(Trophies.RewardsOf((CrownKind)(i + 1)));
    }

    /// <summary>
    /// The player has opened the window themselves. There is no news to confirm, so the button says "Continue", not
    /// "OK".
    /// </summary>
    public void OfferToContinue()
    {
        if (MainButtonText != null)
            MainButtonText.Text = LocaleManager.Instance.GetText("txtContinue");
    }

    /// <summary>Until the bar has moved nothing can be pressed.</summary>
    void IWindow.OnOpened()
    {
        if (Trophies.GetWins() != Trophies.ShownWins)
            this.SetAllUsable(false);
    }

    protected override void OnStart()
    {
        var (shown, stored) = (Trophies.ShownWins, Trophies.GetWins());
        if (stored > shown)
            StartRoutine(FillBar(stored));
        else if (stored < shown)
            StartRoutine(EmptyBar(stored));
    }

    protected override void OnDisable()
    {
        // However it was closed, the change has been told.
        if (Trophies.IsRunning)
            Trophies.NoteShown(Trophies.GetWins());
        if (MapScreen.Instance != null)
            MapScreen.Instance.PlayButton.ShowCrown(Trophies.GetWins());
    }

    private IEnumerator<Wait> FillBar(int wins)
    {
        var crown = WinStreak.CrownOf(wins);
        isCrownReached = crown > Trophies.ShownCrown;
        if (isCrownReached)
            PraiseInsteadOfRules();
        InputController.Instance.DisableInputFor(StartDelay + FillTime);
        yield return Wait.Seconds(StartDelay);

        var from = Trophies.ShownWins;
        Trophies.NoteShown(wins);
        Object.PlaySound(BarFillSound);
        yield return Bar.Move(Object, from, wins, FillTime);

        CrownPictures.Show(crown);
        if (!isCrownReached)
        {
            this.SetAllUsable(true);
            yield break;
        }

        CelebrateCrown(crown);
        yield return Wait.Seconds(CloseDelay);
        OnClose();
    }

    /// <summary>The crown glitters until this window closes. The next one shows what it brings.</summary>
    private void CelebrateCrown(CrownKind crown)
    {
        Object.PlaySound(CrownSound);
        CrownPictures.Celebrate(crown, CloseDelay);
        MapQueue.Enqueue("Trophy_Reward", PopupPriority.Urgent, isNext: true);
        InputController.Instance.DisableInputFor(2 * CloseDelay);
    }

    /// <summary>The window closes too soon to read the rules.</summary>
    private void PraiseInsteadOfRules()
    {
        if (Rules == null)
            return;
        Rules.SetTextById("txt_welldone");
        Rules.FontSize = PraiseSize;
    }

    /// <param name="wins">0, or the wins since the row was lost.</param>
    private IEnumerator<Wait> EmptyBar(int wins)
    {
        var from = Trophies.ShownWins;
        InputController.Instance.DisableInputFor(EmptyDelay + EmptyTime);
        Trophies.NoteShown(wins);
        if (Title != null)
            Title.SetTextById("txt_sory");
        if (MapScreen.Instance != null)
            MapScreen.Instance.PlayButton.ShowCrown(Trophies.ShownWins);
        yield return Wait.Seconds(EmptyDelay);
        Object.PlaySound(BarEmptySound);
        yield return Bar.Move(Object, from, wins, EmptyTime);
        CrownPictures.Show(WinStreak.CrownOf(wins));
        this.SetAllUsable(true);
    }

    public void OnOkButtonPressed(Button button)
    {
        if (!isCrownReached)
            this.CloseWithTap(button);
    }

    public void OnCloseButtonPressed(Button button) => OnOkButtonPressed(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
