using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays the animations and sounds of a spider that stands on the board. After a hit it is dizzy, and moves in another
/// way until it has recovered.
/// </summary>
public sealed class Spider : Component
{
    /// <summary>Movements that the board asks for.</summary>
    public const int Laugh = 1,
        Land = 2,
        JumpUp = 3;

    // Animations, as the figure calls them.
    private const string Idle = "Idol Spider";
    private const string Eyes = "Eyes Movemant Spider";
    private const string GetHit = "Spider Hit";
    private const string Dizzy = "Dizziness_Loop";
    private const string DizzyLaugh = "Spider laugh Injured";
    private const string DizzyLanding = "jump_Reverse_injured";
    private const string DizzyJump = "jump_up_injured";
    private const string Jump = "jump_up";

    /// <summary>Animations that a <see cref="SpiderOnThread"/> has, too.</summary>
    internal const string HappyLaugh = "Spider laugh",
        Landing = "jump_Reverse";

    private CharacterAnimation? animation;

    private bool isInjured;

    /// <summary>
    /// How often it has played <see cref="Idle"/> since it last looked around, and how often it does so until it looks
    /// again.
    /// </summary>
    private int loopsAtRest,
        loopsUntilLook;

    protected override void OnCreate()
    {
        animation = Object.Require<CharacterAnimation>();
        animation.Completed += OnCompleted;
        loopsUntilLook = Chance.Range(1, 10);
    }

    protected override void OnDestroy() => animation!.Completed -= OnCompleted;

    public void TakeHit()
    {
        isInjured = true;
        Play(GetHit);
        if (SpiderSounds.Instance != null)
            Say(SpiderSounds.Instance.SpiderHit);
    }

    public void Recover()
    {
        isInjured = false;
        Play(Idle, loop: true);
    }

    public void PlayMovement(int id)
    {
        switch (id)
        {
            case Laugh:
                Play(isInjured ? DizzyLaugh : HappyLaugh);
                if (SpiderSounds.Instance != null)
                    Say(SpiderSounds.Instance.SpiderLaugh);
                break;
            case Land:
                Play(isInjured ? DizzyLanding : Landing);
                break;
            case JumpUp:
                Play(isInjured ? DizzyJump : Jump);
                break;
        }
    }

    private void Play(string name, bool loop = false) => animation!.SetAnimation(name, loop);

    private void Say(string clip)
    {
        if (Object.ActiveInTree)
            Object.GetOrAdd<SoundSource>().PlaySound(clip);
    }

    /// <summary>
    /// What follows when an animation has ended. <see cref="Idle"/> and <see cref="Dizzy"/> go on until another one
    /// begins.
    /// </summary>
    private void OnCompleted(TrackEntry ended)
    {
        switch (ended.Name)
        {
            case Idle:
                if (++loopsAtRest < loopsUntilLook)
                    break;
                (loopsAtRest, loopsUntilLook) = (0, Chance.Range(4, 14));
                Play(Eyes);
                break;
            case Eyes or Landing:
                Play(Idle, loop: true);
                break;
            case GetHit or DizzyLanding:
                Play(Dizzy, loop: true);
                break;
            case HappyLaugh:
                Play(Jump);
                break;
            case DizzyLaugh:
                Play(DizzyJump);
                break;
            case Jump or DizzyJump:
                if (SpiderSounds.Instance != null)
                    Say(SpiderSounds.Instance.SpiderLeap);
                break;
        }
    }
}

/// <summary>
/// Plays the animations of a spider that comes from above on its thread and jumps onto the board. It then goes, and a
/// <see cref="Spider"/> takes its place.
/// </summary>
public sealed class SpiderOnThread : Component
{
    private CharacterAnimation? animation;

    protected override void OnCreate()
    {
        animation = Object.Require<CharacterAnimation>();
        animation.Completed += OnCompleted;
    }

    protected override void OnDestroy() => animation!.Completed -= OnCompleted;

    public void LeaveThread()
    {
        Object.ShowPart("rope", false);
        PlayMovement(Spider.JumpUp);
    }

    public void PlayMovement(int id)
    {
        if (id == Spider.JumpUp)
            animation!.SetAnimation("Entry_Animation_Jump", false);
        else if (id == Spider.Land)
            animation!.SetAnimation(Spider.Landing, false);
    }

    private void OnCompleted(TrackEntry ended)
    {
        if (ended.Name != Spider.Landing)
            return;
        animation!.SetAnimation(Spider.HappyLaugh, false);
        if (SpiderSounds.Instance != null)
            Object.GetOrAdd<SoundSource>().PlaySound(SpiderSounds.Instance.SpiderLaugh);
    }
}

/// <summary>Names of the sounds of all spiders. The screen of the levels carries the component.</summary>
public sealed class SpiderSounds : Component
{
    public static SpiderSounds? Instance;

    public string SpiderLeap = "onePlaceToAnother",
        SpiderDeath = "spiderDeath",
        SpiderLaugh = "spiderLaugh1",
        SpiderHit = "spiderHit",
        WebRelease = "webRelease",
        WebBreak = "webBreak",
        SpiderEntryOnThread = "spiderEntryOnWeb",
        SpiderBoardHit = "spiderBoardHit";

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }
}
