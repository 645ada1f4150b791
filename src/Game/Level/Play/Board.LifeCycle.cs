using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the board sets up around itself when a level opens and clears away when it ends. The order is: created, enabled,
/// 3.5 s later <see cref="SetUp"/>, then the start of play in Board.LevelStart.cs.
/// </summary>
public partial class Board
{
    private const float SetUpDelay = 3.5f, InputDelay = 4;
    internal const string Darkness = "BlackBg(Clone)";

    public int RescueUseCountInLevel;

    /// <summary>What stays on the board's object between two levels.</summary>
    private static readonly string[] LastingChildren = ["Board", "MaskObject", "BlackBG"];

    protected override void OnEnable()
    {
        Stage.Current.Service<InputService>().MultiTouch = true;
        Clock.Scale = 1;
        ClosingSequence.Begin();
        Analytics.Instance.LogScreen(ScreenNameOfLevel());
        Settings.SetInt(MapController.StarsKey, 0);
        AudioManager.OnMusicChanged += OnMusicChanged;
        TakeOverScreen();
        CloudGateway.Instance.EnableTouch();
        GameUIController.Instance.FadeOutMenuMusic(1.5f);
        CallLater(nameof(SetUp), SetUpDelay);
        InputController.Instance.DisableInputFor(InputDelay);
        RescueUseCountInLevel = 0;
        EventCounts.Forget();
        ChooseThemedSweet();
        Score.Begin(StarsBefore());
        foreach (var child in Object.Children)
            if (child.Name == Darkness && child.ActiveSelf) Destroy(child);
    }

    public void SetUp()
    {
        var bar = Score.StarBar;
        if (bar != null)
        {
            bar.FillAmount = 0;
            bar.Enabled = true;
        }

        Boss.Prepare();
        // From here on only the start of play opens the input.
        InputController.Instance.StopRoutine(nameof(InputController.EnableInputAfterDelay));
    }

    protected override void OnDisable()
    {
        Stage.Current.Service<InputService>().MultiTouch = false;
        foreach (var child in Object.Children)
            if (!LastingChildren.Contains(child.Name)) Destroy(child);
        if (GameUIController.HasInstance && GameUIController.Instance.ParticlePool != null)
            foreach (var effect in GameUIController.Instance.ParticlePool.Children) effect.SetActive(false);
        MoveCreatorPanel(0);
        AudioManager.OnMusicChanged -= OnMusicChanged;
        // The board of the next level may be there already.
        if (LevelScreen.Instance != null && (Instance == null || Instance == this)) LevelScreen.Instance.OnBoardDisabled();
        RescueUseCountInLevel = 0;
        EventCounts.Leave();
        // Head and bar are those of the next level, too.
        Aim.LowerLit();
        GhostSweets.ShowCounts(false);
        Clock.Scale = 1;
    }

    /// <summary>The player has switched the music on or off.</summary>
    public void OnMusicChanged(bool isOn)
    {
        var music = LevelScreen.Instance != null ? LevelScreen.Instance.Music : null;
        if (music == null) return;
        if (!isOn) music.Stop();
        else if (!music.IsPlaying) music.Play();
    }

    private static string ScreenNameOfLevel()
    {
        var running = TournamentManager.Instance.RunningEvents;
        return running.Contains(TournamentType.Level_5) ? "level_5_gameplay"
            : running.Contains(TournamentType.Level_10) ? "level_10_gameplay"
            : "gameplay";
    }

    private static void TakeOverScreen()
    {
        var screen = LevelScreen.Instance;
        if (screen == null) return;
        screen.OnBoardEnabled();
        var bar = Score.StarBar;
        if (bar != null) bar.FillAmount = 0;
        MoveCreatorPanel(-75);
        var number = screen.Object.Find("SafeArea/Level-No-Container");
        if (number != null) number.SetActive(true);
    }

    /// <summary>The panel of level makers gives way to the head of the screen.</summary>
    private static void MoveCreatorPanel(float height)
    {
        if (!GameEditor.IsMakingLevels || LevelScreen.Instance == null || LevelScreen.Instance.Object.Parent == null) return;
        var panel = LevelScreen.Instance.Object.Parent.Find("CreatorUI");
        if (panel != null) panel.AnchoredPosition = new Vector2(0, height);
    }

    private void ChooseThemedSweet()
    {
        var theme = UserProfile.CurrentTheme;
        if (!UserProfile.IsThemeAvailable || theme.Contains("Easter")) return;
        if (theme.Contains("Halloween") || theme.Contains("Christmas")) ThemedColour = "0";
        else if (theme.Contains("Valentine")) ThemedColour = "6";
    }

    private static int StarsBefore()
    {
        var profile = UserProfile.Instance;
        if (profile == null || UserProfile.PlayedEventName.Length > 0) return 0;
        return profile.GetLevelRecord(UserProfile.CurrentLevel, "") is { } record ? record.LevelStar : 0;
    }
}
