using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window of the event for wins in a row, which templates call the trophy tournament: a bar of five wins with its
/// three crowns, and what each brings. After a level the bar moves from the wins that were shown last to those that the
/// player has now. If that brings a better crown, the window closes by itself, and the next one shows the crown.
/// </summary>
public sealed class TrophyTournamentScreen : Component, IWindow
{
    /// <summary>Seconds until the bar moves, and in which it does so.</summary>
    private const float FillDelay = 0.75f,
        FillTime = 0.75f,
        EmptyDelay = 1.5f,
        EmptyTime = 1;

    /// <summary>Seconds from a new crown until the window closes.</summary>
    private const float CloseDelay = 0.5f;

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

    /// <summary>The wins that the map has shown last, and those that the player has now.</summary>
    private int winsBefore,
        winsNow;

    private bool IsCrownReached => WinStreak.CrownOf(winsNow) > WinStreak.CrownOf(winsBefore);

    private StreakBar Bar => new(GreenBar, BarFillParticle);

    private StreakCrowns CrownPictures => new(Crowns);

    protected override void OnEnable()
    {
        var trophies = TrophyTournamentManager.Instance;
        (winsBefore, winsNow) = (trophies.Streak.ShownWins, trophies.Streak.Wins);
        Object.PlaySound(StartSound);
        StreakIntroduction.MarkWindowOpened();
        Analytics.Instance.LogScreen("trophy_tournament_upgrade");

        SetMainButton("ok");
        Bar.Show(winsBefore);
        CrownPictures.Show(WinStreak.CrownOf(winsBefore));
        for (var i = 0; i < RewardRows.Count; i++)
            RewardRows[i].Show(trophies.RewardsOf((CrownKind)(i + 1)));
    }

    /// <summary>
    /// The player has opened the window themselves. There is no news to confirm, so the button says "Continue", not
    /// "OK".
    /// </summary>
    public void OfferToContinue() => SetMainButton("txtContinue");

    private void SetMainButton(string textId)
    {
        if (MainButtonText != null)
            MainButtonText.Text = LocaleManager.Instance.GetText(textId);
    }

    protected override void OnStart()
    {
        // However the window is closed, the change has been told.
        TrophyTournamentManager.Instance.Streak.MarkWinsShown(winsNow);
        if (winsNow != winsBefore)
            StartRoutine(ShowChange());
    }

    protected override void OnDisable() => ShowCrownOnMap();

    private void ShowCrownOnMap()
    {
        if (MapScreen.Instance != null)
            MapScreen.Instance.PlayButton.ShowCrown(winsNow);
    }

    // ---- The bar moves ----

    /// <summary>
    /// Comes before OnStart. The buttons are pale until <see cref="ShowChange"/> has moved the bar, and with a new
    /// crown until the window closes, so that the player sees why taps do nothing.
    /// </summary>
    void IWindow.OnOpened()
    {
        if (winsNow != winsBefore)
            this.SetAllUsable(false);
    }

    private IEnumerator<Wait> ShowChange()
    {
        var hasWon = winsNow > winsBefore;
        var (delay, time, sound) = hasWon
            ? (FillDelay, FillTime, BarFillSound)
            : (EmptyDelay, EmptyTime, BarEmptySound);
        InputController.Instance.DisableInputFor(delay + time);
        if (IsCrownReached)
            PraiseInsteadOfRules();
        if (!hasWon)
            ShowLoss();

        yield return Wait.Seconds(delay);
        Object.PlaySound(sound);
        yield return Bar.Move(Object, winsBefore, winsNow, time);
        CrownPictures.Show(WinStreak.CrownOf(winsNow));
        if (IsCrownReached)
            CelebrateCrown();
        else
            this.SetAllUsable(true);
    }

    private void ShowLoss()
    {
        if (Title != null)
            Title.SetTextById("txt_sory");
        ShowCrownOnMap();
    }

    /// <summary>With a new crown the window closes too soon to read the rules.</summary>
    private void PraiseInsteadOfRules()
    {
        if (Rules == null)
            return;
        Rules.SetTextById("txt_welldone");
        Rules.FontSize = PraiseSize;
    }

    /// <summary>The crown glitters until this window closes. The next one shows what it brings.</summary>
    private void CelebrateCrown()
    {
        Object.PlaySound(CrownSound);
        CrownPictures.Celebrate(WinStreak.CrownOf(winsNow), CloseDelay);
        MapQueue.Enqueue("Trophy_Reward", PopupPriority.Urgent, isNext: true);
        InputController.Instance.DisableInputFor(2 * CloseDelay);
        CallLater(nameof(OnClose), CloseDelay);
    }

    // ---- Taps ----

    public void OnOkButtonPressed(Button button)
    {
        if (!IsCrownReached)
            this.CloseWithTap(button);
    }

    public void OnCloseButtonPressed(Button button) => OnOkButtonPressed(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
