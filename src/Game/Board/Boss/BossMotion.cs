using Pelloria.Engine;
using static Pelloria.Game.BossMovement;

namespace Pelloria.Game;

/// <summary>
/// Leads each movement of the troll beside the board to the next one, until he rests. <see cref="BossAnimations"/> says
/// which one begins.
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

    /// <summary>What follows in the normal mood. He rests after movements that are not listed.</summary>
    private static readonly Dictionary<string, string> Followers = new()
    {
        [Throw] = Grin,
        [SmallHit] = SmallHitEnds,
        [BigHit] = Idle,
        [LiftSnowball] = AimSteadily,
        [LaughAiming] = AimSteadily,
        [HitAiming] = HitAimingEnds,
        [HitAimingEnds] = AimSteadily,
    };

    private Mood mood;

    /// <summary>Rounds of <see cref="Dizzy"/> since he has got dizzy last.</summary>
    private int dizzyRoundsDone;

    private int idleLoopsDone;
    private int aimLoopsDone;

    internal string Playing => figure.AnimationName;

    internal void Play(Mood newMood, string movement, bool loop = false)
    {
        mood = newMood;
        dizzyRoundsDone = 0;
        figure.SetAnimation(movement, loop);
    }

    /// <summary>A movement has ended, or one round of a movement that repeats itself.</summary>
    internal void GoOn(TrackEntry ended)
    {
        if (ended.Name == Dizzy)
            dizzyRoundsDone++;
        switch (mood)
        {
            case Mood.Normal:
                GoOnAsUsual(ended.Name);
                break;
            case Mood.Amused:
                GoOnAmused(ended.Name);
                break;
            case Mood.Beaten:
                GoOnBeaten(ended.Name);
                break;
        }
    }

    private void GoOnAsUsual(string ended)
    {
        switch (ended)
        {
            case Idle:
                idleLoopsDone++;
                Play(Mood.Normal, idleLoopsDone < IdleLoops ? Idle : Blink);
                break;
            case AimSteadily:
                aimLoopsDone++;
                Play(Mood.Normal, aimLoopsDone < AimLoops ? AimSteadily : BlinkAiming);
                break;
            case BlinkAiming:
                aimLoopsDone = 0;
                Play(Mood.Normal, LaughAiming);
                break;
            case Reel:
                Play(Mood.Normal, Dizzy, loop: true);
                break;
            case Dizzy:
                if (dizzyRoundsDone == DizzyRounds)
                    Play(Mood.Normal, WakeUp);
                break;
            default:
                if (Followers.TryGetValue(ended, out var next))
                    Play(Mood.Normal, next);
                else
                    Rest();
                break;
        }
    }

    private void GoOnAmused(string ended)
    {
        if (ended != Idle)
        {
            Rest();
            return;
        }

        Play(Mood.Amused, Laugh);
        playSound(BossSounds.Laugh);
    }

    /// <summary>He reels, gets dizzy and falls over. There he stays.</summary>
    private void GoOnBeaten(string ended)
    {
        switch (ended)
        {
            case BeatenAiming:
                Play(Mood.Beaten, Reel);
                break;
            case Reel:
                Play(Mood.Beaten, Dizzy, loop: true);
                break;
            case Dizzy when dizzyRoundsDone == BeatenDizzyRounds:
                Play(Mood.Beaten, FallOver);
                break;
        }
    }

    private void Rest()
    {
        idleLoopsDone = 0;
        Play(Mood.Normal, Idle);
    }
}
