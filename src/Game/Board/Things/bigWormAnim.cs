/*
 * Drives a big worm's figure from two sides. When the animator enters its waiting state,
 * bigWormStateBehaviour calls randomAnimations, which draws a weighted clip. When a hit lands,
 * hitAnim receives the health that is left, marks the lost hearts, and picks trigger, sound and
 * damage from wormStage. That stage links the two, since it also decides which variant of an idle
 * clip is played. Sounds go through Say, which needs the shared BigWormSounds instance and is
 * silent without it.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A big worm: its hearts, what it does while nobody hits it, and how it takes a hit. Its headphones break in two steps.
/// </summary>
public sealed class bigWormAnim : Component
{
    /// <summary>Its stages.</summary>
    private const int Whole = 0, Angry = 1, WithoutBand = 2, WithoutSpeakers = 3;

    /// <summary>Places among the idle clips.</summary>
    private const int Sleeping = 4, Music = 9;

    /// <summary>Its headphones hold with this much or more.</summary>
    private const int FewHealth = 4;

    /// <summary>Chances of the idle clips once its headphones are broken.</summary>
    private static readonly List<float> AfterBreak = [55, 24, 3, 3, 3, 3, 3, 3, 3, 0];

    /// <summary>
    /// The order must match the weights in animProb and AfterBreak, because the drawn place is used
    /// as index here. The weights have a tenth place, Music, which has no entry here and is handled
    /// before the lookup.
    /// </summary>
    private static readonly string[] IdleClips =
        ["idle", "eyeBlink", "seeRight", "seeLeft", "sleeping", "yawn", "afraid", "happy", "laugh"];

    public string Cage_Open = nameof(Cage_Open), Cage_Close = nameof(Cage_Close), Cage_Break = nameof(Cage_Break);

    /// <summary>Chances of the idle clips, in percent.</summary>
    public List<float> animProb = [52, 22, 3, 3, 3, 3, 3, 3, 3, 5];

    /// <summary>A mark on each heart that is lost, and the flash that goes with it.</summary>
    public List<SceneObject> health = [], healthFlash = [];

    public StateAnimator? wormAnimator;

    /// <summary>Shown while it sleeps.</summary>
    public SceneObject? Bug_Sleep;

    /// <summary>
    /// The stage starts at 0, Whole, and hits only move it forward. Code compares stages by size,
    /// so the order of the constants matters.
    /// </summary>
    public int wormStage, totalWormHealth = BigWorms.FewHearts;

    public string wormHealth { get; private set; } = "4";

    private SceneObject? Phones => Object.Find("figure/head/phones");

    protected override void OnCreate()
    {
        var figure = Object.Require("figure");
        wormAnimator = figure.Require<StateAnimator>();
        Bug_Sleep = figure.Find("Bug_Sleep");
        // The order of the rows and of their children gives each heart its slot number, and hearts
        // are lost from the highest slot down.
        foreach (var heart in Object.Children.Where(child => child.Name.StartsWith("hearts", StringComparison.Ordinal)).SelectMany(row => row.Children))
        {
            // A heart that lacks either object is skipped whole, so that both lists keep the same
            // slot for the same heart.
            if (heart.Find("lost") is not { } lost || heart.Find("flash") is not { } flash) continue;
            health.Add(lost);
            healthFlash.Add(flash);
        }

        ShowHearts();
        figure.GetOrAdd<bigWormStateBehaviour>().Worm = this;
    }

    /// <summary>Those that it never had are not shown as lost. Its health may be set before it wakes.</summary>
    private void ShowHearts()
    {
        // The list holds the marks, so the parent of each is the heart itself. Before OnCreate has
        // filled the list this does nothing, and OnCreate calls it again with the total set by
        // then.
        for (var slot = 0; slot < health.Count; slot++) health[slot].Parent!.SetActive(slot < totalWormHealth);
    }

    /// <summary>
    /// With setUp the number becomes the total and decides how many hearts are shown. Without it,
    /// the total stays and the hearts above the number are marked as lost.
    /// </summary>
    public void setHealth(int healthToSet, bool setUp)
    {
        wormHealth = healthToSet.ToString(CultureInfo.InvariantCulture);
        if (setUp)
        {
            totalWormHealth = healthToSet;
            ShowHearts();
            return;
        }

        // With a total of 6 and 4 left, slots 4 and 5 are marked. Slots lost earlier are visited
        // again, and DisableHealth ends at once for them. The bounds keep negative health, or a
        // total above the number of hearts, from leaving the list.
        for (var slot = Math.Max(healthToSet, 0); slot < Math.Min(totalWormHealth, health.Count); slot++) StartRoutine(DisableHealth(slot));
    }

    public IEnumerator<Wait> DisableHealth(int slot)
    {
        if (health[slot].ActiveSelf) yield break;
        healthFlash[slot].SetActive(true);
        yield return Wait.Seconds(0.5f);
        health[slot].SetActive(true);
    }

    public void TriggerAnim(string trigger)
    {
        if (wormAnimator != null && wormAnimator.Object.ActiveInTree) wormAnimator.SetTrigger(trigger);
    }

    public IEnumerator<Wait> PlayClip(string clip, float delay)
    {
        if (!AudioManager.SoundStatus) yield break;
        if (delay > 0) yield return Wait.Seconds(delay);
        Object.GetOrAdd<SoundSource>().audio_playOneShot(clip);
    }

    /// <summary>What it does next while nothing happens.</summary>
    public void randomAnimations()
    {
        // If nothing is drawn, place 0 is taken, the plain idle clip.
        var choice = GamePlay.PickWeighted([.. Enumerable.Range(0, animProb.Count)], animProb) ?? 0;
        if (Bug_Sleep != null) Bug_Sleep.SetActive(choice == Sleeping);
        if (choice == Music)
        {
            // It needs its headphones for it.
            TriggerAnim(wormStage > Angry ? "idle" : Chance.Range(0, 2) == 0 ? "music" : "music1");
            return;
        }

        // The suffix selects the clip for the damaged figure: "yawn" becomes "yawnA" without the
        // band and "yawnP" without the speakers. Whole and Angry share the clips without suffix.
        TriggerAnim(IdleClips[choice] + wormStage switch { WithoutBand => "A", WithoutSpeakers => "P", _ => "" });
        if (IdleClips[choice] is "afraid") Say(sounds => sounds.wormAfraid);
        else if (IdleClips[choice] is "happy") Say(sounds => sounds.bigWormBadLaugh);
        else if (IdleClips[choice] is "laugh") Say(sounds => sounds.bigWormGigleLaugh);
    }

    /// <param name="healthToSet">What is left after the hit.</param>
    public void hitAnim(int healthToSet)
    {
        setHealth(healthToSet, false);
        ParticleSpawner.ParticlePool.Spawn("worm-hit", position: Object.Position - new Vector3(0, 0, 0.5f));
        var form = Chance.Range(1, 4);
        // A hit may take several hearts, so a whole worm can skip stages: from 6 to 4 it turns
        // Angry, to 3 or 1 it loses the band, to 2 the speakers as well. From Angry on, the stage
        // alone decides. A whole worm brought to 0 matches no case and gets only the hearts and
        // the particles.
        switch (wormStage)
        {
            case Whole when healthToSet >= FewHealth:
                TriggerAnim(Variant("hitHeavy", form));
                if (healthToSet == FewHealth) wormStage = Angry;
                Say(sounds => healthToSet == FewHealth ? sounds.bigHit : Chance.Pick([sounds.bigHit, sounds.bigWormPatientHit, sounds.bigWormPatientHit2]));
                break;
            case Whole when healthToSet == 3:
            case Angry:
                TriggerAnim(Variant("hitHeavy2", form));
                Break(half: true, calmer: true);
                Say(sounds => sounds.bigHit1);
                break;
            case Whole when healthToSet == 2:
                TriggerAnim(Variant("hitHeavy3", form));
                mouthSplashParticle();
                Break(half: false, calmer: true);
                Say(sounds => sounds.bigWormPatientHit);
                break;
            case Whole when healthToSet == 1:
                TriggerAnim(Variant("hitHeavy2", form));
                Break(half: true, calmer: false);
                Say(sounds => sounds.bigWormPatientHit);
                break;
            case WithoutBand:
                TriggerAnim(form == 1 ? "hitHeavyA" : "hitHeavyA" + form);
                mouthSplashParticle();
                Break(half: false, calmer: false);
                Say(sounds => sounds.bigWormPatientHit);
                break;
            case WithoutSpeakers:
                TriggerAnim(form == 1 ? "hitHeavyP" : "hitHeavyP" + form);
                Say(sounds => sounds.bigWormPatientHit2);
                break;
        }

        // Break has already changed the stage, so this is true just for the hit that broke the
        // band. A worm that was WithoutBand before the hit is WithoutSpeakers by now.
        if (wormStage == WithoutBand) Say(sounds => sounds.bigWormAngry, 1);
    }

    private static string Variant(string trigger, int form) => form == 1 ? trigger : $"{trigger}_{form}";

    private void Say(Func<BigWormSounds, string> clip, float delay = 0)
    {
        // The clip name is chosen now, even if the sound is delayed.
        if (BigWormSounds.instance != null) StartRoutine(PlayClip(clip(BigWormSounds.instance), delay));
    }

    /// <summary>
    /// The stage changes at once and the picture follows in the routine, so a quick second hit
    /// already finds the new stage. The weights are copied, because animProb is a public list and
    /// AfterBreak is shared by all worms. When they are not replaced, Music can still be drawn, and
    /// randomAnimations then falls back to "idle".
    /// </summary>
    private void Break(bool half, bool calmer)
    {
        wormStage = half ? WithoutBand : WithoutSpeakers;
        if (calmer) animProb = [.. AfterBreak];
        StartRoutine(headphoneBreakAnim(half));
    }

    public IEnumerator<Wait> headphoneBreakAnim(bool half)
    {
        yield return Wait.Seconds(0.2f);
        Say(sounds => half ? sounds.bigWormHeadRingBreak : sounds.bigWormSpeakerBreak);
        ParticleSpawner.ParticlePool.Spawn(half ? "worm-headphone-break" : "worm-headphone-break-2", position: Object.Position + new Vector3(0, 0.55f, -0.5f));
        var phones = Phones;
        if (phones == null) yield break;
        // The band goes in both cases, since a whole worm can lose band and speakers in a single
        // hit.
        phones.ShowPart("band", false);
        if (!half) phones.ShowPart("speakers", false);
    }

    public void mouthSplashParticle() =>
        ParticleSpawner.ParticlePool.Spawn("worm-mouth-splash", position: Object.Position - new Vector3(0, 0, 0.5f));
}

/// <summary>Tells a big worm when it has nothing to do.</summary>
public sealed class bigWormStateBehaviour : Component
{
    private const string NothingToDo = "randomAnimation";

    private StateAnimator? animator;

    public bigWormAnim? Worm;

    protected override void OnCreate()
    {
        animator = Object.Require<StateAnimator>();
        animator.StateEntered += OnEntered;
    }

    /// <summary>The animator may have begun before anybody listened.</summary>
    protected override void OnStart() => OnEntered(animator!.CurrentState);

    protected override void OnDestroy() => animator!.StateEntered -= OnEntered;

    private void OnEntered(string state)
    {
        // Worm is assigned only after this component has been added, so it can still be null here.
        if (state == NothingToDo && Worm != null) Worm.randomAnimations();
    }
}

/// <summary>Heard when a big worm yawns.</summary>
public sealed class bigWormYawnAnim : Component
{
    public void temp()
    {
        // The sound source sits on the parent and is added when first needed.
        if (BigWormSounds.instance != null && Object.Parent is { } worm) worm.GetOrAdd<SoundSource>().audio_playOneShot(BigWormSounds.instance.bigYawn);
    }
}

/// <summary>The voice of the big worms. It stays with the screen of the levels.</summary>
public sealed class BigWormSounds : Component
{
    public static BigWormSounds? instance;

    /// <summary>
    /// Each field holds its own name as the clip to play, so renaming a field also changes the clip
    /// that is asked for.
    /// </summary>
    public string
        wormAfraid = nameof(wormAfraid), bigWormAngry = nameof(bigWormAngry), bigHit = nameof(bigHit), bigHit1 = nameof(bigHit1),
        bigWormBadLaugh = nameof(bigWormBadLaugh), bigWormGigleLaugh = nameof(bigWormGigleLaugh),
        bigWormHeadRingBreak = nameof(bigWormHeadRingBreak), bigWormSpeakerBreak = nameof(bigWormSpeakerBreak),
        bigWormPatientHit = nameof(bigWormPatientHit), bigWormPatientHit2 = nameof(bigWormPatientHit2),
        wormDeath = nameof(wormDeath), bigYawn = nameof(bigYawn);

    protected override void OnCreate()
    {
        // The first one created stays in use, and later ones do not replace it.
        if (instance == null) instance = this;
    }
}
