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

    /// <summary>A hit has ended the music: its idle animations are now those without it.</summary>
    private bool hasLostMusic;

    private BigWormHearts Hearts => field ??= new BigWormHearts(Object);

    private int fullHealth = BigWorms.FewHearts;

    /// <summary>It began with so much health that its hearts stand in two rows.</summary>
    public bool HasManyHearts => fullHealth > BigWorms.FewHearts;

    protected override void OnCreate()
    {
        var figure = Object.Require("figure");
        animator = figure.Require<StateAnimator>();
        sleepEffect = figure.Find("Bug_Sleep");
        Hearts.ShowFirst(fullHealth);
        figure.GetOrAdd<BigWormIdleLoop>().Worm = this;
    }

    /// <summary>The health with which it begins. It has as many hearts.</summary>
    public void SetFullHealth(int health)
    {
        fullHealth = health;
        Hearts.ShowFirst(fullHealth);
    }

    // ---- While nothing happens ----

    /// <summary>Begins the next idle animation.</summary>
    public void PlayIdleClip()
    {
        var clip = BigWormIdleClip.PickRandom(hasLostMusic);
        if (sleepEffect != null)
            sleepEffect.SetActive(clip == BigWormIdleClip.Sleeping);
        if (clip == BigWormIdleClip.Music)
        {
            PlayMusic();
            return;
        }

        Trigger(BigWormAnimations.NameOf(clip.Trigger, headphones));
        if (clip.Sound is not null)
            PlayVoice(clip.Sound);
    }

    private void PlayMusic()
    {
        var hasHeadphones = headphones is WormHeadphones.Whole or WormHeadphones.AboutToBreak;
        if (!hasHeadphones)
            Trigger("idle");
        else
            Trigger(Chance.Range(0, 2) == 0 ? "music" : "music1");
    }

    // ---- Hits ----

    /// <param name="health">What is left after the hit.</param>
    public void TakeHit(int health)
    {
        foreach (var loss in Hearts.LoseDownTo(health, fullHealth))
            StartRoutine(loss);
        ShowInFront("worm-hit");
        var variant = Chance.Range(1, BigWormAnimations.HitVariants + 1);
        var wornBefore = headphones;
        if (BigWormReaction.Find(wornBefore, health) is not { } reaction)
            return;
        headphones = reaction.Headphones;
        hasLostMusic |= reaction.EndsMusic;

        // The animation is named after the headphones that it wore when it was hit.
        Trigger(BigWormAnimations.NameOfHit(reaction.Animation, wornBefore, variant));
        if (headphones != wornBefore)
            ShowLossOfHeadphones();
        PlayVoice(reaction.Sound);
        // Only once: the next hit takes the rest of the headphones.
        if (headphones == WormHeadphones.WithoutBand)
            PlayVoice(sounds => sounds.Angry, delay: 1);
    }

    private void ShowInFront(string effect) =>
        ParticleSpawner.ParticlePool.Spawn(effect, position: Object.Position - new Vector3(0, 0, 0.5f));

    private void ShowLossOfHeadphones()
    {
        switch (headphones)
        {
            case WormHeadphones.WithoutBand:
                StartRoutine(BreakOff("worm-headphone-break", sounds => sounds.BandBreak, "band"));
                break;
            case WormHeadphones.Gone:
                ShowInFront("worm-mouth-splash");
                StartRoutine(BreakOff("worm-headphone-break-2", sounds => sounds.SpeakerBreak, "band", "speakers"));
                break;
        }
    }

    /// <param name="lostParts">Of the headphones.</param>
    private IEnumerator<Wait> BreakOff(string effect, Func<BigWormSounds, string> sound, params string[] lostParts)
    {
        const float untilBreak = 0.2f;
        yield return Wait.Seconds(untilBreak);
        PlayVoice(sound);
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

    private void PlayVoice(Func<BigWormSounds, string> clip, float delay = 0)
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
