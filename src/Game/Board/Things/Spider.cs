using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A spider on the board. A hit one is dizzy until it is well again; what follows a movement depends on that.</summary>
public sealed class Spider : Component
{
    public const int Laugh = 1, Land = 2, JumpUp = 3;

    private const string Idle = "Idol Spider", Eyes = "Eyes Movemant Spider", Dizzy = "Dizziness_Loop";

    public CharacterAnimation? Animation;

    public bool IsInjured;

    /// <summary>Loops at rest since it last looked around, and how many it takes.</summary>
    public int LoopsAtRest, LoopsUntilLook;

    protected override void OnCreate()
    {
        Animation = Object.Require<CharacterAnimation>();
        Animation.Completed += OnCompleted;
        LoopsUntilLook = Chance.Range(1, 10);
    }

    protected override void OnDestroy() => Animation!.Completed -= OnCompleted;

    public void TakeHit()
    {
        IsInjured = true;
        Play("Spider Hit");
        if (SpiderSounds.Instance != null) Say(SpiderSounds.Instance.SpiderHit);
    }

    public void Recover()
    {
        IsInjured = false;
        Play(Idle, loop: true);
    }

    public void PlayMovement(int id)
    {
        switch (id)
        {
            case Laugh:
                Play(IsInjured ? "Spider laugh Injured" : "Spider laugh");
                if (SpiderSounds.Instance != null) Say(SpiderSounds.Instance.SpiderLaugh);
                break;
            case Land:
                Play(IsInjured ? "jump_Reverse_injured" : "jump_Reverse");
                break;
            case JumpUp:
                Play(IsInjured ? "jump_up_injured" : "jump_up");
                break;
        }
    }

    private void Play(string animation, bool loop = false) => Animation!.SetAnimation(animation, loop);

    private void Say(string clip)
    {
        if (Object.ActiveInTree) Object.GetOrAdd<SoundSource>().PlaySound(clip);
    }

    private void OnCompleted(TrackEntry ended)
    {
        switch (ended.Name)
        {
            case Idle:
                if (++LoopsAtRest < LoopsUntilLook) break;
                (LoopsAtRest, LoopsUntilLook) = (0, Chance.Range(4, 14));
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

/// <summary>A spider that lets itself down on its thread.</summary>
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

/// <summary>The voice of the spiders. It stays with the screen of the levels.</summary>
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
