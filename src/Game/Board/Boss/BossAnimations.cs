using Pelloria.Engine;
using Mood = Pelloria.Game.BossMotion.Mood;

namespace Pelloria.Game;

/// <summary>The movements and the voice of the boss. Others tell this class what happens to him.</summary>
public sealed class BossAnimations : Component
{
    public static BossAnimations? Instance;

    private BossMotion motion = null!;

    /// <summary>While nobody plays, he looks aside and thinks in turn.</summary>
    private bool thinksNext;

    public CharacterAnimation? CharacterAnimation { get; private set; }

    /// <summary>He holds a snowball.</summary>
    private bool IsAiming => BossMovement.IsWithSnowball(motion.Playing);

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        CharacterAnimation = Object.Require<CharacterAnimation>();
        motion = new BossMotion(CharacterAnimation, PlaySound);
        CharacterAnimation.Completed += motion.OnAnimationEnded;
    }

    protected override void OnEnable()
    {
        Touches.Down += OnTouch;
        Touches.Up += OnTouch;
    }

    protected override void OnDisable()
    {
        Touches.Down -= OnTouch;
        Touches.Up -= OnTouch;
        // Otherwise the call would go on in later levels, and draw random numbers meant for their boards.
        CancelCalls(nameof(Fidget));
    }

    protected override void OnDestroy() => CharacterAnimation!.Completed -= motion.OnAnimationEnded;

    public void PlaySound(string clip) => Object.GetOrAdd<SoundSource>().PlaySound(clip);

    // ---- What happens to him ----

    /// <summary>He waits a moment, and laughs.</summary>
    public void PlayLevelStart()
    {
        motion.Play(Mood.Amused, BossMovement.Idle);
        CancelCalls(nameof(Fidget));
        FidgetLater();
    }

    public void PlayDefeat()
    {
        motion.Play(Mood.Beaten, IsAiming ? BossMovement.BeatenAiming : BossMovement.Reel);
        PlaySound(BossSounds.Defeat);
    }

    /// <summary>The player has lost.</summary>
    public void PlayTriumph()
    {
        motion.Play(Mood.Amused, BossMovement.Laugh);
        PlaySound(BossSounds.Laugh);
    }

    public void PlaySmallHit() => motion.Play(Mood.Normal, IsAiming ? BossMovement.HitAiming : BossMovement.SmallHit);

    public void PlayBigHit() => motion.Play(Mood.Normal, IsAiming ? BossMovement.HitAiming : BossMovement.BigHit);

    /// <summary>He laughs. Unless he was at rest, he is only heard.</summary>
    public void PlayHealing()
    {
        if (motion.Playing is BossMovement.Idle or BossMovement.Blink)
            motion.Play(Mood.Amused, BossMovement.Laugh);
        PlaySound(BossSounds.Laugh);
    }

    public void PlayDizziness() => motion.Play(Mood.Normal, BossMovement.Reel);

    public void PlayTakingAim() => motion.Play(Mood.Normal, BossMovement.LiftSnowball);

    public void PlayShot() => motion.Play(Mood.Normal, BossMovement.Throw);

    // ---- While nobody plays ----

    private void FidgetLater() => CallLater(nameof(Fidget), Chance.Range(7, 10));

    public void Fidget()
    {
        // He aims only once a move was made, and that ends his fidgeting.
        if (IsAiming)
            return;
        motion.Play(Mood.Normal, thinksNext ? BossMovement.Think : BossMovement.LookAside);
        thinksNext = !thinksNext;
        FidgetLater();
    }

    /// <summary>A touch ends his fidgeting for the rest of the level.</summary>
    private void OnTouch(Touch touch) => CancelCalls(nameof(Fidget));
}
