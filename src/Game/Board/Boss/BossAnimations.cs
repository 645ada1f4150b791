using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The movements and the voice of the boss beside the board. What follows a movement depends on his mood.</summary>
public sealed class BossAnimations : Component
{
    public static BossAnimations? Instance;

    public List<string> BossHitSounds =
        ["BossHitSound1", "BossHitSound2", "BossHitSound3", "BossHitSound4", "BossHitSound5", "BossHitSound6"];

    public string
        BossRocketHit = nameof(BossRocketHit), BossLaughSound = nameof(BossLaughSound), BossDizziness = nameof(BossDizziness),
        BossDeath = nameof(BossDeath), BossRocketFree = nameof(BossRocketFree), RocketTravellingToBoss = nameof(RocketTravellingToBoss),
        SnowballHitSound = "SnowBallHittingOnBoardSound", SnowballSpreadingSound = nameof(SnowballSpreadingSound);

    /// <summary>His mood.</summary>
    public string Mood = Normal;

    /// <summary>Loops since he last blinked, at rest and taking aim.</summary>
    public int IdleLoopsDone, AimLoopsDone;

    /// <summary>Which of two things he does next when nobody plays.</summary>
    public int NextFidget;

    public CharacterAnimation? CharacterAnimation;

    private const string Normal = "Normal", LevelStart = "LevelStart", LevelComplete = "LevelComplete", LevelFail = "LevelFail";

    private const string Idle = "Idle", Aim = "Ready_Loop", Dizzy = "Hit_DZ2";

    private const int IdleLoops = 2, AimLoops = 5;

    private string Playing => CharacterAnimation == null ? "" : CharacterAnimation.AnimationName;

    private bool IsAiming => Playing.Contains("Ready", StringComparison.Ordinal);

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
        CharacterAnimation = Object.Require<CharacterAnimation>();
        CharacterAnimation.Completed += OnAnimationCompleted;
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

    protected override void OnDestroy() => CharacterAnimation!.Completed -= OnAnimationCompleted;

    /// <summary>He fidgets only until somebody plays.</summary>
    private void OnTouch(Touch touch) => CancelCalls(nameof(Fidget));

    public void PlaySound(string clip) => Object.GetOrAdd<SoundSource>().PlaySound(clip);

    // ---- What happens to him ----

    public void PlayLevelStart()
    {
        Play(LevelStart, Idle);
        CancelCalls(nameof(Fidget));
        CallLater(nameof(Fidget), Chance.Range(7, 10));
    }

    public void PlayDefeat()
    {
        Play(LevelComplete, IsAiming ? "Ready_Loop_Hit_DZ" : "Hit_DZ1");
        PlaySound(BossDeath);
    }

    public void PlayTriumph()
    {
        Play(LevelFail, "D_Smile");
        PlaySound(BossLaughSound);
    }

    public void PlaySmallHit() => Play(Normal, IsAiming ? "Ready_Loop_Hit_L" : "Hit_S2");

    public void PlayBigHit() => Play(Normal, IsAiming ? "Ready_Loop_Hit_L" : "Hit_B1");

    /// <summary>He laughs. While he takes aim or is dizzy, he is only heard.</summary>
    public void PlayHealing()
    {
        if (Playing.StartsWith(Idle, StringComparison.Ordinal)) Play(LevelStart, "D_Smile");
        PlaySound(BossLaughSound);
    }

    public void PlayDizziness() => Play(Normal, "Hit_DZ1");

    public void PlayTakingAim() => Play(Normal, "Ready");

    public void PlayShot() => Play(Normal, "Push_Trigger");

    public void Fidget()
    {
        if (Playing.Contains(Aim, StringComparison.Ordinal)) return;
        Play(Normal, NextFidget == 0 ? "Right_Side" : "Thinking");
        NextFidget = 1 - NextFidget;
        CallLater(nameof(Fidget), Chance.Range(7, 10));
    }

    private void Play(string category, string animation, bool loop = false)
    {
        Mood = category;
        CharacterAnimation!.SetAnimation(animation, loop);
    }

    // ---- What follows what ----

    public void OnAnimationCompleted(TrackEntry ended)
    {
        var seconds = (int)ended.TrackTime;
        switch (Mood, ended.Name)
        {
            case (LevelStart, Idle):
                Play(LevelStart, "D_Smile");
                PlaySound(BossLaughSound);
                break;
            case (LevelStart or LevelFail, "D_Smile"):
            case (Normal, "Idle_EB" or "Up_Smile" or "Afraid" or "Right_Side" or "Thinking" or "Hit_S3" or "Hit_DZ3"):
                Rest();
                break;
            case (Normal, Idle):
                IdleLoopsDone++;
                Play(Normal, IdleLoopsDone < IdleLoops ? Idle : "Idle_EB");
                break;
            case (Normal, Aim):
                AimLoopsDone++;
                Play(Normal, AimLoopsDone < AimLoops ? Aim : "Ready_Loop_EB");
                break;
            case (Normal, "Ready_Loop_EB"):
                AimLoopsDone = 0;
                Play(Normal, "Ready_Loop_2");
                break;
            case (Normal, "Ready_Loop_2"):
                AimLoopsDone = 0;
                Play(Normal, Aim);
                break;
            case (Normal, "Ready_Loop_Hit_P"):
                IdleLoopsDone = 0;
                Play(Normal, Aim);
                break;
            case (Normal or LevelComplete, "Hit_DZ1"):
                Play(Mood, Dizzy, loop: true);
                break;
            case (Normal, Dizzy):
                if (seconds == 3) Play(Normal, "Hit_DZ3");
                break;
            case (LevelComplete, "Throwing_Cap" or "Sad_User_Side"):
                Play(LevelComplete, "Sad_Loop", loop: true);
                break;
            case (LevelComplete, "Sad_Loop"):
                if (seconds >= 2) Play(LevelComplete, "Sad_User_Side");
                break;
            case (LevelComplete, Dizzy):
                if (seconds == 1) Play(LevelComplete, "Hit_FD");
                break;
            case (LevelComplete, "Hit_DZ3"):
                Play(LevelComplete, "Hit_FD");
                break;
            default:
                if (Next.TryGetValue((Mood, ended.Name), out var next)) Play(Mood, next);
                break;
        }
    }

    /// <summary>Movements that lead on to another and change nothing else.</summary>
    private static readonly Dictionary<(string Category, string Ended), string> Next = new()
    {
        [(Normal, "Ready")] = Aim,
        [(Normal, "Push_Trigger")] = "Up_Smile",
        [(Normal, "Hit_B1")] = Idle,
        [(Normal, "Hit_S1")] = "Hit_S2",
        [(Normal, "Hit_S2")] = "Hit_S3",
        [(Normal, "Ready_Loop_Hit_L")] = "Ready_Loop_Hit_P",
        [(LevelComplete, "Ready_Loop_Hit_DZ")] = "Hit_DZ1",
    };

    private void Rest()
    {
        IdleLoopsDone = 0;
        Play(Normal, Idle);
    }

    // ---- The throw ----

    /// <summary>A snowball flies to a cell and freezes its line; then the board settles.</summary>
    public IEnumerator<Wait> ThrowSnowball(Cell target)
    {
        var board = Board.Instance!;
        if (board.IsWon) yield break;
        const float handEmpties = 0.3f, landing = 1, bow = 0.5f, depth = -5;
        yield return Wait.Seconds(handEmpties);
        var ball = Templates.Load("Effects/snowball")?.Spawn(board.Object);
        if (ball != null)
        {
            ball.SetLayer(SceneLayers.Flight, withChildren: true);
            ball.Position = (Object.Find("figure/throw") is { } hand ? hand.Position : Object.Position) with { Z = depth };
            // Relative to the board: the window may be turned meanwhile.
            var (start, end) = (ball.LocalPosition, board.Object.ToLocal(target.Tile.Position with { Z = depth }));
            ball.DoLocalPath([(start + end) / 2 + new Vector3(bow, 0, 0), end], landing - handEmpties).SetEase(Ease.InSine);
        }

        yield return Wait.Seconds(landing - handEmpties + 0.1f);
        var blast = ParticleSpawner.ParticlePool.Spawn("yeti-magic-blast", position: target.Tile.Position with { Z = depth });
        if (blast != null) blast.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(blast, 2.5f);
        yield return Wait.Seconds(0.1f);
        Destroy(ball);
        yield return board.StartRoutine(board.Boss.FreezeLines(target));
        yield return board.StartRoutine(board.ClearQueuedCells());
        yield return board.StartRoutine(board.LetPiecesFall(true));
    }
}
