using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The figure of one big worm: its hearts, what it does while nobody hits it, and how it takes a hit. It wears
/// headphones, which break as its health runs out. <see cref="BigWorms"/> says when it is hit.
/// </summary>
public sealed class BigWorm : Component
{
    /// <summary>What is heard when a rod of its cage opens, and when the cage breaks.</summary>
    public const string CageOpen = "Cage_Open",
        CageBreak = "Cage_Break";

    private enum Headphones
    {
        Whole,

        /// <summary>Whole, but the worm is angry: the next hit breaks the band.</summary>
        AboutToBreak,

        WithoutBand,
        Gone,
    }

    /// <summary>The headphones hold as long as a hit leaves this much health.</summary>
    private const int FewHealth = 4;

    /// <summary>
    /// Triggers of the figure's idle animations. Behind them comes music, which has triggers of its own.
    /// </summary>
    private static readonly string[] IdleTriggers =
    [
        "idle",
        "eyeBlink",
        "seeRight",
        "seeLeft",
        "sleeping",
        "yawn",
        "afraid",
        "happy",
        "laugh",
    ];

    /// <summary>Places among the idle animations.</summary>
    private const int Sleeping = 4,
        Music = 9;

    /// <summary>
    /// The chance of each idle animation, in percent: with whole headphones, and once they are broken.
    /// </summary>
    private static readonly List<float> UsualChances = [52, 22, 3, 3, 3, 3, 3, 3, 3, 5],
        CalmChances = [55, 24, 3, 3, 3, 3, 3, 3, 3, 0];

    private List<float> idleChances = UsualChances;

    /// <summary>
    /// On each heart, from the first on: the mark that shows it as lost, and the flash with which it goes.
    /// </summary>
    private readonly List<SceneObject> lostMarks = [],
        heartFlashes = [];

    private StateAnimator? animator;

    /// <summary>Shown while it sleeps.</summary>
    private SceneObject? sleepEffect;

    private Headphones headphones;

    private int fullHealth = BigWorms.FewHearts;

    /// <summary>It has a single row of hearts.</summary>
    public bool HasFewHearts => fullHealth <= BigWorms.FewHearts;

    protected override void OnCreate()
    {
        var figure = Object.Require("figure");
        animator = figure.Require<StateAnimator>();
        sleepEffect = figure.Find("Bug_Sleep");
        foreach (
            var heart in Object
                .Children.Where(child => child.Name.StartsWith("hearts", StringComparison.Ordinal))
                .SelectMany(row => row.Children)
        )
        {
            if (heart.Find("lost") is not { } lost || heart.Find("flash") is not { } flash)
                continue;
            lostMarks.Add(lost);
            heartFlashes.Add(flash);
        }

        ShowHearts();
        figure.GetOrAdd<BigWormRest>().Worm = this;
    }

    // ---- Hearts ----

    /// <summary>
    /// The health with which it begins. This may come before <see cref="OnCreate"/> has found the hearts.
    /// </summary>
    public void SetFullHealth(int health)
    {
        fullHealth = health;
        ShowHearts();
    }

    /// <summary>Hearts that it never had are hidden, not shown as lost.</summary>
    private void ShowHearts()
    {
        for (var slot = 0; slot < lostMarks.Count; slot++)
            lostMarks[slot].Parent!.SetActive(slot < fullHealth);
    }

    private void LoseHearts(int healthLeft)
    {
        for (var slot = Math.Max(healthLeft, 0); slot < Math.Min(fullHealth, lostMarks.Count); slot++)
            StartRoutine(LoseHeart(slot));
    }

    private IEnumerator<Wait> LoseHeart(int slot)
    {
        if (lostMarks[slot].ActiveSelf)
            yield break;
        heartFlashes[slot].SetActive(true);
        yield return Wait.Seconds(0.5f);
        lostMarks[slot].SetActive(true);
    }

    // ---- While nothing happens ----

    /// <summary>Begins the next idle animation.</summary>
    public void PlayIdleClip()
    {
        var choice = Board.PickWeighted([.. Enumerable.Range(0, idleChances.Count)], idleChances) ?? 0;
        if (sleepEffect != null)
            sleepEffect.SetActive(choice == Sleeping);
        if (choice == Music)
        {
            // It needs its headphones for it.
            Trigger(
                headphones > Headphones.AboutToBreak ? "idle"
                : Chance.Range(0, 2) == 0 ? "music"
                : "music1"
            );
            return;
        }

        // The same animation has a form of its own without the band, and one without headphones.
        Trigger(
            IdleTriggers[choice]
                + headphones switch
                {
                    Headphones.WithoutBand => "A",
                    Headphones.Gone => "P",
                    _ => "",
                }
        );
        if (IdleTriggers[choice] is "afraid")
            Say(sounds => sounds.WormAfraid);
        else if (IdleTriggers[choice] is "happy")
            Say(sounds => sounds.BigWormBadLaugh);
        else if (IdleTriggers[choice] is "laugh")
            Say(sounds => sounds.BigWormGiggle);
    }

    // ---- Hits ----

    /// <summary>
    /// A worm with much health gets angry first, then loses the band, then all of its headphones. One that began with
    /// little health skips steps.
    /// </summary>
    /// <param name="health">What is left after the hit.</param>
    public void TakeHit(int health)
    {
        LoseHearts(health);
        ParticleSpawner.ParticlePool.Spawn("worm-hit", position: Object.Position - new Vector3(0, 0, 0.5f));
        // Every hit has three animations, such as "hitHeavy", "hitHeavy_2" and "hitHeavy_3".
        var variant = Chance.Range(1, 4);
        switch (headphones)
        {
            case Headphones.Whole when health >= FewHealth:
                Trigger(VariantOf("hitHeavy", "_", variant));
                if (health == FewHealth)
                    headphones = Headphones.AboutToBreak;
                Say(sounds =>
                    health == FewHealth
                        ? sounds.BigHit
                        : Chance.Pick([sounds.BigHit, sounds.BigWormPatientHit, sounds.BigWormPatientHit2])
                );
                break;
            case Headphones.Whole when health == 3:
            case Headphones.AboutToBreak:
                Trigger(VariantOf("hitHeavy2", "_", variant));
                BreakBand();
                idleChances = CalmChances;
                Say(sounds => sounds.BigHitWhenAngry);
                break;
            case Headphones.Whole when health == 2:
                Trigger(VariantOf("hitHeavy3", "_", variant));
                LoseHeadphones();
                idleChances = CalmChances;
                Say(sounds => sounds.BigWormPatientHit);
                break;
            case Headphones.Whole when health == 1:
                Trigger(VariantOf("hitHeavy2", "_", variant));
                BreakBand();
                Say(sounds => sounds.BigWormPatientHit);
                break;
            case Headphones.WithoutBand:
                Trigger(VariantOf("hitHeavyA", "", variant));
                LoseHeadphones();
                Say(sounds => sounds.BigWormPatientHit);
                break;
            case Headphones.Gone:
                Trigger(VariantOf("hitHeavyP", "", variant));
                Say(sounds => sounds.BigWormPatientHit2);
                break;
        }

        if (headphones == Headphones.WithoutBand)
            Say(sounds => sounds.BigWormAngry, 1);
    }

    private static string VariantOf(string trigger, string separator, int variant) =>
        variant == 1 ? trigger : $"{trigger}{separator}{variant}";

    private void BreakBand()
    {
        headphones = Headphones.WithoutBand;
        StartRoutine(ShowBreak("worm-headphone-break", sounds => sounds.HeadphoneBandBreak, "band"));
    }

    private void LoseHeadphones()
    {
        headphones = Headphones.Gone;
        ParticleSpawner.ParticlePool.Spawn("worm-mouth-splash", position: Object.Position - new Vector3(0, 0, 0.5f));
        StartRoutine(ShowBreak("worm-headphone-break-2", sounds => sounds.HeadphoneSpeakerBreak, "band", "speakers"));
    }

    private IEnumerator<Wait> ShowBreak(string effect, Func<BigWormSounds, string> sound, params string[] lostParts)
    {
        yield return Wait.Seconds(0.2f);
        Say(sound);
        ParticleSpawner.ParticlePool.Spawn(effect, position: Object.Position + new Vector3(0, 0.55f, -0.5f));
        if (Object.Find("figure/head/phones") is not { } phones)
            yield break;
        foreach (var part in lostParts)
            phones.ShowPart(part, false);
    }

    // ---- Animation and voice ----

    private void Trigger(string trigger)
    {
        if (animator != null && animator.Object.ActiveInTree)
            animator.SetTrigger(trigger);
    }

    private void Say(Func<BigWormSounds, string> clip, float delay = 0)
    {
        if (BigWormSounds.Instance != null)
            StartRoutine(PlayClip(clip(BigWormSounds.Instance), delay));
    }

    private IEnumerator<Wait> PlayClip(string clip, float delay)
    {
        if (!AudioManager.IsSoundOn)
            yield break;
        if (delay > 0)
            yield return Wait.Seconds(delay);
        Object.GetOrAdd<SoundSource>().PlaySound(clip);
    }
}

/// <summary>
/// Stands on the figure of a big worm, and tells the worm when an animation has ended and the next idle one can begin.
/// </summary>
public sealed class BigWormRest : Component
{
    /// <summary>The state to which the figure's animator returns after each animation.</summary>
    private const string NothingToDo = "randomAnimation";

    private StateAnimator? animator;

    /// <summary>The worm sets itself here as it adds this component.</summary>
    public BigWorm? Worm;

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
        if (state == NothingToDo && Worm != null)
            Worm.PlayIdleClip();
    }
}

/// <summary>The figure's animation "Yawn" calls <see cref="Yawn"/> in the moment in which it is to be heard.</summary>
public sealed class BigWormYawn : Component
{
    public void Yawn()
    {
        if (BigWormSounds.Instance != null && Object.Parent is { } worm)
            worm.GetOrAdd<SoundSource>().PlaySound(BigWormSounds.Instance.BigYawn);
    }
}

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
