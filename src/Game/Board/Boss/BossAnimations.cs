using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The movements and the voice of the troll beside the board. Others tell this class what happens to him. Each movement
/// then leads to the next one, until he rests.
/// </summary>
public sealed class BossAnimations : Component
{
    /// <summary>How often he repeats a movement before he blinks.</summary>
    private const int IdleLoops = 2,
        AimLoops = 5;

    /// <summary>How many seconds he repeats a movement before the next one.</summary>
    private const int DizzySeconds = 3,
        BeatenDizzySeconds = 1;

    public static BossAnimations? Instance;

    /// <summary>The same movement may be followed by another one in another mood.</summary>
    private enum Mood
    {
        Normal,
        Amused,
        Beaten,
    }

    private Mood mood;
    private int idleLoopsDone;
    private int aimLoopsDone;

    /// <summary>While nobody plays, he looks aside and thinks in turn.</summary>
    private bool thinksNext;

    public CharacterAnimation? CharacterAnimation { get; private set; }

    private string Playing => CharacterAnimation == null ? "" : CharacterAnimation.AnimationName;

    /// <summary>He holds a snowball.</summary>
    private bool IsAiming => BossMovement.IsWithSnowball(Playing);

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        CharacterAnimation = Object.Require<CharacterAnimation>();
        CharacterAnimation.Completed += GoOn;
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

    protected override void OnDestroy() => CharacterAnimation!.Completed -= GoOn;

    public void PlaySound(string clip) => Object.GetOrAdd<SoundSource>().PlaySound(clip);

    // ---- What happens to him ----

    /// <summary>He waits a moment, and laughs.</summary>
    public void PlayLevelStart()
    {
        Play(Mood.Amused, BossMovement.Idle);
        CancelCalls(nameof(Fidget));
        CallLater(nameof(Fidget), Chance.Range(7, 10));
    }

    public void PlayDefeat()
    {
        Play(Mood.Beaten, IsAiming ? BossMovement.BeatenAiming : BossMovement.Reel);
        PlaySound(BossSounds.Defeat);
    }

    /// <summary>The player has lost.</summary>
    public void PlayTriumph()
    {
        Play(Mood.Amused, BossMovement.Laugh);
        PlaySound(BossSounds.Laugh);
    }

    public void PlaySmallHit() => Play(Mood.Normal, IsAiming ? BossMovement.HitAiming : BossMovement.SmallHit);

    public void PlayBigHit() => Play(Mood.Normal, IsAiming ? BossMovement.HitAiming : BossMovement.BigHit);

    /// <summary>He laughs. While he takes aim or is dizzy, he is only heard.</summary>
    public void PlayHealing()
    {
        if (Playing is BossMovement.Idle or BossMovement.Blink)
            Play(Mood.Amused, BossMovement.Laugh);
        PlaySound(BossSounds.Laugh);
    }

    public void PlayDizziness() => Play(Mood.Normal, BossMovement.Reel);

    public void PlayTakingAim() => Play(Mood.Normal, BossMovement.LiftSnowball);

    public void PlayShot() => Play(Mood.Normal, BossMovement.Throw);

    // ---- While nobody plays ----

    public void Fidget()
    {
        if (IsAiming)
            return;
        Play(Mood.Normal, thinksNext ? BossMovement.Think : BossMovement.LookAside);
        thinksNext = !thinksNext;
        CallLater(nameof(Fidget), Chance.Range(7, 10));
    }

    /// <summary>The first touch of a level ends his fidgeting for good.</summary>
    private void OnTouch(Touch touch) => CancelCalls(nameof(Fidget));

    // ---- What follows a movement ----

    private void GoOn(TrackEntry ended)
    {
        // Of a movement that repeats itself, this is the time since its first round began.
        var seconds = (int)ended.TrackTime;
        switch (mood)
        {
            case Mood.Normal:
                GoOnAsUsual(ended.Name, seconds);
                break;
            case Mood.Amused:
                GoOnAmused(ended.Name);
                break;
            case Mood.Beaten:
                GoOnBeaten(ended.Name, seconds);
                break;
        }
    }

    private void GoOnAsUsual(string ended, int seconds)
    {
        switch (ended)
        {
            case BossMovement.Idle:
                idleLoopsDone++;
                Play(Mood.Normal, idleLoopsDone < IdleLoops ? BossMovement.Idle : BossMovement.Blink);
                break;
            case BossMovement.Throw:
                Play(Mood.Normal, BossMovement.Grin);
                break;
            case BossMovement.SmallHit:
                Play(Mood.Normal, BossMovement.SmallHitEnds);
                break;
            case BossMovement.BigHit:
                Play(Mood.Normal, BossMovement.Idle);
                break;
            case BossMovement.Reel:
                Play(Mood.Normal, BossMovement.Dizzy, loop: true);
                break;
            case BossMovement.Dizzy when seconds == DizzySeconds:
                Play(Mood.Normal, BossMovement.WakeUp);
                break;
            case BossMovement.Blink or BossMovement.Grin or BossMovement.LookAside or BossMovement.Think:
            case BossMovement.SmallHitEnds or BossMovement.WakeUp:
                Rest();
                break;
            default:
                GoOnAiming(ended);
                break;
        }
    }

    private void GoOnAiming(string ended)
    {
        switch (ended)
        {
            case BossMovement.Aim:
                aimLoopsDone++;
                Play(Mood.Normal, aimLoopsDone < AimLoops ? BossMovement.Aim : BossMovement.BlinkAiming);
                break;
            case BossMovement.BlinkAiming:
                aimLoopsDone = 0;
                Play(Mood.Normal, BossMovement.LaughAiming);
                break;
            case BossMovement.HitAiming:
                Play(Mood.Normal, BossMovement.HitAimingEnds);
                break;
            case BossMovement.HitAimingEnds:
                idleLoopsDone = 0;
                Play(Mood.Normal, BossMovement.Aim);
                break;
            case BossMovement.LiftSnowball or BossMovement.LaughAiming:
                Play(Mood.Normal, BossMovement.Aim);
                break;
        }
    }

    private void GoOnAmused(string ended)
    {
        if (ended != BossMovement.Idle)
        {
            Rest();
            return;
        }

        Play(Mood.Amused, BossMovement.Laugh);
        PlaySound(BossSounds.Laugh);
    }

    /// <summary>He reels, gets dizzy and falls over. There he stays.</summary>
    private void GoOnBeaten(string ended, int seconds)
    {
        switch (ended)
        {
            case BossMovement.BeatenAiming:
                Play(Mood.Beaten, BossMovement.Reel);
                break;
            case BossMovement.Reel:
                Play(Mood.Beaten, BossMovement.Dizzy, loop: true);
                break;
            case BossMovement.Dizzy when seconds == BeatenDizzySeconds:
                Play(Mood.Beaten, BossMovement.FallOver);
                break;
        }
    }

    private void Rest()
    {
        idleLoopsDone = 0;
        Play(Mood.Normal, BossMovement.Idle);
    }

    private void Play(Mood newMood, string movement, bool loop = false)
    {
        mood = newMood;
        CharacterAnimation!.SetAnimation(movement, loop);
    }
}
