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

    // ---- What lies on the board ----

    public string BigBombBurgerBreak = "bigBombBurgerBreak";
    public string BigBombFullBreak = "bigBombFullBreak";
    public string CageClose = "openCloseClose";
    public string CageCollect = "openCloseCollect";
    public string CageOpen = "openCloseOpen";
    public string CakeBoxBreak = "cake_box_break_Sound";
    public string CakeCollect = "cake_Collect";
    public string CandyBagEntersTeleport = "CandybagGoingInTeleportSound";
    public string CandyBagLayerBreak = "TwisterLayerBreakSound";
    public string CandyBagMakesSpecials = "TwisterGeneratingPowersSound";
    public string CandyBagStepDown = "TwisterMove1StepDownSound";
    public string CollectorSplash = "honeyCombSplash";
    public string ColourChange = "colorChangeSound";
    public string CookieBreak = "cookieBreak";
    public string CookieDollJump = "cookieManJump";
    public string CounterAngry = "CounterObjectAnngrySound";
    public string CounterBlast = "CounterObjectBlastSound";
    public string CounterDeath = "CounterObjectDeathSound";
    public string CounterLaugh = "CounterObjectLaughSound";
    public string DoubleJellyBreak = "doubleLayerJellySound";
    public string DoughnutBoxBreak = "dougnutsBoxBreak";
    public string EasterGoodiesCollect = "easter_goodies_collection";
    public List<string> FrogSounds = ["CatSound1", "CatSound2", "CatSound3"];
    public string GlassBreak = "GlassBreakSound";
    public string GoodBugHit = "goodBugHitSound";
    public string GoodEggFullRemove = "goodEggFullRemove";
    public string GoodEggTopRemove = "goodEggUpPartRemove";
    public string HalloweenSweetBreak = "HalloweenCandyBreak";
    public string HoneycombCount = "shapedHcCount";
    public string HoneycombDestroy = "shapedHcDestroy";
    public string HoneycombJellySplash = "shapedHcJellySplash";
    public string IceBagCollect = "iceBagCollect";
    public string IceBagCountUpdate = "iceBagCountUpdate";
    public string IceBagDown = "iceBagDown";
    public string IceBagGift = "iceBagProcess";
    public string IceBagGiftDone = "iceBagProcessDone";
    public string IceBagTick = "iceBagCheckMark";
    public string IceCreamEndMoving = "YogurtMachineIceCreamEndMoving";
    public string IceCreamMachineBlink = "YogurtMachineLightBlink";
    public string IceCreamMachineFill = "YogurtMachineFillIceCream";
    public string IceCreamMachineMake = "YogurtMachineGenerateIceCream";
    public string IceCreamMoving = "YogurtMachineIceCreamMoving";
    public string IceCreamStartMoving = "YogurtMachineIceCreamStartMoving";
    public string JarBreak = "jarBreak";
    public string JellyMonsterCollect = "jellyMonCollect";
    public string JellyMonsterEntry = "jellyMonEntry";
    public string JellyMonsterIntoRocket = "jellyMonGoInRocket";
    public string JellyMonsterLaugh = "jellyMonLaugh";
    public string JellyMonsterMove = "jellyMonMoveSound";
    public string JellyMonsterRocketLights = "jellyMonRocketLightsOn";
    public string JellyMonsterRocketOut = "jellyMonRocketGoingOut";
    public string JellyMonsterRocketReverse = "jellyMonRocketReverse";
    public string JellyMonsterRocketStart = "jellyMonRocketStart";
    public string LicoriceBlast = "shellBlastSound";
    public string MysteryBreak = "mysteryObjBreak";
    public string OneLayerStickBreak = "OneLayerStickBreakingSound";
    public string OvenBreak = "Oven_Break";
    public string OvenDoorClose = "Oven_Door_Close";
    public string OvenDoorOpen = "Oven_Door_Open";
    public string PaintBottleBack = "colorBottleBack";
    public string PaintBottleRelease = "colorBottleRelease";
    public string PaintSpray = "colorSpray";
    public string PretzelDestroy = "pretzelDestroy";
    public string PretzelIntoJar = "pretzelGoInJar";
    public string PretzelJarOpen = "pretzelJarOpen";
    public string RingBoxOpen = "partyModeBoxOpen";
    public string RingCakeCollect = "partyModeCakeCollect";
    public string RingCakeLand = "partyModeCakeLand";
    public string RingCakeShown = "partyModePelloria";
    public string RingSlotBurst = "partyModeBalloonBlast";
    public string SingleJellyBreak = "singleLayerJellySound";
    public string SpreadJamDestroy = "spreadJamDestroy";
    public string SpreadJamGrow = "spreadJamGenerate";
    public string ThreeLayerStoneBreak = "wallnutBreakThreeLayer";
    public string TwoLayerLicoriceBreak = "TwoLayerShellBreakingSound";
    public string TwoLayerStickBreak = "TwoLayerStickBreakingSound";
    public string WireBreak = "wireCandyBreak";

    protected override void OnCreate()
    {
        if (registered == null)
            registered = this;
        else if (registered != this)
            Destroy(Object);
    }
}
