namespace Pelloria.Game;

/// <summary>The course of the level: how it stands, its score, its help, and what events count.</summary>
public partial class GamePlay
{
    /// <summary>All objectives are met; the level is won once the closing sequence has run.</summary>
    public bool gameComplete;

    /// <summary>Moves or time ran out with objectives open.</summary>
    public bool gameOver;

    /// <summary>The closing sequence of a won level has ended.</summary>
    public bool sugerCrushComplete;

    /// <summary>The end of the level is decided; from then on it cannot be lost.</summary>
    public bool askedOnce;

    public bool noMatchCase, shuffling;

    /// <summary>Matches are being resolved that no swap made.</summary>
    public bool isAutoMatchOn;

    public int PowerMultiplier = 1;
    public bool isPowerInUseFlag, isRocketPowerSelectedFromBoost;

    /// <summary>Boosts or trophy powers wait for more plain candies.</summary>
    public bool shouldCallBoostPowers, shouldCallTrophyPowers;

    public bool isThemeAvailable;
    public int ghostsToGenerate;

    public const int VerticalSwipe = 1;
    public const int HorizontalSwipe = 2;

    /// <summary>Axis of the last swipe.</summary>
    public int TouchSwipeDirection;

    public bool isVictoryAnimRunning, skipedLevelCompleteProcess, isCreatingAnimStarted, isJumpDone, boardMoveAnimDone;
    public bool isHCOpen = true;

    // ---- Score and events ----

    public int levelScore;
    public int starSet, starsInLevel, previousLevelStars;

    /// <summary>What the closing sequence would add, for those who skip it.</summary>
    public int levelScoreIfSkip;

    public int TotalCandiesCollected;
    public float TournamentBlastCounter;
    public int SeasonTournamentCounter;
    public bool ShowTournamentParticle, ShowGhostTournamentParticle;
    public int RescueUseCountInLevel;
    public int radmNumm, remMovesCnt, toatalRemainingMoves;
    public int Anim1Count, Anim2Count, Anim3Count, Anim4Count, Anim5Count, Anim6Count, Anim7Count;

    // ---- Boss ----

    /// <summary>Width of the full health bar, and of one step of health.</summary>
    public float BossHealthWidth = 104, healthToReduce;

    /// <summary>Health taken and given back in this move.</summary>
    public float TotalReducedMoleHealth, TotalAddedMoleHealth;

    /// <summary>The move in which the boss was stunned; 0 while it is not.</summary>
    public int stunnedMove;

    // ---- Help ----

    public bool helpLevel;
    public HelpDetails? currentLevelHelpDetails;

    /// <summary>The help step on the screen, from 1.</summary>
    public int CurrentHelpStep;

    /// <summary>How far the lesson of each kind has come.</summary>
    public int helpDevilStage, helpSmallYetiStage, helpBossStage, helpYetiStage, helpMatchNewGiftStage,
        helpBombPowerStage, helpDoubleCounter, helpMatchEggStage, helpSwapPowerStage, helpIceCubePowerStage,
        helpCookieBreakerPowerStage, helpCountPowerStage, helpIceFillerStage;
}
