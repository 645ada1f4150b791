using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays the animations and sounds of a spider that stands on the board. After a hit it is dizzy, and moves in another
/// way until it has recovered.
/// </summary>
public sealed class Spider : Component
{
    /// <summary>Movements that the board asks for.</summary>
    public enum Movement
    {
        /// <summary>It laughs first. When that has ended, OnCompleted lets it jump up.</summary>
        LaughAndJumpUp,
        Land,
        JumpUp,
    }

    /// <summary>Animations, as the figure calls them.</summary>
    private const string Idle = "Idol Spider",
        Eyes = "Eyes Movemant Spider",
        Jump = "jump_up",
        GetHit = "Spider Hit";

    /// <summary>The same of a spider that has been hit.</summary>
    private const string Dizzy = "Dizziness_Loop",
        DizzyLaugh = "Spider laugh Injured",
        DizzyLanding = "jump_Reverse_injured",
        DizzyJump = "jump_up_injured";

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
        Animate(GetHit);
        if (SpiderSounds.Instance != null)
            PlayVoice(SpiderSounds.Instance.SpiderHit);
    }

    public void Recover()
    {
        isInjured = false;
        Animate(Idle, loop: true);
    }

    public void Play(Movement movement)
    {
        switch (movement)
        {
            case Movement.LaughAndJumpUp:
                Animate(isInjured ? DizzyLaugh : HappyLaugh);
                if (SpiderSounds.Instance != null)
                    PlayVoice(SpiderSounds.Instance.SpiderLaugh);
                break;
            case Movement.Land:
                Animate(isInjured ? DizzyLanding : Landing);
                break;
            case Movement.JumpUp:
                Animate(isInjured ? DizzyJump : Jump);
                break;
        }
    }

    private void Animate(string name, bool loop = false) => animation!.SetAnimation(name, loop);

    private void PlayVoice(string clip)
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
                loopsAtRest++;
                if (loopsAtRest < loopsUntilLook)
                    break;
                (loopsAtRest, loopsUntilLook) = (0, Chance.Range(4, 14));
                Animate(Eyes);
                break;
            case Eyes or Landing:
                Animate(Idle, loop: true);
                break;
            case GetHit or DizzyLanding:
                Animate(Dizzy, loop: true);
                break;
            case HappyLaugh:
                Animate(Jump);
                break;
            case DizzyLaugh:
                Animate(DizzyJump);
                break;
            // It is in the air now, until the board lets it land.
            case Jump or DizzyJump:
                if (SpiderSounds.Instance != null)
                    PlayVoice(SpiderSounds.Instance.SpiderLeap);
                break;
        }
    }
}
