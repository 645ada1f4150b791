using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The screen in which levels are played: moves, score, stars, goals and panels. There is one for the whole session;
/// each level puts its own components on <see cref="LevelRoot"/> and takes them away again. What happens when it opens
/// and closes stands in LevelScreen.LifeCycle.cs.
/// </summary>
public partial class LevelScreen : Component
{
    /// <summary>
    /// Objects of the screen's template: the first holds all but the landscape, the second the number of the level.
    /// </summary>
    internal const string SafeArea = "SafeArea",
        LevelNumber = SafeArea + "/Level-No-Container";

    private static LevelScreen? registered;

    /// <summary>Looked up in the scene, never made.</summary>
    public static LevelScreen? Instance
    {
        get
        {
            if (registered == null)
                registered = Stage.Current.FindFirst<LevelScreen>();
            return registered;
        }
    }

    /// <summary>
    /// The screen opens levels and ends them, as players see it. False where somebody else builds the board: in tests
    /// of single boards, and in the view of a level for level makers.
    /// </summary>
    public bool RunsLevels;

    // ---- Parts of the screen, which its template fills in ----

    public SceneObject? SettingsPanel,
        PowerPanelBottom,
        TopPanel,
        LevelRoot,
        ObjectiveRoot,
        BossObjectiveContainer,
        StarPanel,
        Mask,
        DarkLayer,
        LeagueProgressContainer,
        GhostSweetContainer,
        Girl,
        BossCharacter;

    /// <summary>Buttons beside the board that offer clips.</summary>
    public SceneObject? FreeMovesButton,
        FreePowerButton,
        PowerComboButton;

    /// <summary>What explains the armed power, the combo, and the clips for powers.</summary>
    public SceneObject? ArmedPowerCard,
        PowerComboHelpContainer,
        PowerVideoHelp;

    public TextView? MovesText,
        ScoreText;

    /// <summary>Stands over the number of moves and says what it counts: "Moves" or "Time".</summary>
    public TextView? MovesCaption;

    /// <summary>The points to reach. Shown only if a level asks for nothing else.</summary>
    public TextView? TargetText;

    public SoundSource? Music;

    public Lessons Lessons = new();

    // ---- Parts of its work that keep their own state ----

    private readonly BoardEntrance boardEntrance;

    internal BossColourPulse BossColourPulse { get; }

    internal ClipButtons ClipButtons { get; }

    internal ClosingQuestion ClosingQuestion { get; }

    internal Combo Combo { get; }

    internal ExtraMovesBadge MovesBadge { get; }

    internal MovesLabel MovesLabel { get; }

    internal PauseButton PauseButton { get; }

    internal PowerBar PowerBar { get; }

    internal PowerClipBadges PowerClipBadges { get; }

    internal RescueOffer Rescue { get; }

    internal RewardedClip RewardedClip { get; }

    public LevelScreen()
    {
        boardEntrance = new BoardEntrance(this);
        PowerClipBadges = new PowerClipBadges(this);
        BossColourPulse = new BossColourPulse(this);
        ClipButtons = new ClipButtons(this);
        ClosingQuestion = new ClosingQuestion(this);
        Combo = new Combo(this);
        MovesBadge = new ExtraMovesBadge(this);
        MovesLabel = new MovesLabel(this);
        PauseButton = new PauseButton(this);
        PowerBar = new PowerBar(this);
        Rescue = new RescueOffer(this);
        RewardedClip = new RewardedClip(this);
    }

    /// <summary>Plays the level's music, or stops it when the player has switched music off.</summary>
    public void PlayMusic()
    {
        if (Music == null)
            return;
        if (AudioManager.IsMusicOn)
            Music.Play();
        else
            Music.Stop();
    }

    /// <summary>Seconds in which the board grows dark as a rule.</summary>
    internal const float DarkeningTime = 0.2f;

    /// <summary>Darkens the board. If it is dark already, it stays so.</summary>
    /// <param name="time">Seconds until it is dark.</param>
    /// <param name="hidesAll">True to cover also what flies above the usual darkness.</param>
    internal void Darken(float opacity = 0.75f, float time = DarkeningTime, bool hidesAll = false)
    {
        const float depth = -5;
        if (Board.Instance != null)
            Board.Instance.LiftedSpecials.PutAllBack();
        if (DarkLayer == null)
            return;
        DarkLayer.Layer = hidesAll ? SceneLayers.Lifted : SceneLayers.Board;
        DarkLayer.LocalPosition = new Vector3(0, 0, depth);
        DarkLayer.FadeInAlpha(time, opacity);
    }

    /// <summary>The part of the star bar that fills.</summary>
    internal ImageView? StarBar
    {
        get
        {
            var fill = StarPanel == null ? null : StarPanel.Find("barfill");
            return fill == null ? null : fill.Get<ImageView>();
        }
    }

    internal static void Show(SceneObject? part, bool shown)
    {
        if (part != null)
            part.SetActive(shown);
    }

    // ---- What the template's buttons call ----

    public void OnPowerSelected(Button button) => new PowerTaps(this).OnTap(button);

    public void OnFreeMovesButtonPressed(Button button) =>
        RewardedClip.Request(button, AdMobController.AdPlacement.FreeMoves);

    public void OnFreePowerButtonPressed(Button button)
    {
        if (ClipButtons.Powers.Count > 0)
            RewardedClip.Request(button, AdMobController.AdPlacement.FreePower);
    }

    public void OnPowerComboButtonClicked(Button button) => Combo.OnTap(button);

    public void OnPowerComboHelpButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button))
            Combo.Help.Close();
    }

    public void OnWatchVideoGreatButtonPressed(Button button) => this.Tap(button, nameof(CloseVideoHelp));

    /// <summary>Closes the window that explains the badges of clips for powers.</summary>
    public void CloseVideoHelp() => StartRoutine(PowerClipBadges.CloseHelp());
}
