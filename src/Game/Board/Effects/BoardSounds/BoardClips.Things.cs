/*
 * Ties the names that code uses for things on a board to the names of sound files, so a file can
 * keep an older name while callers use the current one. The fields belong to the component that
 * BoardClips.Instance finds or creates; its base class, its registration and the clips of music,
 * matches and powers are in the other part of the class. Nothing is played here: a caller reads a
 * field and hands the text on, for example to BoardSounds.PlayClip, which tells clips apart by
 * that text alone. A changed string therefore asks for another file, while a renamed field only
 * affects code.
 */
namespace Pelloria.Game;

/// <summary>
/// Sounds of the things that lie on a board, by the names of their files. Some files have older names of the things.
/// </summary>
public sealed partial class BoardClips
{
    // Jars, jellies and sweets.

    public readonly string JarBreak = "jarBreak";
    public readonly string SingleJellyBreak = "singleLayerJellySound";
    /// <summary>
    /// Has a clip apart from the single layer. If both are played with oncePerStep, two double
    /// breaks in one cascade step sound once, but a single and a double are both heard.
    /// </summary>
    public readonly string DoubleJellyBreak = "doubleLayerJellySound";
    public readonly string CollectorSplash = "honeyCombSplash";
    public readonly string ColourChange = "colorChangeSound";
    /// <summary>
    /// The capital letter belongs to the name, since PlayClip compares names with their letter
    /// case.
    /// </summary>
    public readonly string HalloweenSweetBreak = "HalloweenCandyBreak";
    public readonly string EasterGoodiesCollect = "easter_goodies_collection";
    public readonly string MysteryBreak = "mysteryObjBreak";

    // Covers and sticks. Files call a licorice a shell, and a stone of three layers a walnut.

    public readonly string OneLayerStickBreak = "OneLayerStickBreakingSound";
    public readonly string TwoLayerStickBreak = "TwoLayerStickBreakingSound";
    /// <summary>
    /// The spelling with two l's is part of the file's name, so correcting it only here would ask
    /// for a different clip.
    /// </summary>
    public readonly string ThreeLayerStoneBreak = "wallnutBreakThreeLayer";
    public readonly string GlassBreak = "GlassBreakSound";
    public readonly string WireBreak = "wireCandyBreak";
    public readonly string LicoriceBlast = "shellBlastSound";
    public readonly string TwoLayerLicoriceBreak = "TwoLayerShellBreakingSound";
    public readonly string SpreadJamGrow = "spreadJamGenerate";
    public readonly string SpreadJamDestroy = "spreadJamDestroy";

    // Boxes, cakes and bombs. Files speak of the party mode for the cakes that levels call rings, and of "open and
    // close" for cages.

    public readonly string CageOpen = "openCloseOpen";
    /// <summary>
    /// The first "openClose" stands for the cage and the last word for what it does, so
    /// "openCloseClose" is the cage closing.
    /// </summary>
    public readonly string CageClose = "openCloseClose";
    public readonly string CageCollect = "openCloseCollect";
    public readonly string OvenDoorOpen = "Oven_Door_Open";
    public readonly string OvenDoorClose = "Oven_Door_Close";
    public readonly string OvenBreak = "Oven_Break";
    /// <summary>
    /// Locker cakes have the "cake" names; the cake boxes further down have the "partyMode" ones.
    /// </summary>
    public readonly string LockerCakeBreak = "cake_box_break_Sound";
    public readonly string LockerCakeCollect = "cake_Collect";
    public readonly string DoughnutBoxBreak = "dougnutsBoxBreak";
    public readonly string CakeBoxOpen = "partyModeBoxOpen";
    public readonly string CakeShown = "partyModePelloria";
    public readonly string CakeLand = "partyModeCakeLand";
    public readonly string CakeBoxCollect = "partyModeCakeCollect";
    public readonly string SlotBurst = "partyModeBalloonBlast";
    public readonly string BigBombBurgerBreak = "bigBombBurgerBreak";
    public readonly string BigBombFullBreak = "bigBombFullBreak";

    // Cookies and pretzels.

    public readonly string CookieBreak = "cookieBreak";
    public readonly string CookieDollJump = "cookieManJump";
    public readonly string PretzelJarOpen = "pretzelJarOpen";
    public readonly string PretzelIntoJar = "pretzelGoInJar";
    public readonly string PretzelDestroy = "pretzelDestroy";

    // Honeycombs and paint.

    public readonly string HoneycombCount = "shapedHcCount";
    /// <summary>
    /// Honeycomb clips begin with "shapedHc". The file "honeyCombSplash" belongs to CollectorSplash
    /// instead.
    /// </summary>
    public readonly string HoneycombJellySplash = "shapedHcJellySplash";
    public readonly string HoneycombDestroy = "shapedHcDestroy";
    public readonly string PaintBottleRelease = "colorBottleRelease";
    public readonly string PaintBottleBack = "colorBottleBack";
    public readonly string PaintSpray = "colorSpray";

    // Bags. Files call a candy bag a twister.

    public readonly string CandyBagStepDown = "TwisterMove1StepDownSound";
    /// <summary>
    /// An exception among the bags: this file says "Candybag", so a search for "Twister" misses it.
    /// </summary>
    public readonly string CandyBagEntersTeleport = "CandybagGoingInTeleportSound";
    public readonly string CandyBagLayerBreak = "TwisterLayerBreakSound";
    public readonly string CandyBagMakesSpecials = "TwisterGeneratingPowersSound";
    public readonly string IceBagDown = "iceBagDown";
    public readonly string IceBagCountUpdate = "iceBagCountUpdate";
    public readonly string IceBagTick = "iceBagCheckMark";
    public readonly string IceBagGift = "iceBagProcess";
    /// <summary>
    /// Begins with the whole name of IceBagGift, yet PlayClip compares full names, so limiting one
    /// to once per step does not hold back the other.
    /// </summary>
    public readonly string IceBagGiftDone = "iceBagProcessDone";
    public readonly string IceBagCollect = "iceBagCollect";

    // Ice cream. Files speak of yogurt.

    public readonly string IceCreamMachineMake = "YogurtMachineGenerateIceCream";
    public readonly string IceCreamMachineFill = "YogurtMachineFillIceCream";
    public readonly string IceCreamMachineBlink = "YogurtMachineLightBlink";
    public readonly string IceCreamStartMoving = "YogurtMachineIceCreamStartMoving";
    public readonly string IceCreamMoving = "YogurtMachineIceCreamMoving";
    public readonly string IceCreamEndMoving = "YogurtMachineIceCreamEndMoving";

    // Creatures. Files call a frog a cat.

    public readonly List<string> FrogSounds = ["CatSound1", "CatSound2", "CatSound3"];
    /// <summary>
    /// A single name can go straight to PlayClip, whereas one entry must first be picked from the
    /// list of frog sounds.
    /// </summary>
    public readonly string GoodBugHit = "goodBugHitSound";
    public readonly string GoodEggTopRemove = "goodEggUpPartRemove";
    public readonly string GoodEggFullRemove = "goodEggFullRemove";
    public readonly string CounterLaugh = "CounterObjectLaughSound";
    public readonly string CounterAngry = "CounterObjectAnngrySound";
    public readonly string CounterBlast = "CounterObjectBlastSound";
    public readonly string CounterDeath = "CounterObjectDeathSound";

    // Jelly monsters and their rocket.

    public readonly string JellyMonsterEntry = "jellyMonEntry";
    /// <summary>
    /// Ends in "Sound", unlike its neighbours, so these names cannot be built from a prefix and an
    /// action.
    /// </summary>
    public readonly string JellyMonsterMove = "jellyMonMoveSound";
    public readonly string JellyMonsterLaugh = "jellyMonLaugh";
    public readonly string JellyMonsterIntoRocket = "jellyMonGoInRocket";
    public readonly string JellyMonsterCollect = "jellyMonCollect";
    public readonly string JellyMonsterRocketLights = "jellyMonRocketLightsOn";
    /// <summary>
    /// PlayClip does not wait for a clip to end, so the order of the rocket's sounds rests on when
    /// the caller asks for each, or on the delays it passes.
    /// </summary>
    public readonly string JellyMonsterRocketStart = "jellyMonRocketStart";
    public readonly string JellyMonsterRocketOut = "jellyMonRocketGoingOut";
    public readonly string JellyMonsterRocketReverse = "jellyMonRocketReverse";
}
