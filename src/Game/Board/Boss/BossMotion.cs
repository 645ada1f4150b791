using Pelloria.Engine;
using static Pelloria.Game.BossMovement;

namespace Pelloria.Game;

/// <summary>
/// Leads each movement of the boss to the next one, until he rests. <see cref="BossAnimations"/> says which one begins.
/// </summary>
internal sealed class BossMotion(CharacterAnimation figure, Action<string> playSound)
{
    /// <summary>How often he repeats a movement before he blinks.</summary>
    private const int IdleLoops = 2,
        AimLoops = 5;

    /// <summary>For how many rounds of <see cref="Dizzy"/> he stays dizzy.</summary>
    private const int DizzyRounds = 3,
        BeatenDizzyRounds = 1;

    /// <summary>The same movement may be followed by another one in another mood.</summary>
    internal enum Mood
    {
        Normal,
        Amused,
        Beaten,
    }

    private Mood mood;

    /// <summary>Rounds of <see cref="Dizzy"/> since the latest movement has begun.</summary>
    private int dizzyRounds;

    /// <summary>Rounds of <see cref="Idle"/> since he came to rest. A big hit does not begin the count anew.</summary>
    private int idleRounds;

    /// <summary>Rounds of <see cref="AimSteadily"/> since he blinked last with the snowball in his hand.</summary>
    private int aimRounds;

    internal string Playing => figure.AnimationName;

    internal void Play(Mood newMood, string movement)
    {
        mood = newMood;
        dizzyRounds = 0;
        figure.SetAnimation(movement, loop: movement == Dizzy);
    }

    /// <summary>A movement has ended, or one round of a movement that repeats itself.</summary>
    internal void OnAnimationEnded(TrackEntry ended)
    {
        if (ended.Name == Dizzy)
            dizzyRounds++;

        switch (mood)
        {
            case Mood.Normal:
                ContinueNormal(ended.Name);
                break;
            case Mood.Amused:
                ContinueAmused(ended.Name);
                break;
            case Mood.Beaten:
                ContinueBeaten(ended.Name);
                break;
        }
    }

    // ---- The normal mood ----

    private void ContinueNormal(string ended)
    {
        CountRound(ended);
        var isStillDizzy = ended == Dizzy && dizzyRounds < DizzyRounds;
        if (isStillDizzy)
            return;

        if (NextMovementAfter(ended) is { } next)
            Play(Mood.Normal, next);
        else
            StartResting();
    }

    private void CountRound(string ended)
    {
        if (ended == Idle)
            idleRounds++;
        else if (ended == AimSteadily)
            aimRounds++;
        else if (ended == BlinkAiming)
            aimRounds = 0;
    }

    /// <returns>Null if he comes to rest.</returns>
    private string? NextMovementAfter(string ended) =>
        ended switch
        {
            Idle => idleRounds < IdleLoops ? Idle : Blink,
            SmallHit => SmallHitEnds,
            BigHit => Idle,

            LiftSnowball => AimSteadily,
            AimSteadily => aimRounds < AimLoops ? AimSteadily : BlinkAiming,
            BlinkAiming => LaughAiming,
            LaughAiming => AimSteadily,
            HitAiming => HitAimingEnds,
            HitAimingEnds => AimSteadily,
            Throw => Grin,

            Reel => Dizzy,
            Dizzy => WakeUp,
            _ => null,
        };

    private void StartResting()
    {
        idleRounds = 0;
        Play(Mood.Normal, Idle);
    }

    // ---- Other moods ----

    private void ContinueAmused(string ended)
    {
        if (ended != Idle)
        {
            StartResting();
            return;
        }

        Play(Mood.Amused, Laugh);
        playSound(BossSounds.Laugh);
    }

    /// <summary>He reels, gets dizzy and falls over. There he stays.</summary>
    private void ContinueBeaten(string ended)
    {
        switch (ended)
        {
            case BeatenAiming:
                Play(Mood.Beaten, Reel);
                break;
            case Reel:
                Play(Mood.Beaten, Dizzy);
                break;
            case Dizzy when dizzyRounds >= BeatenDizzyRounds:
                Play(Mood.Beaten, FallOver);
                break;
        }
    }
}
