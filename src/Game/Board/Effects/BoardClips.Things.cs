/*
 * Gives the sounds of board things one field each, so that callers ask by meaning and a file name
 * stands in one place. The fields belong to the instance, not the type: they are filled as the
 * bank is constructed and read through BoardClips.Instance. Nothing is loaded or played here. A
 * text goes on to a player such as BoardSounds.PlayClip, which skips an empty one and holds back
 * repeats by comparing texts, so two fields with equal texts would share one limit.
 */
namespace Pelloria.Game;

/// <summary>
/// Sounds of the things that lie on a board, in the order of the alphabet. The texts are names of files, as these are
/// spelled.
/// </summary>
public sealed partial class BoardClips
{
    public string BigBombBurgerBreak = "bigBombBurgerBreak";
    public string BigBombFullBreak = "bigBombFullBreak";
    /// <summary>
    /// The cage files share the beginning "openClose" and differ in the ending, so the doubled word
    /// in "openCloseClose" is the closing and no slip.
    /// </summary>
    public string CageClose = "openCloseClose";
    public string CageCollect = "openCloseCollect";
    public string CageOpen = "openCloseOpen";
    public string CakeBoxBreak = "cake_box_break_Sound";
    public string CakeCollect = "cake_Collect";
    public string CandyBagEntersTeleport = "CandybagGoingInTeleportSound";
    /// <summary>
    /// The bag's files go by two words, "Twister" here and "Candybag" for the teleport, so a search
    /// for one misses the other.
    /// </summary>
    public string CandyBagLayerBreak = "TwisterLayerBreakSound";
    public string CandyBagMakesSpecials = "TwisterGeneratingPowersSound";
    public string CandyBagStepDown = "TwisterMove1StepDownSound";
    public string CollectorSplash = "honeyCombSplash";
    public string ColourChange = "colorChangeSound";
    public string CookieBreak = "cookieBreak";
    public string CookieDollJump = "cookieManJump";
    /// <summary>
    /// The double n belongs to the file's name; correcting it here alone would break the match.
    /// </summary>
    public string CounterAngry = "CounterObjectAnngrySound";
    public string CounterBlast = "CounterObjectBlastSound";
    public string CounterDeath = "CounterObjectDeathSound";
    public string CounterLaugh = "CounterObjectLaughSound";
    public string DoubleJellyBreak = "doubleLayerJellySound";
    public string DoughnutBoxBreak = "dougnutsBoxBreak";
    public string EasterGoodiesCollect = "easter_goodies_collection";
    /// <summary>
    /// A list, so a caller picks one entry, index 0 to 2, before playing. It is shared through the
    /// bank: what one caller adds or removes, the next one finds changed.
    /// </summary>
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
    /// <summary>
    /// Licorice is "shell" in the file names, here and in TwoLayerLicoriceBreak.
    /// </summary>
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
    /// <summary>
    /// The ring fields all name files that begin with "partyMode", so renaming a field leaves its
    /// sound alone, while changing the text does not.
    /// </summary>
    public string RingBoxOpen = "partyModeBoxOpen";
    public string RingCakeCollect = "partyModeCakeCollect";
    public string RingCakeLand = "partyModeCakeLand";
    public string RingCakeShown = "partyModePelloria";
    public string RingSlotBurst = "partyModeBalloonBlast";
    /// <summary>
    /// Its counterpart for two layers is DoubleJellyBreak, which the alphabet puts far above.
    /// </summary>
    public string SingleJellyBreak = "singleLayerJellySound";
    public string SpreadJamDestroy = "spreadJamDestroy";
    public string SpreadJamGrow = "spreadJamGenerate";
    /// <summary>
    /// The file name has "wallnut" for the stone, with a double l that must stay.
    /// </summary>
    public string ThreeLayerStoneBreak = "wallnutBreakThreeLayer";
    public string TwoLayerLicoriceBreak = "TwoLayerShellBreakingSound";
    public string TwoLayerStickBreak = "TwoLayerStickBreakingSound";
    public string WireBreak = "wireCandyBreak";
}
