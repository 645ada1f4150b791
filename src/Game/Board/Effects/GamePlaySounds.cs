/*
 * Holds the names of single sounds as public strings, so that a clip is asked for by a field and
 * not by a name typed out in each place. The fields are read from one shared bank, which the
 * instance getter supplies: the registered one, else one found on the current stage, else a new
 * one on its own scene object. OnCreate registers a bank that comes up by itself and removes a
 * second one. Rising needs no bank; it only builds the numbered name for a step from a base name.
 * Nothing here plays a sound.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The clips of the board that belong to no sound set. Each is named like its field.</summary>
public sealed class GamePlaySounds : Component
{
    /// <summary>
    /// Shared by the whole game and written by both the getter and OnCreate. Both write only while
    /// it is null, so the first bank keeps its place whichever of the two runs first.
    /// </summary>
    private static GamePlaySounds? registered;

    /// <summary>Found on first use; a scene without the bank gets one.</summary>
    public static GamePlaySounds instance
    {
        // The order goes from cheap to costly: the stage is searched only while nothing is
        // registered, and a bank is made only when that search finds none.
        get
        {
            // This serves a caller that asks before the scene's own bank has run OnCreate. Without
            // the search, such a call would make a second bank beside it.
            if (registered == null) registered = Stage.Current.FindFirst<GamePlaySounds>();
            // A bank made this way has just the names set by the initializers below. Assigning the
            // result here registers it whether or not its OnCreate has run by now.
            if (registered == null) registered = new SceneObject(nameof(GamePlaySounds)).Add<GamePlaySounds>();
            // The exclamation mark only settles the compiler's null analysis; it checks nothing at
            // run time.
            return registered!;
        }
    }

    /// <summary>The members of a family of clips go up the scale: "starApear", "starApear2", "starApear3". The last one stays.</summary>
    /// <param name="step">From 1 on.</param>
    public static string Rising(string clip, int step, int steps) => step <= 1 ? clip : $"{clip}{Math.Min(step, steps)}";

    /// <summary>
    /// Here and in the fields below, nameof turns the identifier into the string at compile time,
    /// with its exact case and underscores. Renaming a field therefore also changes the clip that
    /// is asked for, so the sound must be renamed with it, or the old name kept as a literal.
    /// </summary>
    public string power_combo_shake = nameof(power_combo_shake);
    public string InGamePowerPlace = nameof(InGamePowerPlace);
    public string levelCompleteSatisfactionSound = nameof(levelCompleteSatisfactionSound);
    public string youWinAnimationSound = nameof(youWinAnimationSound);
    public string StripePowerGenerateClip = nameof(StripePowerGenerateClip);
    public string WrapperPowerGenerateClip = nameof(WrapperPowerGenerateClip);
    public string ChocolatePowerGenerateClip = nameof(ChocolatePowerGenerateClip);
    public string WrapBlastClip = nameof(WrapBlastClip);
    /// <summary>
    /// MatchClips repeats this name as its first entry and adds the numbers 2 to 8 for the next
    /// seven, eight entries in all. It takes the name by nameof and not from this field's value, so
    /// assigning another clip here leaves the list as it was, while renaming the field changes all
    /// eight.
    /// </summary>
    public string MatchClip = nameof(MatchClip);

    /// <summary>One for each step of a cascade, up the scale; the last one stays.</summary>
    public List<string> MatchClips = [nameof(MatchClip), .. Enumerable.Range(2, 7).Select(step => $"{nameof(MatchClip)}{step}")];

    public string LevelFailedSound = nameof(LevelFailedSound);
    /// <summary>
    /// Despite the shared beginning this is no member of MatchClips, whose further entries end in a
    /// digit.
    /// </summary>
    public string MatchClipFiveRemain = nameof(MatchClipFiveRemain);
    /// <summary>
    /// The 5 is part of the name itself. The bank has no field for the name without it, so this is
    /// not a step to be counted up with Rising.
    /// </summary>
    public string StripeBlastClip5 = nameof(StripeBlastClip5);
    public string RocketPlusRocket = nameof(RocketPlusRocket);
    public string WrongMatchClip = nameof(WrongMatchClip);
    public string ShuffleClip = nameof(ShuffleClip);
    public string collectPunch = nameof(collectPunch);
    public string honeyCombSplash = nameof(honeyCombSplash);
    public string honeyCombCandyAnimStart = nameof(honeyCombCandyAnimStart);
    public string wallnutBreakThreeLayer = nameof(wallnutBreakThreeLayer);
    /// <summary>
    /// A base name that suits Rising. With three steps, step 1 gives starApear, step 2 gives
    /// starApear2, and step 5 is cut to 3 and gives starApear3.
    /// </summary>
    public string starApear = nameof(starApear);
    public string objectiveInst = nameof(objectiveInst);
    public string levelGoals = nameof(levelGoals);
    public string levelCompleteEnd = nameof(levelCompleteEnd);
    /// <summary>
    /// The value has the double d too. With a single d the word is a C# keyword and could be a
    /// field name only with an @ before it.
    /// </summary>
    public string checkedd = nameof(checkedd);
    public string wireCandyBreak = nameof(wireCandyBreak);
    public string congoPopUpOut = nameof(congoPopUpOut);
    public string objPopUpGoDown = nameof(objPopUpGoDown);
    public string cookieBreak = nameof(cookieBreak);
    public string cookieManJump = nameof(cookieManJump);
    public string iceTraySmoke = nameof(iceTraySmoke);
    public string iceTrayCollect = nameof(iceTrayCollect);
    /// <summary>
    /// The digit stands inside the name and counts nothing, as in match5TrailSound below.
    /// </summary>
    public string match3Highlight = nameof(match3Highlight);
    public string swapPower = nameof(swapPower);
    public string scoopPower = nameof(scoopPower);
    public string match5TrailSound = nameof(match5TrailSound);
    public string iceBagDown = nameof(iceBagDown);
    public string iceBagProcess = nameof(iceBagProcess);
    public string iceBagProcessDone = nameof(iceBagProcessDone);
    public string iceBagCountUpdate = nameof(iceBagCountUpdate);
    public string iceBagCollect = nameof(iceBagCollect);
    public string iceBagCheckMark = nameof(iceBagCheckMark);
    public string sweetSound = nameof(sweetSound);
    public string yummySound = nameof(yummySound);
    public string deliciousSound = nameof(deliciousSound);
    public string mouthwateringSound = nameof(mouthwateringSound);
    public string scrumptiousSound = nameof(scrumptiousSound);
    public string textSplashSound = nameof(textSplashSound);
    public string waveOnLevelCompSound = nameof(waveOnLevelCompSound);
    public string remMovesSound = nameof(remMovesSound);
    public string partyModeBalloonBlast = nameof(partyModeBalloonBlast);
    public string partyModeBoxOpen = nameof(partyModeBoxOpen);
    public string partyModeCakeCollect = nameof(partyModeCakeCollect);
    public string partyModePelloria = nameof(partyModePelloria);
    public string partyModeCakeLand = nameof(partyModeCakeLand);
    public string candyLandSound = nameof(candyLandSound);
    public string fivePlusFive = nameof(fivePlusFive);
    public string doubleLayerJellySound = nameof(doubleLayerJellySound);
    public string singleLayerJellySound = nameof(singleLayerJellySound);
    /// <summary>
    /// This and the next two are separate fields, but their names follow the pattern of Rising: the
    /// first has no number, and the others end in 2 and 3.
    /// </summary>
    public string GameplayBgSound = nameof(GameplayBgSound);
    public string GameplayBgSound2 = nameof(GameplayBgSound2);
    public string GameplayBgSound3 = nameof(GameplayBgSound3);
    public string powerBgSound = nameof(powerBgSound);
    public string BossBgSound = nameof(BossBgSound);
    public string iceCreamDrag = nameof(iceCreamDrag);
    public string iceCubePowerParticleSound = nameof(iceCubePowerParticleSound);
    public string RainbowPowerPlacedSound = nameof(RainbowPowerPlacedSound);
    public string BombPlusPowerPlacedSound = nameof(BombPlusPowerPlacedSound);
    public string BombStripePowerPlacedSound = nameof(BombStripePowerPlacedSound);
    public string PlusPowerBlastSound = nameof(PlusPowerBlastSound);
    public string HalloweenBgSound = nameof(HalloweenBgSound);
    public string HalloweenCandyBreak = nameof(HalloweenCandyBreak);
    public string YogurtMachineLightBlink = nameof(YogurtMachineLightBlink);
    public string YogurtMachineFillIceCream = nameof(YogurtMachineFillIceCream);
    public string YogurtMachineGenerateIceCream = nameof(YogurtMachineGenerateIceCream);
    public string YogurtMachineIceCreamStartMoving = nameof(YogurtMachineIceCreamStartMoving);
    public string YogurtMachineIceCreamMoving = nameof(YogurtMachineIceCreamMoving);
    public string YogurtMachineIceCreamEndMoving = nameof(YogurtMachineIceCreamEndMoving);
    public string MovesAddAnimationSound = nameof(MovesAddAnimationSound);
    public string MovesGoingUpSound = nameof(MovesGoingUpSound);
    /// <summary>
    /// The spelling of the identifier is the spelling of the clip, double n included. Correcting it
    /// here alone would ask for another name.
    /// </summary>
    public string CounterObjectAnngrySound = nameof(CounterObjectAnngrySound);
    public string CounterObjectDeathSound = nameof(CounterObjectDeathSound);
    public string CounterObjectLaughSound = nameof(CounterObjectLaughSound);
    public string CounterObjectBlastSound = nameof(CounterObjectBlastSound);
    public string ChristmasLicoriceParticle = nameof(ChristmasLicoriceParticle);
    public string TwisterLayerBreakSound = nameof(TwisterLayerBreakSound);
    public string CandybagGoingInTeleportSound = nameof(CandybagGoingInTeleportSound);
    public string TwisterGeneratingPowersSound = nameof(TwisterGeneratingPowersSound);
    public string TwisterMove1StepDownSound = nameof(TwisterMove1StepDownSound);
    public string TwoLayerShellBreakingSound = nameof(TwoLayerShellBreakingSound);
    public string TwoLayerStickBreakingSound = nameof(TwoLayerStickBreakingSound);
    public string OneLayerStickBreakingSound = nameof(OneLayerStickBreakingSound);
    public string GlassBreakSound = nameof(GlassBreakSound);
    public string jellyMonEntry = nameof(jellyMonEntry);
    public string jellyMonGoInRocket = nameof(jellyMonGoInRocket);
    public string jellyMonLaugh = nameof(jellyMonLaugh);
    public string jellyMonCollect = nameof(jellyMonCollect);
    public string jellyMonRocketGoingOut = nameof(jellyMonRocketGoingOut);
    public string jellyMonRocketLightsOn = nameof(jellyMonRocketLightsOn);
    public string jellyMonRocketStart = nameof(jellyMonRocketStart);
    public string jellyMonMoveSound = nameof(jellyMonMoveSound);
    public string jellyMonRocketReverse = nameof(jellyMonRocketReverse);
    public string positiveAreaPowerGeneration = nameof(positiveAreaPowerGeneration);
    public string pretzelDestroy = nameof(pretzelDestroy);
    public string pretzelJarOpen = nameof(pretzelJarOpen);
    public string pretzelGoInJar = nameof(pretzelGoInJar);
    /// <summary>
    /// Written as literals, since no fields bear these names. The first entry already has its
    /// number, unlike in MatchClips, so Rising does not fit: for step 1 it would give the bare name
    /// without the 1. Entry 0 is CatSound1.
    /// </summary>
    public List<string> CatSounds = ["CatSound1", "CatSound2", "CatSound3"];
    public string spreadJamGenerate = nameof(spreadJamGenerate);
    public string spreadJamDestroy = nameof(spreadJamDestroy);
    public string mysteryObjBreak = nameof(mysteryObjBreak);
    /// <summary>
    /// The number at the end belongs to this one name, as in the two fields below; no list or
    /// further step goes with it.
    /// </summary>
    public string Trophy_appear_1 = nameof(Trophy_appear_1);
    public string Power_Display_Sound_2 = nameof(Power_Display_Sound_2);
    public string Power_UpSide_Whoosh_Sound_1 = nameof(Power_UpSide_Whoosh_Sound_1);
    public string openCloseOpen = nameof(openCloseOpen);
    public string openCloseClose = nameof(openCloseClose);
    public string openCloseCollect = nameof(openCloseCollect);
    public string goodies_blast = nameof(goodies_blast);
    public string goodies_stripe = nameof(goodies_stripe);
    public string easter_goodies_collection = nameof(easter_goodies_collection);
    public string dougnutsBoxBreak = nameof(dougnutsBoxBreak);
    public string bigBombBurgerBreak = nameof(bigBombBurgerBreak);
    public string bigBombFullBreak = nameof(bigBombFullBreak);
    public string shellBlastSound = nameof(shellBlastSound);
    public string RBoxFireRocketBlast = nameof(RBoxFireRocketBlast);
    public string rocketColorChange = nameof(rocketColorChange);
    public string cake_box_break_Sound = nameof(cake_box_break_Sound);
    public string cake_Collect = nameof(cake_Collect);
    public string Oven_Break = nameof(Oven_Break);
    public string Oven_Door_Close = nameof(Oven_Door_Close);
    public string Oven_Door_Open = nameof(Oven_Door_Open);
    public string jarBreak = nameof(jarBreak);
    public string shapedHcCount = nameof(shapedHcCount);
    public string shapedHcDestroy = nameof(shapedHcDestroy);
    public string shapedHcJellySplash = nameof(shapedHcJellySplash);
    public string colorBottleRelease = nameof(colorBottleRelease);
    public string colorSpray = nameof(colorSpray);
    public string colorBottleBack = nameof(colorBottleBack);
    public string colorChangeSound = nameof(colorChangeSound);
    public string SMRoketFireSound = nameof(SMRoketFireSound);
    public string CandySpawnSound = nameof(CandySpawnSound);
    public string Boost_MoveAdd = nameof(Boost_MoveAdd);
    public string blastsCounted = nameof(blastsCounted);
    public string goodBugHitSound = nameof(goodBugHitSound);
    public string goodEggFullRemove = nameof(goodEggFullRemove);
    public string goodEggUpPartRemove = nameof(goodEggUpPartRemove);

    /// <summary>
    /// Decides which bank stays when a scene brings one while another is registered.
    /// </summary>
    protected override void OnCreate()
    {
        // The getter may have found this bank before its OnCreate ran; it is then registered
        // already, and the comparison with this keeps it from destroying itself. For any other
        // bank the whole scene object goes, with whatever else is on it.
        if (registered == null) registered = this;
        else if (registered != this) Destroy(Object);
    }
}
