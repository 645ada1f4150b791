using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A big worm: its hearts, what it does while nobody hits it, and how it takes a hit. Its headphones break in two steps.
/// </summary>
public sealed class BigWorm : Component
{
    /// <summary>Its stages.</summary>
    private const int Whole = 0, Angry = 1, WithoutBand = 2, WithoutSpeakers = 3;

    /// <summary>Places among the idle clips.</summary>
    private const int Sleeping = 4, Music = 9;

    /// <summary>Its headphones hold with this much or more.</summary>
    private const int FewHealth = 4;

    /// <summary>Chances of the idle clips once its headphones are broken.</summary>
    private static readonly List<float> AfterBreak = [55, 24, 3, 3, 3, 3, 3, 3, 3, 0];

    private static readonly string[] IdleClips =
        ["idle", "eyeBlink", "seeRight", "seeLeft", "sleeping", "yawn", "afraid", "happy", "laugh"];

    public string CageOpen = "Cage_Open", CageBreak = "Cage_Break";

    /// <summary>Chances of the idle clips, in percent.</summary>
    public List<float> IdleChances = [52, 22, 3, 3, 3, 3, 3, 3, 3, 5];

    /// <summary>A mark on each heart that is lost, and the flash that goes with it.</summary>
    public List<SceneObject> LostHearts = [], HeartFlashes = [];

    public StateAnimator? Animator;

    /// <summary>Shown while it sleeps.</summary>
    public SceneObject? SleepEffect;

    public int HeadphoneStage, HealthAtStart = BigWorms.FewHearts;

    public string HealthLeft { get; private set; } = "4";

    private SceneObject? Phones => Object.Find("figure/head/phones");

    protected override void OnCreate()
    {
        var figure = Object.Require("figure");
        Animator = figure.Require<StateAnimator>();
        SleepEffect = figure.Find("Bug_Sleep");
        foreach (var heart in Object.Children.Where(child => child.Name.StartsWith("hearts", StringComparison.Ordinal)).SelectMany(row => row.Children))
        {
            if (heart.Find("lost") is not { } lost || heart.Find("flash") is not { } flash) continue;
            LostHearts.Add(lost);
            HeartFlashes.Add(flash);
        }

        ShowHearts();
        figure.GetOrAdd<BigWormRest>().Worm = this;
    }

    /// <summary>Those that it never had are not shown as lost. Its health may be set before it wakes.</summary>
    private void ShowHearts()
    {
        for (var slot = 0; slot < LostHearts.Count; slot++) LostHearts[slot].Parent!.SetActive(slot < HealthAtStart);
    }

    public void SetHealth(int health, bool setUp)
    {
        HealthLeft = health.ToString(CultureInfo.InvariantCulture);
        if (setUp)
        {
            HealthAtStart = health;
            ShowHearts();
            return;
        }

        for (var slot = Math.Max(health, 0); slot < Math.Min(HealthAtStart, LostHearts.Count); slot++) StartRoutine(LoseHeart(slot));
    }

    public IEnumerator<Wait> LoseHeart(int slot)
    {
        if (LostHearts[slot].ActiveSelf) yield break;
        HeartFlashes[slot].SetActive(true);
        yield return Wait.Seconds(0.5f);
        LostHearts[slot].SetActive(true);
    }

    public void Trigger(string trigger)
    {
        if (Animator != null && Animator.Object.ActiveInTree) Animator.SetTrigger(trigger);
    }

    public IEnumerator<Wait> PlayClip(string clip, float delay)
    {
        if (!AudioManager.IsSoundOn) yield break;
        if (delay > 0) yield return Wait.Seconds(delay);
        Object.GetOrAdd<SoundSource>().PlaySound(clip);
    }

    /// <summary>What it does next while nothing happens.</summary>
    public void PlayIdleClip()
    {
        var choice = Board.PickWeighted([.. Enumerable.Range(0, IdleChances.Count)], IdleChances) ?? 0;
        if (SleepEffect != null) SleepEffect.SetActive(choice == Sleeping);
        if (choice == Music)
        {
            // It needs its headphones for it.
            Trigger(HeadphoneStage > Angry ? "idle" : Chance.Range(0, 2) == 0 ? "music" : "music1");
            return;
        }

        Trigger(IdleClips[choice] + HeadphoneStage switch { WithoutBand => "A", WithoutSpeakers => "P", _ => "" });
        if (IdleClips[choice] is "afraid") Say(sounds => sounds.WormAfraid);
        else if (IdleClips[choice] is "happy") Say(sounds => sounds.BigWormBadLaugh);
        else if (IdleClips[choice] is "laugh") Say(sounds => sounds.BigWormGiggle);
    }

    /// <param name="health">What is left after the hit.</param>
    public void TakeHit(int health)
    {
        SetHealth(health, false);
        ParticleSpawner.ParticlePool.Spawn("worm-hit", position: Object.Position - new Vector3(0, 0, 0.5f));
        var form = Chance.Range(1, 4);
        switch (HeadphoneStage)
        {
            case Whole when health >= FewHealth:
                Trigger(Variant("hitHeavy", form));
                if (health == FewHealth) HeadphoneStage = Angry;
                Say(sounds => health == FewHealth ? sounds.BigHit : Chance.Pick([sounds.BigHit, sounds.BigWormPatientHit, sounds.BigWormPatientHit2]));
                break;
            case Whole when health == 3:
            case Angry:
                Trigger(Variant("hitHeavy2", form));
                Break(half: true, calmer: true);
                Say(sounds => sounds.BigHitWhenAngry);
                break;
            case Whole when health == 2:
                Trigger(Variant("hitHeavy3", form));
                ShowMouthSplash();
                Break(half: false, calmer: true);
                Say(sounds => sounds.BigWormPatientHit);
                break;
            case Whole when health == 1:
                Trigger(Variant("hitHeavy2", form));
                Break(half: true, calmer: false);
                Say(sounds => sounds.BigWormPatientHit);
                break;
            case WithoutBand:
                Trigger(form == 1 ? "hitHeavyA" : "hitHeavyA" + form);
                ShowMouthSplash();
                Break(half: false, calmer: false);
                Say(sounds => sounds.BigWormPatientHit);
                break;
            case WithoutSpeakers:
                Trigger(form == 1 ? "hitHeavyP" : "hitHeavyP" + form);
                Say(sounds => sounds.BigWormPatientHit2);
                break;
        }

        if (HeadphoneStage == WithoutBand) Say(sounds => sounds.BigWormAngry, 1);
    }

    private static string Variant(string trigger, int form) => form == 1 ? trigger : $"{trigger}_{form}";

    private void Say(Func<BigWormSounds, string> clip, float delay = 0)
    {
        if (BigWormSounds.Instance != null) StartRoutine(PlayClip(clip(BigWormSounds.Instance), delay));
    }

    private void Break(bool half, bool calmer)
    {
        HeadphoneStage = half ? WithoutBand : WithoutSpeakers;
        if (calmer) IdleChances = [.. AfterBreak];
        StartRoutine(BreakHeadphones(half));
    }

    public IEnumerator<Wait> BreakHeadphones(bool half)
    {
        yield return Wait.Seconds(0.2f);
        Say(sounds => half ? sounds.HeadphoneBandBreak : sounds.HeadphoneSpeakerBreak);
        ParticleSpawner.ParticlePool.Spawn(half ? "worm-headphone-break" : "worm-headphone-break-2", position: Object.Position + new Vector3(0, 0.55f, -0.5f));
        var phones = Phones;
        if (phones == null) yield break;
        phones.ShowPart("band", false);
        if (!half) phones.ShowPart("speakers", false);
    }

    public void ShowMouthSplash() =>
        ParticleSpawner.ParticlePool.Spawn("worm-mouth-splash", position: Object.Position - new Vector3(0, 0, 0.5f));
}

/// <summary>Tells a big worm when it has nothing to do.</summary>
public sealed class BigWormRest : Component
{
    private const string NothingToDo = "randomAnimation";

    private StateAnimator? animator;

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
        if (state == NothingToDo && Worm != null) Worm.PlayIdleClip();
    }
}

/// <summary>Heard when a big worm yawns.</summary>
public sealed class BigWormYawn : Component
{
    public void Yawn()
    {
        if (BigWormSounds.Instance != null && Object.Parent is { } worm) worm.GetOrAdd<SoundSource>().PlaySound(BigWormSounds.Instance.BigYawn);
    }
}

/// <summary>The voice of the big worms. It stays with the screen of the levels.</summary>
public sealed class BigWormSounds : Component
{
    public static BigWormSounds? Instance;

    public string
        WormAfraid = "wormAfraid", BigWormAngry = "bigWormAngry", BigHit = "bigHit", BigHitWhenAngry = "bigHit1",
        BigWormBadLaugh = "bigWormBadLaugh", BigWormGiggle = "bigWormGigleLaugh",
        HeadphoneBandBreak = "bigWormHeadRingBreak", HeadphoneSpeakerBreak = "bigWormSpeakerBreak",
        BigWormPatientHit = "bigWormPatientHit", BigWormPatientHit2 = "bigWormPatientHit2",
        WormDeath = "wormDeath", BigYawn = "bigYawn";

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
    }
}
