using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Makes the <see cref="Frogs"/> look alive: now and then one of them bounces on its spring, and after a jump one makes
/// a face.
/// </summary>
public sealed class FrogMoods : BoardThing
{
    /// <summary>Seconds from the start of a jump until the frog is heard, and one of them makes a face.</summary>
    private const float UntilFace = Frogs.FlightTime + 0.2f;

    private readonly List<FrogAnimation> frogs = [];

    private bool isAnyMakingFace;

    internal void Add(FrogAnimation frog)
    {
        if (frogs.Count == 0)
            StartRoutine(BounceRepeatedly());
        frogs.Add(frog);
    }

    /// <summary>Every few seconds one of the frogs bounces on its spring.</summary>
    private IEnumerator<Wait> BounceRepeatedly()
    {
        const float betweenBounces = 3.2f;
        while (true)
        {
            yield return Wait.Seconds(betweenBounces);
            var frog = Chance.Pick(frogs);
            if (!frog.IsJumping)
                frog.ContinueJumpAnimation();
        }
    }

    internal void AnimateJump(FrogAnimation frog)
    {
        const float untilLanding = Frogs.FlightTime * 0.8f;
        frog.StartJumpAnimation();
        frog.StartRoutine(frog.EndJumpAnimation(untilLanding));
        PlaySound(Chance.Pick(BoardClips.Instance.FrogSounds), delay: UntilFace);
        StartRoutine(MakeFace());
    }

    /// <summary>After a jump, one of the frogs makes a face. If several jump together, still only one does.</summary>
    private IEnumerator<Wait> MakeFace()
    {
        const float timeOfFace = 1.5f;
        if (isAnyMakingFace)
            yield break;
        isAnyMakingFace = true;
        yield return Wait.Seconds(UntilFace);
        Chance.Pick(frogs).StartFaceAnimation();
        yield return Wait.Seconds(timeOfFace);
        isAnyMakingFace = false;
    }
}
