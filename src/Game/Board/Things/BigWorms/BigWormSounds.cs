using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The names of the sounds that big worms make. One object of the level screen has them for all worms.
/// </summary>
public sealed class BigWormSounds : Component
{
    public static BigWormSounds? Instance { get; private set; }

    public string Afraid = "wormAfraid",
        Angry = "bigWormAngry",
        Hit = "bigHit",
        HitWhenAngry = "bigHit1",
        BadLaugh = "bigWormBadLaugh",
        Giggle = "bigWormGigleLaugh",
        BandBreak = "bigWormHeadRingBreak",
        SpeakerBreak = "bigWormSpeakerBreak",
        PatientHit = "bigWormPatientHit",
        PatientHit2 = "bigWormPatientHit2",
        Yawn = "bigYawn";

    protected override void OnCreate()
    {
        // One from another scene has been destroyed by now, and so equals null.
        if (Instance == null)
            Instance = this;
    }
}
