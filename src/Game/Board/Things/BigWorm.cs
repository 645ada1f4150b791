using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The figure of one big worm: what it does while nobody hits it, and how it takes a hit. It wears headphones, which
/// break as its health runs out. <see cref="BigWorms"/> says when it is hit.
/// </summary>
public sealed class BigWorm : Component
{
    private StateAnimator? animator;

    /// <summary>Shown while it sleeps.</summary>
    private SceneObject? sleepEffect;

    private WormHeadphones headphones;

    /// <summary>Since a hit on its headphones, its idle animations are those without music.</summary>
    private bool hasLostMusic;

    /// <summary>Null until <see cref="OnCreate"/> has found them.</summary>
    private BigWormHearts? hearts;

    private int fullHealth = BigWorms.FewHearts;

    /// <summary>A worm that began with little health has a single row of hearts.</summary>
    public bool HasFewHearts => fullHealth <= BigWorms.FewHearts;

    protected override void OnCreate()
    {
        var figure = Object.Require("figure");
        animator = figure.Require<StateAnimator>();
        sleepEffect = figure.Find("Bug_Sleep");
        hearts = new BigWormHearts(Object);
        hearts.ShowFirst(fullHealth);
        figure.GetOrAdd<BigWormIdleLoop>().Worm = this;
    }

    /// <summary>The health with which it begins, and as many hearts. It may be told before it is created.</summary>
    public void SetFullHealth(int health)
    {
        fullHealth = health;
        hearts?.ShowFirst(fullHealth);
    }

    // ---- While nothing happens ----

    /// <summary>Begins the next idle animation.</summary>
    public void PlayIdleClip()
    {
        var clip = BigWormIdleClip.PickAny(hasLostMusic);
        if (sleepEffect != null)
            sleepEffect.SetActive(clip == BigWormIdleClip.Sleeping);
        if (clip == BigWormIdleClip.Music)
        {
            PlayMusic();
            return;
        }

        Trigger(clip.Trigger + EndingOfAnimations);
        if (clip.Sound is not null)
            Say(clip.Sound);
    }

    private void PlayMusic()
    {
        var hasHeadphones = headphones is WormHeadphones.Whole or WormHeadphones.AboutToBreak;
        if (!hasHeadphones)
            Trigger("idle");
        else
            Trigger(Chance.Range(0, 2) == 0 ? "music" : "music1");
    }

    /// <summary>
    /// What the names of all animations end with. "yawn" shows the worm with its headphones, "yawnA" without their
    /// band, and "yawnP" without any.
    /// </summary>
    private string EndingOfAnimations =>
        headphones switch
        {
            WormHeadphones.WithoutBand => "A",
            WormHeadphones.Gone => "P",
            _ => "",
        };

    // ---- Hits ----

    /// <param name="health">What is left after the hit.</param>
    public void TakeHit(int health)
    {
        foreach (var loss in hearts?.LoseDownTo(health, fullHealth) ?? [])
            StartRoutine(loss);
        ParticleSpawner.ParticlePool.Spawn("worm-hit", position: Object.Position - new Vector3(0, 0, 0.5f));
        var variant = Chance.Range(1, 4);
        if (BigWormReaction.To(headphones, health) is not { } reaction)
            return;
        PlayHit(reaction.Animation, variant);
        if (reaction.Headphones != headphones)
            BreakHeadphones(reaction.Headphones);
        hasLostMusic |= reaction.EndsMusic;
        Say(reaction.Sound);
        if (headphones == WormHeadphones.WithoutBand)
            Say(sounds => sounds.Angry, delay: 1);
    }

    /// <summary>
    /// Every hit has three animations, such as "hitHeavy", "hitHeavy_2" and "hitHeavy_3". Without headphones they are
    /// called "hitHeavyP", "hitHeavyP2" and "hitHeavyP3".
    /// </summary>
    private void PlayHit(string animation, int variant)
    {
        var ending = EndingOfAnimations;
        var separator = ending.Length == 0 ? "_" : "";
        Trigger(variant == 1 ? animation + ending : $"{animation}{ending}{separator}{variant}");
    }

    /// <param name="left">What is left of them.</param>
    private void BreakHeadphones(WormHeadphones left)
    {
        headphones = left;
        if (left == WormHeadphones.WithoutBand)
            StartRoutine(ShowBreak("worm-headphone-break", sounds => sounds.BandBreak, "band"));
        if (left != WormHeadphones.Gone)
            return;
        ParticleSpawner.ParticlePool.Spawn("worm-mouth-splash", position: Object.Position - new Vector3(0, 0, 0.5f));
        StartRoutine(ShowBreak("worm-headphone-break-2", sounds => sounds.SpeakerBreak, "band", "speakers"));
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
