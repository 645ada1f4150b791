using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The names of all sounds that big worms make. One object of the level screen has them for all worms.
/// </summary>
public sealed class BigWormSounds : Component
{
    public static BigWormSounds? Instance;

    public string WormAfraid = "wormAfraid",
        BigWormAngry = "bigWormAngry",
        BigHit = "bigHit",
        BigHitWhenAngry = "bigHit1",
        BigWormBadLaugh = "bigWormBadLaugh",
        BigWormGiggle = "bigWormGigleLaugh",
        HeadphoneBandBreak = "bigWormHeadRingBreak",
        HeadphoneSpeakerBreak = "bigWormSpeakerBreak",
        BigWormPatientHit = "bigWormPatientHit",
        BigWormPatientHit2 = "bigWormPatientHit2",
        WormDeath = "wormDeath",
        BigYawn = "bigYawn";

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }
}
