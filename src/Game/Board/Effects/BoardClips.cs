using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Names of sounds in a level that belong to no <see cref="SoundSet"/>. The code asks for them by these fields. Those
/// of frogs, jars and other things are in BoardClips.Things.cs.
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

    /// <summary>
    /// The members of a family of clips go up the scale: "starApear", "starApear2", "starApear3". The last one stays.
    /// </summary>
    /// <param name="step">From 1 on.</param>
    public static string Rising(string clip, int step, int steps) =>
        step <= 1 ? clip : $"{clip}{Math.Min(step, steps)}";

    // ---- Music ----

    public string LevelMusic = "GameplayBgSound";
    public string LevelMusic2 = "GameplayBgSound2";
    public string LevelMusic3 = "GameplayBgSound3";
    public string PowerMusic = "powerBgSound";
    public string BossMusic = "BossBgSound";
    public string HalloweenMusic = "HalloweenBgSound";

    // ---- Matches and moves ----

    public string MatchClip = nameof(MatchClip);

    /// <summary>One for each step of a cascade, up the scale; the last one stays.</summary>
    public List<string> MatchClips =
    [
        nameof(MatchClip),
        .. Enumerable.Range(2, 7).Select(step => $"{nameof(MatchClip)}{step}"),
    ];

    public string MatchGathers = "match3Highlight";
    public string WrongMatch = "WrongMatchClip";
    public string SweetsSwap = "iceCreamDrag";
    public string SweetsAppear = "CandySpawnSound";
    public string Landing = "candyLandSound";
    public string ShuffleBegins = "objectiveInst";
    public string ShuffledDeal = "ShuffleClip";
    public string FewMovesLeft = "MatchClipFiveRemain";
    public string RemainingMove = "remMovesSound";
    public string MovesAdded = "MovesAddAnimationSound";
    public string MovesGoUp = "MovesGoingUpSound";
    public string BoostAddsMoves = "Boost_MoveAdd";

    // ---- Specials and powers ----

    public string StripeMade = "StripePowerGenerateClip";
    public string WrapperMade = "WrapperPowerGenerateClip";
    public string ColourBombMade = "ChocolatePowerGenerateClip";
    public string StripeBlast = "StripeBlastClip5";
    public string WrapperBlast = "WrapBlastClip";
    public string GhostStripeBlast = "goodies_stripe";
    public string GhostWrapperBlast = "goodies_blast";
    public string ColourBombTrails = "match5TrailSound";
    public string TwoColourBombs = "fivePlusFive";
    public string ComboShake = "power_combo_shake";
    public string RocketFire = "SMRoketFireSound";
    public string RocketHit = "RBoxFireRocketBlast";
    public string RocketColourChange = "rocketColorChange";
    public string RocketPlusRocket = nameof(RocketPlusRocket);
    public string PositiveAreaSpecial = "positiveAreaPowerGeneration";
    public string PowerPlaced = "InGamePowerPlace";
    public string BoostPlaced = "RainbowPowerPlacedSound";
    public string HammerBlow = "scoopPower";
    public string SwapPower = "swapPower";
    public string IceCubeParticles = "iceCubePowerParticleSound";
    public string CrownAppears = "Trophy_appear_1";
    public string CrownPowerShown = "Power_Display_Sound_2";
    public string CrownPowerWhoosh = "Power_UpSide_Whoosh_Sound_1";

    // ---- Goals, praise and the end ----

    public string LevelGoals = "levelGoals";
    public string GoalHit = "collectPunch";
    public string GoalTicked = "checkedd";
    public string GoalsGoDown = "objPopUpGoDown";
    public string BlastsCounted = "blastsCounted";
    public string StarAppears = "starApear";
    public string PraiseSweet = "sweetSound";
    public string PraiseYummy = "yummySound";
    public string PraiseDelicious = "deliciousSound";
    public string PraiseMouthwatering = "mouthwateringSound";
    public string PraiseScrumptious = "scrumptiousSound";
    public string TextSplash = "textSplashSound";
    public string LevelCompletePraise = "levelCompleteSatisfactionSound";
    public string YouWin = "youWinAnimationSound";
    public string WinWave = "waveOnLevelCompSound";
    public string WinBannerOut = "congoPopUpOut";
    public string LevelFailed = "LevelFailedSound";

    protected override void OnCreate()
    {
        if (registered == null)
            registered = this;
        else if (registered != this)
            Destroy(Object);
    }
}
