using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays the animations and sounds of a spider that stands on the board. After a hit it is dizzy, and moves in another way until it has recovered.
/// </summary>
public sealed class Spider : Component
{
    /// <summary>Movements that the board asks for.</summary>
    public const int Laugh = 1, Land = 2, JumpUp = 3;

    /// <summary>Animations as the figure calls them.</summary>
    private const string Idle = "Idol Spider", Eyes = "Eyes Movemant Spider", Dizzy = "Dizziness_Loop";

    private CharacterAnimation? animation;

    private bool isInjured;

    /// <summary>How often it has played <see cref="Idle"/> since it last looked around, and how often it does so until it looks again.</summary>
    private int loopsAtRest, loopsUntilLook;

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
        Play("Spider Hit");
        if (SpiderSounds.Instance != null) Say(SpiderSounds.Instance.SpiderHit);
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
                Play(isInjured ? "Spider laugh Injured" : "Spider laugh");
                if (SpiderSounds.Instance != null) Say(SpiderSounds.Instance.SpiderLaugh);
                break;
            case Land:
                Play(isInjured ? "jump_Reverse_injured" : "jump_Reverse");
                break;
            case JumpUp:
                Play(isInjured ? "jump_up_injured" : "jump_up");
                break;
        }
    }

    private void Play(string name, bool loop = false) => animation!.SetAnimation(name, loop);

    private void Say(string clip)
    {
        if (Object.ActiveInTree) Object.GetOrAdd<SoundSource>().PlaySound(clip);
    }

    /// <summary>What follows when an animation has ended. <see cref="Idle"/> and <see cref="Dizzy"/> go on until another one begins.</summary>
    private void OnCompleted(TrackEntry ended)
    {
        switch (ended.Name)
        {
            case Idle:
                if (++loopsAtRest < loopsUntilLook) break;
                (loopsAtRest, loopsUntilLook) = (0, Chance.Range(4, 14));
                Play(Eyes);
                break;
            case Eyes or "jump_Reverse":
                Play(Idle, loop: true);
                break;
            case "Spider Hit" or "jump_Reverse_injured":
                Play(Dizzy, loop: true);
                break;
            case "Spider laugh":
                Play("jump_up");
                break;
            case "Spider laugh Injured":
                Play("jump_up_injured");
                break;
            case "jump_up" or "jump_up_injured":
                if (SpiderSounds.Instance != null) Say(SpiderSounds.Instance.SpiderLeap);
                break;
        }
    }
}

/// <summary>Plays the animations of a spider that comes from above on its thread and jumps onto the board. It then goes, and a <see cref="Spider"/> takes its place.</summary>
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
        if (id == Spider.JumpUp) animation!.SetAnimation("Entry_Animation_Jump", false);
        else if (id == Spider.Land) animation!.SetAnimation("jump_Reverse", false);
    }

    private void OnCompleted(TrackEntry ended)
    {
        if (ended.Name != "jump_Reverse") return;
        animation!.SetAnimation("Spider laugh", false);
        if (SpiderSounds.Instance != null) Object.GetOrAdd<SoundSource>().PlaySound(SpiderSounds.Instance.SpiderLaugh);
    }
}

/// <summary>Names of the sounds of all spiders. The screen of the levels carries the component.</summary>
public sealed class SpiderSounds : Component
{
    public static SpiderSounds? Instance;

    public string
        SpiderLeap = "onePlaceToAnother", SpiderDeath = "spiderDeath", SpiderLaugh = "spiderLaugh1",
        SpiderHit = "spiderHit", WebRelease = "webRelease", WebBreak = "webBreak",
        SpiderEntryOnThread = "spiderEntryOnWeb", SpiderBoardHit = "spiderBoardHit";

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
    }
}
