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

    /// <summary>The headphones hold as long as a hit leaves this much health, but then the worm is angry.</summary>
    private const int FewHealth = 4;

    /// <summary>An animation of a worm that nobody hits.</summary>
    /// <param name="Trigger">Starts it in the figure.</param>
    /// <param name="UsualChance">In percent, like the other one.</param>
    /// <param name="CalmChance">Once the headphones are broken: without them there is no music.</param>
    private sealed record IdleClip(
        string Trigger,
        float UsualChance,
        float CalmChance,
        Func<BigWormSounds, string>? Sound = null
    );

    private static readonly IdleClip Sleeping = new("sleeping", 3, 3);

    private static readonly IdleClip Music = new("music", 5, 0);

    private static readonly IdleClip[] IdleClips =
    [
        new("idle", 52, 55),
        new("eyeBlink", 22, 24),
        new("seeRight", 3, 3),
        new("seeLeft", 3, 3),
        Sleeping,
        new("yawn", 3, 3),
        new("afraid", 3, 3, sounds => sounds.WormAfraid),
        new("happy", 3, 3, sounds => sounds.BigWormBadLaugh),
        new("laugh", 3, 3, sounds => sounds.BigWormGiggle),
        Music,
    ];

    /// <summary>A hit has broken its headphones, and <see cref="IdleClip.CalmChance"/> counts.</summary>
    private bool isCalm;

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
        var rowsOfHearts = Object.Children.Where(child => child.Name.StartsWith("hearts", StringComparison.Ordinal));
        foreach (var heart in rowsOfHearts.SelectMany(row => row.Children))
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
        List<float> chances = [.. IdleClips.Select(clip => isCalm ? clip.CalmChance : clip.UsualChance)];
        var place = Board.PickWeighted([.. Enumerable.Range(0, IdleClips.Length)], chances) ?? 0;
        var clip = IdleClips[place];
        if (sleepEffect != null)
            sleepEffect.SetActive(clip == Sleeping);
        if (clip == Music)
        {
            PlayMusic();
            return;
        }

        Trigger(clip.Trigger + EndingWithoutHeadphones);
        if (clip.Sound is not null)
            Say(clip.Sound);
    }

    private void PlayMusic()
    {
        var hasHeadphones = headphones is Headphones.Whole or Headphones.AboutToBreak;
        if (!hasHeadphones)
            Trigger("idle");
        else
            Trigger(Chance.Range(0, 2) == 0 ? "music" : "music1");
    }

    /// <summary>
    /// Each animation has a form of its own without the band, such as "yawnA", and one without headphones.
    /// </summary>
    private string EndingWithoutHeadphones =>
        headphones switch
        {
            Headphones.WithoutBand => "A",
            Headphones.Gone => "P",
            _ => "",
        };

    // ---- Hits ----

    /// <param name="Headphones">What the hit leaves of them.</param>
    /// <param name="CalmsDown">From now on the worm has no music.</param>
    private sealed record Reaction(
        string Animation,
        Headphones Headphones,
        Func<BigWormSounds, string> Sound,
        bool CalmsDown = false
    );

    /// <summary>
    /// A worm with much health gets angry first, then loses the band, then all of its headphones. One that began with
    /// little health skips steps.
    /// </summary>
    /// <param name="health">What is left after the hit.</param>
    /// <returns>Null if it has no time for any.</returns>
    private Reaction? ReactionTo(int health) =>
        (headphones, health) switch
        {
            (Headphones.Whole, > FewHealth) => new("hitHeavy", Headphones.Whole, AnyHeavyHit),
            (Headphones.Whole, FewHealth) => new("hitHeavy", Headphones.AboutToBreak, sounds => sounds.BigHit),
            (Headphones.Whole, 3) or (Headphones.AboutToBreak, _) => new(
                "hitHeavy2",
                Headphones.WithoutBand,
                sounds => sounds.BigHitWhenAngry,
                CalmsDown: true
            ),
            (Headphones.Whole, 2) => new(
                "hitHeavy3",
                Headphones.Gone,
                sounds => sounds.BigWormPatientHit,
                CalmsDown: true
            ),
            (Headphones.Whole, 1) => new("hitHeavy2", Headphones.WithoutBand, sounds => sounds.BigWormPatientHit),
            (Headphones.WithoutBand, _) => new("hitHeavyA", Headphones.Gone, sounds => sounds.BigWormPatientHit),
            (Headphones.Gone, _) => new("hitHeavyP", Headphones.Gone, sounds => sounds.BigWormPatientHit2),
            _ => null,
        };

    private static string AnyHeavyHit(BigWormSounds sounds) =>
        Chance.Pick([sounds.BigHit, sounds.BigWormPatientHit, sounds.BigWormPatientHit2]);

    /// <param name="health">What is left after the hit.</param>
    public void TakeHit(int health)
    {
        LoseHearts(health);
        ParticleSpawner.ParticlePool.Spawn("worm-hit", position: Object.Position - new Vector3(0, 0, 0.5f));
        var variant = Chance.Range(1, 4);
        if (ReactionTo(health) is not { } reaction)
            return;
        PlayHit(reaction.Animation, variant);
        if (reaction.Headphones != headphones)
            BreakHeadphones(reaction.Headphones);
        isCalm |= reaction.CalmsDown;
        Say(reaction.Sound);
        if (headphones == Headphones.WithoutBand)
            Say(sounds => sounds.BigWormAngry, delay: 1);
    }

    /// <summary>
    /// Every hit has three animations, such as "hitHeavy", "hitHeavy_2" and "hitHeavy_3". Without headphones or their
    /// band they are called "hitHeavyP2" and "hitHeavyA2".
    /// </summary>
    private void PlayHit(string animation, int variant)
    {
        var separator = headphones is Headphones.WithoutBand or Headphones.Gone ? "" : "_";
        Trigger(variant == 1 ? animation : $"{animation}{separator}{variant}");
    }

    /// <param name="left">What is left of them.</param>
    private void BreakHeadphones(Headphones left)
    {
        headphones = left;
        if (left == Headphones.WithoutBand)
            StartRoutine(ShowBreak("worm-headphone-break", sounds => sounds.HeadphoneBandBreak, "band"));
        if (left != Headphones.Gone)
            return;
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
