using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The event for wins in a row: a bar of five wins with its three crowns, and what each brings. After a level it shows what has
/// changed. "Trophy_Loss" is the same window without them: it tells once what a loss would cost.
/// </summary>
public sealed class TrophyTournamentScreen : Component, IWindow
{
    private const float StartDelay = 0.75f, FillTime = 0.75f, EmptyDelay = 1.5f, EmptyTime = 1, CloseDelay = 0.5f, PraiseSize = 48;

    /// <summary>Filled by the row of wins.</summary>
    public ImageView? greenBar;

    /// <summary>Rides on the end of the bar while it moves.</summary>
    public SceneObject? BarFillParticle;

    /// <summary>Bronze, silver and gold, and what they bring.</summary>
    public List<SceneObject> Crowns = [];

    public List<RewardRow> PowerContent = [];

    public TextView? Title, Rules, MainButton;

    [Names(NameOf.Sound)]
    public string StartSound = "", TR_Barfill = "", TR_BarEmpty = "", TR_TrophyCollect = "";

    public bool isLossScreen;

    /// <summary>A crown is being reached: the window closes by itself.</summary>
    private bool isbarfill;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.Instance;

    /// <summary>So much of the bar is full; each crown stands at the end of its win.</summary>
    public static float FillOf(int wins) => wins < 1 ? 0 : 0.1f + 0.225f * (wins - 1);

    protected override void OnEnable()
    {
        Object.audio_playOneShot(StartSound);
        if (isLossScreen)
        {
            Settings.SetInt(TrophyTournamentManager.StakeToldKey, 1);
            Analytics.Instance.LogScreenName("trophy_tournament_downgrade");
            return;
        }

        Settings.SetInt(TrophyTournamentManager.ToldKey, 1);
        Analytics.Instance.LogScreenName("trophy_tournament_upgrade");
        if (MainButton != null) MainButton.Text = LocaleManager.instance.GetTextFromID(EpisodeScreen.instance != null && EpisodeScreen.instance.isTrophyBtnPressed ? "txtContinue" : "ok");
        ShowBar(FillOf(Trophies.TrophyStatusCount));
        ShowCrowns(Trophies.TrophyStatusCount);
        for (var crown = 0; crown < PowerContent.Count; crown++) PowerContent[crown].Show(Trophies.RewardsOf(crown + 1));
    }

    /// <summary>Until the bar has moved nothing can be pressed.</summary>
    void IWindow.OnOpened()
    {
        if (!isLossScreen && Trophies.GetTrophyStatus() != Trophies.TrophyStatusCount) this.SetAllUsable(false);
    }

    protected override void OnStart()
    {
        if (isLossScreen) return;
        var (shown, stored) = (Trophies.TrophyStatusCount, Trophies.GetTrophyStatus());
        if (stored > shown) StartRoutine(GreenBarAnim(stored));
        else if (stored < shown) StartRoutine(EmptyBar(stored));
    }

    protected override void OnDisable()
    {
        if (isLossScreen) return;
        // However it was closed, the change has been told.
        if (Trophies.isTrophyRunning) Trophies.TrophyStatusCount = Trophies.GetTrophyStatus();
        Trophies.isfromEpisodeScreen = false;
        if (EpisodeScreen.instance == null) return;
        EpisodeScreen.instance.isTrophyBtnPressed = false;
        EpisodeScreen.instance.SetTrophyOnPlayButton(true);
    }

    private void ShowBar(float fill)
    {
        if (greenBar == null) return;
        greenBar.FillAmount = fill;
        if (BarFillParticle == null) return;
        var width = greenBar.Object.Rect!.Size.X;
        BarFillParticle.AnchoredPosition = new Vector2(width * (fill - 0.5f), 0);
    }

    private void ShowCrowns(int wins)
    {
        var reached = TrophyTournamentManager.CrownOf(wins);
        for (var crown = 0; crown < Crowns.Count; crown++) Crowns[crown].Require<ImageView>().Color = crown < reached ? Color.White : new Color(1, 1, 1, 0.45f);
    }

    private IEnumerator<Wait> GreenBarAnim(int wins)
    {
        var crown = TrophyTournamentManager.CrownOf(wins);
        isbarfill = crown > Trophies.GetCurrentTrophyNO(false);
        if (isbarfill && Rules != null)
        {
            // The window closes too soon to read the rules.
            Rules.setTextWithID("txt_welldone", false);
            Rules.FontSize = PraiseSize;
        }

        InputController.instance.DisableInputForDelay(StartDelay + FillTime);
        yield return Wait.Seconds(StartDelay);
        var from = FillOf(Trophies.TrophyStatusCount);
        Trophies.TrophyStatusCount = wins;
        Object.audio_playOneShot(TR_Barfill);
        yield return Move(from, FillOf(wins), FillTime);
        ShowCrowns(wins);
        if (!isbarfill)
        {
            this.SetAllUsable(true);
            yield break;
        }

        Object.audio_playOneShot(TR_TrophyCollect);
        if (crown <= Crowns.Count)
        {
            var reached = Crowns[crown - 1];
            reached.DoScale(1.35f, CloseDelay / 2).SetEase(Ease.OutBack).OnComplete(() => reached.DoScale(1, CloseDelay / 2));
            ParticleSpawner.SpawnBehind(reached, "crown_unlock", 1.4f);
        }

        EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue("Trophy_Reward", true, PopupPriority.RuntimeCondition), isNext: true);
        InputController.instance.DisableInputForDelay(2 * CloseDelay);
        yield return Wait.Seconds(CloseDelay);
        OnClose();
    }

    /// <param name="wins">0, or the wins since the row was lost.</param>
    private IEnumerator<Wait> EmptyBar(int wins)
    {
        var from = FillOf(Trophies.TrophyStatusCount);
        InputController.instance.DisableInputForDelay(EmptyDelay + EmptyTime);
        Trophies.TrophyStatusCount = wins;
        if (Title != null) Title.setTextWithID("txt_sory", false);
        if (EpisodeScreen.instance != null) EpisodeScreen.instance.SetTrophyOnPlayButton(false);
        yield return Wait.Seconds(EmptyDelay);
        Object.audio_playOneShot(TR_BarEmpty);
        yield return Move(from, FillOf(wins), EmptyTime);
        ShowCrowns(wins);
        this.SetAllUsable(true);
    }

    private Wait Move(float from, float to, float time)
    {
        if (BarFillParticle != null) BarFillParticle.SetActive(true);
        Object.DoValue(from, to, time, ShowBar).SetEase(Ease.OutSine).OnComplete(() =>
        {
            if (BarFillParticle != null) BarFillParticle.SetActive(false);
        });
        return Wait.Seconds(time);
    }

    public void OnOKButtonPressed(Button button)
    {
        if (!isbarfill) this.Tap(button, GameUIController.ButtonTypes.blue_button_type_1, nameof(OnClose));
    }

    public void OnCloseButtonPressed(Button button)
    {
        if (!isbarfill) this.CloseWithTap(button, nameof(OnClose));
    }

    public void OnClose() => StackManager.instance.Close(Object);
}
