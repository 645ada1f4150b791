using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the board sets up around itself when a level opens and clears away when it ends. The order is: created, enabled,
/// 3.5 s later <see cref="SetEnableData"/>, then the start of play in GamePlay.LevelStart.cs.
/// </summary>
public partial class GamePlay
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
        Analytics.Instance.LogScreenName(ScreenNameOfLevel());
        Settings.SetInt(EpisodeScreenManager.StarsKey, 0);
        AudioManager.OnMusicStatusChangedEvent += OnMusicChangeEvent;
        TakeOverScreen();
        DataBaseManager.instance.EnableAllowTouch();
        GameUIController.instance.DisableBGSoundForUI(1.5f);
        CallLater(nameof(SetEnableData), SetUpDelay);
        InputController.instance.DisableInputForDelay(InputDelay);
        RescueUseCountInLevel = 0;
        EventCounts.Forget();
        ChooseThemedCandy();
        Score.Begin(StarsBefore());
        foreach (var child in Object.Children)
            if (child.Name == Darkness && child.ActiveSelf) Destroy(child);
    }

    public void SetEnableData()
    {
        var bar = Score.StarBar;
        if (bar != null)
        {
            bar.FillAmount = 0;
            bar.Enabled = true;
        }

        Boss.Prepare();
        // From here on only the start of play opens the input.
        InputController.instance.StopRoutine(nameof(InputController.EnableInputAfterDelay));
    }

    protected override void OnDisable()
    {
        Stage.Current.Service<InputService>().MultiTouch = false;
        foreach (var child in Object.Children)
            if (!LastingChildren.Contains(child.Name)) Destroy(child);
        if (GameUIController.HasInstance && GameUIController.instance.particleSpawnerObject != null)
            foreach (var effect in GameUIController.instance.particleSpawnerObject.Children) effect.SetActive(false);
        MoveCreatorPanel(0);
        AudioManager.OnMusicStatusChangedEvent -= OnMusicChangeEvent;
        // The board of the next level may be there already.
        if (GamePlayUI.instance != null && (instance == null || instance == this)) GamePlayUI.instance.isGamePlay = false;
        RescueUseCountInLevel = 0;
        EventCounts.Leave();
        // Head and bar are those of the next level, too.
        Aim.LowerLit();
        GhostSweets.ShowCounts(false);
        Clock.Scale = 1;
    }

    /// <summary>The player has switched the music on or off.</summary>
    public void OnMusicChangeEvent(bool obj)
    {
        var music = GamePlayUI.instance != null ? GamePlayUI.instance.gameplayBG : null;
        if (music == null) return;
        if (!obj) music.Stop();
        else if (!music.IsPlaying) music.Play();
    }

    private static string ScreenNameOfLevel()
    {
        var running = TournamentManager.Instance.CurrentActiveTournaments;
        return running.Contains(TournamentTypes.Level_5) ? "level_5_gameplay"
            : running.Contains(TournamentTypes.Level_10) ? "level_10_gameplay"
            : "gameplay";
    }

    private static void TakeOverScreen()
    {
        var screen = GamePlayUI.instance;
        if (screen == null) return;
        screen.isGamePlay = true;
        var bar = Score.StarBar;
        if (bar != null) bar.FillAmount = 0;
        MoveCreatorPanel(-75);
        var number = screen.Object.Find("SafeArea/Level-No-Container");
        if (number != null) number.SetActive(true);
    }

    /// <summary>The panel of level makers gives way to the head of the screen.</summary>
    private static void MoveCreatorPanel(float height)
    {
        if (!GameEditor.withCreator || GamePlayUI.instance == null || GamePlayUI.instance.Object.Parent == null) return;
        var panel = GamePlayUI.instance.Object.Parent.Find("CreatorUI");
        if (panel != null) panel.AnchoredPosition = new Vector2(0, height);
    }

    private void ChooseThemedCandy()
    {
        var theme = UserProfile.CurrentTheme;
        if (!UserProfile.ThemeAvailble || theme.Contains("Easter")) return;
        if (theme.Contains("Halloween") || theme.Contains("Christmas")) ThemedCandyNo = "0";
        else if (theme.Contains("Valentine")) ThemedCandyNo = "6";
    }

    private static int StarsBefore()
    {
        var profile = UserProfile.instance;
        if (profile == null || UserProfile.RunningEvent.Length > 0) return 0;
        return profile.GetLevelData(UserProfile.CurrentLevel, "") is { } record ? record.LevelStar : 0;
    }
}
