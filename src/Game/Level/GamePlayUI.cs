using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The screen in which a level is played: moves, score, stars, objectives and panels.</summary>
public partial class GamePlayUI : Component
{
    private static GamePlayUI? _instance;

    /// <summary>Looked up in the scene, never made.</summary>
    public static GamePlayUI? instance
    {
        get
        {
            if (_instance == null) _instance = Stage.Current.FindFirst<GamePlayUI>();
            return _instance;
        }
    }

    // ---- Parts of the screen ----

    public SceneObject? SettingsPanel, PowerPanelBottom, TopPanel, GamePlayRootPanel, ObjectiveRoot,
        BossObjectiveContainer, StarPanel, MasKObj, BlackBG, LeagueProgressContainer, GhostCandyContainer, GirlCharacter,
        BossCharacter, freeMovesButton, freePowerButton, BannerAdSeparator;

    public TextView? txtMoves, txtScore;

    /// <summary>The music of the level.</summary>
    public SoundSource? gameplayBG;

    public MainHelp HelpDetails = new();

    // ---- State ----

    public string levelName = "", levelType = "", CharacterName = "";

    /// <summary>Moves of the level, and moves left; -1 until a level is read, and in levels against the clock.</summary>
    public int totalMoves = -1, moveCount = -1;

    public bool isGamePaused, isGamePlay, isPowerInUse, enableTouchAfterGameLoading;

    /// <summary>A lesson or a help window is open; the board's start clears it.</summary>
    public bool isHelpOnScreen = true;

    public bool isSPLLoaded, isLevelLoadedFromServer, isRescueDone, HasWatchedVideoInRescue, showPlusOneBadge,
        isBossLevel, isEggLevel, isCakeLevel, isSpecialEpisode, isVideoRecordEnabled;

    public bool doShowTournamentRescue = true;
    public List<int> WatchVideoMoves = [], WatchVideoMovesToAdd = [];
    public int movesToAdd;

    /// <summary>Words of praise since the last great one.</summary>
    public int scrumptiousCount;

    protected override void OnCreate()
    {
        if (instance != null && instance != this) Destroy(Object);
    }

    /// <summary>Plays the level's music, or stops it when the player has switched music off.</summary>
    public void PlayGamePlayMusic()
    {
        if (gameplayBG == null) return;
        if (AudioManager.MusicStatus) gameplayBG.Play();
        else gameplayBG.Stop();
    }

    public void HidePowerPanel()
    {
    }

    public void HideSettingPanel()
    {
    }
}
