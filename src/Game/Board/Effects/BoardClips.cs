using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Names of sounds in a level that belong to no <see cref="SoundSet"/>. The code asks for them by these fields.
/// </summary>
public sealed class BoardClips : Component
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

    public string ComboShake = "power_combo_shake";
    public string PowerPlaced = "InGamePowerPlace";
    public string LevelCompletePraise = "levelCompleteSatisfactionSound";
    public string YouWin = "youWinAnimationSound";
    public string StripeMade = "StripePowerGenerateClip";
    public string WrapperMade = "WrapperPowerGenerateClip";
    public string ColourBombMade = "ChocolatePowerGenerateClip";
    public string WrapperBlast = "WrapBlastClip";
    public string MatchClip = nameof(MatchClip);

    /// <summary>One for each step of a cascade, up the scale; the last one stays.</summary>
    public List<string> MatchClips =
    [
        nameof(MatchClip),
        .. Enumerable.Range(2, 7).Select(step => $"{nameof(MatchClip)}{step}"),
    ];

    public string LevelFailed = "LevelFailedSound";
    public string FewMovesLeft = "MatchClipFiveRemain";
    public string StripeBlast = "StripeBlastClip5";
    public string RocketPlusRocket = nameof(RocketPlusRocket);
    public string WrongMatch = "WrongMatchClip";
    public string ShuffledDeal = "ShuffleClip";
    public string GoalHit = "collectPunch";
    public string CollectorSplash = "honeyCombSplash";
    public string ThreeLayerStoneBreak = "wallnutBreakThreeLayer";
    public string StarAppears = "starApear";
    public string ShuffleBegins = "objectiveInst";
    public string LevelGoals = "levelGoals";
    public string GoalTicked = "checkedd";
    public string WireBreak = "wireCandyBreak";
    public string WinBannerOut = "congoPopUpOut";
    public string GoalsGoDown = "objPopUpGoDown";
    public string CookieBreak = "cookieBreak";
    public string CookieDollJump = "cookieManJump";
    public string MatchGathers = "match3Highlight";
    public string SwapPower = "swapPower";
    public string HammerBlow = "scoopPower";
    public string ColourBombTrails = "match5TrailSound";
    public string IceBagDown = "iceBagDown";
    public string IceBagGift = "iceBagProcess";
    public string IceBagGiftDone = "iceBagProcessDone";
    public string IceBagCountUpdate = "iceBagCountUpdate";
    public string IceBagCollect = "iceBagCollect";
    public string IceBagTick = "iceBagCheckMark";
    public string PraiseSweet = "sweetSound";
    public string PraiseYummy = "yummySound";
    public string PraiseDelicious = "deliciousSound";
    public string PraiseMouthwatering = "mouthwateringSound";
    public string PraiseScrumptious = "scrumptiousSound";
    public string TextSplash = "textSplashSound";
    public string WinWave = "waveOnLevelCompSound";
    public string RemainingMove = "remMovesSound";
    public string RingSlotBurst = "partyModeBalloonBlast";
    public string RingBoxOpen = "partyModeBoxOpen";
    public string RingCakeCollect = "partyModeCakeCollect";
    public string RingCakeShown = "partyModePelloria";
    public string RingCakeLand = "partyModeCakeLand";
    public string Landing = "candyLandSound";
    public string TwoColourBombs = "fivePlusFive";
    public string DoubleJellyBreak = "doubleLayerJellySound";
    public string SingleJellyBreak = "singleLayerJellySound";
    public string LevelMusic = "GameplayBgSound";
    public string LevelMusic2 = "GameplayBgSound2";
    public string LevelMusic3 = "GameplayBgSound3";
    public string PowerMusic = "powerBgSound";
    public string BossMusic = "BossBgSound";
    public string SweetsSwap = "iceCreamDrag";
    public string IceCubeParticles = "iceCubePowerParticleSound";
    public string BoostPlaced = "RainbowPowerPlacedSound";
    public string HalloweenMusic = "HalloweenBgSound";
    public string HalloweenSweetBreak = "HalloweenCandyBreak";
    public string IceCreamMachineBlink = "YogurtMachineLightBlink";
    public string IceCreamMachineFill = "YogurtMachineFillIceCream";
    public string IceCreamMachineMake = "YogurtMachineGenerateIceCream";
    public string IceCreamStartMoving = "YogurtMachineIceCreamStartMoving";
    public string IceCreamMoving = "YogurtMachineIceCreamMoving";
    public string IceCreamEndMoving = "YogurtMachineIceCreamEndMoving";
    public string MovesAdded = "MovesAddAnimationSound";
    public string MovesGoUp = "MovesGoingUpSound";
    public string CounterAngry = "CounterObjectAnngrySound";
    public string CounterDeath = "CounterObjectDeathSound";
    public string CounterLaugh = "CounterObjectLaughSound";
    public string CounterBlast = "CounterObjectBlastSound";
    public string CandyBagLayerBreak = "TwisterLayerBreakSound";
    public string CandyBagEntersTeleport = "CandybagGoingInTeleportSound";
    public string CandyBagMakesSpecials = "TwisterGeneratingPowersSound";
    public string CandyBagStepDown = "TwisterMove1StepDownSound";
    public string TwoLayerLicoriceBreak = "TwoLayerShellBreakingSound";
    public string TwoLayerStickBreak = "TwoLayerStickBreakingSound";
    public string OneLayerStickBreak = "OneLayerStickBreakingSound";
    public string GlassBreak = "GlassBreakSound";
    public string JellyMonsterEntry = "jellyMonEntry";
    public string JellyMonsterIntoRocket = "jellyMonGoInRocket";
    public string JellyMonsterLaugh = "jellyMonLaugh";
    public string JellyMonsterCollect = "jellyMonCollect";
    public string JellyMonsterRocketOut = "jellyMonRocketGoingOut";
    public string JellyMonsterRocketLights = "jellyMonRocketLightsOn";
    public string JellyMonsterRocketStart = "jellyMonRocketStart";
    public string JellyMonsterMove = "jellyMonMoveSound";
    public string JellyMonsterRocketReverse = "jellyMonRocketReverse";
    public string PositiveAreaSpecial = "positiveAreaPowerGeneration";
    public string PretzelDestroy = "pretzelDestroy";
    public string PretzelJarOpen = "pretzelJarOpen";
    public string PretzelIntoJar = "pretzelGoInJar";
    public List<string> FrogSounds = ["CatSound1", "CatSound2", "CatSound3"];
    public string SpreadJamGrow = "spreadJamGenerate";
    public string SpreadJamDestroy = "spreadJamDestroy";
    public string MysteryBreak = "mysteryObjBreak";
    public string CrownAppears = "Trophy_appear_1";
    public string CrownPowerShown = "Power_Display_Sound_2";
    public string CrownPowerWhoosh = "Power_UpSide_Whoosh_Sound_1";
    public string CageOpen = "openCloseOpen";
    public string CageClose = "openCloseClose";
    public string CageCollect = "openCloseCollect";
    public string GhostWrapperBlast = "goodies_blast";
    public string GhostStripeBlast = "goodies_stripe";
    public string EasterGoodiesCollect = "easter_goodies_collection";
    public string DoughnutBoxBreak = "dougnutsBoxBreak";
    public string BigBombBurgerBreak = "bigBombBurgerBreak";
    public string BigBombFullBreak = "bigBombFullBreak";
    public string LicoriceBlast = "shellBlastSound";
    public string RocketHit = "RBoxFireRocketBlast";
    public string RocketColourChange = "rocketColorChange";
    public string CakeBoxBreak = "cake_box_break_Sound";
    public string CakeCollect = "cake_Collect";
    public string OvenBreak = "Oven_Break";
    public string OvenDoorClose = "Oven_Door_Close";
    public string OvenDoorOpen = "Oven_Door_Open";
    public string JarBreak = "jarBreak";
    public string HoneycombCount = "shapedHcCount";
    public string HoneycombDestroy = "shapedHcDestroy";
    public string HoneycombJellySplash = "shapedHcJellySplash";
    public string PaintBottleRelease = "colorBottleRelease";
    public string PaintSpray = "colorSpray";
    public string PaintBottleBack = "colorBottleBack";
    public string ColourChange = "colorChangeSound";
    public string RocketFire = "SMRoketFireSound";
    public string SweetsAppear = "CandySpawnSound";
    public string BoostAddsMoves = "Boost_MoveAdd";
    public string BlastsCounted = "blastsCounted";
    public string GoodBugHit = "goodBugHitSound";
    public string GoodEggFullRemove = "goodEggFullRemove";
    public string GoodEggTopRemove = "goodEggUpPartRemove";

    protected override void OnCreate()
    {
        if (registered == null)
            registered = this;
        else if (registered != this)
            Destroy(Object);
    }
}
