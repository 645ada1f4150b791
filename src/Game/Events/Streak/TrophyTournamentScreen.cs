using System.Numerics;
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
        CloseDelay = 0.5f,
        PraiseSize = 48;

    /// <summary>Filled by the wins in a row.</summary>
    public ImageView? GreenBar;

    /// <summary>Rides on the end of the bar while it moves.</summary>
    public SceneObject? BarFillParticle;

    /// <summary>Bronze, silver and gold.</summary>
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

    /// <summary>
    /// The share of the bar that is full after so many wins, such as 0.1 after one, 0.55 after three and 1 after five:
    /// each crown stands where the bar then ends.
    /// </summary>
    public static float FillOf(int wins)
    {
        const float firstWin = 0.1f,
            nextWin = 0.225f;
        return wins < 1 ? 0 : firstWin + nextWin * (wins - 1);
    }

    protected override void OnEnable()
    {
        Object.PlaySound(StartSound);
        TrophyTournamentManager.NoteWindowOpened();
        Analytics.Instance.LogScreen("trophy_tournament_upgrade");
        if (MainButtonText != null)
            MainButtonText.Text = LocaleManager.Instance.GetText("ok");
        ShowBar(FillOf(Trophies.ShownWins));
        ShowCrowns(Trophies.ShownWins);
        for (var crown = 0; crown < RewardRows.Count; crown++)
            RewardRows[crown].Show(Trophies.RewardsOf(crown + 1));
    }

    /// <summary>The player has opened the window, and has no news to confirm.</summary>
    public void NameButtonContinue()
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
            MapScreen.Instance.PlayButton.ShowCrown(TrophyTournamentManager.Instance.GetWins());
    }

    private void ShowBar(float fill)
    {
        if (GreenBar == null)
            return;
        GreenBar.FillAmount = fill;
        if (BarFillParticle == null)
            return;
        var width = GreenBar.Object.Rect!.Size.X;
        BarFillParticle.AnchoredPosition = new Vector2(width * (fill - 0.5f), 0);
    }

    private void ShowCrowns(int wins)
    {
        var reached = TrophyTournamentManager.CrownOf(wins);
        for (var crown = 0; crown < Crowns.Count; crown++)
            Crowns[crown].Require<ImageView>().Color = crown < reached ? Color.White : new Color(1, 1, 1, 0.45f);
    }

    private IEnumerator<Wait> FillBar(int wins)
    {
        var crown = TrophyTournamentManager.CrownOf(wins);
        isCrownReached = crown > Trophies.ShownCrown;
        if (isCrownReached)
            PraiseInsteadOfRules();
        InputController.Instance.DisableInputFor(StartDelay + FillTime);
        yield return Wait.Seconds(StartDelay);

        var from = FillOf(Trophies.ShownWins);
        Trophies.NoteShown(wins);
        Object.PlaySound(BarFillSound);
        yield return MoveBar(from, FillOf(wins), FillTime);

        ShowCrowns(wins);
        if (!isCrownReached)
        {
            this.SetAllUsable(true);
            yield break;
        }

        CelebrateCrown(crown);
        MapQueue.Enqueue("Trophy_Reward", PopupPriority.RuntimeCondition, isNext: true);
        InputController.Instance.DisableInputFor(2 * CloseDelay);
        yield return Wait.Seconds(CloseDelay);
        OnClose();
    }

    /// <summary>The window closes too soon to read the rules.</summary>
    private void PraiseInsteadOfRules()
    {
        if (Rules == null)
            return;
        Rules.SetTextById("txt_welldone");
        Rules.FontSize = PraiseSize;
    }

    /// <param name="number">1 to 3.</param>
    private void CelebrateCrown(int number)
    {
        const float largest = 1.35f,
            halfTime = CloseDelay / 2;
        Object.PlaySound(CrownSound);
        if (number > Crowns.Count)
            return;
        var crown = Crowns[number - 1];
        crown.DoScale(largest, halfTime).SetEase(Ease.OutBack).OnComplete(() => crown.DoScale(1, halfTime));
        ParticleSpawner.SpawnBehind(crown, "crown_unlock", 1.4f);
    }

    /// <param name="wins">0, or the wins since the row was lost.</param>
    private IEnumerator<Wait> EmptyBar(int wins)
    {
        var from = FillOf(Trophies.ShownWins);
        InputController.Instance.DisableInputFor(EmptyDelay + EmptyTime);
        Trophies.NoteShown(wins);
        if (Title != null)
            Title.SetTextById("txt_sory");
        if (MapScreen.Instance != null)
            MapScreen.Instance.PlayButton.ShowCrown(TrophyTournamentManager.Instance.ShownWins);
        yield return Wait.Seconds(EmptyDelay);
        Object.PlaySound(BarEmptySound);
        yield return MoveBar(from, FillOf(wins), EmptyTime);
        ShowCrowns(wins);
        this.SetAllUsable(true);
    }

    private Wait MoveBar(float from, float to, float time)
    {
        if (BarFillParticle != null)
            BarFillParticle.SetActive(true);
        Object
            .DoValue(from, to, time, ShowBar)
            .SetEase(Ease.OutSine)
            .OnComplete(() =>
            {
                if (BarFillParticle != null)
                    BarFillParticle.SetActive(false);
            });
        return Wait.Seconds(time);
    }

    public void OnOkButtonPressed(Button button)
    {
        if (!isCrownReached)
            this.CloseWithTap(button);
    }

    public void OnCloseButtonPressed(Button button)
    {
        if (!isCrownReached)
            this.CloseWithTap(button);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
