using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The sounds of a level, by the names of their files. A file may be called after something else that it was first used
/// for. Those of frogs, jars and other things are in BoardClips.Things.cs, and some things have a
/// <see cref="SoundSet"/>.
/// </summary>
public sealed partial class BoardClips : Component
{
    private static BoardClips? registered;

    /// <summary>Found on first use; a scene without the bank gets one.</summary>
    public static BoardClips Instance
    {
        get
        {
            if (registered == null)
                registered = Stage.Current.FindFirst<BoardClips>();
            if (registered == null)
                registered = new SceneObject("GamePlaySounds").Add<BoardClips>();
            return registered!;
        }
    }

    // content/sounds has a "MatchClip" for each.
    private const int MatchPitches = 8;

    /// <summary>
    /// Some sounds go up the scale, with a file for each step: "starApear", "starApear2", "starApear3". After the last
    /// one, it stays the same.
    /// </summary>
    /// <param name="step">From 1 on.</param>
    public static string Rising(string clip, int step, int steps) =>
        step <= 1 ? clip : $"{clip}{Math.Min(step, steps)}";

    // ---- Music ----

    /// <summary>Plain levels take turns with these.</summary>
    public readonly List<string> LevelMusic = ["GameplayBgSound", "GameplayBgSound2", "GameplayBgSound3"];
    public readonly string PowerMusic = "powerBgSound";
    public readonly string BossMusic = "BossBgSound";
    public readonly string HalloweenMusic = "HalloweenBgSound";

    // ---- Matches and moves ----

    /// <summary>One for each step of a cascade.</summary>
    public readonly List<string> MatchClips =
    [
        .. Enumerable.Range(1, MatchPitches).Select(step => Rising("MatchClip", step, MatchPitches)),
    ];

    public readonly string MatchGathers = "match3Highlight";
    public readonly string WrongMatch = "WrongMatchClip";
    public readonly string SweetsSwap = "iceCreamDrag";
    public readonly string SweetsAppear = "CandySpawnSound";
    public readonly string Landing = "candyLandSound";
    public readonly string ShuffleBegins = "objectiveInst";
    public readonly string ShuffledDeal = "ShuffleClip";
    public readonly string FewMovesLeft = "MatchClipFiveRemain";
    public readonly string RemainingMove = "remMovesSound";
    public readonly string MovesAdded = "MovesAddAnimationSound";
    public readonly string MovesGoUp = "MovesGoingUpSound";
    public readonly string BoostAddsMoves = "Boost_MoveAdd";

    // ---- Specials and powers ----

    public readonly string StripeMade = "StripePowerGenerateClip";
    public readonly string WrapperMade = "WrapperPowerGenerateClip";
    public readonly string ColourBombMade = "ChocolatePowerGenerateClip";
    public readonly string StripeBlast = "StripeBlastClip5";
    public readonly string WrapperBlast = "WrapBlastClip";
    public readonly string GhostStripeBlast = "goodies_stripe";
    public readonly string GhostWrapperBlast = "goodies_blast";
    public readonly string ColourBombTrails = "match5TrailSound";
    public readonly string TwoColourBombs = "fivePlusFive";
    public readonly string ComboShake = "power_combo_shake";
    public readonly string RocketFire = "SMRoketFireSound";
    public readonly string RocketHit = "RBoxFireRocketBlast";
    public readonly string RocketColourChange = "rocketColorChange";
    public readonly string RocketPlusRocket = "RocketPlusRocket";
    public readonly string PositiveAreaSpecial = "positiveAreaPowerGeneration";
    public readonly string ArrowsBlast = "plus_blast";
    public readonly string PowerPlaced = "InGamePowerPlace";
    public readonly string BoostPlaced = "RainbowPowerPlacedSound";
    public readonly string HammerBlow = "scoopPower";
    public readonly string SwapPower = "swapPower";
    public readonly string IceCubeParticles = "iceCubePowerParticleSound";
    public readonly string CrownAppears = "Trophy_appear_1";
    public readonly string CrownPowerShown = "Power_Display_Sound_2";
    public readonly string CrownPowerWhoosh = "Power_UpSide_Whoosh_Sound_1";

    // ---- Goals, praise and the end ----

    public readonly string LevelGoals = "levelGoals";
    public readonly string GoalHit = "collectPunch";
    public readonly string GoalTicked = "checkedd";
    public readonly string GoalsGoDown = "objPopUpGoDown";
    public readonly string BlastsCounted = "blastsCounted";
    public readonly string StarAppears = "starApear";
    public readonly string PraiseSweet = "sweetSound";
    public readonly string PraiseYummy = "yummySound";
    public readonly string PraiseDelicious = "deliciousSound";
    public readonly string PraiseMouthwatering = "mouthwateringSound";
    public readonly string PraiseScrumptious = "scrumptiousSound";
    public readonly string TextSplash = "textSplashSound";
    public readonly string LevelCompletePraise = "levelCompleteSatisfactionSound";
    public readonly string YouWin = "youWinAnimationSound";
    public readonly string WinWave = "waveOnLevelCompSound";
    public readonly string WinBannerOut = "congoPopUpOut";
    public readonly string LevelFailed = "LevelFailedSound";

    // ---- The show at the end of the introductory level ----

    public readonly string IntroMusic = "_intro_Background_Music";
    public readonly string IntroBurst = "_intro_ice_cream_glow_up";
    public readonly string IntroBreak = "_intro_Ice_Break_full";
    public readonly string IntroStarFlies = "_intro_Magical_Swish_3_star";
    public readonly string IntroStarsHover = "_intro_Windchimes";

    protected override void OnCreate()
    {
        if (registered == null)
            registered = this;
        else if (registered != this)
            Destroy(Object);
    }
}
