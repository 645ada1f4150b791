using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The movements and the voice of the troll beside the board. Others tell this class what happens to him. Each movement
/// then leads to the next one, until he rests. The movements are in content/animations/boss.txt.
/// </summary>
public sealed class BossAnimations : Component
{
    // Movements that more than one line needs, and those whose names say little.

    private const string Idle = "Idle",
        Blink = "Idle_EB",
        Laugh = "D_Smile",
        Aim = "Ready_Loop",
        BlinkAiming = "Ready_Loop_EB",
        LaughAiming = "Ready_Loop_2",
        HitAiming = "Ready_Loop_Hit_L",
        HitAimingEnds = "Ready_Loop_Hit_P",
        BeatenAiming = "Ready_Loop_Hit_DZ",
        Reel = "Hit_DZ1",
        Dizzy = "Hit_DZ2",
        WakeUp = "Hit_DZ3",
        FallOver = "Hit_FD",
        Sob = "Sad_Loop",
        LookSad = "Sad_User_Side";

    /// <summary>How often he repeats a movement before he blinks.</summary>
    private const int IdleLoops = 2,
        AimLoops = 5;

    /// <summary>How many seconds he repeats a movement before the next one.</summary>
    private const int DizzySeconds = 3,
        BeatenDizzySeconds = 1,
        SobSeconds = 2;

    public static BossAnimations? Instance;

    // Names of sounds.

    internal readonly List<string> BossHitSounds =
    [
        "BossHitSound1",
        "BossHitSound2",
        "BossHitSound3",
        "BossHitSound4",
        "BossHitSound5",
        "BossHitSound6",
    ];

    internal readonly string BossRocketHit = nameof(BossRocketHit),
        BossDizziness = nameof(BossDizziness),
        BossRocketFree = nameof(BossRocketFree),
        RocketTravellingToBoss = nameof(RocketTravellingToBoss),
        SnowballHitSound = "SnowBallHittingOnBoardSound",
        SnowballSpreadingSound = nameof(SnowballSpreadingSound);

    private const string LaughSound = "BossLaughSound",
        DefeatSound = "BossDeath";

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
    private bool IsAiming => Playing.Contains("Ready", StringComparison.Ordinal);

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
        Play(Mood.Amused, Idle);
        CancelCalls(nameof(Fidget));
        CallLater(nameof(Fidget), Chance.Range(7, 10));
    }

    public void PlayDefeat()
    {
        Play(Mood.Beaten, IsAiming ? BeatenAiming : Reel);
        PlaySound(DefeatSound);
    }

    /// <summary>The player has lost.</summary>
    public void PlayTriumph()
    {
        Play(Mood.Amused, Laugh);
        PlaySound(LaughSound);
    }

    public void PlaySmallHit() => Play(Mood.Normal, IsAiming ? HitAiming : "Hit_S2");

    public void PlayBigHit() => Play(Mood.Normal, IsAiming ? HitAiming : "Hit_B1");

    /// <summary>He laughs. While he takes aim or is dizzy, he is only heard.</summary>
    public void PlayHealing()
    {
        if (Playing.StartsWith(Idle, StringComparison.Ordinal))
            Play(Mood.Amused, Laugh);
        PlaySound(LaughSound);
    }

    public void PlayDizziness() => Play(Mood.Normal, Reel);

    public void PlayTakingAim() => Play(Mood.Normal, "Ready");

    public void PlayShot() => Play(Mood.Normal, "Push_Trigger");

    // ---- While nobody plays ----

    public void Fidget()
    {
        if (Playing.Contains(Aim, StringComparison.Ordinal))
            return;
        Play(Mood.Normal, thinksNext ? "Thinking" : "Right_Side");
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
        switch (mood, ended.Name)
        {
            case (Mood.Amused, Idle):
                Play(Mood.Amused, Laugh);
                PlaySound(LaughSound);
                break;
            case (Mood.Amused, Laugh):
            case (Mood.Normal, Blink or "Up_Smile" or "Afraid" or "Right_Side" or "Thinking" or "Hit_S3" or WakeUp):
                Rest();
                break;
            case (Mood.Normal, Idle):
                idleLoopsDone++;
                Play(Mood.Normal, idleLoopsDone < IdleLoops ? Idle : Blink);
                break;
            case (Mood.Normal, Aim):
                aimLoopsDone++;
                Play(Mood.Normal, aimLoopsDone < AimLoops ? Aim : BlinkAiming);
                break;
            case (Mood.Normal, BlinkAiming):
                aimLoopsDone = 0;
                Play(Mood.Normal, LaughAiming);
                break;
            case (Mood.Normal, HitAimingEnds):
                idleLoopsDone = 0;
                Play(Mood.Normal, Aim);
                break;
            case (Mood.Normal, Dizzy):
                if (seconds == DizzySeconds)
                    Play(Mood.Normal, WakeUp);
                break;
            case (Mood.Beaten, Dizzy):
                if (seconds == BeatenDizzySeconds)
                    Play(Mood.Beaten, FallOver);
                break;
            case (Mood.Normal or Mood.Beaten, Reel):
                Play(mood, Dizzy, loop: true);
                break;
            case (Mood.Beaten, "Throwing_Cap" or LookSad):
                Play(Mood.Beaten, Sob, loop: true);
                break;
            case (Mood.Beaten, Sob):
                if (seconds >= SobSeconds)
                    Play(Mood.Beaten, LookSad);
                break;
            default:
                if (Next.TryGetValue((mood, ended.Name), out var next))
                    Play(mood, next);
                break;
        }
    }

    /// <summary>Movements that always lead to the same one.</summary>
    private static readonly Dictionary<(Mood Mood, string Ended), string> Next = new()
    {
        [(Mood.Normal, "Ready")] = Aim,
        [(Mood.Normal, LaughAiming)] = Aim,
        [(Mood.Normal, HitAiming)] = HitAimingEnds,
        [(Mood.Normal, "Push_Trigger")] = "Up_Smile",
        [(Mood.Normal, "Hit_B1")] = Idle,
        [(Mood.Normal, "Hit_S1")] = "Hit_S2",
        [(Mood.Normal, "Hit_S2")] = "Hit_S3",
        [(Mood.Beaten, BeatenAiming)] = Reel,
        [(Mood.Beaten, WakeUp)] = FallOver,
    };

    private void Rest()
    {
        idleLoopsDone = 0;
        Play(Mood.Normal, Idle);
    }

    private void Play(Mood newMood, string movement, bool loop = false)
    {
        mood = newMood;
        CharacterAnimation!.SetAnimation(movement, loop);
    }
}
